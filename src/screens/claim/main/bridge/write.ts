/** States of the document that no edit has led to: the server's answers, and copies. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import type { StoredDocument } from '@/store';
import { isClaimRevisionChangable } from '../facts/rights';
import { withUnsaved } from '../facts/unsaved';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { runClaim } from './edit';
import { deriveRevisionCopy } from './revision';

/** No state of a document is ever changed in place, so a child can be given the very one that is shown. */
export function documentShown({ claim, engine, config, misc }: ClaimView): StoredDocument {
  return { claim, engine, config, misc };
}

/** Makes a result the document shown. */
export function storeDocument(screen: ClaimScreen, result: StoredDocument | DocumentEngineResult): void {
  screen.lease.keep(result, ['main', 'working']);
}

/** The server's state of the claim has been read. */
export function markRead(screen: ClaimScreen, savedClaim: ClaimHeader): void {
  screen.setState({ savedClaim, isOutdated: false });
  screen.lease.isBehind = false;
}

/** Shows a claim that the engine has not run. The handle stood for another state, so the next edit runs afresh. */
export function storeClaimAsItIs(screen: ClaimScreen, claim: ClaimHeader): void {
  const document: StoredDocument = { claim, engine: {}, config: screen.config, misc: screen.misc };
  storeDocument(screen, document);
}

/** Gives a child screen the document shown, to edit and commit. */
export function startWorkingCopy(screen: ClaimScreen): void {
  screen.lease.keep(documentShown(screen), ['working']);
}

/** Merely looking at the audit results ends in a reload, which must not undo what was corrected before. */
export async function storeUnderEdits(screen: ClaimScreen, fetched: DocumentEngineResult): Promise<void> {
  const wasRevising = isClaimRevisionChangable(screen);
  const claim = withUnsaved(screen, fetched.claim);
  storeDocument(screen, claim === fetched.claim ? fetched : await runClaim(screen, claim));
  markRead(screen, fetched.claim);
  if (!(wasRevising && isClaimRevisionChangable(screen))) deriveRevisionCopy(screen);
}
