import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { inTurn } from '@/services/document/editing';
import { showFailureOf } from '@/services/failures';
import type { StoredDocument } from '@/store';
import { runClaim } from '../bridge/edit';
import { fetchDisplayInfo, fetchMissingFndUser } from '../bridge/lookups';
import { takeDocumentOption } from '../bridge/option';
import { storeUnderEdits } from '../bridge/write';
import { isClaimEditable } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { isCurrent, sendCopy, takeInChanges } from './fetchClaim';
import { takesEdit } from './takesEdit';

/** What the screen tells those who edit its document from elsewhere. */
export function asOwner(screen: ClaimScreen) {
  return {
    receive: (claim: ClaimHeader) => inTurn(async () => storeUnderEdits(screen, await runClaim(screen, claim))),
    takeInChanges: () => takeInChanges(screen),
    sendCopy: <Answer>(copy: ClaimHeader, request: (content: ClaimHeader) => Promise<Answer>) =>
      sendCopy(screen, copy, request),
    isCurrent: () => isCurrent(screen),
    isEditable: () => screen.isOpen && isClaimEditable(screen),
    takes(edit: ClaimModification, { claim = {}, config = {}, misc = {} }: StoredDocument) {
      const { params, state, store, engine } = screen;
      return takesEdit({ params, state, store, engine, claim, config, misc }, edit);
    },
    option: (claim: ClaimHeader) => takeDocumentOption(screen, claim),
    fetchLookups() {
      showFailureOf(fetchDisplayInfo(screen));
      showFailureOf(fetchMissingFndUser(screen));
    },
  };
}
