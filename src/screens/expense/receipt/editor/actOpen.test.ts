import { expect, test, vi } from 'vitest';
import { changeType } from './actOpen';
import type { ReceiptDraft, ReceiptEditor } from './editor';
import { testView } from './testView';

vi.mock('@/services/api/receipts', () => ({
  getInvoiceVerifyEnabled: async () => {},
  fetchInvoiceInfo: async () => [],
}));

test('another type shows what the receipt holds for it, under what was entered', async () => {
  const receipt = { receipt_id: 4, invoice_type: '21', amount: 10, tax_amount: 1, shop_name: 'Inn' };
  const view = testView({ invoice_type: '21', receipt_obj: { amount: '20', shop_name: '' } }, { receipt });
  const change = (changes: Partial<ReceiptDraft>) => Object.assign(view.draft, changes);
  await changeType({ ...view, change } as unknown as ReceiptEditor, '99');
  expect(view.draft).toMatchObject({
    edited: true,
    invoice_type: '99',
    receipt_obj: { amount: '20', tax_amount: 1, shop_name: '' },
  });
});
