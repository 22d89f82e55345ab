import type { ClaimHeader } from '@contract/claim';
import { inTurn } from '@/services/document/editing';
import { showFailureOf } from '@/services/failures';
import { runClaim } from '../bridge/edit';
import { fetchDisplayInfo, fetchMissingFndUser } from '../bridge/lookups';
import { takeDocumentOption } from '../bridge/option';
import { storeUnderEdits } from '../bridge/write';
import { isClaimEditable } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { isCurrent, sendCopy, takeInChanges } from './fetchClaim';

/** What the screen tells those who edit its document from elsewhere. */
export function asOwner(screen: ClaimScreen) {
  return {
    receive: (claim: ClaimHeader) => inTurn(async () => storeUnderEdits(screen, await runClaim(screen, claim))),
    takeInChanges: () => takeInChanges(screen),
    sendCopy: <Answer>(copy: ClaimHeader, request: (content: ClaimHeader) => Promise<Answer>) =>
      sendCopy(screen, copy, request),
    isCurrent: () => isCurrent(screen),
    isEditable: () => screen.isOpen && isClaimEditable(screen),
    option: (claim: ClaimHeader) => takeDocumentOption(screen, claim),
    fetchLookups() {
      showFailureOf(fetchDisplayInfo(screen));
      showFailureOf(fetchMissingFndUser(screen));
    },
  };
}
