/** Which of a document's audit results the user gets to see. */
import type { AuditResult } from '@contract/api/approval';
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentBlock, LineType } from '@contract/config';
import type { RuleSourceType } from '@contract/rules';
import { asList, sameId } from '@/common/json';
import { isRuleException } from '@/common/rules/levels';
import { getDefaultSourceName, getResultSourceType } from '@/common/rules/sources';
import type { ScreenParams } from '@/services/navigation';
import { hasListedSource } from './readSections';

export type AuditParams = ScreenParams<'ClaimAiApproval'>;

export interface AuditSurroundings {
  /** The open claim, by whose lines the groups are named. */
  claim: ClaimHeader;
  blocks?: Maybe<readonly DocumentBlock[]>;
  lineTypes?: readonly LineType[];
  /** The company hides AI results once a document has passed. */
  hidesAiOfPassed?: boolean;
}

const SOURCES_BY_LINE_PATH = new Map<string | undefined, RuleSourceType[]>([
  ['claim_line', ['EXPL', 'EXPAL']],
  ['time_line', ['NEXPTL']],
  ['budget_line', ['NEXPBL']],
  ['custom_line', ['NEXPCL']],
]);

const HEADER: RuleSourceType = 'EXP';

export const isApproverView = (params: AuditParams) => Boolean(params.ApproveFlag || params.ApproveHistoryFlag);

/** The screen was opened because its results have interrupted a submission, an approval or a close. */
export const isInterruption = (params: AuditParams) => Boolean(params.SubmitWarningFlag || params.SubmitExceptionFlag);

/** What blocks an action is never kept from whoever took it: without it, the stop has no reason. */
const isBlocker = (result: AuditResult, params: AuditParams) => isInterruption(params) && isRuleException(result);

function isOfRole({ rule_id }: AuditResult, { ruleRoleEnabled, validRuleIds }: AuditParams): boolean {
  return !ruleRoleEnabled || Boolean(validRuleIds?.some((id) => sameId(id, rule_id)));
}

function isAskedFor(result: AuditResult, params: AuditParams, { claim }: AuditSurroundings): boolean {
  if (params.rule_event && result.rule_event !== params.rule_event) return false;
  if (params.ApproveFlag && isInterruption(params) && result.rule_event !== 'expapproved') return false;
  if (!isBlocker(result, params) && !isOfRole(result, params)) return false;
  if (!params.LineFlag) return true;
  const sources = SOURCES_BY_LINE_PATH.get(params.r_LinePath) ?? [];
  return sameId(result.source_id, params.lineId) && sources.includes(getResultSourceType(result, claim.claim_line));
}

function isHidden(result: AuditResult, params: AuditParams, { hidesAiOfPassed }: AuditSurroundings): boolean {
  if (isBlocker(result, params)) return false;
  const mode = isApproverView(params) ? 'approve' : 'submit';
  const hasPassed = result.exception_level === 0;
  if (!isRuleException(result) && asList(result.exception_hide).includes(mode)) return true;
  if (mode === 'submit' && (result.val_type === 'manual' || hasPassed)) return true;
  if (result.val_type === 'ai' && hidesAiOfPassed) return params.status === 'closed' || params.status === 'approved';
  return !result.val_type && hasPassed;
}

/** Copies of the results to show, each with a kind and a group name. */
export function readVisibleResults(
  loaded: readonly AuditResult[],
  params: AuditParams,
  surroundings: AuditSurroundings,
): AuditResult[] {
  const { claim, blocks, lineTypes } = surroundings;
  const defaultName = (result: AuditResult) =>
    getDefaultSourceName({ ...result, group_name: undefined }, claim.claim_line, claim.custom_line, blocks, lineTypes);
  return loaded
    .filter((result) => isAskedFor(result, params, surroundings) && !isHidden(result, params, surroundings))
    .map((result) => ({
      ...result,
      // A part that has no place in the list counts as the header, or an action would be stopped by nothing.
      source: isInterruption(params) && !hasListedSource(result) ? HEADER : result.source,
      val_type: result.val_type || 'auto',
      group_name: result.group_name?.trim() ? result.group_name : defaultName(result),
    }));
}
