/*
 * Works out what the summary row should say, without drawing anything. Depending on whether the
 * audit is on, `readSummary` takes one of two sets of results and passes it to the matching
 * function, and both answer with a `Summary`. Its `kind` tells the row which other fields are
 * there.
 */
import type { RuleResult } from '@contract/rules';
import type { RuleResultLevel } from '@/common/enums';
import {
  getAiPassPercentage,
  getFormattedAIRuleResults,
  getValidActiveLevel,
  showRuleTypeSegmentControl,
  type RuleResults,
} from '@/common/rules/levels';
import { generateRuleHeaderSummary } from '@/common/rules/summary';
import { t } from '@/i18n';
import { isAiAuditOn } from '@/services/document/ruleResults';
import { isInApproval } from '../facts/rights';
import { getStandingRuleResults, getValidHeaderRuleResults } from '../facts/ruleResults';
import type { ClaimView } from '../screen/types';

type Texts = ReturnType<typeof generateRuleHeaderSummary>;

/** The row above the sections. In `auditIssues`, each "{}" of the template stands for one of the values. */
export type Summary =
  | { kind: 'none' }
  | { kind: 'auditPassed' }
  | { kind: 'auditIssues'; template: string; values: string[] }
  | { kind: 'oneLevel'; texts: Texts }
  | { kind: 'bothLevels'; texts: Texts; level: RuleResultLevel | undefined };

const NONE: Summary = { kind: 'none' };

/**
 * The part of a screen's state that the level summary needs, kept small so that other owners than
 * the claim can supply it.
 */
export interface DetailState {
  ShowRuleDetailFlag: boolean;
  RuleSegmentedStatus?: string | null;
}

export function summariseAudit(results: readonly RuleResult[], isApprover: boolean): Summary {
  const issues = getFormattedAIRuleResults(results, isApprover).length;
  // No issues is good news for an approver alone: four clean results give `auditPassed`, but none
  // at all give no row, and neither does either case for anyone else.
  if (issues === 0) return isApprover && results.length > 0 ? { kind: 'auditPassed' } : NONE;
  // With two issues an approver gets the pass percentage and "2", anyone else just "2". Template
  // and values are chosen by the same test and have to match in number and order.
  return {
    kind: 'auditIssues',
    template: t(isApprover ? 'claim.AiApproval.aiValRuleNoteNew' : 'claim.AiApproval.claimAiValRuleNoteNew'),
    values: [...(isApprover ? [getAiPassPercentage(results)] : []), String(issues)],
  };
}

export function readSummary(view: ClaimView): Summary {
  const { state } = view;
  // While warnings wait to be confirmed, the row gives way, even if the audit is on.
  if (state.SubmitWarningConfirmFlag) return NONE;
  if (isAiAuditOn(view)) return summariseAudit(getValidHeaderRuleResults(view), isInApproval(view));
  return summariseLevels(getStandingRuleResults(view), state);
}

export function summariseLevels(results: RuleResults, state: DetailState): Summary {
  // The level chosen earlier may be gone from the results. If no level is left, there is no row.
  const level = getValidActiveLevel(results, state.RuleSegmentedStatus);
  if (!level) return NONE;
  const texts = generateRuleHeaderSummary(results, state.ShowRuleDetailFlag);
  // The level is passed on only where the row has a control that must mark it.
  return showRuleTypeSegmentControl(results) ? { kind: 'bothLevels', texts, level } : { kind: 'oneLevel', texts };
}
