/** What the pool needs of the company's setup, of which the home screen has usually loaded a part. */
import type { AccumulationType, PayMethod } from '@contract/config';
import type { ExpenseSource, ReceiptType } from '@contract/expense';
import { asRecords } from '@/common/json';
import { fetchExpenseGroup, getExpenseImportType } from '@/services/api/expenses';
import { fetchOrderSource, fetchOrderSourceLogo } from '@/services/api/orders';
import { fetchMenuUser } from '@/services/api/profile';
import { fetchInvoiceType } from '@/services/api/receipts';
import { getWebConfig } from '@/services/engine';
import { fetchHeaderTypes, headerTypesMissing, storeHeaderTypes } from '@/services/headerTypes';
import { refreshProfile } from '@/services/preferences';
import { store } from '@/store';
import * as actions from '@/store/actions';

const isEmpty = (stored: object) => Object.keys(stored).length === 0;

async function fill<Value>(stored: object, load: () => Promise<Value>, toAction: (value: Value) => { type: string }) {
  if (isEmpty(stored)) store.dispatch(toAction(await load()));
}

/** The entrances of both pools are kept, and each pool picks its own. */
const fetchEntrances = async () => asRecords((await getExpenseImportType()).data?.data);

/** Loads what the store lacks. The lists can do without any of it, so a failure shows nothing. */
export async function loadMissingConfiguration(): Promise<void> {
  const { baseDataReducer: base, expenseReceiptConfigReducer: config } = store.getState();
  await Promise.allSettled([
    fill(
      base.accumulation_type,
      () => getWebConfig<AccumulationType>('accumulation_type'),
      actions.updateAccumulationTypeDataAction,
    ),
    fill(base.pay_method, () => getWebConfig<PayMethod>('pay_method'), actions.updatePayMethodDataAction),
    fill(config.expense_group, fetchExpenseGroup, actions.updateExpenseGroupAction),
    fill(config.expense_source, () => getWebConfig<ExpenseSource>('expense_source'), actions.updateExpenseSourceAction),
    fill(config.order_source, fetchOrderSource, actions.updateOrderSourceAction),
    fill(config.order_source_logo, fetchOrderSourceLogo, actions.updateOrderSourceLogoAction),
    fill(config.receipt_type, () => getWebConfig<ReceiptType>('receipt_type'), actions.updateReceiptTypeAction),
    fill(base.menu_user, fetchMenuUser, actions.updateMenuUserAction),
    fill(config.invoice_type, fetchInvoiceType, actions.updateInvoiceTypeAction),
    fill(config.expense_import_type, fetchEntrances, actions.updateExpenseImportTypeAction),
    isEmpty(base.profile) && refreshProfile(),
    headerTypesMissing() && fetchHeaderTypes().then(storeHeaderTypes),
  ]);
}
