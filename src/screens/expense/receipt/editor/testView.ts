/*
 * Builds the view that the editor's tests read from, without a screen or a server. The receipt
 * types and their settings are fixed here and indexed by code, the way the read functions look
 * them up. A test passes just the draft fields, params and verified codes that matter to it, and
 * the rest comes from blankDraft and the store's current state. Changing a type or a setting here
 * can therefore alter the expected values of several test files.
 */
import type { ColumnDefinition } from '@contract/columns';
import type { InvoiceTypeSetting, ReceiptType } from '@contract/expense';
import { store } from '@/store';
import { indexBy } from '@/store/keyedList';
import { blankDraft, type ReceiptDraft, type ReceiptView } from './editor';

const column = (name: string, column_type: string, more?: Partial<ColumnDefinition>): ColumnDefinition => ({
  application_column_name: name,
  end_user_column_name: name,
  column_type,
  ...more,
});

/**
 * Type '98' has no entry in the settings below. Under '99' the pattern of shop_name is an invalid
 * regular expression, while that of invoice_num accepts digits alone.
 */
const types: ReceiptType[] = [
  { invoice_type: '01', vat_flag: 'Y' },
  { invoice_type: '98', vat_flag: 'Y', columns: [column('amount', 'amount')] },
  {
    invoice_type: '21',
    attachment_required_flag: 'N',
    columns: [
      column('amount', 'amount'),
      column('currency', 'currency'),
      column('shop_name', 'text'),
      column('hotel', 'text'),
    ],
  },
  {
    invoice_type: '66',
    columns: [
      column('flight_detail', 'text', { required_flag: 'Y' }),
      column('seat', 'lov', { lov_name: 'Seats', required_flag: 'Y', read_only: 'Y' }),
    ],
  },
  {
    invoice_type: '99',
    attachment_required_flag: 'N',
    columns: [
      column('amount', 'amount'),
      column('currency', 'currency', { required_flag: 'Y' }),
      column('tax_amount', 'amount'),
      column('invoice_num', 'text', { validation: '^\\d+$' }),
      column('shop_name', 'text', { validation: '(' }),
      column('consume_scene', 'consume_scene'),
      column('guests', 'integer'),
      column('nights', 'integer', { required_flag: 'Y' }),
      column('hotel', 'text'),
    ],
  },
];

/**
 * Type '21' is switched off. Type '99' has EUR as its default but belongs to the home country, so
 * getDefaultCurrency must pass over EUR; '66' is the foreign one, with USD.
 */
const settings: InvoiceTypeSetting[] = [
  { invoice_type: '01', enabled_flag: 'Y' },
  { invoice_type: '21', enabled_flag: 'N' },
  { invoice_type: '66', enabled_flag: 'Y', country: 'USA', default_currency: 'USD', show_detail: 'Y' },
  { invoice_type: '99', enabled_flag: 'Y', country: 'CHN', default_currency: 'EUR' },
];

/** An editor's view in a small company, for tests. */
export function testView(
  draft: Partial<ReceiptDraft> = {},
  params: ReceiptView['params'] = {},
  invoices_support_verify: string[] = [],
): ReceiptView {
  const { baseDataReducer, expenseReceiptConfigReducer } = store.getState();
  // The draft is a new object each time, so a test may assign its fields without changing
  // blankDraft. Accumulation type 2 has the factor -1, which makes an expense a credit note.
  return {
    params,
    draft: { ...blankDraft, ...draft },
    base: {
      ...baseDataReducer,
      user_data: { branch_company_id: 7 },
      accumulation_type: [{ type_id: 2, enabled: 'Y', factor: -1 }],
    },
    config: {
      ...expenseReceiptConfigReducer,
      receipt_type: indexBy(types, ({ invoice_type }) => invoice_type),
      invoice_type: indexBy(settings, ({ invoice_type }) => invoice_type),
      receipt_consume_scene: { eat: ['guests'], stay: ['nights', 'hotel'], all: ['guests', 'nights', 'hotel'] },
      invoices_support_verify,
    },
  };
}
