/** The chips under a record's card. */
import type { ExpenseRecord } from '@contract/expense';
import { getMenuNames, joinTexts } from '@/common/format';
import { asText } from '@/common/json';
import type { LineCardAction } from '@/components/UIComponent/cards/cardProps';
import { ExpenseBindingTypeEnum } from '@/components/UIComponent/expense/bindings';
import { isManual } from '@/components/UIComponent/expense/expenseTexts';
import { t } from '@/i18n';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import { ExpenseListStatus, type ListedExpense, type Pool } from '../pool';
import { openBindings } from './actOpen';
import { withdrawRecord } from './actRecords';

/**
 * The menu entry that a user must have before transactions are offered for linking.
 */
const TRANSACTIONS_MENU = 'consumptionManagementList';

/**
 * Tells which kinds of link the user could make for this record. Transactions depend on the user's
 * menu alone; orders need a manual record and at least one configured order source. The list may
 * be empty, and the callers check for that.
 */
function getBindingTypes(record: ExpenseRecord): ExpenseBindingTypeEnum[] {
  const { baseDataReducer, expenseReceiptConfigReducer } = store.getState();
  const types: ExpenseBindingTypeEnum[] = [];
  if (getMenuNames(baseDataReducer.menu_user).includes(TRANSACTIONS_MENU))
    types.push(ExpenseBindingTypeEnum.TransactionFlow);
  if (isManual(record) && expenseReceiptConfigReducer.order_source.length > 0) types.push(ExpenseBindingTypeEnum.Order);
  return types;
}

export function readCardActions(pool: Pool, record: ListedExpense, index: number): LineCardAction[] {
  const isPending = pool.status === ExpenseListStatus.Pending;
  const types = getBindingTypes(record);
  // Both chips open the same screen; only a pending record may be changed there.
  const onPress = () => openBindings(pool.navigator, record, types, { ViewOnlyFlag: !isPending });
  const actions: LineCardAction[] = [];
  // Existing links win over the offer to add some. A pending record with transaction_flow_count 2
  // gets the "view" chip, yet opens editable; with no links it gets "edit", provided a type is
  // available. An order count on a record that isn't manual doesn't count as a link here.
  if (record.transaction_flow_count || (record.order_count && isManual(record)))
    actions.push({ name: t('Expense.ViewLinkDetail'), testID: `Expense.ViewLink.${index}`, onPress });
  else if (isPending && types.length > 0)
    actions.push({ name: t('Expense.EditLinkInfo'), testID: `Expense.EditLink.${index}`, onPress });
  // Once a document uses the record, it can no longer be withdrawn from here.
  if (pool.status === ExpenseListStatus.Giving && !record.document_id) {
    actions.push({
      name: t('button.withdraw'),
      theme: store.getState().baseDataReducer.theme.action.negative,
      testID: `EXPENSE.withdraw.${index}`,
      onPress: () => withdrawRecord(pool, record),
    });
  }
  return actions;
}

/**
 * These records can only be looked at, so the status plays no part: one chip where links exist,
 * otherwise none.
 */
export function readUnusableCardActions(navigator: Navigator, record: ExpenseRecord): LineCardAction[] {
  const types = getBindingTypes(record);
  if (types.length === 0 || !(record.transaction_flow_count || record.order_count)) return [];
  const onPress = () => openBindings(navigator, record, types, { ViewOnlyFlag: true, PendingInvoiceFlag: true });
  return [{ name: t('Expense.ViewLinkDetail'), onPress }];
}

/** The document that uses the record, and how it stands. */
export function readDocumentLine({ document_num, _document_status }: ExpenseRecord): string {
  return document_num ? joinTexts([document_num, asText(_document_status)], ' | ') : '';
}
