/** What the user has entered that the server doesn't have yet. */
import type { ClaimHeader } from '@contract/claim';
import { claimChangable, claimInApproval } from '@/common/claim/status';
import { sameContent } from '@/common/json';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import { getRevisionCopy } from './document';
import {
  hasQueryToAnswer,
  isClaimChangable,
  isClaimModifiable,
  isClaimRevisionChangable,
  isInApproval,
} from './rights';

function stageOf({ status }: ClaimHeader): unknown {
  if (claimChangable(status)) return 'draft';
  return claimInApproval(status) ? 'approval' : status;
}

/** The results of the server's rules, and what has become of the revision there, such as the id that it has got. */
const isFromServer = (name: string, fetched: ClaimHeader, savedClaim: ClaimHeader) =>
  name === 'val_rule_result' || (name === 'new_version' && !sameContent(fetched.new_version, savedClaim.new_version));

/** The claim as the server has sent it, with what was entered here and isn't saved, unless it has moved on since. */
export function withUnsaved({ claim, state: { savedClaim } }: ClaimView, fetched: ClaimHeader): ClaimHeader {
  // The user may have reopened a rejected claim.
  if (![savedClaim, claim].some((known) => stageOf(known) === stageOf(fetched))) return fetched;
  const entered = unique([...Object.keys(savedClaim), ...Object.keys(claim)]).filter(
    (name) => !sameContent(claim[name], savedClaim[name]) && !isFromServer(name, fetched, savedClaim),
  );
  if (entered.length === 0) return fetched;
  return { ...fetched, ...Object.fromEntries(entered.map((name) => [name, claim[name]])) };
}

function hasUnsentAnswer({ claim, state }: ClaimView): boolean {
  return (claim.workflow ?? []).some(
    ({ status, path_id = 0 }) => status === 'answering' && state.answer_note_hash[path_id]?.trim(),
  );
}

/** Every edit gives a new claim. */
export function hasUnsavedEntries(view: ClaimView): boolean {
  return hasUnsentAnswer(view) || view.claim !== view.state.savedClaim;
}

/** A draft always counts, whatever else only after a change. */
export function mayLoseInput(view: ClaimView): boolean {
  if (hasUnsentAnswer(view) || isClaimChangable(view)) return true;
  if (isClaimRevisionChangable(view)) return getRevisionCopy(view) !== view.state.savedRevision;
  const mayChange = isClaimModifiable(view) || isInApproval(view) || hasQueryToAnswer(view);
  return mayChange && !view.state.CacheDataFlag && hasUnsavedEntries(view);
}
