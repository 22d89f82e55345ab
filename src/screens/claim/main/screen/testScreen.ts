/** For tests: a real screen object over the real store, whose ways out are recorded. */
import { onTestFinished, vi } from 'vitest';
import { writeMain } from '@/services/document/writers';
import { testNavigator } from '@/services/navigation/testNavigator';
import type { StoredDocument } from '@/store';
import { asOwner } from '../opening/asOwner';
import { OpenClaim } from './OpenClaim';
import type { ClaimRouteParams } from './state';
import type { Room } from './types';

/**
 * The parts of `document` become the screen's stored document, and `params` win over the header
 * type taken from its claim.
 */
export function testScreen(document: StoredDocument = {}, params: ClaimRouteParams = {}, rooms: readonly Room[] = []) {
  const screen = new OpenClaim({
    name: 'ClaimMain',
    params: { headerTypeId: document.claim?.header_type_id, ...params },
    rooms,
    navigator: testNavigator(),
    calendar: { showCalendarWithOptions: vi.fn() },
    modal: { openModal: vi.fn(), showActionSheet: vi.fn(), closeModal: vi.fn() },
  });
  // What `open` returns is handed on to run when the test finishes, also when it fails.
  onTestFinished(screen.open(asOwner(screen)));
  screen.comeToFront();
  // The empty parts come first, so a test may give a claim alone; a part that it gives replaces
  // the empty one whole.
  screen.lease.borrow(() => writeMain({ claim: {}, config: {}, misc: {}, ...document }));
  // Read after the write, so `savedClaim` is the claim just stored and a test starts with nothing
  // unsaved.
  screen.setState({ InitialStatus: 'completed', savedClaim: screen.claim });
  return screen;
}
