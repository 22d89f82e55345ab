/** The company's receipt types: which there are, which can be picked, which count as standard VAT receipts. */
import type { Maybe } from '@contract/base';
import type { InvoiceTypeSetting, ReceiptType, ReceiptTypeConfig } from '@contract/expense';
import { asRecord, isYes } from '@/common/json';
import { t } from '@/i18n';

export type ByInvoiceType<Entry> = Readonly<Record<string, Entry>>;

export const BLOCKCHAIN_INVOICE_TYPE = '98';
/** The setting under this code names the one entry that stands for all standard types. */
const MERGED_STANDARD_TYPE = 'ZZ';
const WELL_KNOWN_STANDARD_TYPES = ['01', '04', '10', '11', '14', '0104'];

/** Lays the company's invoice-type settings over its receipt types. */
export function getFormatReceiptType(
  receiptTypes: Maybe<ByInvoiceType<ReceiptType>>,
  settings: Maybe<ByInvoiceType<InvoiceTypeSetting>>,
): ByInvoiceType<ReceiptTypeConfig> | undefined {
  if (!receiptTypes) return undefined;
  return Object.fromEntries(
    Object.entries(receiptTypes).map(([code, type]) => [code, withSetting(type, settings?.[type.invoice_type])]),
  );
}

function withSetting(type: ReceiptType, setting: InvoiceTypeSetting | undefined): ReceiptTypeConfig {
  return {
    ...type,
    type_meaning: setting?.type_meaning ?? type.type_meaning,
    enabled_flag: setting?.enabled_flag,
    default_currency: setting?.default_currency,
    country: setting?.country,
    group_code: setting?.group_code,
    show_items_flag: setting?.show_detail,
  };
}

export interface PickableReceiptType extends ReceiptTypeConfig {
  /** Only the entry that stands for all standard types has one. */
  description?: string;
}

/** The types that a user may pick, in display order. The standard types share the first entry. */
export function getAvailableReceiptTypes(
  types: Maybe<ByInvoiceType<ReceiptTypeConfig>>,
  settings?: Maybe<ByInvoiceType<InvoiceTypeSetting>>,
): PickableReceiptType[] {
  const enabled = Object.values(types ?? {}).filter((type) =>
    isYes((settings ? settings[type.invoice_type] : type)?.enabled_flag),
  );
  const others = enabled.filter((type) => !isMergedAsStandard(type)).sort(byDisplayOrder);
  const standard = enabled.find(isMergedAsStandard);
  if (!standard) return others;
  const merged = {
    type_meaning: settings?.[MERGED_STANDARD_TYPE]?.type_meaning ?? t('Expense.StandardReceipt'),
    invoice_type: standard.invoice_type,
    description: t('ReceiptTypePicker.vatTypeMeaning'),
  };
  return [merged, ...others];
}

function isMergedAsStandard(type: ReceiptType): boolean {
  return isYes(type.vat_flag) && type.invoice_type !== BLOCKCHAIN_INVOICE_TYPE;
}

/** Lettered families first, the later letter before the earlier; numbers last. Within a family, ascending. */
function byDisplayOrder({ invoice_type: one }: ReceiptType, { invoice_type: other }: ReceiptType): number {
  const ascending = Number(one > other) - Number(one < other);
  const sameFamily = one[0] === other[0] || (/^\d/.test(one) && /^\d/.test(other));
  return sameFamily ? ascending : -ascending;
}

/** Whether receipts of the type are entered as VAT invoices and verified by the server. */
export function isStandardReceipt(
  invoiceType: Maybe<string>,
  types: Maybe<ByInvoiceType<ReceiptType>>,
  verifiableTypes?: Maybe<readonly string[]>,
): boolean {
  if (!invoiceType) return false;
  if (invoiceType === BLOCKCHAIN_INVOICE_TYPE) return verifiableTypes?.includes(invoiceType) ?? false;
  const type = types?.[invoiceType];
  return type ? isYes(type.vat_flag) : WELL_KNOWN_STANDARD_TYPES.includes(invoiceType);
}

export function isFullEletronicReceipt(invoiceType: Maybe<string>): boolean {
  return invoiceType === '18' || invoiceType === '19';
}

/** The profile's invoice settings decide; without any, the company's. */
export function getQRScanEnableFlag(
  profile: Maybe<{ invoice?: unknown }>,
  user: Maybe<{ company?: unknown }>,
): boolean {
  const invoice = asRecord(profile?.invoice);
  if (Object.keys(invoice).length > 0) return isYes(invoice['inv_scan_mobile']);
  return asRecord(user?.company)['invoice_scan'] !== 'N';
}
