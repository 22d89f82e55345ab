/*
 * Turns chosen invoice items into edits that replace a record's claim lines. getExpenseItems
 * settles the index that the edits later refer to, and importItems asks for confirmation, applies
 * the edits to the working document and leaves the screen only if that succeeds.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ExpenseInvoiceItem, ExpenseRecord } from '@contract/expense';
import { getRelatedLines } from '@/common/claim/allocation';
import { asRecords } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { importIntoDocument } from '@/services/document/importing';
import type { Navigator } from '@/services/navigation';
import type { ItemizeRequest } from '../allocation/edits';

export type SplitItem = ExpenseInvoiceItem & { item_index: number };

/** An item without an index is known to the engine by its position. */
export function getExpenseItems(record: ExpenseRecord | null | undefined): SplitItem[] {
  // Only a missing index is replaced: an index of 0 is kept, and an item without one at position 2
  // gets 2.
  return asRecords<ExpenseInvoiceItem>(record?.items).map((item, position) => ({
    ...item,
    item_index: item.item_index ?? position,
  }));
}

/** The record's lines go, last first, and the engine makes a new one of each item. */
function getSplitEdits(claim: ClaimHeader, expenseId: number, items: readonly SplitItem[]): ItemizeRequest {
  const removals = getRelatedLines(claim, expenseId).map(({ index }) => ({ path: `claim_line/${index}`, value: null }));
  const additions = items.flatMap(({ item_index }) => [
    { path: 'claim_line/__NEXT__/item_index', value: item_index },
    { path: 'claim_line/__LAST__/expense_id', value: expenseId },
  ]);
  return [...removals.reverse(), ...additions];
}

export async function importItems(navigator: Navigator, expenseId: number | undefined, items: readonly SplitItem[]) {
  if (!expenseId || items.length === 0) return;
  if (!(await confirm({ title: t('itemize.AllCurrentLineRelatedWillBeRemoved') }))) return;
  const edits = (claim: ClaimHeader) => getSplitEdits(claim, expenseId, items);
  if (await importIntoDocument({ place: 'working', edits, into: ['working', 'main'] })) navigator.goBack();
}
