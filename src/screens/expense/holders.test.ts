/*
 * Checks that a receipt is found in whichever list holds it by now, and that rereading rejects one
 * that is gone or taken. The mocked requests read one shared map, keyed by list status or by 'by
 * id', which each test clears and fills.
 */
import { expect, test, vi } from 'vitest';
import type { ExpenseRecord } from '@contract/expense';
import type { ListQuery } from '@contract/server';
import { t } from '@/i18n';
import { findOpened, rereadReceipt } from './holders';

/**
 * Hoisted because vi.mock is moved above the imports, where an ordinary constant wouldn't exist
 * yet.
 */
const { lists } = vi.hoisted(() => ({ lists: new Map<unknown, ExpenseRecord[]>() }));
vi.mock('@/services/api/expenses', () => {
  const list = async ({ status }: ListQuery) => ({ data: { data: { page_info: lists.get(status) ?? [] } } });
  return {
    fetchPagingExpense: async () => lists.get('by id') ?? [],
    fetchPagingUserExpense: list,
    fetchPagingErrorExpense: list,
  };
});

const opened = { receipt_id: 4, expense_id: 8, comments: 'Old' };
const opening = { expenses: { expense_id: 8 } };

test.each([
  ['its record', 'by id'],
  ['a group', 'pending'],
  ['a claim', 'used'],
  ['the invoices that cannot be used yet', 'error'],
])('a receipt is read again where it is by now: in %s', async (_case, place) => {
  const receipt = { receipt_id: 4, comments: 'New' };
  // The receipts are a JSON string here and an array in the old record below, so both forms get
  // read.
  const holder = { expense_id: 9, receipts: JSON.stringify([{ receipt_id: 3 }, receipt]) };
  lists.clear();
  // Its old record may be there still, without it.
  lists.set('by id', [{ expense_id: 8, receipts: [{ receipt_id: 5 }] }]);
  // In the 'by id' case this overwrites the old record, and the first request finds the receipt.
  // In the others the search has to go on to the lists.
  lists.set(place, [holder]);
  expect(await findOpened(opened, opening)).toEqual({ receipt, expenses: holder });
});

test.each<[string, ExpenseRecord[]]>([
  ['that is nowhere to be found', []],
  ['that a document has taken', [{ document_id: 5, receipts: [opened] }]],
  ['that was forwarded', [{ created_by: 2, receipts: [opened] }]],
])('one %s is not taken as it was opened', async (_case, records) => {
  lists.clear();
  lists.set('by id', records);
  await expect(rereadReceipt(opened, opening)).rejects.toThrow(t('Receipt.gone'));
});
