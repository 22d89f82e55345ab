import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { fetchWorkflowColumnDetail, getApproveById } from '@/services/api/approval';
import { fetchClaimFromDelivery } from '@/services/api/deliveries';
import { getClaimById, getLinkClaimDetail } from '@/services/api/documents';
import { inTurn } from '@/services/document/editing';
import { modifyClaim } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { readFirst } from '@/services/sending';
import { store } from '@/store';
import { updateClaimDataCacheAction, updateWorkflowColumnDetailAction } from '@/store/actions';
import { runStored } from '../bridge/edit';
import { storeUnderEdits, warnUser } from '../bridge/write';
import { isWaiting } from '../facts/attachmentRights';
import { asStored, hasNews, mergeCopy } from '../facts/reloaded';
import { isClaimEditable, isClaimRevisionChangable } from '../facts/rights';
import { isSameContent } from '../facts/unsaved';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { followNewRecords } from './newRecords';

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
    : runStored(screen, claim);
}

export async function reloadClaim(screen: ClaimScreen): Promise<void> {
  const { state, claim } = screen;
  // The server doesn't have it yet, whatever a child screen has changed there.
  if (state.CreateNewFlag && !state.documentId && !claim.document_id) return;
  const fetched = await fetchClaimData(screen);
  if (!state.CacheDataFlag) return inTurn(() => storeUnderEdits(screen, fetched));
  store.dispatch(updateClaimDataCacheAction({ ...fetched, header_id: fetched.claim.header_id }));
}

/** Puts what is entered here on what the server has, and answers whether there was news. */
async function joinWithServer(screen: ClaimScreen): Promise<boolean> {
  const { lease } = screen;
  const fetched = await readFirst(fetchClaimData(screen));
  const takesContent = () => isClaimEditable(screen) || isClaimRevisionChangable(screen);
  const hasLines = () => Boolean(screen.claim.claim_line?.length);
  return inTurn(async () => {
    // The usual case, in which the engine's handle is kept.
    if (lease.unread.length === 0 && isSameContent(screen.state.savedClaim, fetched.claim)) return false;
    const isNews = hasNews(screen, fetched, lease.unread);
    const [tookContent, hadLines] = [takesContent(), hasLines()];
    await storeUnderEdits(screen, fetched, (warning) => {
      throw new Error(warning);
    });
    if (lease.unread.length > 0 || (tookContent && !takesContent()) || (hadLines && !hasLines()))
      throw new Error(t('MSG.ErrorNeedRefresh'));
    return isNews;
  });
}

/**
 * What carries a claim's content replaces what is stored, and so would undo what others have saved since it was read.
 * This takes that in first, and answers whether there was any. It rejects when the user has to look before anything goes
 * up: others have changed the same, removed all lines or used a new line's receipt, or the server has moved the claim on.
 */
export async function takeInChanges(screen: ClaimScreen): Promise<boolean> {
  const isNews = Boolean(screen.claim.document_id) && (await joinWithServer(screen));
  await followNewRecords(screen);
  return isNews;
}

/** The copy's editor isn't disturbed, and the claim takes in what others have saved when it is next read. */
export async function sendCopy<Answer>(
  screen: ClaimScreen,
  copy: ClaimHeader,
  request: (content: ClaimHeader) => Promise<Answer>,
): Promise<Answer> {
  const { lease } = screen;
  const fetched = await readFirst(fetchClaimData(screen));
  const { claim: sent, warning } = mergeCopy(screen, copy, fetched, lease.unread);
  await followNewRecords(screen, sent, fetched.claim);
  const answer = await lease.sendUnread(copy, () => request(sent));
  const stored = await fetchRecord(screen).catch(ignoreFailure);
  if (stored) {
    // Both sides go on from what the server has taken. The claim here still lacks the ids of new lines.
    const savedClaim = asStored(screen, copy, sent, stored);
    screen.setState({ savedClaim });
    lease.unread = [savedClaim];
  }
  if (warning) warnUser(warning);
  return answer;
}

/** The state of the claim in which the user was last told that others have changed it. */
const toldAt = new WeakMap<ClaimScreen, ClaimHeader>();

/**
 * For a screen above that sends a consent to the claim as it was checked: false when others have changed it since. Who
 * has had it checked again is not stopped again: the server then just answers a little differently each time.
 */
export async function isCurrent(screen: ClaimScreen): Promise<boolean> {
  if (!screen.claim.document_id) return true;
  const fetched = await readFirst(fetchClaimData(screen));
  const { savedClaim } = screen.state;
  const wasTold = toldAt.has(screen) && toldAt.get(screen) !== savedClaim;
  const isBehind = !wasTold && hasNews(screen, fetched, screen.lease.unread);
  if (isBehind) toldAt.set(screen, savedClaim);
  else toldAt.delete(screen);
  return !isBehind;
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
export async function updateClaim(screen: ClaimScreen): Promise<boolean> {
  try {
    await withBusy(rereadClaim(screen), t('HUD.Updating'));
    return true;
  } catch (failure) {
    _NetworkError_(failure);
    return false;
  }
}
