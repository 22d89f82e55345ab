/*
 * Gathers the figures behind the counters on a line's card. The server's results for the whole
 * document are remembered, so that the cards share one list, while the engine's results are
 * counted for the given line by its `_DE:id`.
 */
import type { DocumentLine, LinePath } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import { isAiAuditOn } from '@/services/document/ruleResults';
import { getCompanySettings } from '../../facts/document';
import { getLineRuleResults, getValidHeaderRuleResults } from '../../facts/ruleResults';
import type { ClaimScreen } from '../../screen/types';

/** What the counters on any line's card are worked out from. */
export interface BadgeSources {
  /** The server's results for the whole document. */
  ruleResults: RuleResult[];
  engineResultCount: number;
  approveFlag: boolean;
  approveHistoryFlag: boolean;
}

export function readBadgeSources(screen: ClaimScreen, path: LinePath, line: DocumentLine): BadgeSources {
  const { claim, state } = screen;
  // Whatever `getValidHeaderRuleResults` depends on belongs in this list; an input left out would
  // leave the cards with outdated results after it changes.
  const inputs = [
    claim.val_rule_result,
    claim.status,
    state.ruleRoleEnabled,
    state.validRuleIds,
    isAiAuditOn(screen),
    getCompanySettings(screen),
  ];
  return {
    ruleResults: screen.remember('rule results of cards', inputs, () => getValidHeaderRuleResults(screen)),
    engineResultCount: getLineRuleResults(screen, path, line['_DE:id']).length,
    approveFlag: state.ApproveFlag,
    approveHistoryFlag: state.ApproveHistoryFlag,
  };
}
