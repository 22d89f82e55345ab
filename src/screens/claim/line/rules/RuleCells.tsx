/** The summary of the line's rule results above the rows, and their list over them. */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { getRuleResultsByLevel, getValidActiveLevel } from '@/common/rules/levels';
import { surface, Touchable } from '@/components/UIComponent/foundation';
import { levelBackground } from '@/components/UIComponent/rules/levelLook';
import { RuleResultDetailView } from '@/components/UIComponent/rules/RuleResultDetailView';
import { t } from '@/i18n';
import { RuleSummaryRow } from '../../main/rules/RuleSummary';
import { getLineRuleResults } from '../facts/ruleResults';
import type { LinePartProps } from '../screen/types';
import { openAuditResults } from './actRules';
import { readRuleSummary } from './readSummary';

/** Of the window's width. */
const DETAIL_HEIGHT = 0.6;

/**
 * The summary is computed anew on each render, from the screen as it stands, and nothing of it is
 * kept here.
 */
export function RuleSummaryHeader({ screen }: LinePartProps) {
  return (
    <RuleSummaryRow screen={screen} summary={readRuleSummary(screen)} onPressAudit={() => openAuditResults(screen)} />
  );
}

/**
 * The pane takes 0.6 of the window's width as its height, so a window 400 wide gives 240. Longer
 * lists scroll inside it.
 */
export function RuleDetailOverlay({ screen }: LinePartProps) {
  const { width } = useWindowDimensions();
  // The flag lives in the screen's state, and pressing the scrim clears it, which takes the
  // overlay away again.
  if (!screen.state.ShowRuleDetailFlag) return null;
  const results = getLineRuleResults(screen);
  // The level is settled once and then used for the background, the filter and the detail view, so
  // that the three agree even if the chosen status does not fit these results.
  const level = getValidActiveLevel(results, screen.state.RuleSegmentedStatus);
  return (
    <View style={StyleSheet.absoluteFill}>
      <ScrollView
        bounces={false}
        style={[styles.pane, { height: width * DETAIL_HEIGHT, backgroundColor: levelBackground(level) }]}
      >
        <RuleResultDetailView val_rule_result={getRuleResultsByLevel(results, level)} level={level} hideTitleFlag />
      </ScrollView>
      <Touchable
        accessibilityLabel={t('button.close')}
        pressedOpacity={1}
        onPress={() => screen.setState({ ShowRuleDetailFlag: false })}
        style={styles.scrim}
      />
    </View>
  );
}

/**
 * The pane must not grow beyond its set height, because the scrim takes all the space that is left
 * below it.
 */
const styles = StyleSheet.create({
  pane: { flexGrow: 0 },
  scrim: { flex: 1, backgroundColor: surface.scrim },
});
