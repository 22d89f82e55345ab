/*
 * Condenses a line's rule results into the one summary shown for it, by level or, with AI audit
 * on, by the results that remain valid for this view.
 */
import { getValidRuleResults, isAiAuditOn } from '@/services/document/ruleResults';
import { isInApproval } from '../../main/facts/rights';
import { summariseAudit, summariseLevels, type Summary } from '../../main/rules/readSummary';
import { getLineRuleResults } from '../facts/ruleResults';
import type { LineView } from '../screen/types';

export function readRuleSummary(view: LineView): Summary {
  const results = getLineRuleResults(view);
  if (!isAiAuditOn(view)) return summariseLevels(results, view.state);
  const kept = getValidRuleResults(view, results, view.params);
  // The line has results, but none that concerns this approver.
  if (results.length > 0 && kept.length === 0 && isInApproval(view)) return { kind: 'auditPassed' };
  // An empty list gets here too, when the line has no results at all or the viewer is not
  // approving.
  return summariseAudit(kept, isInApproval(view));
}
