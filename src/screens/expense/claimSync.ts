/** For screens that change on the server which record backs a claim's lines. */
import type { ClaimHeader } from '@contract/claim';
import { claimStringify } from '@/common/claim/upload';
import { t } from '@/i18n';
import { syncClaimToServer } from '@/services/api/documents';
import { sendModificationLog } from '@/services/document/modificationLog';
import { keepEntries } from '@/services/document/openDocument';
import { _HandleError_, isChangedMeanwhile, showFailureOf } from '@/services/failures';
import type { Navigator } from '@/services/navigation';
import { send } from '@/services/sending';

export const EVERYWHERE = ['main', 'working', 'line'] as const;

/** Its button may be pressed when the screen that told has gone already. */
function offerReload(navigator: Navigator): void {
  async function reload() {
    await keepEntries();
    navigator.returnTo(navigator.topClaim(), { handBack: { RefreshFlag: true } });
  }
  _HandleError_('', t('MSG.ErrorNeedRefresh'), t('button.confirm'), () => showFailureOf(reload()));
}

/** A claim that was changed elsewhere must be loaded again. */
export const tellOutdated = (navigator: Navigator) => (failure: unknown, asUsual: () => void) =>
  isChangedMeanwhile(failure) ? offerReload(navigator) : asUsual();

/** Saves the claim as it stands, and answers with the edits that bring it up to date. */
export function syncClaim(navigator: Navigator, claim: ClaimHeader) {
  sendModificationLog(claim, 'incomplete');
  async function request() {
    const { data } = await syncClaimToServer(claimStringify(claim), claim.document_id);
    return [{ path: 'header_id', value: data?.header_id ?? claim.header_id }];
  }
  return send(navigator, { busy: t('HUD.Synchronizing'), followsUp: true, request, tell: tellOutdated(navigator) });
}
