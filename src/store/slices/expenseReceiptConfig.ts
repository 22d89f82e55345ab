/** How the company has set up expenses and receipts. */
import type { ColumnsByConsumeScene, ExpenseGroup, ExpenseImportType } from '@contract/api/expenses';
import type { Maybe, UnknownRecord } from '@contract/base';
import type { ExpenseSource, InvoiceTypeSetting, ReceiptType } from '@contract/expense';
import type { OrderKind, OrderPlatform, OrderSourceLogoTable } from '@contract/orders';
import { defineSlice } from '../defineSlice';
import { indexBy } from '../keyedList';

export interface ExpenseReceiptConfigState {
  expense_group: ExpenseGroup[];
  /**
   * Keyed by each entry's own source, as built in updateExpenseSourceAction.
   */
  expense_source: Record<string, ExpenseSource>;
  invoice_type: Record<string, InvoiceTypeSetting>;
  order_source: UnknownRecord[];
  order_source_logo: OrderSourceLogoTable;
  order_source_platform: OrderPlatform[];
  order_source_type: OrderKind[];
  /**
   * Keyed by the entry's invoice_type, just as the invoice_type table is, so one code looks up
   * both the receipt type and the invoice setting.
   */
  receipt_type: Record<string, ReceiptType>;
  receipt_consume_scene: ColumnsByConsumeScene;
  /** The invoice types for which the company has verification enabled. */
  invoices_support_verify: string[];
  expense_import_type: ExpenseImportType[];
}

/**
 * Each field starts as an empty list or table, not as undefined, so a screen can loop over it or
 * look up a key before the configuration has arrived.
 */
const { on, sets, reducer } = defineSlice<ExpenseReceiptConfigState>({
  expense_group: [],
  expense_source: {},
  invoice_type: {},
  order_source: [],
  order_source_logo: {},
  order_source_platform: [],
  order_source_type: [],
  receipt_type: {},
  receipt_consume_scene: {},
  invoices_support_verify: [],
  expense_import_type: [],
});

export const expenseReceiptConfigReducer = reducer;

export const updateExpenseGroupAction = sets('UPDATE_EXPENSE_GROUP', 'expense_group');
export const updateOrderSourceAction = sets('UPDATE_ORDER_SOURCE', 'order_source');
export const updateOrderSourceLogoAction = sets('UPDATE_ORDER_SOURCE_LOGO', 'order_source_logo');
export const updateOrderSourcePlatformAction = sets('UPDATE_ORDER_SOURCE_PLATFORM', 'order_source_platform');
export const updateOrderSourceTypeAction = sets('UPDATE_ORDER_SOURCE_TYPE', 'order_source_type');
export const updateReceiptConsumeSceneAction = sets('UPDATE_RECEIPT_CONSUME_SCENE', 'receipt_consume_scene');
export const updateVerifyEnabledInvoiceTypesAction = sets('INVOICE_TYPE_SUPPORT_VERIFY', 'invoices_support_verify');
export const updateExpenseImportTypeAction = sets('EXPENSE_IMPORT_TYPE', 'expense_import_type');

/**
 * Builds the table anew from the given list and does not look at the previous state. A source
 * missing from a later list is therefore gone: sources A and B followed by a list with B alone
 * leave only B. The list itself may be null and is handed on unchecked, so indexBy has to go on
 * accepting that.
 */
export const updateExpenseSourceAction = on<Maybe<ExpenseSource[]>>('UPDATE_EXPENSE_SOURCE', (sources) => ({
  expense_source: indexBy(sources, ({ source }) => source),
}));

/**
 * Replaces the whole table as well, so callers must pass the full set of invoice types and not
 * just the changed ones.
 */
export const updateInvoiceTypeAction = on<Maybe<InvoiceTypeSetting[]>>('UPDATE_INVOICE_TYPE', (types) => ({
  invoice_type: indexBy(types, ({ invoice_type }) => invoice_type),
}));

/**
 * The key is invoice_type here too, although the table is called receipt_type. Another key would
 * break lookups that use an invoice type code.
 */
export const updateReceiptTypeAction = on<Maybe<ReceiptType[]>>('UPDATE_RECEIPT_TYPE', (types) => ({
  receipt_type: indexBy(types, ({ invoice_type }) => invoice_type),
}));
