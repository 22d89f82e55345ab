/** What the user has entered and the server doesn't have yet. */
import type { ClaimHeader } from '@contract/claim';
import { claimChangable } from '@/common/claim/status';
import { claimStringify } from '@/common/claim/upload';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import {
  hasQueryToAnswer,
  isClaimEditable,
  isClaimRevisionChangable,
  isInApproval,
  isOwner,
  isUpForChanges,
} from './rights';
import { withServerIds } from './serverIds';

/** Judged by what an upload would carry, so that the engine's own marks don't count. */
function changedFields(before: ClaimHeader, after: ClaimHeader): string[] {
  const uploaded = (claim: ClaimHeader, name: string) => claimStringify({ [name]: claim[name] });
  return unique([...Object.keys(before), ...Object.keys(after)]).filter(
    (name) => before[name] !== after[name] && uploaded(before, name) !== uploaded(after, name),
  );
}

/** Submitted, decided on or modified since: what was entered before no longer fits in. */
function hasMovedOn(view: ClaimView, fetched: ClaimHeader): boolean {
  const { savedClaim } = view.state;
  const isAsIn = ({ status }: ClaimHeader) =>
    status === fetched.status || (claimChangable(status) && claimChangable(fetched.status));
  // The user may have reopened a rejected claim.
  if (!isAsIn(savedClaim) && !isAsIn(view.claim)) return true;
  return isUpForChanges(view, savedClaim) && !isUpForChanges(view, fetched);
}

/**
 * The unsaved values that can stand on top of a claim fetched anew. The server's word holds for a field that it has
 * changed too, but what was entered after an `unread` upload is newer than what that has left there.
 */
export function getEditsToKeep(view: ClaimView, fetched: ClaimHeader, unread?: ClaimHeader): ClaimHeader {
  if (hasMovedOn(view, fetched)) return {};
  const { claim, state } = view;
  const changedThere = new Set(changedFields(state.savedClaim, fetched));
  const untouched = changedFields(state.savedClaim, claim).filter((name) => !changedThere.has(name));
  const newer = unread ? changedFields(unread, claim).filter((name) => changedThere.has(name)) : [];
  return Object.fromEntries([
    ...untouched.map((name) => [name, claim[name]]),
    ...newer.map((name) => [name, withServerIds(claim[name], unread?.[name], fetched[name])]),
  ]);
}

function hasUnsentAnswer({ claim, state }: ClaimView): boolean {
  return (claim.workflow ?? []).some(
    ({ status, path_id = 0 }) => status === 'answering' && state.answer_note_hash[path_id]?.trim(),
  );
}

/**
 * An owner who may edit always counts. An approver mostly just reads, as does an owner who is asked something and may
 * attach files to the answer: they count only after a change.
 */
export function mayLoseInput(view: ClaimView): boolean {
  if (hasUnsentAnswer(view)) return true;
  if (isOwner(view) && (isClaimEditable(view) || isClaimRevisionChangable(view))) return true;
  const mayChange = (isInApproval(view) || hasQueryToAnswer(view)) && !view.state.CacheDataFlag;
  return mayChange && changedFields(view.state.savedClaim, view.claim).length > 0;
}
