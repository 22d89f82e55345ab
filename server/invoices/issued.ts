/** The invoices that the company has issued: those of the last months, and one for each approved invoicing request. */
import type { ClaimHeader } from '@contract/claim';
import type { OutputInvoiceRecord } from '@contract/expense';
import Big from 'big.js';
import { INVOICING_TYPE } from '../company/invoicingTypes';
import { COMPANY_CURRENCY, COMPANY_TAX_NUMBER, companyName } from '../company/organisation';
import { USER } from '../company/people';
import { RECEIPT } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import type { StoredDocument } from '../documents/document';
import { amountOf, isApproved, isBinding } from '../documents/document';
import type { Fields } from '../http/input';
import { recordsOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import { between, filtered, oneOf } from '../http/search';
import { inTurn, times } from '../lists';
import type { State } from '../state';
import { daysAgo, fiscalDay, toCents } from '../values';

export type IssuedInvoice = OutputInvoiceRecord & { amount: number; tax_amount: number; receipt_date: number };

const TAX_RATE = 0.06;
const EARLIER_COUNT = 45;
const FIRST_EARLIER_ID = 800_001;
/** A request's invoice has this much more than the request's document id. */
const ID_OFFSET = 610_000;
const CUSTOMERS = ['Blue Peak Retail', 'Northwind Dealers', 'Lotus Garden Hotels'];

interface Sale {
  id: number;
  owner: number;
  time: number;
  total: number;
  buyer: string;
  invoice_type: string;
}

/**
 * `total` includes the tax. A total of 100 gives a net of 94.34 (100 / 1.06, rounded), and the tax
 * is the rest, 5.66. Taking the tax as the difference, not rounding it by itself, keeps net and
 * tax adding up to the total.
 */
function invoiceFor({ id, owner, time, total, buyer, invoice_type }: Sale): IssuedInvoice {
  const net = Big(total)
    .div(1 + TAX_RATE)
    .round(2);
  const [Amount, TaxAmount] = [toCents(net), toCents(Big(total).minus(net))];
  const [Code, No] = ['3100251130', `25${id}`];
  return {
    output_invoice_id: id,
    invoice_code: Code,
    invoice_num: No,
    invoice_type,
    invoice_status: 'Y',
    source: 'manual',
    created_by: owner,
    amount: total,
    tax_amount: TaxAmount,
    receipt_currency: COMPANY_CURRENCY,
    receipt_date: time,
    buyer_name: buyer,
    invoice_detail: {
      No,
      Code,
      Date: fiscalDay(time),
      Amount,
      TaxAmount,
      SummaryAmount: total,
      Buyer: { Name: buyer, TaxCode: '91310000DEMO00003Z' },
      Saler: { Name: companyName.en, TaxCode: COMPANY_TAX_NUMBER },
      Items: [{ Name: 'Consulting services', Quantity: 1, Price: Amount, Amount, TaxAmount, TaxRate: TAX_RATE }],
    },
  };
}

/**
 * Computed again on each call and stored nowhere. Index 0 is invoice 800001, one day old, over
 * 106; index 44 is 800045, 89 days old, over 4770. The totals are multiples of 106 so that net and
 * tax come out whole. Ids rise with age here, so a higher id doesn't mean a newer invoice.
 */
const earlierInvoices = () =>
  times(EARLIER_COUNT, (index) =>
    invoiceFor({
      id: FIRST_EARLIER_ID + index,
      owner: USER.alice,
      time: daysAgo(1 + 2 * index),
      total: 106 * (index + 1),
      buyer: inTurn(CUSTOMERS, index),
      invoice_type: inTurn([RECEIPT.specialVat, RECEIPT.ordinaryVat], index),
    }),
  );

/**
 * Gives one invoice or none, so that callers can `flatMap` over all documents. The invoice is
 * derived from the approved request each time, and its id must therefore stay a pure function of
 * the document id: document 5 always yields invoice 610005.
 */
export function issuedFor(document: StoredDocument): IssuedInvoice[] {
  if (document.header_type_id !== INVOICING_TYPE.issue || !isApproved(document)) return [];
  const { document_id, owner, last_update_date: time, content } = document;
  const sale = { id: document_id + ID_OFFSET, owner, time, total: amountOf(document) };
  return [invoiceFor({ ...sale, buyer: textOf(content['buyer_name']), invoice_type: RECEIPT.specialVat })];
}

/** Newest first. */
export function issuedBy({ state, userId }: Asker): IssuedInvoice[] {
  return [...[...state.documents.values()].flatMap(issuedFor).reverse(), ...earlierInvoices()].filter(
    ({ created_by }) => created_by === userId,
  );
}

/**
 * The ids stay as they were sent, without conversion. Later comparisons are strict, so an id sent
 * as text matches no invoice.
 */
const idsIn = (content: ClaimHeader) => recordsOf(content.original_output_invoice).map((it) => it['output_invoice_id']);

/**
 * Collects what binding documents already take back. A document being saved again passes its own
 * header id, or it would collide with its own earlier version.
 */
function takenBack(state: State, exceptHeaderId?: number): Set<unknown> {
  const others = [...state.documents.values()].filter(({ header_id }) => header_id !== exceptHeaderId);
  return new Set(others.filter(isBinding).flatMap(({ content }) => idsIn(content)));
}

/** Those that can still be cancelled or reversed. */
export function listIssued(asker: Asker, query: Fields): IssuedInvoice[] {
  const taken = takenBack(asker.state);
  const open = issuedBy(asker).filter(({ output_invoice_id }) => !taken.has(output_invoice_id));
  // A member that the query leaves out restricts nothing. The approval date is cut to its day
  // before it is compared, so the hour of issue doesn't matter at the upper bound.
  return filtered(open, query, {
    invoice_status: oneOf(({ invoice_status }) => invoice_status),
    invoice_type: oneOf(({ invoice_type }) => invoice_type),
    amount: between(({ amount }) => amount),
    approved_date: between(({ receipt_date }) => Date.parse(fiscalDay(receipt_date))),
  });
}

/** An upload only names the invoices that it takes back. They are the owner's, and are taken back once. */
export function withTrueInvoices(
  asker: Asker,
  content: ClaimHeader,
  complete: boolean,
  headerId?: number,
): ClaimHeader {
  const ids = idsIn(content);
  if (ids.length === 0) return content;
  const own = issuedBy(asker);
  // Ids that match none of the asker's invoices drop out here, which leaves the list shorter than
  // `ids`. One foreign or unknown id is enough to refuse the whole upload.
  const named = ids.flatMap((id) => own.find(({ output_invoice_id }) => output_invoice_id === id) ?? []);
  if (named.length < ids.length) throw forbidden();
  const taken = takenBack(asker.state, headerId);
  // With `complete` false, an invoice that another request holds is still accepted; the conflict
  // is raised only once `complete` is true.
  if (complete && ids.some((id) => taken.has(id))) {
    throw badRequest('An invoice is being taken back by another request.', '发票已被其他申请单作废或红冲。');
  }
  // The issued records replace the uploaded ones, so amounts altered by the client never reach the
  // document.
  return { ...content, original_output_invoice: named };
}
