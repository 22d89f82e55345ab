/*
 * Runs two saves in a row against a mocked receipts service and checks what the second one sends.
 */
import { expect, test, vi } from 'vitest';
import type { ReceiptRecord } from '@contract/expense';
import { testNavigator } from '@/services/navigation/testNavigator';
import { saveBuyerTaxCode, saveComments } from './actInvoice';

/**
 * vi.mock is lifted above the imports, so the function it uses must be created by vi.hoisted.
 */
const { update } = vi.hoisted(() => ({ update: vi.fn() }));
vi.mock('@/services/api/receipts', () => ({ updateReceipt: update, updatetReceiptById: async () => {} }));

test("a comment takes along the buyer's tax code that was saved before it, wherever the server keeps that", async () => {
  let receipt: ReceiptRecord = { receipt_id: 4, buyer_tax_code: 'O', invoice_detail: { Buyer: { TaxCode: 'O' } } };
  const screen = () => ({
    navigator: testNavigator(),
    params: { receipt, PurchaseInvoiceFlag: true },
    receipt,
    // Replaces the variable, and the next call of screen() picks it up, as a new render would.
    renew: (now: ReceiptRecord) => (receipt = now),
    typedComments: 'Mine',
    typeComments: vi.fn(),
    openTaxCodePrompt: vi.fn(),
  });
  await saveBuyerTaxCode(screen(), 'N');
  await saveComments(screen());
  const invoice_detail = { Buyer: { TaxCode: 'N' } };
  const sent = { receipt_id: 4, buyer_tax_code: 'N', invoice_detail, comments: 'Mine', purchase_invoice: 'Y' };
  // A single entry is expected because the tax code goes through the other request.
  expect(update.mock.calls.map(([text]) => JSON.parse(text))).toEqual([sent]);
});
