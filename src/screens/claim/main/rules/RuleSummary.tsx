/*
 * Draws the row that sums up the rule results and leads to their details. `readSummary` decides
 * which kind of row is due, and the row component merely draws that kind. Audit rows open the
 * audit screen, while the level rows write `ShowRuleDetailFlag` and `RuleSegmentedStatus` to the
 * screen's state, from which `RuleDetailPanel` takes its cue.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '@/common/theme';
import { Icon, ink, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { RuleResultBaseHeader, RuleResultSegmentedControl } from '@/components/UIComponent/rules/RuleResultHeaders';
import { t } from '@/i18n';
import { useScreenChanges } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';
import { openAudit } from './actRules';
import { readSummary, type DetailState, type Summary } from './readSummary';

/**
 * Without a `color` the text keeps its default look, as for audit issues, where just the numbers
 * stand out.
 */
function AuditRow({ onPress, color, children }: { onPress: () => unknown; color?: string; children: ReactNode }) {
  return (
    <Touchable onPress={onPress} style={styles.audit}>
      <Text numberOfLines={2} color={color} style={styles.auditText}>
        {children}
      </Text>
      <Icon name="ArrowRight" size={16} />
    </Touchable>
  );
}

export function RuleSummary({ screen }: ScreenPartProps) {
  useScreenChanges(screen);
  // The summary is worked out anew at each render, so it can't lag behind the claim or the state.
  return <RuleSummaryRow screen={screen} summary={readSummary(screen)} onPressAudit={() => openAudit(screen)} />;
}

/**
 * Asks for no more of the screen than two state fields and a setter, so that the line editor can
 * pass something other than a claim screen.
 */
interface RuleSummaryRowProps {
  screen: { state: DetailState; setState(changes: Partial<DetailState>): void };
  summary: Summary;
  onPressAudit: () => unknown;
}

/** What the rules have found, in one row: for the claim, or in the line editor for one line. */
export function RuleSummaryRow({ screen, summary, onPressAudit }: RuleSummaryRowProps) {
  const detailFlag = screen.state.ShowRuleDetailFlag;
  const toggle = () => screen.setState({ ShowRuleDetailFlag: !detailFlag });

  // The switch has no default, so a kind added to `Summary` needs its own case here.
  switch (summary.kind) {
    case 'none':
      return null;
    case 'auditPassed':
      return (
        <AuditRow onPress={onPressAudit} color={ink.success}>
          {t('claim.AiApproval.aiValRuleAllSuccessed')}
        </AuditRow>
      );
    // Splitting gives one piece more than there are gaps. "A {} B {} C" with the values "90" and
    // "2" becomes "A ", " B " and " C", followed by "90", "2" and nothing. The values must
    // therefore stand in the order of the gaps.
    case 'auditIssues':
      return (
        <AuditRow onPress={onPressAudit}>
          {summary.template.split('{}').map((words, position) => (
            <Fragment key={position}>
              {words}
              <Text weight="bold" color={ink.warning}>
                {summary.values[position]}
              </Text>
            </Fragment>
          ))}
        </AuditRow>
      );
    // With a single level there is nothing to choose, so the whole row folds and unfolds the
    // panel.
    case 'oneLevel':
      return (
        <Touchable aria-expanded={detailFlag} onPress={toggle}>
          <RuleResultBaseHeader {...summary.texts} detailFlag={detailFlag} showArrowHintFlag />
        </Touchable>
      );
    // Pressing a level selects it and opens the panel in one change of state; pressing the detail
    // control toggles the panel and leaves the level alone.
    case 'bothLevels':
      return (
        <RuleResultSegmentedControl
          {...summary.texts}
          detailFlag={detailFlag}
          activeStatus={summary.level}
          onPressLevel={(RuleSegmentedStatus) => screen.setState({ RuleSegmentedStatus, ShowRuleDetailFlag: true })}
          onPressDetail={toggle}
        />
      );
  }
}

/**
 * `minHeight` rather than a fixed height lets the row grow when the text takes its second line.
 */
const styles = StyleSheet.create({
  audit: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
    backgroundColor: Colors.WhiteSmoke,
  },
  auditText: { flex: 1 },
});
