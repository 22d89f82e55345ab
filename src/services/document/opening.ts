/** The ways into the line editor and the allocation. Each fills what its screen reads, and a second tap is dropped. */
import type { LinePath } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { store, type StoredDocument } from '@/store';
import {
  updateClaimLineDataCacheAction,
  updateCurrentExpenseReceiptDataAction,
  updateExpenseReceiptDataCacheAction,
} from '@/store/actions';
import type { Navigator, ScreenParams } from '../navigation';
import { editDocument, type DocumentEdit } from './editing';
import { ensureLinkedDocument } from './linkedDocuments';
import { SlotLease } from './SlotLease';
import { readSlot } from './slots';
import { receiptsOf } from './writers';

/** A place of the open document, or a linked document, which is only looked at. */
type Source = 'main' | 'working' | StoredDocument;

type LineParams = ScreenParams<'LineDetail'>;

interface LineOpening {
  from: Source;
  path?: LinePath;
  index: number;
  /** The document that the line is linked to had to be fetched. */
  onLinkedLoaded?: (linked: DocumentEngineResult) => void;
}

const read = (from: Source) => (typeof from === 'string' ? readSlot(from) : from);

export async function openLine(navigator: Navigator, opening: LineOpening, params: LineParams = {}): Promise<void> {
  const { from, path = 'claim_line', index, onLinkedLoaded } = opening;
  const { claim = {} } = read(from);
  const line = claim[path]?.[index];
  if (!line) return;
  if (line.link_header_id && !(await ensureLinkedDocument(claim, line.link_header_id, onLinkedLoaded))) return;
  if (!navigator.isFocused()) return;

  if (typeof from === 'string') {
    SlotLease.front.keep(readSlot(from), [{ path, index }]);
    navigator.push('LineDetail', { ...params, LinePath: path });
  } else {
    store.dispatch(updateClaimLineDataCacheAction({ ...from, data: line, index }));
    navigator.push('LinkLineDetail', { ...params, LinePath: path, ViewOnlyFlag: true, CacheDataFlag: true });
  }
}

/** Opens the line that the edit appends. It lives in the editor's copy alone, until the editor commits it. */
export async function openNewLine(
  navigator: Navigator,
  { path = 'claim_line', ...edit }: Omit<DocumentEdit, 'into'> & { path?: LinePath },
  params: LineParams = {},
): Promise<void> {
  const result = await editDocument({ ...edit, into: [] });
  if (!result?.claim[path]?.length || !navigator.isFocused()) return;
  // The engine's messages have been shown.
  SlotLease.front.keep({ ...result, info: [] }, [{ path, index: 'last' }]);
  navigator.push('LineDetail', { ...params, LinePath: path });
}

/** Opens the allocation of a claim line's expense, on a working copy. */
export function openAllocation(
  navigator: Navigator,
  { from, index }: { from: Exclude<Source, 'working'>; index: number },
  params: ScreenParams<'ExpenseItemize'> = {},
): void {
  const line = read(from).claim?.claim_line?.[index];
  if (!line || !navigator.isFocused()) return;
  if (from === 'main') {
    SlotLease.front.keep(readSlot(from), ['working', { path: 'claim_line', index }]);
    store.dispatch(updateCurrentExpenseReceiptDataAction(receiptsOf(line)));
  } else store.dispatch(updateExpenseReceiptDataCacheAction(receiptsOf(line)));
  navigator.push(from === 'main' ? 'ExpenseItemize' : 'LinkExpenseItemize', {
    ...params,
    expenseId: line.expense_id ?? undefined,
  });
}

/** Returns to the open allocation, whose record has been merged into this one. */
export function returnToAllocation(navigator: Navigator, expenseId: number): void {
  const line = readSlot('working').claim?.claim_line?.find(({ expense_id }) => expense_id === expenseId);
  if (line) store.dispatch(updateCurrentExpenseReceiptDataAction(receiptsOf(line)));
  navigator.returnTo('ExpenseItemize', { expenseId });
}
