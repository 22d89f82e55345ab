import { getValidRuleResults, isAiAuditOn } from '../../main/facts/ruleResults';
import { summariseAudit, summariseLevels, type Summary } from '../../main/rules/readSummary';
import { isInApproval } from '../facts/mode';
import { getLineRuleResults } from '../facts/ruleResults';
import type { LineView } from '../screen/types';

export function readRuleSummary(view: LineView): Summary {
  const results = getLineRuleResults(view);
  if (!isAiAuditOn(view)) return summariseLevels(results, view.state);
  return summariseAudit(getValidRuleResults(view, results, view.params), isInApproval(view));
}
