/** What follows from a receipt's type, and which type a new receipt starts with. */
import type { InvoicingTitle } from '@contract/api/expenses';
import type { ReceiptTypeConfig } from '@contract/expense';
import { asRecord, isYes } from '@/common/json';
import {
  BLOCKCHAIN_INVOICE_TYPE,
  getAvailableReceiptTypes,
  getFormatReceiptType,
  isStandardReceipt,
} from '@/components/UIComponent/expense/receiptTypes';
import { t } from '@/i18n';
import { OTHER_RECEIPT_TYPE, type ReceiptView } from './editor';

const SPECIAL_VAT_TYPE = '01';
const HOME_COUNTRY = 'CHN';
const HOME_CURRENCY = 'CNY';

/**
 * The empty fallback lets a lookup by code give undefined instead of throwing when there are no
 * types.
 */
export function formattedTypes({ config }: Pick<ReceiptView, 'config'>) {
  return getFormatReceiptType(config.receipt_type, config.invoice_type) ?? {};
}

export function currentType(view: ReceiptView): ReceiptTypeConfig | undefined {
  return formattedTypes(view)[view.draft.invoice_type];
}

/**
 * Takes the code as an argument because readTypeRow asks about the type the receipt came with,
 * which may differ from the draft's.
 */
export function isStandardCode({ config }: Pick<ReceiptView, 'config'>, code: string | undefined): boolean {
  return isStandardReceipt(code, config.receipt_type, config.invoices_support_verify);
}

/** Standard receipts are typed in as invoices, and the server verifies them when they are saved. */
export function isStandard(view: ReceiptView): boolean {
  return isStandardCode(view, view.draft.invoice_type);
}

/** Most standard types are offered as one, since the server tells them apart itself. */
function isMerged(view: ReceiptView, code: string): boolean {
  return isStandardCode(view, code) && code !== BLOCKCHAIN_INVOICE_TYPE;
}

/**
 * Picks a candidate first and then checks that it is on offer. In testView a last choice of '66'
 * is kept, the disabled '21' gives way to '01', and an unknown '55' becomes '99'. A scan ignores
 * the last choice.
 */
export function getDefaultInvoiceType(view: ReceiptView, lastChosen = ''): string {
  const types = formattedTypes(view);
  const available = getAvailableReceiptTypes(types, view.config.invoice_type);
  const candidate = view.params.QRCodeFlag
    ? (available.find(({ vat_flag }) => isYes(vat_flag))?.invoice_type ?? SPECIAL_VAT_TYPE)
    : (types[lastChosen]?.invoice_type ?? OTHER_RECEIPT_TYPE);
  // A candidate that isn't available gives way to the first type that is. With nothing available
  // the result is still a code, '99'.
  const chosen = available.find(({ invoice_type }) => invoice_type === candidate) ?? available[0];
  return chosen?.invoice_type ?? OTHER_RECEIPT_TYPE;
}

/**
 * The receipt's own currency wins, then that of a foreign type, then the company's. An unknown
 * type gets none, even if the receipt names a currency.
 */
export function getDefaultCurrency(view: ReceiptView, titles: readonly InvoicingTitle[]): string | undefined {
  const type = currentType(view);
  if (!type) return undefined;
  const foreign = type.country && type.country !== HOME_COUNTRY ? type.default_currency : undefined;
  const known = view.params.receipt?.currency || foreign;
  // An empty list also stands for a failed request, as proposeCurrency turns a failure into one.
  // The home currency is therefore not assumed from it.
  if (known || titles.length === 0) return known;
  const title = titles.find(
    (entry) =>
      entry.type === 'B' &&
      isYes(entry.enabled_flag) &&
      entry.branch_company_id === view.base.user_data.branch_company_id,
  );
  // An empty currency is passed over like a missing one. CNY is also the answer when there are
  // titles but none fits the user's company.
  return title?.receipt_currency || title?.currency_code || HOME_CURRENCY;
}

/**
 * The defaults are opposite: a standard receipt needs an attachment if the company's setup says
 * so, any other unless its type says 'N'. An unknown type thus requires one.
 */
export function isAttachmentRequired(view: ReceiptView): boolean {
  return isStandard(view)
    ? isYes(asRecord(view.base.user_data.company?.company_setup)['invoice_attachment'])
    : currentType(view)?.attachment_required_flag !== 'N';
}

/**
 * The name is blank while the type's setting isn't enabled. The lock goes by the type the receipt
 * came with, so choosing another type in the draft doesn't change it.
 */
export function readTypeRow(view: ReceiptView): { value: string; locked: boolean } {
  const { receipt, pendingInvoiceFlag = false, ViewOnlyFlag } = view.params;
  const { invoice_type } = view.draft;
  const name = isMerged(view, invoice_type) ? t('Expense.StandardReceipt') : (currentType(view)?.type_meaning ?? '');
  return {
    value: isYes(view.config.invoice_type[invoice_type]?.enabled_flag) ? name : '',
    locked: ViewOnlyFlag || (pendingInvoiceFlag && isStandardCode(view, receipt?.invoice_type)),
  };
}
