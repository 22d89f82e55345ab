/** The screen's only writers of the document slots. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { isClaimInRevisionProgress } from '@/common/claim/status';
import { asRecord, isRecord } from '@/common/json';
import { writeMain, writeRevision, writeWorking } from '@/services/document/slots';
import type { StoredDocument } from '@/store';
import { getHeaderVersionColumns } from '../facts/headerColumns';
import type { ClaimScreen } from '../screen/types';
import { fetchDisplayInfo, fetchMissingFndUser } from './lookups';

/** Makes a result the document shown, and fetches the texts and users that it newly needs. */
export function storeDocument(
  screen: ClaimScreen,
  result: StoredDocument & Partial<Pick<DocumentEngineResult, 'info'>>,
): void {
  screen.withSlots(() => writeMain(result));
  void fetchDisplayInfo(screen);
  void fetchMissingFndUser(screen);
}

/** Shows a claim that the engine has not run. The handle stood for another state, so the next edit runs afresh. */
export function storeClaimAsItIs(screen: ClaimScreen, claim: ClaimHeader): void {
  const document: StoredDocument = { claim, engine: {}, config: screen.config, misc: screen.misc };
  storeDocument(screen, document);
}

/** The copy that a child screen edits and commits. */
export function storeWorkingCopy(screen: ClaimScreen, result: StoredDocument): void {
  screen.withSlots(() => writeWorking(result));
}

export function storeRevisionCopy(screen: ClaimScreen, result: StoredDocument): void {
  screen.withSlots(() => writeRevision(result));
  void fetchDisplayInfo(screen);
  void fetchMissingFndUser(screen);
}

/** When the document shown is being revised, makes its revision copy: the claim with the pending values applied. */
export function deriveRevisionCopy(screen: ClaimScreen, overrides?: ClaimHeader): void {
  const { claim, config } = screen;
  if (!isClaimInRevisionProgress(claim)) return;
  const pending = claim.new_version?.new_value;
  const names = isRecord(pending)
    ? getHeaderVersionColumns(config.columns).map((column) => column.application_column_name)
    : [];
  const values = Object.fromEntries(names.map((name) => [name, asRecord(pending)[name]]));
  storeRevisionCopy(screen, { claim: { ...claim, ...values, ...overrides }, config });
}
