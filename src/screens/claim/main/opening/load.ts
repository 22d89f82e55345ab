/** From the route to a document that is shown. */
import type { DocumentEngineResult } from '@contract/engine';
import { linkedRecordsOf } from '@/common/claim/links';
import { ignoreFailure, nextTask, startEarly } from '@/common/promises';
import { t } from '@/i18n';
import { cacheDocument, findCached } from '@/services/document/linkedDocuments';
import { readSlot } from '@/services/document/slots';
import { ajaxWrapperCleanCache, prepareEngine } from '@/services/engine';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import { readLaunchValue } from '@/services/launch';
import { loadStatuses } from '@/services/setup/headerTypes';
import { fetchDisplayInfo, fetchMissingFndUser } from '../bridge/lookups';
import { deriveRevisionCopy } from '../bridge/revision';
import { markRead, storeDocument } from '../bridge/write';
import { getDefaultAction } from '../list/catalogue';
import { ClaimInitialStatus } from '../screen/enums';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { fetchRemoteAttachment } from '../bridge/downloads';
import { initConfigCheck } from './baseData';
import { makeNewClaim } from './createClaim';
import { fetchClaimData, fetchRecord } from './fetchClaim';
import { fetchPlatformItems, fetchSurroundings } from './surroundings';
import { loadTypeConfig } from './typeConfig';

function showDocument(screen: ClaimScreen): void {
  screen.setState({ InitialStatus: ClaimInitialStatus.Completed, CurrentAction: getDefaultAction(screen) });
  fetchRemoteAttachment(screen);
}

async function obtainClaim(screen: ClaimScreen): Promise<DocumentEngineResult> {
  const configured = loadTypeConfig(screen, screen.state.headerTypeId);
  const record = screen.state.CreateNewFlag ? undefined : startEarly(fetchRecord(screen));
  prepareEngine();
  await configured;
  _HandleHud_('loading', t('HUD.Loading'));
  const result = await (record ? fetchClaimData(screen, record) : makeNewClaim(screen));
  // Reading a long claim and drawing it would together block a slow phone for too long.
  await nextTask();
  return result;
}

/** Loads or creates the claim that the state names. After a failure the user is told, and leaves. */
export async function initDocumentClaim(screen: ClaimScreen): Promise<void> {
  const start = performance.now();
  screen.setState({ InitialStatus: ClaimInitialStatus.Loading });
  try {
    const result = await withBusy(() => obtainClaim(screen), t('HUD.DataInitializing'));
    if (!screen.isOpen) return;
    storeDocument(screen, result);
    deriveRevisionCopy(screen);
    markRead(screen, result.claim);
    showDocument(screen);
    showFailureOf(fetchSurroundings(screen));
    for (const room of screen.rooms) showFailureOf(room.onLoaded?.(screen));
  } catch (failure) {
    screen.setState({ InitialStatus: ClaimInitialStatus.Failed });
    ajaxWrapperCleanCache();
    if (screen.isOpen) _NetworkError_(failure, () => goBack(screen));
  } finally {
    performance.measure('Init_Document_Claim', { start });
  }
}

/** A related document is shown from the cache of linked claims, and fetched into it first if need be. */
async function initLinkDocument(screen: ClaimScreen, headerId: number): Promise<void> {
  try {
    if (!findCached(headerId)) {
      screen.setState({ InitialStatus: ClaimInitialStatus.Loading });
      // This screen has no slots of its own: they still hold the claim that names the document.
      const known = linkedRecordsOf(readSlot('main').claim ?? {}).find((it) => it.header_id === headerId);
      await withBusy(cacheDocument(headerId, known ?? {}));
    }
  } catch (failure) {
    screen.setState({ InitialStatus: ClaimInitialStatus.Failed });
    if (screen.isOpen) _NetworkError_(failure);
    return;
  }
  const headerTypeId = findCached(headerId)?.header_type_id ?? 0;
  screen.setState({ headerId, headerTypeId });
  deriveRevisionCopy(screen);
  showDocument(screen);
  await Promise.allSettled([fetchDisplayInfo(screen), fetchMissingFndUser(screen), loadStatuses(headerTypeId)]);
}

async function readVersionInfo(screen: ClaimScreen): Promise<void> {
  const versionInfo = await readLaunchValue('version_info').catch(ignoreFailure);
  if (versionInfo) screen.setState({ versionInfo });
}

export async function openScreen(screen: ClaimScreen): Promise<void> {
  const { RelatedViewOnly, linkHeaderId } = screen.params;
  // Which platforms the company has may be known only after the claim has arrived.
  showFailureOf(initConfigCheck(screen).then(() => fetchPlatformItems(screen)));
  showFailureOf(readVersionInfo(screen));
  if (!RelatedViewOnly) await initDocumentClaim(screen);
  else if (linkHeaderId) await initLinkDocument(screen, linkHeaderId);
}
