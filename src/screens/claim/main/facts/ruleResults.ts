/** What the server's rules and the engine's own check have found. */
import type { Id, Maybe } from '@contract/base';
import type { DocumentRuleResult, RuleResult } from '@contract/rules';
import { getAdvanceBlockTitle } from '@/common/claim/documentTypes';
import { asText } from '@/common/json';
import { findLine, withLineNumbers } from '@/common/rules/lineNumbers';
import { formatValRuleResults, type FormattedRuleResult } from '@/common/rules/sources';
import { asListed } from '@/components/UIComponent/cards/lineGroups';
import { getValidRuleResults } from '@/services/document/ruleResults';
import type { ClaimView, DocumentView } from '../screen/types';
import { getHeaderType, getLineArrangement } from './document';

const none: never[] = [];

/** The server's results, without those about lines that have been deleted here since it gave them. */
export function getStandingRuleResults({ claim, state }: ClaimView): RuleResult[] {
  const isSettled = (result: RuleResult) => !findLine(result, claim) && findLine(result, state.savedClaim);
  return (claim.val_rule_result ?? none).filter((result) => !isSettled(result));
}

/** Those that count for this viewer. */
export function getValidHeaderRuleResults(view: ClaimView): RuleResult[] {
  return getValidRuleResults(view, getStandingRuleResults(view), view.state);
}

/** Each with the block under which it is listed, and its line's number. */
export function getClaimValRuleResults(view: ClaimView): FormattedRuleResult[] {
  const { claim, config, misc } = view;
  const ownTitle = asText(getHeaderType(view)?.advance_block) || undefined;
  const advanceTitle = getAdvanceBlockTitle(claim.internal_type, misc, ownTitle);
  const results = getStandingRuleResults(view);
  const formatted = formatValRuleResults(results, claim.claim_line, claim.custom_line, config.blocks, advanceTitle);
  return withLineNumbers(formatted, asListed(claim, getLineArrangement(view)));
}

/** What the engine's last check found in one line. */
export function getCheckResults({ store }: DocumentView, part: string, identifier: unknown): DocumentRuleResult[] {
  if (!identifier) return none;
  const results = store.claimHeaderReducer.document_rule_result;
  return results.filter((result) => result.type === part && result.identifier === identifier);
}

/** That check was of the open claim, never of a cached one. */
export function getLineRuleResults(view: ClaimView, part: string, identifier: Maybe<Id>): DocumentRuleResult[] {
  const { CreateNewFlag, headerId, CacheDataFlag } = view.state;
  return CreateNewFlag || (headerId !== 0 && !CacheDataFlag) ? getCheckResults(view, part, identifier) : none;
}
