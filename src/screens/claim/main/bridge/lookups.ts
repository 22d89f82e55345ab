/** Fetches what the document shown needs for display. A failed lookup shows nothing; the next focus asks again. */
import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { asRecords } from '@/common/json';
import { unique } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { getLedgerByIds } from '@/services/api/ledgers';
import { fetchBranchCurrencies, fetchDisplayTexts, fetchUsers, type CodedValue } from '@/services/document/lookups';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { store } from '@/store';
import { updateGlPeriodDataAction } from '@/store/actions';
import type { GlPeriod } from '@/store/slices/baseDataState';
import { getLineData, getRevisionCopy } from '../facts/document';
import { getLinkLedgerId } from '../facts/links';
import { isInRevision } from '../facts/rights';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { readHeaderValues, readModuleLineValues, readTaxCode, readUserIds } from './codedValues';

/**
 * A plain view with `rooms` is enough, so `fetchLookupsOf` can pass an assembled object for a
 * document that no screen holds.
 */
type Viewer = ClaimView & Pick<ClaimScreen, 'rooms'>;

const PATHS_WITH_TEXTS: LinePath[] = [
  'claim_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'budget_breakdown_line',
  'budget_transfer_line',
];

/**
 * During a revision the claim and its copy may name different users or codes, so both are read.
 */
function headersShown(screen: Viewer): ClaimHeader[] {
  return isInRevision(screen) ? [screen.claim, getRevisionCopy(screen)] : [screen.claim];
}

function readLineValues(screen: Viewer, path: LinePath, line: DocumentLine, index: number): CodedValue[] {
  // The rooms are asked about claim lines only; lines of the other paths get their values from
  // `readModuleLineValues` alone.
  if (path !== 'claim_line') return readModuleLineValues(screen, path, line, index);
  return [...readTaxCode(line), ...screen.rooms.flatMap((room) => room.lineValues?.(screen, line, index) ?? [])];
}

/** A line keeps its identity until it is changed, so one whose texts have arrived is never looked at again. */
const servedLines = new WeakSet<DocumentLine>();

/**
 * Currencies and budget periods are started without waiting, so the returned promise settles with
 * the display texts alone. Header values are collected on every call, line values only until their
 * texts have arrived.
 */
export async function fetchDisplayInfo(screen: Viewer): Promise<void> {
  showFailureOf(fetchBranchCurrencies(screen.claim));
  void fetchBudgetPeriods(screen).catch(ignoreFailure);

  const values = headersShown(screen).flatMap((claim) => readHeaderValues(screen, claim));
  const newLines: DocumentLine[] = [];
  for (const path of PATHS_WITH_TEXTS) {
    getLineData(screen, path).forEach((line: DocumentLine, index) => {
      if (servedLines.has(line)) return;
      newLines.push(line);
      values.push(...readLineValues(screen, path, line, index));
    });
  }
  // Lines are marked only after a truthy answer. Marking them in the loop above would leave them
  // without texts for good if the fetch failed.
  if (await fetchDisplayTexts(values)) for (const line of newLines) servedLines.add(line);
}

async function fetchBudgetPeriods(screen: Viewer): Promise<void> {
  const known = screen.store.baseDataReducer.gl_period.hash;
  // With periods 7, 7 and 9 on the lines and 9 already in the store, `missing` is [7, 7], and
  // `unique` below asks for 7 once.
  const missing = getLineData(screen, 'budget_line').flatMap(({ budget_period: id }) =>
    typeof id === 'number' && !known[id] ? [id] : [],
  );
  if (missing.length === 0) return;
  store.dispatch(updateGlPeriodDataAction(asRecords<GlPeriod>(await getWebConfigByIds('gl_period', unique(missing)))));
}

export function fetchMissingFndUser(screen: Viewer): Promise<void> {
  return fetchUsers(headersShown(screen).flatMap((claim) => readUserIds(screen, claim)));
}

/** The same for a linked document, which the screen does not show itself. */
export function fetchLookupsOf(screen: ClaimScreen, { claim, config, misc, engine }: DocumentEngineResult): void {
  const { params, rooms } = screen;
  // The type must be the linked claim's own, as configuration is looked up by it. The spread
  // leaves the screen's state untouched.
  const state = { ...screen.state, headerTypeId: claim.header_type_id ?? 0 };
  const linked = { params, rooms, state, store: screen.store, claim, config, misc, engine };
  showFailureOf(fetchDisplayInfo(linked));
  showFailureOf(fetchMissingFndUser(linked));
}

/** Loads the ledger header that the claim changes. */
export async function fetchLedger(screen: ClaimScreen): Promise<void> {
  const link = getLinkLedgerId(screen);
  if (!link) return;
  const { ledger_config_id, ledger_header_id } = link;
  const found = await getLedgerByIds('header', ledger_config_id, [ledger_header_id]).catch(_NetworkError_);
  // The claim may have got another link, or none, during the wait. An answer for the former ledger
  // is then dropped.
  if (getLinkLedgerId(screen)?.ledger_header_id !== ledger_header_id) return;
  // The hash is read after the wait, so entries added meanwhile survive. A ledger that was not
  // found is stored as null.
  screen.setState({ link_ledger_hash: { ...screen.state.link_ledger_hash, [ledger_config_id]: found?.[0] ?? null } });
}
