/*
 * Presses save on an editor while the receipt on a mocked server changes in between, and counts
 * alerts and uploads. Each press builds its view anew from the same opened receipt, but all
 * presses of a test share one editor object, and with it the arrays that it holds.
 */
import { expect, test, vi } from 'vitest';
import type { ReceiptRecord } from '@contract/expense';
import { _HandleError_ } from '@/services/alerts';
import { testNavigator } from '@/services/navigation/testNavigator';
import type { ReceiptEditor } from '../editor/editor';
import { testView } from '../editor/testView';
import { saveReceipt } from './actSave';

/**
 * Vitest moves `vi.mock` above the imports, so what its factories use has to be hoisted as well.
 */
const { server, update } = vi.hoisted(() => ({
  server: { receipt: {} as ReceiptRecord, others: [] as ReceiptRecord[] },
  update: vi.fn(),
}));
vi.mock('@/services/api/receipts', () => ({ updateReceipt: update }));
// `server` is read at each call, so a test can replace the receipt between two presses.
vi.mock('@/services/api/expenses', () => ({
  fetchPagingExpense: async () => [{ expense_id: 8, receipts: [...server.others, server.receipt] }],
}));
vi.mock('@/services/alerts');

const receipt = { receipt_id: 4, invoice_type: '99', currency: 'CNY', amount: 10, shop_name: 'Inn' };

/** Answers how often the user was stopped, and how often something was sent. */
function open() {
  // The counts start at zero here and then add up over the presses: [2, 1] is the total, not the
  // last press.
  vi.clearAllMocks();
  const editor = { navigator: testNavigator(), told: [], unanswered: [], change: vi.fn() } as unknown as ReceiptEditor;
  return async (entered: object) => {
    const receipt_obj = { currency: 'CNY', amount: '11', shop_name: 'Mine', ...entered };
    const view = testView({ receipt_obj }, { receipt, expenses: { expense_id: 8 } });
    await saveReceipt({ ...editor, ...view });
    return [vi.mocked(_HandleError_).mock.calls.length, update.mock.calls.length];
  };
}

test('a save stops once for each thing that it would undo', async () => {
  const press = open();
  server.receipt = { ...receipt, amount: 20, shop_name: 'Theirs' };
  // Opened with 10, 11 entered here, 20 on the server: nothing may be sent yet.
  expect(await press({})).toEqual([1, 0]);
  server.receipt = { ...server.receipt, amount: 30 };
  expect(await press({})).toEqual([2, 0]);
  // What is left has been told.
  expect(await press({ amount: '30.00' })).toEqual([2, 1]);
});

test('a receipt that has been grouped meanwhile keeps the currency of its group', async () => {
  const press = open();
  server.receipt = receipt;
  server.others = [{ receipt_id: 5, currency: 'CNY' }];
  expect(await press({ currency: 'USD' })).toEqual([1, 0]);
  expect(await press({})).toEqual([1, 1]);
});
