/*
 * Turns a stored expense into the flat record that a client receives. Status, amounts, currency
 * and messages are worked out from the receipts at each call, and the document, tags and bound
 * evidence are looked up in the state, so nothing derived is stored here. The small readers of
 * amount, currency and pay method are shared with the filters of pool.ts, so a list is filtered by
 * the same values that it shows. Nothing in the stored expense is changed on the way.
 */
import type { ExpenseRecord } from '@contract/expense';
import { ACCUMULATION, PAY_METHOD } from '../company/accounting';
import { COMPANY_CURRENCY } from '../company/organisation';
import type { Caller } from '../http/call';
import { flag, sum } from '../values';
import { boundTo } from './evidence';
import type { Expense } from './expense';
import { statusOf } from './expense';
import { activeTags } from './tags';

/** What a record takes over from its first receipt. */
const RECEIPT_FIELDS = [
  'invoice_type',
  'invoice_num',
  'receipt_date',
  'shop_name',
  'buyer_name',
  'destination_city',
  'destination_city_to',
  'location_from',
  'location_to',
  'train_class',
  'nights',
  'comments',
];

/** Credit notes count against the other receipts of a record. */
const signedSum = ({ receipts }: Expense, field: 'amount' | 'tax_amount') =>
  sum(receipts.map((receipt) => Number(receipt[field] ?? 0) * (receipt.red_letter_flag === 'Y' ? -1 : 1)));

/**
 * Receipts of 100 and a credit note of 30 give 70. A credit note of 30 alone sums to -30 and is
 * shown as 30; the lost sign survives in `accumulation_type_id`, which reads the signed sum.
 */
export const amountOf = (expense: Expense) => Math.abs(signedSum(expense, 'amount'));

/**
 * The first receipt speaks for all of them, which holds as long as `requireOneCurrency` has been
 * applied to the record.
 */
export const currencyOf = ({ receipts }: Expense) => receipts[0]?.currency ?? COMPANY_CURRENCY;

export const payMethodOf = ({ source }: Expense) =>
  source === 'manual' ? PAY_METHOD.ownMoney : PAY_METHOD.companyCard;

/**
 * Serves both a single receipt and the record as a whole. Any status but these two has no message.
 */
function messageOf({ say }: Caller, status: string | undefined): string | undefined {
  if (status === 'U') return say('The picture could not be read.', '无法识别该图片。');
  if (status === 'F') return say('The tax office does not know this invoice.', '税务系统中查无此票。');
  return undefined;
}

/** What the company's rules say of a record, as the text of a list. */
function findingsOn({ say }: Caller, { receipts }: Expense): string | undefined {
  // One receipt with the flag is enough, and several still give a single finding.
  if (!receipts.some(({ blacklist_flag }) => blacklist_flag === 'Y')) return undefined;
  const exception_message = say('The seller is on a blacklist.', '销售方在黑名单中。');
  return JSON.stringify([{ exception_level: 1, exception_message }]);
}

export function presentExpense(caller: Caller, expense: Expense): ExpenseRecord & { expense_id: number } {
  const { expense_id, source, submit_user, holder, creation_date, type_id, items } = expense;
  const [first] = expense.receipts;
  // An unused record looks up 0, which must therefore never be the id of a document.
  const document = caller.state.documents.get(expense.usedBy ?? 0);
  const invoice_status = statusOf(expense);
  // The messages go onto copies, so they depend on the caller's language without ending up in the
  // state.
  const receipts = expense.receipts.map((receipt) => ({
    ...receipt,
    invoice_message: messageOf(caller, receipt.invoice_status),
  }));
  // Later entries win: the first receipt's fields, then those of the order, then the values set by
  // name. The tags are read from the holder's list, not the caller's, and one that was switched
  // off is left out although `groups` still has its id.
  return {
    ...Object.fromEntries(RECEIPT_FIELDS.map((field) => [field, first?.[field]])),
    ...expense.order,
    expense_id,
    identification_id: `${expense_id}`,
    source,
    submit_user,
    created_by: holder,
    creation_date,
    type_id,
    purchase_invoice: flag(expense.purchase),
    invoice_status,
    invoice_message: messageOf(caller, invoice_status),
    val_rule_result: findingsOn(caller, expense),
    receipt_amount: amountOf(expense),
    original_amount: amountOf(expense),
    tax_amount: Math.abs(signedSum(expense, 'tax_amount')),
    receipt_currency: currencyOf(expense),
    pay_method_id: payMethodOf(expense),
    accumulation_type_id: signedSum(expense, 'amount') < 0 ? ACCUMULATION.creditNote : ACCUMULATION.expense,
    // As a JSON text, the form in which the client looks for the receipts' messages.
    receipts: JSON.stringify(receipts),
    auto_itemize: flag(items),
    items: items && JSON.stringify(items),
    group_id_list: activeTags({ ...caller, userId: holder })
      .filter(({ id }) => expense.groups.includes(id))
      .map(({ id, name }) => ({ id, name })),
    order_count: boundTo(expense_id, caller.state.evidence.orders).length,
    transaction_flow_count: boundTo(expense_id, caller.state.evidence.cardTransactions).length,
    document_id: document?.document_id,
    document_num: document?.document_num,
  };
}
