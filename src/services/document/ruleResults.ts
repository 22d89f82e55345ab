/** Which of the server's rule results count for whoever looks at a document. */
import type { ClaimHeader } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import { isYes } from '@/common/json';
import { getValidAIRuleResults } from '@/common/rules/levels';
import type { AppState } from '@/store';

/** The company shows rule results on the audit screen, and not in the panels of the document. */
export function isAiAuditOn({ store }: { store: AppState }): boolean {
  const { AI001_ai_approval, IAA001_ai_assist } = store.baseDataReducer.sys_config;
  return Boolean(AI001_ai_approval || IAA001_ai_assist);
}

/** An approver's node may be limited to some of the rules. */
export function getValidRuleResults(
  view: { store: AppState; claim: ClaimHeader },
  results: RuleResult[],
  role: { ruleRoleEnabled?: boolean; validRuleIds?: readonly unknown[] },
): RuleResult[] {
  if (!isAiAuditOn(view)) return results;
  const hasPassed = view.claim.status === 'approved' || view.claim.status === 'closed';
  const settings = view.store.baseDataReducer.profile.company_interface;
  return getValidAIRuleResults(results, hasPassed && isYes(settings?.approval_passed_for_hidden_ai_rule)).filter(
    ({ rule_id }) => !role.ruleRoleEnabled || role.validRuleIds?.includes(rule_id),
  );
}
