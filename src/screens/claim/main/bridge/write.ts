/** States of the document that no edit has led to: the server's answers, and copies. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { isNonEmptyText } from '@/common/json';
import { notice } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import { afterBusy } from '@/services/host/hud';
import type { StoredDocument } from '@/store';
import { mergeUnsaved } from '../facts/reloaded';
import { ClaimLockStatus } from '../screen/enums';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { runClaim } from './edit';
import { joinRevision, readRevision } from './revision';

/** No state of a document is ever changed in place, so a child can be given the very one that is shown. */
export function documentShown({ claim, engine, config, misc }: ClaimView): StoredDocument {
  return { claim, engine, config, misc };
}

/** Makes a result the document shown. */
export function storeDocument(screen: ClaimScreen, result: StoredDocument | DocumentEngineResult): void {
  screen.lease.keep(result, ['main', 'working']);
}

/** The server's state of the claim has been read. While it still works on the claim, that isn't its last word. */
export function markRead(screen: ClaimScreen, savedClaim: ClaimHeader): void {
  screen.setState({ savedClaim, isOutdated: false });
  screen.lease.isBehind = false;
  screen.lease.unread = savedClaim.lock_status === ClaimLockStatus.Locked ? [savedClaim] : [];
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

export const warnUser = (title: string) => afterBusy(() => showFailureOf(notice({ title })));

/**
 * Merely looking at the audit results ends in a reload, which must not undo what was corrected before. Where others
 * have changed the same, `warn` hears of it once all is stored.
 */
export async function storeUnderEdits(
  screen: ClaimScreen,
  fetched: DocumentEngineResult,
  warn: (text: string) => void = warnUser,
): Promise<void> {
  const revision = readRevision(screen);
  const { claim, warning } = mergeUnsaved(screen, fetched, screen.lease.unread);
  const result = claim === fetched.claim ? fetched : await runClaim(screen, claim);
  storeDocument(screen, result);
  markRead(screen, fetched.claim);
  const warnings = [warning, joinRevision(screen, revision)].filter(isNonEmptyText);
  if (warnings.length > 0) warn(warnings.join('\n'));
}
