/*
 * Checks who may take back an issued invoice and who may split a group of receipts, with two
 * people acting in one opened company. Each test opens a company for itself, and its steps build
 * on each other: the refused attempts come before the successful one, which then also shows that
 * they blocked nothing.
 */
import type { OutputInvoiceRecord } from '@contract/expense';
import type { Page } from '@contract/server';
import { expect, it } from 'vitest';
import { INVOICING_TYPE } from '../company/invoicingTypes';
import type { Client } from '../testing/company';
import { claimOf, DESK, openCompany } from '../testing/company';

const issued = async (person: Client) =>
  (await person.data<Page<OutputInvoiceRecord>>('POST', 'productapi/invoiceOutput/findOriginalByCondition', {}))
    .page_info;

it('lets an invoice be taken back once, by its owner, at its true amount', async () => {
  const { alice, david } = await openCompany();
  const [invoice = { output_invoice_id: 0 }] = await issued(alice);
  // The amount of 1 is deliberately false. The reply must hold the invoice as it was issued, which
  // proves that only its id is taken from the upload.
  const reversal = claimOf([], {
    header_type_id: INVOICING_TYPE.reverse,
    original_output_invoice: [{ ...invoice, amount: 1 }],
  });
  await expect(david.save(reversal)).rejects.toThrow('403');

  const sent = await alice.submit(reversal);
  expect(sent.original_output_invoice).toEqual([invoice]);
  expect(await issued(alice)).not.toContainEqual(invoice);
  await expect(alice.submit(reversal)).rejects.toThrow('another request');

  const path = `productapi/redLetterConfirmation/getRedLetterConfirmationDetailByQuery?id=${sent.document_id}`;
  // The invoice totals 106 with 6% tax included, so its reversal offsets 100 net and 6 tax, both
  // negative.
  expect(await alice.data('GET', path)).toMatchObject({ red_offset_amount: -100, red_offset_tax_amount: -6 });
  await expect(david.data('GET', path)).rejects.toThrow('403');
});

it('takes a group apart only for its holder, and only through the claim that uses it', async () => {
  const { alice, david } = await openCompany('groupInClaim');
  const [{ header_id } = {}] = await alice.documents();
  const throughClaim = 'productapi/receiptCombination/receiptSplitAll';
  const receipt_id = [600_003];
  await expect(david.body('POST', throughClaim, { receipt_id })).rejects.toThrow('403');
  await expect(alice.body('POST', `${DESK}/update/receiptsplit`, { receipt_id })).rejects.toThrow('already used');

  const [, freed] = await alice.data<number[]>('POST', throughClaim, { receipt_id, header_id });
  expect(await alice.pool()).toMatchObject([{ expense_id: freed, receipt_amount: 48.5 }]);
});
