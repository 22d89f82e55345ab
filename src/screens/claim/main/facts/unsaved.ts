/** Whether the user has entered something that the server doesn't have yet. */
import { isUploaded } from '@/common/claim/upload';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import { isSame } from './identity';
import { hasQueryToAnswer, isClaimEditable, isClaimRevisionChangable, isInApproval, isOwner } from './rights';

function hasChanges({ claim, state: { savedClaim } }: ClaimView): boolean {
  const names = unique([...Object.keys(savedClaim), ...Object.keys(claim)]).filter(isUploaded);
  return names.some((name) => !isSame(name, savedClaim[name], claim[name]));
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
  return mayChange && hasChanges(view);
}
