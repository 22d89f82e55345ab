/** What the user has entered that the server doesn't have yet. */
import type { ClaimHeader } from '@contract/claim';
import { isUploaded } from '@/common/claim/upload';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import { isSame } from './identity';
import { hasQueryToAnswer, isClaimEditable, isClaimRevisionChangable, isInApproval, isOwner } from './rights';

/** Whether an upload of the one would be an upload of the other. */
export function isSameContent(one: ClaimHeader, other: ClaimHeader): boolean {
  const names = unique([...Object.keys(one), ...Object.keys(other)]).filter(isUploaded);
  return names.every((name) => isSame(name, one[name], other[name]));
}

function hasUnsentAnswer({ claim, state }: ClaimView): boolean {
  return (claim.workflow ?? []).some(
    ({ status, path_id = 0 }) => status === 'answering' && state.answer_note_hash[path_id]?.trim(),
  );
}

export function hasUnsavedEntries(view: ClaimView): boolean {
  return hasUnsentAnswer(view) || !isSameContent(view.state.savedClaim, view.claim);
}

/**
 * An owner who may edit always counts. An approver mostly just reads, as does an owner who is asked something and may
 * attach files to the answer: they count only after a change.
 */
export function mayLoseInput(view: ClaimView): boolean {
  if (hasUnsentAnswer(view)) return true;
  if (isOwner(view) && (isClaimEditable(view) || isClaimRevisionChangable(view))) return true;
  const mayChange = (isInApproval(view) || hasQueryToAnswer(view)) && !view.state.CacheDataFlag;
  return mayChange && hasUnsavedEntries(view);
}
