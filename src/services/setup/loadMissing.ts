/** The company's setup reaches the store when a screen first needs it. */
import type { AccumulationType, LineType, PayMethod } from '@contract/config';
import type { ExpenseSource, ReceiptType } from '@contract/expense';
import type { SignedInUser } from '@contract/people';
import { store, type StoreAction } from '@/store';
import {
  importGlobalHeaderTypeConfigAction,
  importGlobalLineTypeConfigAction,
  updateAccumulationTypeDataAction,
  updateExpenseGroupAction,
  updateExpenseSourceAction,
  updateInvoiceTypeAction,
  updateLedgerConfig,
  updateMenuUserAction,
  updateOrderSourceAction,
  updateOrderSourceLogoAction,
  updatePayMethodDataAction,
  updateProfileCodeAction,
  updateReceiptTypeAction,
  updateUserDataAction,
} from '@/store/actions';
import { fetchExpenseGroup } from '../api/expenses';
import { getLedgerConfig } from '../api/ledgers';
import { fetchOrderSource, fetchOrderSourceLogo } from '../api/orders';
import { fetchMenuUser, fetchProfileCode } from '../api/profile';
import { fetchInvoiceType } from '../api/receipts';
import { getInfo, getWebConfig } from '../engine';
import { fetchHeaderTypes, keyHeaderTypes } from './headerTypes';

/** A list or table of the store, and how to get the action that fills it. */
export type Need = [held: object, load: () => Promise<StoreAction>];

/** Fills those that are empty, and answers whether any was. It rejects when one fails, but keeps those that came. */
export async function loadMissing(needs: readonly Need[]): Promise<boolean> {
  // Counting own keys serves lists and tables alike: `[]` and `{}` both give 0 and are loaded,
  // while a list of one entry has the key "0" and is left alone.
  const missing = needs.filter(([held]) => Object.keys(held).length === 0);
  // The requests start together here, so the wait is that of the slowest and not their sum. A need
  // that is already filled never has its `load` called.
  const loads = missing.map(([, load]) => load());
  // `allSettled` waits for the failing loads as well, so one failure can't keep the others'
  // answers out of the store. Dispatches follow the order of the needs, not that of arrival.
  for (const load of await Promise.allSettled(loads)) if (load.status === 'fulfilled') store.dispatch(load.value);
  // Nothing is left to wait for at this point. The line only passes a failure on to the caller,
  // and it must come after the dispatches, or a rejection would skip them.
  await Promise.all(loads);
  // True means that something was asked for, not that it is now filled. A need whose answer was
  // empty stays empty and is asked for again at the next call.
  return missing.length > 0;
}

async function loadHeaderTypes() {
  return importGlobalHeaderTypeConfigAction(keyHeaderTypes(await fetchHeaderTypes()));
}

/**
 * Pairs a snapshot of each store field with its loader. The loaders are only closures, so building
 * the table sends no request.
 */
function describeCommonNeeds() {
  const { baseDataReducer: base, globalConfigReducer, expenseReceiptConfigReducer: expenses } = store.getState();
  // For header types the need holds `.list`, because a keyed list has the two keys `list` and
  // `hash` even when empty and would never count as missing.
  return {
    accumulation_type: [
      base.accumulation_type,
      () => getWebConfig<AccumulationType>('accumulation_type').then(updateAccumulationTypeDataAction),
    ],
    expense_group: [expenses.expense_group, () => fetchExpenseGroup().then(updateExpenseGroupAction)],
    expense_source: [
      expenses.expense_source,
      () => getWebConfig<ExpenseSource>('expense_source').then(updateExpenseSourceAction),
    ],
    global_header_types: [globalConfigReducer.global_header_types.list, loadHeaderTypes],
    global_line_types: [
      globalConfigReducer.global_line_types,
      () => getWebConfig<LineType>('line_type').then(importGlobalLineTypeConfigAction),
    ],
    invoice_type: [expenses.invoice_type, () => fetchInvoiceType().then(updateInvoiceTypeAction)],
    ledger_config: [base.ledger_config, () => getLedgerConfig().then(updateLedgerConfig)],
    menu_user: [base.menu_user, () => fetchMenuUser().then(updateMenuUserAction)],
    order_source: [expenses.order_source, () => fetchOrderSource().then(updateOrderSourceAction)],
    order_source_logo: [expenses.order_source_logo, () => fetchOrderSourceLogo().then(updateOrderSourceLogoAction)],
    pay_method: [base.pay_method, () => getWebConfig<PayMethod>('pay_method').then(updatePayMethodDataAction)],
    // The user's own preferences may have come without the company's settings.
    profile: [
      'company_interface' in base.profile ? base.profile : {},
      () => fetchProfileCode().then(updateProfileCodeAction),
    ],
    receipt_type: [
      expenses.receipt_type,
      () => getWebConfig<ReceiptType>('receipt_type').then(updateReceiptTypeAction),
    ],
    user_data: [base.user_data, () => getInfo<SignedInUser>('user').then((user) => updateUserDataAction(user ?? {}))],
  } satisfies Record<string, Need>;
}

/** The needs that several screens have, by their names in the store. */
export function commonNeeds(...names: (keyof ReturnType<typeof describeCommonNeeds>)[]): Need[] {
  // Built anew at each call, so that emptiness is judged by the present state. Needs kept from an
  // earlier call would still hold the old, empty fields and load them again.
  const needs = describeCommonNeeds();
  return names.map((name) => needs[name]);
}
