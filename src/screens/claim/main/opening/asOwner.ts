/*
 * Bundles what an open claim screen offers to code that edits its document from elsewhere. Such
 * code can ask whether the screen shows the document that given route parameters would open,
 * whether it has unsaved entries and whether an edit is offered, and it can hand over a changed
 * claim. The functions hold the screen and read it when they are called, so their answers follow
 * its state. A claim handed over is run through the engine before it is stored.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { sameId } from '@/common/json';
import { inTurn } from '@/services/document/editing';
import { showFailureOf } from '@/services/failures';
import type { StoredDocument } from '@/store';
import { fetchRemoteAttachment } from '../bridge/downloads';
import { runClaim } from '../bridge/edit';
import { fetchDisplayInfo, fetchMissingFndUser } from '../bridge/lookups';
import { takeDocumentOption } from '../bridge/option';
import { storeUnderEdits } from '../bridge/write';
import { getViewOnlyFlag, isClaimEditable } from '../facts/rights';
import { hasUnsavedEntries } from '../facts/unsaved';
import { initialState, type ClaimRouteParams } from '../screen/state';
import type { ClaimScreen } from '../screen/types';
import { offersEdit } from './offersEdit';

/**
 * These have to be identical in both states, so the same document opened in another role counts as
 * a different screen.
 */
const ROLES = ['ApproveFlag', 'ApproveHistoryFlag', 'ShareFlag', 'DeliveryFlag', 'headerIdSignature'] as const;

/** Goes by the state: a new claim has been saved since it was opened, and an approver has moved on. */
function isShowing(screen: ClaimScreen, params: ClaimRouteParams): boolean {
  const { navigator, state, claim } = screen;
  const wanted = initialState(params);
  const isAlike =
    getViewOnlyFlag({ params }) === getViewOnlyFlag(screen) && ROLES.every((role) => wanted[role] === state[role]);
  // Parameters for a new claim match no screen, and neither does a screen without focus.
  if (!navigator.isFocused() || wanted.CreateNewFlag || !isAlike) return false;
  return wanted.ApproveFlag ? wanted.pathId === state.pathId : sameId(wanted.documentId, claim.document_id);
}

/** What the screen tells those who edit its document from elsewhere. */
export function asOwner(screen: ClaimScreen) {
  return {
    // The engine run and the storing share one turn, so other work that waits for its turn doesn't
    // come between them.
    receive: (claim: ClaimHeader) => inTurn(async () => storeUnderEdits(screen, await runClaim(screen, claim))),
    isShowing: (params: ClaimRouteParams) => isShowing(screen, params),
    hasUnsavedEntries: () => hasUnsavedEntries(screen),
    isEditable: () => screen.isOpen && isClaimEditable(screen),
    // Judges the document that is passed in, with the parameters and state of this screen. Parts
    // that it lacks count as empty.
    offers(edit: ClaimModification, { claim = {}, config = {}, misc = {} }: StoredDocument) {
      const { params, state, store, engine } = screen;
      return offersEdit({ params, state, store, engine, claim, config, misc }, edit);
    },
    option: (claim: ClaimHeader) => takeDocumentOption(screen, claim),
    fetchLookups() {
      // Neither lookup is awaited, and each has its own failure handling, so one that fails
      // doesn't keep the other from running.
      showFailureOf(fetchDisplayInfo(screen));
      showFailureOf(fetchMissingFndUser(screen));
    },
    fetchAttachments: () => fetchRemoteAttachment(screen),
  };
}
