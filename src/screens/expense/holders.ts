/**
 * Grouping records, and taking a group apart, puts new ones in their place. Which record holds a receipt by then can be
 * known only by the receipt.
 */
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { ExpenseSortBy } from '@/common/enums';
import { sameId } from '@/common/json';
import { uniqueBy } from '@/common/lists';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { isFree } from '@/services/document/expenses';
import { outdated } from '@/services/failures';
import type { ReceiptDetailParams } from '@/services/navigation/params/expense';
import { readFirst } from '@/services/sending';
import { fetchPoolPage } from './pool/list/fetchPoolPage';
import { fetchUnusable } from './pool/list/fetchUnusable';
import { readQuery } from './pool/list/readQuery';
import { ExpenseListStatus, type ListedExpense } from './pool/pool';

/** A record that has taken the place of a listed one is newer than that list. */
const NEWEST = 100;

type PoolKind = Pick<ReceiptDetailParams, 'PurchaseInvoiceFlag'>;

/** A receipt with the record that holds it. */
export interface HeldReceipt {
  receipt: ReceiptRecord;
  expenses: ExpenseRecord;
}

function findReceipt(records: readonly ExpenseRecord[], { receipt_id }: ReceiptRecord): HeldReceipt | undefined {
  const held = records.flatMap((expenses) =>
    formatReceipts(expenses.receipts).map((receipt) => ({ receipt, expenses })),
  );
  return held.find(({ receipt }) => receipt_id && sameId(receipt.receipt_id, receipt_id));
}

export const holdsAnyOf = (record: ExpenseRecord, receipts: readonly ReceiptRecord[]) =>
  receipts.some((receipt) => findReceipt([record], receipt));

/** Searches the user's pool, whatever the records can be used for. */
export async function findHolders(
  receipts: readonly ReceiptRecord[],
  { PurchaseInvoiceFlag }: PoolKind,
): Promise<ListedExpense[]> {
  const params = { PurchaseInvoiceFlag };
  async function fetchNewest(status: ExpenseListStatus) {
    const query = readQuery({ status, params, columns: [], filterResult: {}, sortBy: ExpenseSortBy.Desc });
    return (await fetchPoolPage(params, query, 1, NEWEST)).rows;
  }
  const { Pending, Used } = ExpenseListStatus;
  const lists = await Promise.all([fetchNewest(Pending), fetchNewest(Used), fetchUnusable(params)]);
  const holders = lists.flat().filter((record) => holdsAnyOf(record, receipts));
  return uniqueBy(holders, ({ expense_id }) => expense_id);
}

type Opening = PoolKind & Pick<ReceiptDetailParams, 'expenses'>;

/** An opened receipt as the server has it by now, unless it is gone or was never in the user's pool. */
export function findOpened(
  opened: ReceiptRecord,
  { expenses, PurchaseInvoiceFlag }: Opening,
): Promise<HeldReceipt | undefined> {
  async function read() {
    const expenseId = expenses?.expense_id ?? opened.expense_id;
    const known = expenseId ? await fetchPagingExpense({ expense_id: [expenseId] }) : [];
    return findReceipt(known, opened) ?? findReceipt(await findHolders([opened], { PurchaseInvoiceFlag }), opened);
  }
  return readFirst(read());
}

/**
 * A receipt is saved whole, and the list that it was opened from may be hours old. One that isn't found must not be
 * saved, since that could undo what others have entered, nor one that a claim has taken: it would keep the old amount.
 */
export async function rereadReceipt(opened: ReceiptRecord, opening: Opening): Promise<HeldReceipt> {
  const held = await findOpened(opened, opening);
  if (!held || !isFree(held.expenses, opening.expenses?.document_id)) throw outdated(t('Receipt.gone'));
  return held;
}
