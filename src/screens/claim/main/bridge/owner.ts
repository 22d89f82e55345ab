/*
 * Wraps a screen in callbacks that read it afresh at each call, so the answers follow its current
 * state.
 */
import { inTurn } from '@/services/document/editing';
import type { DocumentOwner } from '@/services/document/SlotLease';
import { showFailureOf } from '@/services/failures';
import { isClaimEditable } from '../facts/rights';
import { takeInChanges } from '../opening/fetchClaim';
import type { ClaimScreen } from '../screen/types';
import { runClaim } from './edit';
import { fetchDisplayInfo, fetchMissingFndUser } from './lookups';
import { takeDocumentOption } from './option';
import { storeUnderEdits } from './write';

/** What the screen tells those who edit its document from elsewhere. */
export function asOwner(screen: ClaimScreen): DocumentOwner {
  return {
    // The engine run and the storing share one turn. If only the run were queued, an edit could
    // slip in between and be overwritten by the older result.
    receive: (claim) => inTurn(async () => storeUnderEdits(screen, await runClaim(screen, claim))),
    takeInChanges: () => takeInChanges(screen),
    isEditable: () => screen.isOpen && isClaimEditable(screen),
    option: (claim) => takeDocumentOption(screen, claim),
    fetchLookups() {
      showFailureOf(fetchDisplayInfo(screen));
      showFailureOf(fetchMissingFndUser(screen));
    },
  };
}
