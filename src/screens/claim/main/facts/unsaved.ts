/** What the user has entered and the server doesn't have yet. */
import type { Attachment, ClaimHeader } from '@contract/claim';
import { claimStringify } from '@/common/claim/upload';
import { asRecords } from '@/common/json';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import { isClaimEditable, isClaimRevisionChangable, isInApproval, isOwner } from './rights';

/** Judged by what an upload would carry, so that the engine's own marks don't count. */
function changedFields(before: ClaimHeader, after: ClaimHeader): string[] {
  const uploaded = (claim: ClaimHeader, name: string) => claimStringify({ [name]: claim[name] });
  return unique([...Object.keys(before), ...Object.keys(after)]).filter(
    (name) => before[name] !== after[name] && uploaded(before, name) !== uploaded(after, name),
  );
}

function categoryIn(list: unknown, { attachment_url: url }: Attachment) {
  return asRecords<Attachment>(list).find(({ attachment_url }) => url && attachment_url === url)?.attachment_type_id;
}

/** The server's list of files with the categories that they got here since the upload; nothing when none did. */
function withNewCategories(fetched: unknown, saved: unknown, own: unknown): Attachment[] | undefined {
  const files = asRecords<Attachment>(fetched);
  const hasNewOne = (file: Attachment) => categoryIn(own, file) && categoryIn(own, file) !== categoryIn(saved, file);
  if (!files.some(hasNewOne)) return undefined;
  return files.map((file) => (hasNewOne(file) ? { ...file, attachment_type_id: categoryIn(own, file) } : file));
}

/**
 * The unsaved values that can stand on top of a claim fetched anew. The server's word holds for a field that it has
 * changed too, and for all of them once the claim has moved on to another status. Giving a file its id doesn't
 * count against a category that was recognised meanwhile.
 */
export function getEditsToKeep({ claim, state: { savedClaim } }: ClaimView, fetched: ClaimHeader): ClaimHeader {
  if (fetched.status !== savedClaim.status) return {};
  const changedThere = changedFields(savedClaim, fetched);
  const kept = changedFields(savedClaim, claim).flatMap((name) => {
    if (!changedThere.includes(name)) return [[name, claim[name]]];
    const files = withNewCategories(fetched[name], savedClaim[name], claim[name]);
    return files ? [[name, files]] : [];
  });
  return Object.fromEntries(kept);
}

function hasUnsentAnswer({ claim, state }: ClaimView): boolean {
  return (claim.workflow ?? []).some(
    ({ status, path_id = 0 }) => status === 'answering' && state.answer_note_hash[path_id]?.trim(),
  );
}

/** An owner who may edit always counts. An approver mostly just reads, and counts only after a change. */
export function mayLoseInput(view: ClaimView): boolean {
  if (hasUnsentAnswer(view)) return true;
  if (isOwner(view)) return isClaimEditable(view) || isClaimRevisionChangable(view);
  return isInApproval(view) && !view.state.CacheDataFlag && changedFields(view.state.savedClaim, view.claim).length > 0;
}
