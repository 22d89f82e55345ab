import { expect, test, vi } from 'vitest';
import type { ReceiptRecord } from '@contract/expense';
import { _HandleError_ } from '@/services/alerts';
import { RequestFailure } from '@/services/http/RequestFailure';
import { testNavigator } from '@/services/navigation/testNavigator';
import { saveBuyerTaxCode, saveComments, type InvoiceScreen } from './actInvoice';

const { server, update, correct } = vi.hoisted(() => ({
  server: { receipt: {} as ReceiptRecord },
  update: vi.fn(),
  correct: vi.fn(),
}));
vi.mock('@/services/api/receipts', () => ({ updateReceipt: update, updatetReceiptById: correct }));
vi.mock('@/services/api/expenses', () => ({
  fetchPagingExpense: async () => [{ expense_id: 9, receipts: [server.receipt] }],
}));
vi.mock('@/services/alerts');

const withCode = (TaxCode: string) => ({ invoice_detail: { Buyer: { TaxCode } } });
const opened = { receipt_id: 4, expense_id: 8, comments: 'Old', ...withCode('O') };

/** Saves one text after the other, on a server that holds something else than the receipt that was opened. */
async function press(save: (screen: InvoiceScreen) => Promise<unknown>, texts: (string | undefined)[]) {
  vi.clearAllMocks();
  server.receipt = { ...opened, comments: 'Theirs', ...withCode('T') };
  let receipt: ReceiptRecord = opened;
  const renew = (now: ReceiptRecord) => (receipt = now);
  const screen = { navigator: testNavigator(), params: { receipt }, renew, sent: [] };
  const alerts = [];
  for (const typedComments of texts) {
    await save({ ...screen, receipt, typedComments, typeComments: vi.fn(), openTaxCodePrompt: vi.fn() });
    alerts.push(vi.mocked(_HandleError_).mock.calls.length);
  }
  return alerts;
}

test.each([
  ['none was typed', [undefined, undefined], [0, 0], ['Theirs', 'Theirs']],
  ['another was typed', ['Mine', 'Mine'], [1, 1], ['Mine']],
  ['the same was typed', ['Theirs', 'Theirs'], [0, 0], ['Theirs', 'Theirs']],
])('a comment from elsewhere is replaced only once the user knows it: %s', async (_case, typed, alerts, sent) => {
  expect(await press(saveComments, typed)).toEqual(alerts);
  expect(update.mock.calls.map(([text]) => JSON.parse(text).comments)).toEqual(sent);
});

const saveCode = (screen: InvoiceScreen) => saveBuyerTaxCode(screen, screen.typedComments ?? '');

test("so is a buyer's tax code, on the record that holds the invoice by now", async () => {
  expect(await press(saveCode, ['M', 'M'])).toEqual([1, 1]);
  expect(correct.mock.calls).toEqual([[{ buyer_tax_code: 'M', expense_id: 9, receipt_id: 4 }]]);
});

test('what the server holds from here, though no answer came, is no news', async () => {
  for (const request of [update, correct]) request.mockRejectedValueOnce(new RequestFailure('network', ''));
  expect(await press(saveComments, ['Theirs', 'Mine'])).toEqual([1, 1]);
  expect(await press(saveCode, ['T', 'M'])).toEqual([1, 1]);
});
