/** For screens that change on the server which record backs a claim's lines. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { claimStringify } from '@/common/claim/upload';
import { t } from '@/i18n';
import { getClaimById, syncClaimToServer } from '@/services/api/documents';
import { runEdits } from '@/services/document/editing';
import { sendModificationLog } from '@/services/document/modificationLog';
import { getOpenDocument } from '@/services/document/openDocument';
import { _HandleError_, isChangedMeanwhile } from '@/services/failures';
import type { Navigator } from '@/services/navigation';
import { readFirst, send } from '@/services/sending';
import type { StoredDocument } from '@/store';

export const EVERYWHERE = ['main', 'working', 'line'] as const;

/** Its button may be pressed when the screen that told has gone already. */
export function offerReload(navigator: Navigator): void {
  const reload = () => navigator.navigate(navigator.topClaim(), { handBack: { RefreshFlag: true } });
  _HandleError_('', t('MSG.ErrorNeedRefresh'), t('button.confirm'), reload);
}

/** A claim that was changed elsewhere must be loaded again. */
export const tellOutdated = (navigator: Navigator) => (failure: unknown, asUsual: () => void) =>
  isChangedMeanwhile(failure) ? offerReload(navigator) : asUsual();

/**
 * Saves the claim that the server holds once more after a change to its records, with the edits that follow from it, and
 * answers with those that bring the open one up to date. The open one isn't sent: it would undo what others have saved
 * since it was read.
 */
export function syncClaim(
  navigator: Navigator,
  { document_id = 0, header_id }: ClaimHeader,
  editsOf?: (stored: StoredDocument) => Promise<ClaimModification[]>,
) {
  async function edited(claim: ClaimHeader): Promise<ClaimHeader> {
    if (!editsOf) return claim;
    const option = getOpenDocument()?.option;
    const stored = await runEdits({ claim }, [], option);
    return (await runEdits(stored, await editsOf(stored), option)).claim;
  }
  async function request() {
    const claim = await edited(await readFirst(getClaimById(document_id)));
    sendModificationLog(claim, 'incomplete');
    const { data } = await syncClaimToServer(claimStringify(claim), document_id);
    return [{ path: 'header_id', value: data?.header_id ?? header_id }];
  }
  return send(navigator, { busy: t('HUD.Synchronizing'), followsUp: true, request, tell: tellOutdated(navigator) });
}
