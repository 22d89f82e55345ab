/*
 * Turns the state of a pool list (status, filter, sort choice and opening claim) into the query
 * for the server, without paging. The parts are spread one after another, so a later part replaces
 * an earlier one that has the same key. The test for claim mode is shared with fetchPoolPage,
 * which uses it to choose the endpoint, so the claim's fields and the endpoint change together.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ListQuery } from '@contract/server';
import { formatFiscalDate } from '@/common/dates';
import { ExpenseSortBy } from '@/common/enums';
import { asList } from '@/common/json';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { ExpenseListStatus, type PoolParams } from '../pool';

/**
 * A sort choice without an entry here finds nothing, and then no order_by is sent.
 */
const ORDERS = new Map<unknown, Record<string, string>>([
  [ExpenseSortBy.Asc, { creation_date: 'asc' }],
  [ExpenseSortBy.Desc, { creation_date: 'desc' }],
  [ExpenseSortBy.ReceiptDateAsc, { receipt_date: 'asc' }],
  [ExpenseSortBy.ReceiptDateDesc, { receipt_date: 'desc' }],
]);

export const purchaseField = ({ PurchaseInvoiceFlag }: PoolParams) => PurchaseInvoiceFlag && { purchase_invoice: 'Y' };

/** Whether the server is asked for the records that one claim may take, instead of all the user's. */
export function isClaimExpenseMode(params: PoolParams): boolean {
  const { HeaderImportFlag, ItemizeUpdateFlag, LineImportFlag, LineBindingFlag } = params;
  // The purchase flag wins: with it set, none of the four import flags has an effect.
  return (
    !params.PurchaseInvoiceFlag && Boolean(HeaderImportFlag || ItemizeUpdateFlag || LineImportFlag || LineBindingFlag)
  );
}

/**
 * The name alone decides the conversion: picked group ids such as ['5'] become [5], and other
 * values pass unchanged.
 */
function asServerWants(name: string, value: unknown): unknown {
  if (name.startsWith('text_')) return formatFiscalDate(value);
  return name === 'group_id_list' ? asList(value).map(Number) : value;
}

/** What the filter adds to the query. */
function filterFields(result: FilterResult, columns: readonly FilterColumn[]) {
  const fields = Object.entries(getFilterRequestFields(result, columns));
  return Object.fromEntries(fields.map(([name, value]) => [name, asServerWants(name, value)]));
}

export interface Question {
  status: ExpenseListStatus;
  params: PoolParams;
  columns: readonly FilterColumn[];
  filterResult: FilterResult;
  sortBy: unknown;
  /** The claim that the pool was opened from. */
  claim?: ClaimHeader;
}

/** The query of a list, without its page. */
export function readQuery({ status: list, params, columns, filterResult, sortBy, claim }: Question): ListQuery {
  // 'null-true' gives status 'null' and giving 'true'; both stay strings.
  const [status, giving] = list.split('-');
  const order = ORDERS.get(sortBy);
  const { occupied = [] } = params;
  // The claim part has to stay last, so that the claim's header_type_id replaces the 0 of the
  // pending list.
  return {
    status,
    giving,
    ...(list === ExpenseListStatus.Pending && { header_type_id: 0 }),
    ...purchaseField(params),
    ...filterFields(filterResult, columns),
    ...(order && { order_by: [order] }),
    ...(isClaimExpenseMode(params) && {
      occupied_expenses: occupied,
      occupied_expense: occupied,
      header_id: claim?.header_id,
      header_type_id: claim?.header_type_id,
    }),
  };
}
