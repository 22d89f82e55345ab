/*
 * Builds the filter conditions for a list of expense records. Status, purchase flag and groups
 * decide which conditions are offered, and `generateFilterColums` arranges those that remain.
 */
import type { ExpenseGroup } from '@contract/api/expenses';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn as column,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import { t } from '@/i18n';
import { ExpenseListStatus } from '../pool';

const { Equal, In, Like, Scope } = ConditionTypeEnum;

/**
 * `list` keeps the order and `hash` finds the text of a value. The order can't be read from
 * `hash`, as JavaScript puts integer-like keys first in rising order: groups 10 and 2 stay "10",
 * "2" in `list`, but become "2", "10" in `hash`.
 */
function choices(entries: readonly [value: string, text: string][]) {
  return { list: entries.map(([value]) => value), hash: Object.fromEntries(entries) };
}

export function readColumns(
  status: ExpenseListStatus,
  purchase: boolean,
  groups: readonly ExpenseGroup[],
): FilterColumn[] {
  const sources = choices([
    ['receipt', t('claim.Receipt')],
    ['publicOrder', t('claim.CompanyOrder')],
  ]);
  const tags = choices(groups.map(({ id, name }) => [String(id), name]));
  // The characters are the filter's values and stay the same in every language; only the labels
  // are translated.
  const ticketKinds = choices([
    ['售', t('VatReceiptDetail.business_type.1')],
    ['改', t('VatReceiptDetail.business_type.2')],
    ['退', t('VatReceiptDetail.business_type.3')],
  ]);
  // A condition that doesn't apply leaves `false` in its place. For pending purchases without
  // groups, five of the 17 entries are false (source, group, document number, payment method and
  // expense date), which leaves 12. The last entry is always there, asking for the creator in the
  // giving list and for the submitter elsewhere.
  const columns = [
    !purchase && column('source', 'Filter.Type', 'source', Equal, sources),
    column('invoice_type', 'Filter.TypeName', 'invoice_type', Equal),
    groups.length > 0 && column('group_id_list', 'Filter.Group', 'expense_group', In, tags),
    column('business_type', 'Filter.receipt.business_type', 'business_type', Equal, ticketKinds),
    column('receipt_amount', 'Filter.Amount', 'amount', Scope),
    column('invoice_num', 'Filter.invoiceNum', 'text', Like, { hint: t('Placeholder.filterInvoiceNum') }),
    column('buyer_name', 'Filter.buyer', 'text', Like),
    column('saler_name', 'Filter.saler', 'text', Like),
    status === ExpenseListStatus.Used &&
      column('exp_document_num', 'Filter.expDocumentNum', 'text', Like, { hint: t('Placeholder.filterDocumentNum') }),
    column('comments', 'Filter.comments', 'text', Like),
    !purchase && column('pay_method_id', 'Filter.paymethod', 'pay_method', Equal),
    column('invoice_status', 'Filter.invoiceStatus', 'invoice_status', Equal),
    column('receipt_currency', 'Filter.currency', 'currency', Equal),
    column('creation_date', 'Filter.expenseCreationDate', 'date', Scope),
    !purchase && column('text_expense_date', 'Filter.DateRange', 'date', Scope),
    column('text_receipt_date', 'Filter.expenseReceiptDate', 'date', Scope),
    status === ExpenseListStatus.Giving
      ? column('created_by', 'Filter.expenseCreatedby', 'user', Equal)
      : column('submit_user', 'Filter.expenseSubmitUser', 'user', Equal),
  ];
  // The `false` entries are dropped first, so only real columns get arranged.
  return generateFilterColums(
    columns.filter((offered) => offered !== false),
    true,
  );
}
