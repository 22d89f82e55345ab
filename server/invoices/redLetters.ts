/** A submitted reversal asks the tax office for a red-letter confirmation; an approved one has its red invoice. */
import type { ClaimHeader } from '@contract/claim';
import type { RedConfirmation } from '@contract/expense';
import { INVOICING_TYPE } from '../company/invoicingTypes';
import { COMPANY_TAX_NUMBER, companyName } from '../company/organisation';
import { receiptTypes } from '../company/receiptTypes';
import type { StoredDocument } from '../documents/document';
import { isApproved, isBinding } from '../documents/document';
import type { Caller } from '../http/call';
import { sum } from '../values';
import { issuedFor } from './issued';

const SALES_RETURN = '02';

/** Its id is the reversal's document id. */
export function confirmationOf({ say }: Caller, document: StoredDocument): RedConfirmation | undefined {
  // Only a binding reversal that names at least one invoice has a confirmation. It is derived from
  // the document on each call, so approval shows in it without any update.
  const invoices = document.content.original_output_invoice ?? [];
  // The first invoice alone supplies the buyer, type, number, code and date, while the amounts
  // below cover all of them.
  const [blue] = invoices;
  if (document.header_type_id !== INVOICING_TYPE.reverse || !isBinding(document) || !blue) return undefined;
  const { document_id: id, submit_date, last_update_date } = document;
  const items = invoices.flatMap(({ invoice_detail }) => invoice_detail?.Items ?? []);
  // Sums over the items of every invoice. Reversing totals of 106 and 212 gives a net of 300 and a
  // tax of 18, offset as -300 and -18. An invoice without details adds nothing.
  const net = sum(items.map(({ Amount }) => Amount));
  const tax = sum(items.map(({ TaxAmount }) => TaxAmount));
  // In the detail lines the quantity and amounts turn negative but the price keeps its sign, so -1
  // times 100 still makes -100. The confirmation date and red invoice number are present only
  // after approval; until then the spread of `false` adds no members.
  return {
    red_letter_confirmation_id: id,
    red_letter_confirmation_number: `3101152500${id}`,
    enter_identity_meaning: say('Seller', '销售方'),
    enter_date: submit_date,
    creation_date: submit_date,
    last_update_date,
    valid_flag: 'Y',
    reason: SALES_RETURN,
    seller_name: companyName.en,
    seller_tax_code: COMPANY_TAX_NUMBER,
    buyer_name: blue.buyer_name,
    buyer_tax_code: blue.invoice_detail?.Buyer?.TaxCode,
    blue_invoice_type: blue.invoice_type,
    blue_invoice_num: blue.invoice_num,
    blue_invoice_code: blue.invoice_code,
    blue_invoice_date: blue.receipt_date,
    blue_invoice_amount: net,
    blue_invoice_tax_amount: tax,
    red_offset_amount: -net,
    red_offset_tax_amount: -tax,
    detail_list: items.map(({ Name, Quantity, Price, Amount, TaxRate, TaxAmount }) => ({
      name: Name,
      quantity: -Number(Quantity),
      net_price: Price,
      net_amount: -Number(Amount),
      tax_rate: TaxRate,
      tax_amount: -Number(TaxAmount),
    })),
    status_meaning: isApproved(document) ? say('Confirmed', '已确认') : say('Awaiting confirmation', '待确认'),
    ...(isApproved(document) && {
      confirm_date: last_update_date,
      red_invoice_date: last_update_date,
      red_invoice_num: `26${id}`,
    }),
  };
}

/** What the company adds to an invoicing document. */
export function presentInvoices(caller: Caller, document: StoredDocument): ClaimHeader {
  const confirmation = confirmationOf(caller, document);
  // Without a confirmation the document may be an invoicing request instead. `issuedFor` gives an
  // empty list for anything that isn't an approved one.
  if (!confirmation) return { output_invoice: issuedFor(document) };
  const kind = receiptTypes[caller.language].find((type) => type.invoice_type === confirmation.blue_invoice_type);
  const sources = ['blue_invoice', 'red_confirm', ...(isApproved(document) ? ['red_invoice'] : [])];
  // The red invoice is the confirmation again, with the type's code replaced by its name in the
  // caller's language. Its list and its source entry both depend on approval and must stay in
  // step.
  return {
    external_resource: sources.map((source_type) => ({ source_type })),
    blue_invoice_vos: document.content.original_output_invoice,
    red_confirm_vos: [confirmation],
    red_invoice_vos: isApproved(document) ? [{ ...confirmation, blue_invoice_type: kind?.type_meaning }] : [],
  };
}
