import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { t } from '@/i18n';
import { fetchWorkflowColumnDetail, getApproveById } from '@/services/api/approval';
import { fetchClaimFromDelivery } from '@/services/api/deliveries';
import { getClaimById, getLinkClaimDetail } from '@/services/api/documents';
import { inTurn } from '@/services/document/editing';
import { modifyClaim } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { updateClaimDataCacheAction, updateWorkflowColumnDetailAction } from '@/store/actions';
import { runClaim } from '../bridge/edit';
import { storeUnderEdits } from '../bridge/write';
import { isWaiting } from '../facts/attachmentRights';
import type { ClaimScreen, ClaimView } from '../screen/types';

async function fetchForApprover(path_id: number): Promise<ClaimHeader> {
  // Without the node's column rights the claim can still be read, and the approver is told why nothing can be changed.
  const rights = fetchWorkflowColumnDetail(path_id).catch(_NetworkError_);
  const [claim, granted] = await Promise.all([getApproveById(path_id), rights]);
  const data = isWaiting(claim.workflow?.find((node) => node.path_id === path_id)) ? granted : [];
  if (data) store.dispatch(updateWorkflowColumnDetailAction({ path_id, data }));
  return claim;
}

export async function fetchRecord({ state, claim: shown }: ClaimView): Promise<ClaimHeader> {
  if (state.ApproveFlag && state.ApproveHistoryFlag) return getApproveById(state.headerId, true);
  if (state.ApproveFlag) return fetchForApprover(state.pathId);
  if (state.DeliveryFlag) return fetchClaimFromDelivery(state.headerId);
  if (state.headerIdSignature) return getLinkClaimDetail(state.headerIdSignature);
  if (state.ShareFlag) return getClaimById(state.headerId, true);
  // A child screen may have been the first to save a new claim.
  return getClaimById(state.documentId || (shown.document_id ?? 0));
}

/** The claim as the server holds it, fetched the way the mode asks and run through the engine. Stores nothing. */
export async function fetchClaimData(screen: ClaimScreen, record = fetchRecord(screen)): Promise<DocumentEngineResult> {
  const { state } = screen;
  const claim = await record;
  return state.DeliveryFlag && !state.ApproveFlag
    ? modifyClaim(claim, [], { readOnly: true })
    : runClaim(screen, claim);
}

async function reloadClaim(screen: ClaimScreen): Promise<void> {
  const { state, claim } = screen;
  // The server doesn't have it yet, whatever a child screen has changed there.
  if (state.CreateNewFlag && !state.documentId && !claim.document_id) return;
  const fetched = await fetchClaimData(screen);
  if (!state.CacheDataFlag) return inTurn(() => storeUnderEdits(screen, fetched));
  store.dispatch(updateClaimDataCacheAction({ ...fetched, header_id: fetched.claim.header_id }));
}

/** For a claim that the server has changed: when it can't be read again, it says that it is old. */
export async function rereadClaim(screen: ClaimScreen): Promise<void> {
  try {
    await reloadClaim(screen);
  } catch (failure) {
    screen.setState({ isOutdated: true });
    throw failure;
  }
}

/** Loads the claim from the server again and shows it. Answers whether that worked; a failure is shown, and stays visible. */
export async function updateClaim(screen: ClaimScreen, show = true): Promise<boolean> {
  try {
    await withBusy(rereadClaim(screen), t('HUD.Updating'));
    return true;
  } catch (failure) {
    _NetworkError_(failure, undefined, show);
    return false;
  }
}
