/** The lists of somebody's expense pool. */
import { receiptTypes } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import type { Fields } from '../http/input';
import { idsOf, numberOf, recordsOf, textOf } from '../http/input';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf, sorted } from '../http/search';
import type { State } from '../state';
import { startOfFiscalDay, fiscalDay } from '../values';
import type { Expense } from './expense';
import { isUsable, statusOf } from './expense';
import { amountOf, currencyOf, payMethodOf } from './present';

/**
 * Gives one value per receipt, so a filter sees the whole group and not just its first receipt.
 */
const ofReceipts = (field: string) => (expense: Expense) => expense.receipts.map((receipt) => receipt[field]);

/** The type filter names an order's source, a receipt type, or "ZZ" for all VAT invoices. */
function typeNames({ source, receipts }: Expense) {
  // A receipt whose type is not in the list adds no name. A manual record with one VAT receipt
  // gives "manual", its type and "ZZ", so it can be found by each of the three.
  const types = receiptTypes.en.filter((type) =>
    receipts.some(({ invoice_type }) => invoice_type === type.invoice_type),
  );
  return [
    source,
    ...types.flatMap(({ invoice_type, vat_flag }) => (vat_flag === 'Y' ? [invoice_type, 'ZZ'] : invoice_type)),
  ];
}

/**
 * The first receipt dates the whole record; without a receipt or a readable date the creation date
 * steps in.
 */
const receiptDate = (expense: Expense) => numberOf(expense.receipts[0]?.receipt_date) ?? expense.creation_date;

/**
 * Both the record's date and the bounds are brought to the start of a fiscal day, so the time of
 * day has no influence on the comparison. A bound that gives no day becomes undefined.
 */
const byReceiptDay = between(
  (expense: Expense) => startOfFiscalDay(fiscalDay(receiptDate(expense))),
  (day) => startOfFiscalDay(textOf(day)) || undefined,
);

/**
 * The keys are the names that the query uses, and some differ from the record's own: `created_by`
 * is compared with the holder, and every source but "manual" counts as "publicOrder". Both text
 * dates share one test.
 */
const filtersFor = (state: State): Filters<Expense> => ({
  source: oneOf(({ source }) => (source === 'manual' ? 'receipt' : 'publicOrder')),
  invoice_type: oneOf(typeNames),
  invoice_status: oneOf(statusOf),
  group_id_list: oneOf(({ groups }) => groups),
  business_type: oneOf(ofReceipts('business_type')),
  receipt_amount: between(amountOf),
  receipt_currency: oneOf(currencyOf),
  pay_method_id: oneOf(payMethodOf),
  invoice_num: like(ofReceipts('invoice_num')),
  buyer_name: like(ofReceipts('buyer_name')),
  saler_name: like(ofReceipts('shop_name')),
  comments: like(ofReceipts('comments')),
  exp_document_num: like(({ usedBy }) => state.documents.get(usedBy ?? 0)?.document_num),
  creation_date: between(({ creation_date }) => creation_date),
  text_expense_date: byReceiptDay,
  text_receipt_date: byReceiptDay,
  submit_user: oneOf(({ submit_user }) => submit_user),
  created_by: oneOf(({ holder }) => holder),
});

function isListed({ userId }: Asker, query: Fields, expense: Expense): boolean {
  // This view shows what the asker submitted and somebody else now holds. It comes before the
  // holder check, which would drop exactly these records, and it ignores the status.
  if (textOf(query['giving']) === 'true') return expense.submit_user === userId && expense.holder !== userId;
  if (expense.holder !== userId) return false;
  // The groups can overlap: a record in use that is not usable is listed under "used" as well as
  // "error".
  switch (query['status']) {
    case 'pending':
      // What a saved claim uses is free for that claim again once its line has gone.
      return isUsable(expense) && (expense.usedBy === undefined || expense.usedBy === numberOf(query['header_id']));
    case 'used':
      return expense.usedBy !== undefined;
    case 'error':
      return !isUsable(expense);
    default:
      return true;
  }
}

/** The newest first, unless the query asks for another order. */
export function listExpenses(asker: Asker, query: Fields): readonly Expense[] {
  const occupied = new Set(idsOf(query['occupied_expenses']));
  const purchase = query['purchase_invoice'] === 'Y' || query['purchase_invoice'] === true;
  // A Map keeps the order of insertion, so the reversal puts the record added last in front before
  // any sorting.
  const listed = [...asker.state.expenses.values()]
    .filter(
      (expense) =>
        expense.purchase === purchase && !occupied.has(expense.expense_id) && isListed(asker, query, expense),
    )
    .reverse();
  // Each entry may name several fields: [{ receipt_date: "asc" }] becomes { field: "receipt_date",
  // order: "asc" }. The creation date is appended after them, so the query's own fields come
  // first.
  const sorts = recordsOf(query['order_by'])
    .flatMap(Object.entries)
    .map(([field, order]) => ({ field, order }));
  return sorted(filtered(listed, query, filtersFor(asker.state)), [...sorts, { field: 'creation_date' }], {
    creation_date: ({ creation_date }) => creation_date,
    receipt_date: receiptDate,
  });
}
