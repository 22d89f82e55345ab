import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { t } from '@/i18n';
import { fetchWorkflowColumnDetail, getApproveById } from '@/services/api/approval';
import { fetchClaimFromDelivery } from '@/services/api/deliveries';
import { getClaimById, getLinkClaimDetail } from '@/services/api/documents';
import { modifyClaim } from '@/services/engine';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { updateClaimDataCacheAction, updateWorkflowColumnDetailAction } from '@/store/actions';
import { runClaim } from '../bridge/edit';
import { deriveRevisionCopy, storeDocument, storeWorkingCopy } from '../bridge/write';
import type { ClaimState } from '../screen/state';
import type { ClaimScreen } from '../screen/types';

/** Without its node's column rights the approver can still read the claim. */
async function fetchColumnRights(path_id: number): Promise<void> {
  const answer = await fetchWorkflowColumnDetail(path_id).catch(() => undefined);
  if (answer) store.dispatch(updateWorkflowColumnDetailAction({ path_id, data: answer.data?.data }));
}

/** The engine would make a blank draft of a refusal or an empty answer. */
export function ensureClaim(answer: ClaimHeader | undefined): ClaimHeader {
  if (!answer || Object.keys(answer).length === 0) throw new Error(t('MSG.ServerError'));
  return ensureAccepted(answer);
}

async function fetchRecord(state: ClaimState): Promise<ClaimHeader> {
  if (state.ApproveFlag && state.ApproveHistoryFlag) return getApproveById(state.headerId, true);
  if (state.ApproveFlag) {
    const [claim] = await Promise.all([getApproveById(state.pathId), fetchColumnRights(state.pathId)]);
    return claim;
  }
  if (state.DeliveryFlag) return (await fetchClaimFromDelivery(state.headerId)).data;
  if (state.headerIdSignature) return getLinkClaimDetail(state.headerIdSignature);
  return state.ShareFlag ? getClaimById(state.headerId, true) : getClaimById(state.documentId);
}

/** The claim as the server holds it, fetched the way the mode asks and run through the engine. Stores nothing. */
export async function fetchClaimData(screen: ClaimScreen): Promise<DocumentEngineResult> {
  const { state } = screen;
  const claim = ensureClaim(await fetchRecord(state));
  return state.DeliveryFlag && !state.ApproveFlag
    ? modifyClaim(claim, [], { readOnly: true })
    : runClaim(screen, claim);
}

/** Loads the claim from the server again and shows it. Answers whether that worked; a failure is shown. */
export async function updateClaim(screen: ClaimScreen): Promise<boolean> {
  try {
    const result = await withBusy(fetchClaimData(screen), t('HUD.Updating'));
    if (screen.state.CacheDataFlag) {
      store.dispatch(updateClaimDataCacheAction({ ...result, header_id: result.claim.header_id }));
    } else {
      storeDocument(screen, result);
      storeWorkingCopy(screen, result);
      deriveRevisionCopy(screen);
    }
    return true;
  } catch (failure) {
    _NetworkError_(failure);
    return false;
  }
}
