/** What is done with the chosen rows of the ledger list. */
import type { LedgerConfig, LedgerLineLink, LedgerStatus } from '@contract/api/ledgers';
import type { LedgerReference } from '@contract/engine';
import { getLedgerLinks } from '@/common/ledgers';
import { oneAtATime } from '@/common/promises';
import { t } from '@/i18n';
import { fetchLedgerShareInfo, updateLedgerStatus } from '@/services/api/ledgers';
import type { DocumentEdit } from '@/services/document/editing';
import { importIntoDocument } from '@/services/document/importing';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { store } from '@/store';
import { choosesLine, readMode, type LedgerRow, type ListParams } from './readList';

/** Answers whether the server has taken it. */
export async function setStatus(
  navigator: Navigator,
  config: LedgerConfig,
  rows: readonly LedgerRow[],
  status: LedgerStatus,
): Promise<boolean> {
  // One level is sent for all the ids. That holds because a list contains rows of a single level,
  // and switching the level clears the selection. Without rows nothing is asked or sent.
  const [first] = rows;
  if (!first) return false;
  const ids = rows.map(({ id }) => id);
  const { done } = await send(navigator, {
    ask: { title: t(status === 'complete' ? 'Ledger.confirm.setComplete' : 'Ledger.confirm.setInComplete') },
    busy: false,
    // Passed as a function, so building these options doesn't yet call the server.
    request: () => updateLedgerStatus(first.level, config.id, status, ids),
  });
  return done;
}

/**
 * The id may be that of a header or of a line, so the level has to go along as type to tell which.
 */
export function showHistory(navigator: Navigator, config: LedgerConfig, { id, level }: LedgerRow): void {
  navigator.push('LedgerUpdateHistory', {
    ledger_config_id: config.id,
    ledger_config: config.ledger_type,
    ledger_id: id,
    type: level,
  });
}

/**
 * Fetching the share info takes a moment in which a second tap could push the share screen twice,
 * hence oneAtATime.
 */
export const shareLedger = oneAtATime(async (navigator: Navigator, config: LedgerConfig, { id }: LedgerRow) => {
  const ShareItems = await withBusy(fetchLedgerShareInfo(id, config.id));
  // The user may have left the list during the fetch, and the share screen would then open on top
  // of some other screen.
  if (!navigator.isFocused()) return;
  // Users shouldn't be offered themselves. Without a known user_id the list of exclusions is empty
  // instead of holding an undefined entry.
  const { user_id } = store.getState().baseDataReducer.user_data;
  navigator.push('ShareManager', {
    ShareItems,
    SpecificOnly: true,
    SpecificItems: ['user'],
    LedgerShareFlag: true,
    ledger_config_id: config.id,
    ledger_header_id: id,
    Root: 'LedgerList',
    ExcludeUsers: user_id ? [user_id] : [],
  });
});

/** However a document ends that was started here, the list shows what it has changed. */
const NEW_DOCUMENT = {
  CacheDataFlag: false,
  CreateNewFlag: true,
  ShareFlag: false,
  ApproveFlag: false,
  ApproveHistoryFlag: false,
  GoBackFlag: false,
  Root: 'LedgerList',
} as const;

/**
 * Passes no createProps, so unlike startFromLedger the new document carries no reference to an
 * existing ledger.
 */
export function createLedger(navigator: Navigator, headerTypeId: number | undefined): void {
  navigator.push('ClaimMain', { ...NEW_DOCUMENT, headerTypeId });
}

/**
 * For header 12 in config 3 this gives ledger_type "ledger_header", id 12 and ledger_config_id 3;
 * a change adds ledger_header_id 12. Without a change that key is absent, not undefined. The row's
 * id can serve as the header id because changes are offered at header level only.
 */
export function referenceTo({ id, level }: LedgerRow, ledger_config_id: number, isChange = false): LedgerReference {
  return { ledger_type: `ledger_${level}`, id, ledger_config_id, ...(isChange && { ledger_header_id: id }) };
}

/** A new document that pays against the ledger, or changes it. */
export function startFromLedger(
  navigator: Navigator,
  headerTypeId: number | undefined,
  reference: LedgerReference,
): void {
  // The reference travels as a JSON string, wrapped in a list even though there is only one.
  const createProps = JSON.stringify({ linking_ledger_id: [reference] });
  navigator.push('ClaimMain', { ...NEW_DOCUMENT, headerTypeId, createProps });
}

/**
 * Builds the edit without applying it. Header modes write to the main part of the document:
 * header_c sets one link object with change_flag "C", header a list with one reference. Line modes
 * write to the edited line.
 */
function importEdit(params: ListParams, row: LedgerRow): DocumentEdit {
  const mode = readMode(params);
  const { ledger_config_id } = params;
  if (!choosesLine(mode)) {
    const edit =
      mode === 'header_c'
        ? { path: '_link_ledger_id', value: { ledger_header_id: row.id, ledger_config_id, change_flag: 'C' } }
        : { path: '__VIRTUAL__/__LINK_LEDGER_HEADER__', value: [referenceTo(row, ledger_config_id)] };
    return { place: 'main', edits: [edit] };
  }
  // In line_c the row's id is that of a line, so the header id has to come from the params; a null
  // there becomes undefined.
  const link: LedgerLineLink = {
    ledger_line_id: row.id,
    ledger_config_id,
    ...(mode === 'line_c'
      ? { ledger_header_id: params.ledger_header_id ?? undefined, change_flag: 'C' }
      : { change_flag: 'U' }),
  };
  // A function, so the path, the index and the existing links are read from the store when it is
  // called, not when the edit is built.
  const edits = () => {
    const { path = 'claim_line', index = 0, data } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
    // The new link replaces an older one to the same ledger line and goes first. With links to 7
    // and 9, importing 9 again gives 9, 7. Links without a ledger_line_id are dropped.
    const others = getLedgerLinks(data).filter(({ ledger_line_id: id }) => id && id !== row.id);
    return [{ path: `${path}/${index}/link_ledger_lines`, value: [link, ...others] }];
  };
  return { place: 'line', edits };
}

/** Writes the row into the open document or the edited line, and leaves. Answers whether it did. */
export async function importLedger(navigator: Navigator, params: ListParams, row: LedgerRow): Promise<boolean> {
  // When the import didn't go through, the list stays open with the row still chosen.
  if (!(await importIntoDocument(importEdit(params, row)))) return false;
  // Only a header change with a known Root hands back a flag, which tells that screen about the
  // new link. In the other cases the previous screen gets no message.
  if (readMode(params) === 'header_c' && params.Root) navigator.handBack(params.Root, { LinkLedgerFlag: true });
  else navigator.goBack();
  return true;
}
