import { expect, test, vi } from 'vitest';
import type { ReceiptRecord } from '@contract/expense';
import { _HandleError_ } from '@/services/alerts';
import { testNavigator } from '@/services/navigation/testNavigator';
import type { ReceiptEditor } from '../editor/editor';
import { testView } from '../editor/testView';
import { saveReceipt } from './actSave';

const { server, update } = vi.hoisted(() => ({ server: { receipt: {} as ReceiptRecord }, update: vi.fn() }));
vi.mock('@/services/api/receipts', () => ({ updateReceipt: update }));
vi.mock('@/services/api/expenses', () => ({
  fetchPagingExpense: async () => [{ expense_id: 8, receipts: [server.receipt] }],
}));
vi.mock('@/services/alerts');

test('a save stops once for each thing that it would undo', async () => {
  const receipt = { receipt_id: 4, invoice_type: '99', currency: 'CNY', amount: 10, shop_name: 'Inn' };
  const own = { currency: 'CNY', amount: '11', shop_name: 'Mine' };
  const press = async (receipt_obj: object) => {
    const view = testView({ receipt_obj: { ...own, ...receipt_obj } }, { receipt, expenses: { expense_id: 8 } });
    await saveReceipt({ ...editor, ...view });
    return [vi.mocked(_HandleError_).mock.calls.length, update.mock.calls.length];
  };
  const editor = { navigator: testNavigator(), told: [], unanswered: [], change: vi.fn() } as unknown as ReceiptEditor;

  server.receipt = { ...receipt, amount: 20, shop_name: 'Theirs' };
  expect(await press({})).toEqual([1, 0]);
  server.receipt = { ...server.receipt, amount: 30 };
  expect(await press({})).toEqual([2, 0]);
  // What is left has been told.
  expect(await press({ amount: '30.00' })).toEqual([2, 1]);
});
