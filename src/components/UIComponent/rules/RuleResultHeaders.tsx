/** The one-line summaries of a document's rule results. */
import { StyleSheet, View } from 'react-native';
import { RuleResultLevel } from '@/common/enums';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { Icon, space, Text, Touchable, touchTarget } from '../foundation';
import { levelBackground, levelLook } from './levelLook';

/**
 * Fixes the order on screen in both headers: exceptions come before warnings.
 */
const LEVELS = [RuleResultLevel.Exception, RuleResultLevel.Warning];

/** The texts of `generateRuleHeaderSummary`, and whether the list is open. */
interface Summary extends Partial<Record<RuleResultLevel, string>> {
  /**
   * Sets the arrow's icon in both headers, centres the summaries in the plain one, and decides in
   * the segmented one whether a tab counts as open.
   */
  detailFlag: boolean;
}

/**
 * Held to one line. The text and its row may both shrink, so a long summary is cut short and
 * leaves room for its neighbours.
 */
function LevelSummary({ level, text }: { level: RuleResultLevel; text?: string }) {
  return (
    <View style={styles.summary}>
      <Icon name={levelLook[level].icon} size={18} />
      <Text numberOfLines={1} color={levelLook[level].text} style={styles.shrinking}>
        {text}
      </Text>
    </View>
  );
}

function Arrow({ detailFlag }: Summary) {
  return <Icon name={detailFlag ? 'ArrowCollapse' : 'ArrowExpand'} size={18} />;
}

interface BaseHeaderProps extends Summary {
  defaultBackgroundColor?: string;
  /**
   * Left out, the header shows no arrow.
   */
  showArrowHintFlag?: boolean;
}

export function RuleResultBaseHeader(props: BaseHeaderProps) {
  // One background serves whichever levels are shown; unlike the segmented control, this header
  // doesn't tint itself for exceptions.
  const { detailFlag, defaultBackgroundColor = Colors.WhiteSmoke } = props;
  // A level whose text is missing or empty is dropped. With a warning text alone, one summary is
  // drawn; with neither, the header renders nothing rather than an empty bar.
  const levels = LEVELS.filter((level) => props[level]);
  if (levels.length === 0) return null;
  return (
    <View style={[styles.row, styles.header, { backgroundColor: defaultBackgroundColor }]}>
      <View style={[styles.summaries, detailFlag && styles.centred]}>
        {levels.map((level) => (
          <LevelSummary key={level} level={level} text={props[level]} />
        ))}
      </View>
      {props.showArrowHintFlag && <Arrow detailFlag={detailFlag} />}
    </View>
  );
}

interface SegmentedControlProps extends Summary {
  /**
   * Counts only while `detailFlag` is true, so it may keep its value while the list is closed.
   */
  activeStatus?: RuleResultLevel;
  /**
   * Called for the tab that is already open too, so the owner decides whether a second press
   * closes the list.
   */
  onPressLevel?: (level: RuleResultLevel) => void;
  onPressDetail?: () => void;
}

/** Stands in for the plain header when there are results of both levels. */
export function RuleResultSegmentedControl(props: SegmentedControlProps) {
  const { detailFlag } = props;
  // With the list closed no level is open: neither tab is selected or underlined, and
  // `levelBackground(undefined)` gives the neutral colour. With Exception open, the whole row
  // takes the exception background.
  const openLevel = detailFlag ? props.activeStatus : undefined;
  // Both tabs are drawn without checking their texts, so the caller should use this control when
  // both levels have results.
  return (
    <View style={[styles.row, { backgroundColor: levelBackground(openLevel) }]}>
      <View role="tablist" style={styles.segments}>
        {LEVELS.map((level) => (
          <Touchable
            key={level}
            role="tab"
            aria-selected={level === openLevel}
            onPress={() => props.onPressLevel?.(level)}
            style={styles.segment}
          >
            <LevelSummary level={level} text={props[level]} />
            {level === openLevel && <View style={[styles.underline, { backgroundColor: levelLook[level].accent }]} />}
          </Touchable>
        ))}
      </View>
      <Touchable
        accessibilityLabel={t(detailFlag ? 'Approval.AnswerCollapse' : 'Approval.AnswerExpand')}
        aria-expanded={detailFlag}
        onPress={props.onPressDetail}
        style={styles.rest}
      >
        <Arrow detailFlag={detailFlag} />
      </Touchable>
    </View>
  );
}

/**
 * `rest` grows over all the width that the tabs leave, so a press anywhere beside them reaches
 * `onPressDetail`, not just one on the arrow. Its minimum width keeps the arrow within reach while
 * long tab texts shrink.
 */
const styles = StyleSheet.create({
  row: { minHeight: touchTarget, flexDirection: 'row' },
  header: { alignItems: 'center', gap: space.sm, paddingHorizontal: space.lg },
  summaries: { flex: 1, flexDirection: 'row', gap: space.lg },
  centred: { justifyContent: 'center' },
  summary: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrinking: { flexShrink: 1 },
  segments: { flexShrink: 1, flexDirection: 'row' },
  segment: { flexShrink: 1, justifyContent: 'center', marginLeft: space.lg },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 3 },
  rest: { flex: 1, minWidth: touchTarget, alignItems: 'flex-end', justifyContent: 'center', paddingRight: space.lg },
});
