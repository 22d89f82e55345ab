/*
 * Draws the heading band of a section: a title of at most two lines, an optional action at its
 * right, and below them an explanation and a remark. The texts are first reduced to an element or
 * null, so that the layout can tell whether the lower block has anything to hold. Blank texts,
 * those made of spaces included, count as missing.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { IconName } from '@/common/icons';
import { isYes } from '@/common/json';
import { useTheme } from '@/store';
import { flexible, Icon, ink, space, surface, Text, Touchable, touchTarget, wrapsWhenLarge } from '../foundation';
import { RequiredMark } from './CellParts';
import { MarkdownDescription } from './MarkdownDescription';

export interface SectionHeaderAction {
  title?: string;
  icon?: IconName;
  /** What a screen reader says for an icon without a title. */
  label?: string;
  /** Without it, the action is not shown. */
  onPress?: () => unknown;
  testID?: string;
}

export interface ClaimSectionHeaderProps {
  title: string;
  requiredFlag?: Maybe<string>;
  description?: Maybe<string>;
  /** Wins over `description` unless it is blank. */
  markdownDescription?: Maybe<string>;
  /** A coloured remark under the description. */
  extraInfo?: { info?: Maybe<string>; color?: string };
  action?: SectionHeaderAction;
  /** Links open as a modal page. */
  modalFlag?: boolean;
}

/** Opens a section of a document. */
export const ClaimSectionHeader = memo(function ClaimSectionHeader(props: ClaimSectionHeaderProps) {
  const { markdownDescription: markdown, description, extraInfo, action } = props;
  const plain = description?.trim() ? (
    <Text size="caption" color={ink.normal}>
      {description}
    </Text>
  ) : null;
  // For the markdown `"  "` and the description `"Travel"`, the trim leaves nothing and `Travel`
  // is shown. Only the test trims; the text itself is passed on untouched.
  const explanation = markdown?.trim() ? (
    <MarkdownDescription markdown={markdown} modal={props.modalFlag ?? false} />
  ) : (
    plain
  );
  const remark = extraInfo?.info?.trim() ? (
    <Text size="caption" color={extraInfo.color}>
      {extraInfo.info}
    </Text>
  ) : null;
  // The block below the title is left out when both texts are null, so that its gap and bottom
  // padding add no space to a bare heading.
  return (
    <View style={styles.outer}>
      <View style={styles.band}>
        <View style={[styles.titleLine, wrapsWhenLarge()]}>
          <Text role="heading" size="title" weight="bold" color={ink.normal} numberOfLines={2} style={styles.title}>
            {props.title}
            {isYes(props.requiredFlag) && <RequiredMark />}
          </Text>
          {action?.onPress && <Action {...action} />}
        </View>
        {(explanation || remark) && (
          <View style={styles.below}>
            {explanation}
            {remark}
          </View>
        )}
      </View>
    </View>
  );
});

/**
 * Fields other than title, icon and label go to the touchable unchanged, so a field added to the
 * action's type reaches it too.
 */
function Action({ title, icon, label, ...control }: SectionHeaderAction) {
  const { primary } = useTheme().theme;
  return (
    <Touchable accessibilityLabel={label} {...control} style={styles.action}>
      {icon && <Icon name={icon} size={16} color={primary} />}
      {title?.trim() ? <Text color={primary}>{title}</Text> : null}
    </Touchable>
  );
}

/**
 * The outer view and the band have different backgrounds: the outer padding shows as strips of the
 * card colour above and below the band.
 */
const styles = StyleSheet.create({
  outer: { paddingBottom: space.xs, paddingTop: space.sm, backgroundColor: surface.card },
  band: { paddingHorizontal: space.lg, backgroundColor: surface.page },
  titleLine: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.md },
  title: { ...flexible, marginVertical: space.sm },
  action: {
    marginLeft: 'auto',
    minWidth: touchTarget,
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: space.xs,
  },
  below: { gap: space.xs, paddingBottom: space.md },
});
