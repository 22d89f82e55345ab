/** What the list of card transactions asks for, and what a card says. */
import type { TransactionFlowRecord } from '@contract/transactions';
import { TransactionFlowSortBy } from '@/common/enums';
import { joinTexts } from '@/common/format';
import { getTransactionFlowExtraInfo } from '@/components/UIComponent/expense/bindings';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { findText, t } from '@/i18n';

/**
 * A record that is known to have its id. FlowList checks this with `admits` before it relies on
 * the type.
 */
export type ListedFlow = TransactionFlowRecord & { id_val: number };

/**
 * Maps the tabs to the names used in the request. FlowTab comes from these keys, which also end
 * the translation keys for a tab's title and its empty list, so a new tab needs both texts.
 */
const TAB_NAMES = {
  pending: 'transaction-flow-unused',
  used: 'transaction-flow-used',
  giving: 'transaction-flow-giving',
  obsoleted: 'transaction-flow-cancellation',
} as const;

export type FlowTab = keyof typeof TAB_NAMES;

export function flowFilterColumns(): FilterColumn[] {
  const { Like, Scope } = ConditionTypeEnum;
  const columns = [
    filterColumn('transaction_amount', 'CustomColumn.transaction_amount', 'amount', Scope),
    filterColumn('transaction_date', 'CustomColumn.transaction_date', 'date', Scope),
    filterColumn('merchant_name', 'CustomColumn.merchant_name', 'text', Like),
  ];
  return generateFilterColums(columns, true);
}

export function readFlowQuery(tab: FlowTab, fields: FilterRequestFields, sortBy: unknown) {
  // Any other preference sends no `sorts` at all, which leaves the order to the server.
  const byDate = sortBy === TransactionFlowSortBy.DateDesc;
  // Later spreads win, so a filter field called tab_name would replace the tab's. Spreading
  // `false` adds nothing, which is how the sort is left out.
  return {
    tab_name: TAB_NAMES[tab],
    ...fields,
    ...(byDate && { sorts: [{ field: 'transaction_date', order: 'desc' }] }),
  };
}

/** The document that uses the transaction, and how it stands. */
export function readDocumentLine(
  { document_num, document_status }: TransactionFlowRecord,
  statuses: readonly { status_code?: unknown; status_meaning?: string }[] = [],
): string {
  // Both parts are needed: a number without a status gives no line either.
  if (!document_num || !document_status) return '';
  // The comparison is strict, so the text '1' does not find a status whose code is the number 1. A
  // found status gives, for instance, "D7 | Approved".
  const status = statuses.find(({ status_code }) => status_code === document_status);
  return joinTexts([document_num, status?.status_meaning], ' | ');
}

/**
 * Matches the props of TransacionFlowContent one for one. The labels are looked up on each call,
 * so they follow the current language. The heading is looked up by transaction type, and the
 * content leaves it out when it is empty.
 */
export function getFlowItemProps(flow: TransactionFlowRecord) {
  return {
    num: flow.sequence_number,
    date: flow.transaction_date,
    header: findText(`TransactionType.${flow.transaction_type}`),
    transAmount: {
      name: t('CustomColumn.transaction_amount'),
      prefix: flow.transaction_currency,
      value: flow.transaction_amount,
    },
    posAmount: { name: t('CustomColumn.pos_amount'), prefix: flow.pos_currency, value: flow.pos_amount },
    extraInfo: getTransactionFlowExtraInfo(flow),
  };
}
