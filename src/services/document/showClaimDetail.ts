/*
 * Fetches the claim by its id, then pushes the claim screen with the ids from the answer.
 */
import { getClaimById } from '../api/documents';
import { withBusy } from '../host/hud';
import type { Navigator } from '../navigation';

/** Opens the document that another record names, if it names one. */
export async function showClaimDetail(navigator: Navigator, documentId: unknown): Promise<void> {
  if (typeof documentId !== 'number') return;
  const { header_id, document_id, header_type_id } = await withBusy(getClaimById(documentId));
  // The request takes time; a user who left meanwhile would get the claim over another screen.
  if (!navigator.isFocused()) return;
  navigator.push('ClaimMain', {
    headerId: header_id,
    documentId: document_id,
    headerTypeId: header_type_id,
    GoBackFlag: true,
  });
}
