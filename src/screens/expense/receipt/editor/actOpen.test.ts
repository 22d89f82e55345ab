/*
 * Runs changeType on a hand-made editor and checks the draft it leaves, first the values merged
 * for the new type and then the currency proposed after them, with the server's answers mocked.
 */
import { expect, test, vi } from 'vitest';
import type { InvoicingTitle } from '@contract/api/expenses';
import { fetchInvoiceInfo } from '@/services/api/receipts';
import { changeType } from './actOpen';
import type { ReceiptDraft, ReceiptEditor, ReceiptView } from './editor';
import { testView } from './testView';

// With no titles by default, a type of the home country gets no currency proposed unless a test
// queues an answer.
vi.mock('@/services/api/receipts', () => ({
  getInvoiceVerifyEnabled: async () => {},
  fetchInvoiceInfo: vi.fn(async () => []),
}));

/**
 * Object.assign writes into the draft that the editor and the test's view share, so view.draft
 * shows the outcome. A change that built a new draft would leave the assertions looking at the old
 * one.
 */
function editorOf(view: ReceiptView) {
  const change = (changes: Partial<ReceiptDraft>) => Object.assign(view.draft, changes);
  return { ...view, change } as unknown as ReceiptEditor;
}

test('another type shows what the receipt holds for it, under what was entered', async () => {
  const receipt = { receipt_id: 4, invoice_type: '21', amount: 10, tax_amount: 1, shop_name: 'Inn' };
  const view = testView({ invoice_type: '21', receipt_obj: { amount: '20', shop_name: '' } }, { receipt });
  await changeType(editorOf(view), '99');
  expect(view.draft).toMatchObject({
    edited: true,
    invoice_type: '99',
    receipt_obj: { amount: '20', tax_amount: 1, shop_name: '' },
  });
});

test.each([
  ['gives way to that of a foreign type', '66', 'CNY', undefined, 'USD'],
  ["gives way to the company's", '99', 'USD', undefined, 'HKD'],
  ['stays when it was picked', '66', 'EUR', true, 'EUR'],
])('the currency %s', async (_case, invoice_type, currency, currencyPicked, expected) => {
  // Company 7 is the user's own in testView, so this title counts and '99' ends with HKD.
  const title = { department_id: 1, type: 'B', enabled_flag: 'Y', branch_company_id: 7, receipt_currency: 'HKD' };
  vi.mocked(fetchInvoiceInfo).mockResolvedValueOnce([title as InvoicingTitle]);
  const view = testView({ invoice_type: '21', receipt_obj: { currency }, currencyPicked });
  await changeType(editorOf(view), invoice_type);
  expect(view.draft).toMatchObject({ invoice_type, receipt_obj: { currency: expected } });
});
