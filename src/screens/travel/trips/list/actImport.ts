import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { sameId } from '@/common/json';
import { importIntoDocument } from '@/services/document/importing';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';

/** Lines that shared the edited line's former trip go on sharing the new one. */
export function tripEdits(
  claim: ClaimHeader,
  index: number,
  formerTripId: unknown,
  tripId: number,
  path: LinePath = 'claim_line',
): ClaimModification[] {
  const sharing = (claim[path] ?? []).flatMap((line, at) => (sameId(line['trip_record_id'], formerTripId) ? [at] : []));
  return (sharing.length > 1 ? sharing : [index]).map((at) => ({
    path: `${path}/${at}/trip_record_id`,
    value: tripId,
  }));
}

/** Writes the trip into the line that is being edited, and returns to it. Answers whether it did. */
export async function importTrip(navigator: Navigator, formerTripId: unknown, tripId: number): Promise<boolean> {
  const { path, index = 0 } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
  const isDone = await importIntoDocument({
    place: 'line',
    edits: (claim) => tripEdits(claim, index, formerTripId, tripId, path),
  });
  if (isDone) navigator.goBack();
  return isDone;
}
