import type { DocumentOwner } from '@/services/document/SlotLease';
import { showFailureOf } from '@/services/failures';
import { isClaimEditable, isLocked } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { fetchDisplayInfo, fetchMissingFndUser } from './lookups';
import { takeDocumentOption } from './option';

/** What the screen tells those who edit its document from elsewhere. */
export function asOwner(screen: ClaimScreen): DocumentOwner {
  return {
    isEditable: () => screen.isOpen && isClaimEditable(screen) && !isLocked(screen),
    option: (claim) => takeDocumentOption(screen, claim),
    fetchLookups() {
      showFailureOf(fetchDisplayInfo(screen));
      showFailureOf(fetchMissingFndUser(screen));
    },
  };
}
