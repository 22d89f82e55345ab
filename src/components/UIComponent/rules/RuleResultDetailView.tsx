/*
 * Draws rule results as sections by part of the document, each holding groups of numbered messages
 * that may stand under a line title. `getRuleSections` does the filtering, grouping and numbering
 * anew on each render; the component adds the level's background and decides which titles and
 * buttons appear. It keeps no state of its own, so the source and level shown are the caller's to
 * hold.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { RuleResult } from '@contract/rules';
import type { RuleResultLevel } from '@/common/enums';
import type { RuleResults } from '@/common/rules/levels';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { useAppSelector, useTheme } from '@/store';
import { space, Text, Touchable, touchTarget } from '../foundation';
import { levelBackground } from './levelLook';
import { ALL_SOURCES, getRuleSections, type RuleGroup } from './ruleEntries';

interface RuleResultDetailViewProps {
  /** Results that went through `formatValRuleResults`. */
  val_rule_result?: RuleResults;
  level?: RuleResultLevel;
  /**
   * Has no effect when `level` is Exception, which brings its own background.
   */
  warningDefaultBackgroundColor?: string;
  activeSource?: string;
  /**
   * Hides the section headings and the line titles alike, and the view buttons go with the latter.
   */
  hideTitleFlag?: boolean;
  /**
   * Has to be true for the view buttons to appear; left out, `onPressLine` alone brings up none.
   */
  isUserInteractionEnabled?: boolean;
  onPressLine?: (result: RuleResult) => void;
}

function LineTitle({ group, onPressLine }: { group: RuleGroup; onPressLine?: (result: RuleResult) => void }) {
  const { action } = useTheme();
  const { title, lineResult } = group;
  // The group of results without a line number has no title, so its messages follow the section
  // heading directly.
  if (!title) return null;
  return (
    <View style={styles.lineTitle}>
      <Text weight="bold">{title}</Text>
      {onPressLine && lineResult && (
        <Touchable onPress={() => onPressLine(lineResult)} style={styles.view}>
          <Text color={action.positive.primary}>{t('button.view')}</Text>
        </Touchable>
      )}
    </View>
  );
}

export function RuleResultDetailView(props: RuleResultDetailViewProps) {
  const { activeSource = ALL_SOURCES, hideTitleFlag } = props;
  const { width } = useWindowDimensions();
  const language = useAppSelector((state) => state.baseDataReducer.locale);
  const backgroundColor = levelBackground(props.level, props.warningDefaultBackgroundColor);
  const onPressLine = props.isUserInteractionEnabled ? props.onPressLine : undefined;
  // The minimum height follows the window's width: 400 wide gives 120, so a short list still fills
  // a visible block. Messages can serve as keys because their number prefix tells repeated texts
  // in a group apart.
  return (
    <View style={[styles.list, { minHeight: 0.3 * width, backgroundColor }]}>
      {getRuleSections(props.val_rule_result, activeSource, language).map((section) => (
        <View key={section.key} style={styles.section}>
          {!hideTitleFlag && (
            <Text role="heading" size="title" weight="bold">
              {section.title}
            </Text>
          )}
          {section.groups.map((group) => (
            <View key={group.key} style={styles.group}>
              {!hideTitleFlag && <LineTitle group={group} onPressLine={onPressLine} />}
              {group.messages.map((message) => (
                <Text key={message} color={Colors.DarkGray}>
                  {message}
                </Text>
              ))}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The negative margin of `view` lets the button keep its full touch height without making the
 * title row as tall. It then reaches over its neighbours, and the title's `zIndex` keeps it above
 * the messages drawn after it.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 1, padding: space.lg, gap: space.lg },
  section: { gap: space.sm },
  group: { gap: space.xs },
  lineTitle: { zIndex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  view: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    marginVertical: -space.md,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
});
