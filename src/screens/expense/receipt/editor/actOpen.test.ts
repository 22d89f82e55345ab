import { expect, test, vi } from 'vitest';
import type { InvoicingTitle } from '@contract/api/expenses';
import { fetchInvoiceInfo } from '@/services/api/receipts';
import { changeType } from './actOpen';
import type { ReceiptDraft, ReceiptEditor, ReceiptView } from './editor';
import { testView } from './testView';

vi.mock('@/services/api/receipts', () => ({
  getInvoiceVerifyEnabled: async () => {},
  fetchInvoiceInfo: vi.fn(async () => []),
}));

function editorOf(view: ReceiptView, titles: InvoicingTitle[] = []) {
  const change = (changes: Partial<ReceiptDraft>) => Object.assign(view.draft, changes);
  return { ...view, titles, change } as unknown as ReceiptEditor;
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
  ['gives way to that of a foreign type', '66', 'CNY', 'CNY', 'USD'],
  ["gives way to the company's", '99', 'USD', 'USD', 'HKD'],
  ['stays when it was chosen', '66', 'EUR', undefined, 'EUR'],
])('the currency %s before the server answers', async (_case, invoice_type, currency, proposedCurrency, expected) => {
  vi.mocked(fetchInvoiceInfo).mockReturnValueOnce(new Promise(() => {}));
  const view = testView({ invoice_type: '21', receipt_obj: { currency }, proposedCurrency });
  const title = {
    department_id: 1,
    type: 'B',
    enabled_flag: 'Y',
    branch_company_id: 7,
    receipt_currency: 'HKD',
  } as const;
  void changeType(editorOf(view, [title]), invoice_type);
  await vi.waitFor(() => expect(view.draft).toMatchObject({ invoice_type, receipt_obj: { currency: expected } }));
});
