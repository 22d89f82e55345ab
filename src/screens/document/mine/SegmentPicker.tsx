/*
 * Draws a row of tabs, one for each segment, with the current one in the theme's primary colour
 * and a badge beside the title where there is a count. It keeps no state: a press only calls
 * onChoose, and the mark moves when the caller passes a new current segment.
 */
import { StyleSheet, View } from 'react-native';
import type { DocumentTypeEnum } from '@/common/enums';
import { getFormattedBadge } from '@/common/format';
import { hairline, ink, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import type { Badges } from './useSegments';

interface SegmentPickerProps {
  segments: readonly DocumentTypeEnum[];
  current: DocumentTypeEnum;
  /**
   * The presence of a key decides on the badge, not its number: a count of 0 is still formatted,
   * while a segment without a key gets no badge element.
   */
  badges: Badges;
  onChoose: (segment: DocumentTypeEnum) => void;
}

export function SegmentPicker({ segments, current, badges, onChoose }: SegmentPickerProps) {
  const { primary, secondary } = useTheme().theme;
  return (
    <View role="tablist" style={styles.row}>
      {segments.map((segment) => {
        const selected = segment === current;
        const color = selected ? primary : ink.soft;
        // The current tab can be pressed too, so onChoose may receive the segment that is already
        // shown.
        return (
          <Touchable
            key={segment}
            role="tab"
            aria-selected={selected}
            onPress={() => onChoose(segment)}
            style={[styles.segment, selected && { borderBottomColor: primary }]}
          >
            <Text numberOfLines={1} weight="medium" color={color}>
              {t(`claim.MyDocument.${segment}`)}
            </Text>
            {segment in badges && (
              <Text
                size="tiny"
                align="center"
                color={color}
                style={[styles.badge, selected && { backgroundColor: secondary }]}
              >
                {getFormattedBadge(badges[segment], true)}
              </Text>
            )}
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Each tab has its bottom border of 2 at all times, transparent unless selected, so that selecting
 * one does not shift the titles. Spare width is shared out on top of the content's own, and when
 * it runs short the tabs shrink and a title is cut to one line. The badge hides its overflow to
 * clip its background to the rounded corners.
 */
const styles = StyleSheet.create({
  row: {
    height: 48,
    flexDirection: 'row',
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
    backgroundColor: surface.card,
  },
  segment: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  badge: {
    minWidth: 16,
    marginBottom: space.md,
    paddingHorizontal: space.xs,
    overflow: 'hidden',
    borderRadius: radius.md,
    backgroundColor: surface.page,
  },
});
