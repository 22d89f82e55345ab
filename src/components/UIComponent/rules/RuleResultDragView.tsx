/*
 * Shows a summary header on a drawer that is dragged or toggled between two heights, with a source
 * picker and a result list in its body. `useDrawer` owns the position, while the memoized
 * `Results` owns the picked source. Each finger move sets state in the outer component, which
 * passes the same prop values on, so the list isn't rendered again while the drawer moves.
 */
import { memo, useState } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { RuleResultLevel } from '@/common/enums';
import { getRuleResultsByLevel, type RuleResults } from '@/common/rules/levels';
import { getValidActiveSourceKey } from '@/common/rules/sources';
import { generateRuleHeaderSummary } from '@/common/rules/summary';
import { t } from '@/i18n';
import { hairline, radius, surface, Touchable } from '../foundation';
import { ALL_SOURCES } from './ruleEntries';
import { RuleResultDetailView } from './RuleResultDetailView';
import { RuleResultBaseHeader } from './RuleResultHeaders';
import { RuleSourcePicker } from './RuleSourcePicker';
import { useDrawer } from './useDrawer';

interface RuleResultDragViewProps {
  val_rule_result: RuleResults;
  /** Lists the exceptions instead of the warnings. */
  showErrorDetailFlag?: boolean;
}

/** Memoized, so that dragging moves the list without drawing it again. */
const Results = memo(function Results({ val_rule_result: results, showErrorDetailFlag }: RuleResultDragViewProps) {
  // Holds the raw pick and isn't corrected when the results change. Instead
  // `getValidActiveSourceKey` derives the key to use on each render, separately for the picker and
  // for the list, so neither should read `source` directly.
  const [source, setSource] = useState(ALL_SOURCES);
  const { Exception, Warning } = RuleResultLevel;
  const level = showErrorDetailFlag ? Exception : Warning;
  return (
    <>
      <RuleSourcePicker
        results={getRuleResultsByLevel(results, Warning)}
        level={Warning}
        activeSource={getValidActiveSourceKey(results, Warning, source)}
        onChange={setSource}
        backgroundColor={surface.card}
      />
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <RuleResultDetailView
          val_rule_result={getRuleResultsByLevel(results, level)}
          level={level}
          activeSource={getValidActiveSourceKey(results, level, source)}
          warningDefaultBackgroundColor={surface.card}
        />
      </ScrollView>
    </>
  );
});

/** The drawer of results that the user has to see before going on. It fills the area that it is given. */
export function RuleResultDragView(props: RuleResultDragViewProps) {
  // How far down the drawer rests when lowered: in a window 800 high its top lies at 320, and at 0
  // when lifted. It is worked out anew when the window changes size.
  const maxOffset = 0.4 * useWindowDimensions().height;
  // `offset` is the laid-out top and `translation` a temporary shift on top of it, used for the
  // glide after release. `lowered` keeps its last resting value during a drag, so the arrow and
  // the label change once the drawer has settled, not under the finger.
  const { offset, translation, lowered, dragHandlers, toggle } = useDrawer(maxOffset);
  return (
    <View style={styles.area}>
      <Animated.View style={[styles.drawer, { top: offset, transform: [{ translateY: translation }] }]}>
        <View {...dragHandlers} style={styles.header}>
          <RuleResultBaseHeader
            {...generateRuleHeaderSummary(props.val_rule_result)}
            detailFlag={lowered}
            defaultBackgroundColor={surface.card}
            showArrowHintFlag
          />
        </View>
        <Touchable
          accessibilityLabel={t(lowered ? 'Approval.AnswerExpand' : 'Approval.AnswerCollapse')}
          onPress={toggle}
          style={styles.toggle}
        />
        <View style={styles.body}>
          <Results {...props} />
        </View>
        <View style={[styles.skirt, { height: maxOffset }]} />
      </Animated.View>
    </View>
  );
}

/**
 * `toggle` lies over the right end of the header as its sibling, so a touch there presses the
 * button and doesn't start a drag. The skirt is `maxOffset` high because no glide is longer: a
 * drawer released at 150 of 320 moves up by 150 and bares that much below its bottom edge.
 */
const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  drawer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  header: {
    overflow: 'hidden',
    userSelect: 'none',
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  toggle: { position: 'absolute', top: 0, right: 0, width: 56, height: 44 },
  body: { flex: 1, backgroundColor: surface.card },
  content: { flexGrow: 1 },
  // Covers the gap that opens under the drawer while it glides up.
  skirt: { position: 'absolute', top: '100%', left: 0, right: 0, backgroundColor: surface.card },
});
