/** States of the document that no edit has led to: the server's answers, and copies. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentConfig, DocumentEngineResult } from '@contract/engine';
import { isClaimInRevisionProgress } from '@/common/claim/status';
import { isRecord } from '@/common/json';
import { notice } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import { afterBusy } from '@/services/host/hud';
import type { StoredDocument } from '@/store';
import { getRevisionCopy } from '../facts/document';
import { getHeaderVersionNames } from '../facts/headerColumns';
import { isSame } from '../facts/identity';
import { mergeUnsaved } from '../facts/reloaded';
import { isClaimRevisionChangable } from '../facts/rights';
import { ClaimLockStatus } from '../screen/enums';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { runClaim } from './edit';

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
  screen.lease.unread = savedClaim.lock_status === ClaimLockStatus.Locked ? savedClaim : undefined;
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

/** When the document shown is being revised, makes its revision copy: the claim with the pending values applied. */
export function deriveRevisionCopy(screen: ClaimScreen, overrides?: ClaimHeader): void {
  const { claim, config, misc } = screen;
  if (!isClaimInRevisionProgress(claim)) return;
  screen.lease.keep({ claim: { ...withPending(claim, config), ...overrides }, config, misc }, ['revision']);
}

function withPending(claim: ClaimHeader, { columns }: DocumentConfig): ClaimHeader {
  const pending = claim.new_version?.new_value;
  if (!isRecord(pending)) return claim;
  const names = getHeaderVersionNames(columns);
  return { ...claim, ...Object.fromEntries(names.map((name) => [name, pending[name]])) };
}

/** What the user has changed in the revision copy since the claim was read. */
function enteredInRevision(screen: ClaimScreen): ClaimHeader {
  const [before, copy] = [withPending(screen.state.savedClaim, screen.config), getRevisionCopy(screen)];
  const names = getHeaderVersionNames(screen.config.columns);
  return Object.fromEntries(
    names.filter((name) => !isSame(name, before[name], copy[name])).map((name) => [name, copy[name]]),
  );
}

const warnUser = (title: string) => afterBusy(() => showFailureOf(notice({ title })));

/**
 * Merely looking at the audit results ends in a reload, which must not undo what was corrected before. Where others
 * have changed the same, `warn` hears of it once all is stored.
 */
export async function storeUnderEdits(
  screen: ClaimScreen,
  fetched: DocumentEngineResult,
  warn: (text: string) => void = warnUser,
): Promise<void> {
  const revision = isClaimRevisionChangable(screen) ? enteredInRevision(screen) : undefined;
  const { new_version } = screen.state.savedClaim;
  const { claim, warning } = mergeUnsaved(screen, fetched, screen.lease.unread);
  storeDocument(screen, claim === fetched.claim ? fetched : await runClaim(screen, claim));
  markRead(screen, fetched.claim);
  const goesOn = revision && isClaimRevisionChangable(screen);
  if (!goesOn || !isSame('new_version', new_version, fetched.claim.new_version))
    deriveRevisionCopy(screen, goesOn ? revision : {});
  if (warning) warn(warning);
}
