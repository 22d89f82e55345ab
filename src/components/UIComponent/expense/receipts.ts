/** Receipts as they are read, shown and uploaded. */
import type { Maybe } from '@contract/base';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import type { AccumulationType } from '@contract/config';
import type {
  ConsumeScene,
  ExpenseRecord,
  ExpenseSource,
  InvoiceDetailItem,
  ReceiptRecord,
  ReceiptTypeConfig,
} from '@contract/expense';
import { getAccumulationTypeFactor } from '@/common/claim/documentTypes';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDatetime } from '@/common/dates';
import { joinTexts, withLabel } from '@/common/format';
import { asRecords, asText, isYes } from '@/common/json';
import { findText, t, type TextKey } from '@/i18n';
import type { ByInvoiceType } from './receiptTypes';
import { formatInvoiceDate } from './vatInvoice';

const LOCKED = '1';

/** The tax that each kind of customs payment slip is for, as the slips print it. */
const CUSTOMS_SUBJECTS = new Map([
  ['67', '进口增值税'],
  ['68', '进口关税'],
  ['75', '进口消费税'],
]);

const BUSINESS_TYPES = new Map<string, TextKey>([
  ['售', 'VatReceiptDetail.business_type.1'],
  ['改', 'VatReceiptDetail.business_type.2'],
  ['退', 'VatReceiptDetail.business_type.3'],
]);

/** Recognition fills these in for every receipt, but only some types may carry them. */
const TYPE_BOUND_FIELDS = ['invoice_num', 'invoice_code', 'invoice_serial', 'tax_amount'];

export function getReceiptConsumeSceneArray(): ConsumeScene[] {
  return ['eat', 'stay', 'traffic', 'car', 'office', 'phone', 'other'];
}

function getSubjectValue(invoiceType: Maybe<string>): string {
  return CUSTOMS_SUBJECTS.get(invoiceType ?? '') ?? '';
}

export function getBusinessTypeMeaning(businessType: Maybe<string>): string {
  const key = BUSINESS_TYPES.get(businessType ?? '');
  return key ? t(key) : (businessType ?? '');
}

/** A label that ends in its own separator, followed by the value; nothing without a value. */
export function prefixed(label: TextKey, value: Maybe<string>): string {
  return value ? t(label) + value : '';
}

/** When, by whom and from where a receipt came, in one line. */
export function generateReceiptInfo(
  receipt: ReceiptRecord,
  displayInfo: DisplayTexts,
  expenseSources: Maybe<Readonly<Record<string, ExpenseSource>>>,
  receiptTypes: Maybe<ByInvoiceType<ReceiptTypeConfig>>,
): string {
  const country = receiptTypes?.[receipt.invoice_type ?? '']?.country;
  const parts = [
    prefixed('VatReceiptDetail.receipt.creation_date', formatFiscalDatetime(receipt.creation_date)),
    prefixed('VatReceiptDetail.receipt.last_update_date', formatFiscalDatetime(receipt.last_update_date)),
    prefixed('VatReceiptDetail.receipt.submit_user', displayInfo[getDisplayKey('user', receipt.created_by)]),
    prefixed('VatReceiptDetail.receipt.source', expenseSources?.[receipt.source ?? '']?.source_meaning),
    receipt.source_file && t(`VatReceiptDetail.receipt.source_file_${isYes(receipt.source_file) ? 'Y' : 'N'}`),
    receipt.status === LOCKED && t('VatReceiptDetail.receipt.status_locked'),
    isYes(receipt.not_ocr_res_flag) && t('VatReceiptDetail.receipt.not_ocr_res_flag'),
    country && withLabel(t('ExternalPerson.columns.nationality'), country),
  ];
  return joinTexts(parts, ', ');
}

export function getReceiptColumnValueDisplay(
  value: unknown,
  column: Maybe<ColumnDefinition>,
  displayInfo: DisplayTexts,
  readOnly: boolean,
  invoiceType?: Maybe<string>,
): string | undefined {
  if (!column?.column_type) return undefined;
  if (readOnly && column.column_type === 'checkbox') return t(isYes(value) ? 'button.Yes' : 'button.No');
  switch (column.application_column_name) {
    case 'subject':
      return getSubjectValue(invoiceType);
    case 'Date':
      return formatInvoiceDate(value);
    case 'consume_scene':
      return findText(`ReceiptConsumeScene.${asText(value)}`) ?? '';
    case 'Items':
      return asRecords<InvoiceDetailItem>(value)
        .map((item) => item.Name)
        .join(',');
    default:
      return getBaseColumnValueDisplay(value, column, displayInfo, readOnly);
  }
}

/** The given receipts as a list; when there are none, the expense's. */
export function formatReceipts(
  receipts: Maybe<ReceiptRecord[] | string>,
  expense?: Maybe<ExpenseRecord>,
): ReceiptRecord[] {
  const given = asRecords(receipts);
  return given.length > 0 ? given : asRecords(expense?.receipts);
}

/**
 * Whether a receipt is subtracted. The type of its record says so, but a group has one type for its total: there a credit
 * note may stand beside expenses, and each receipt speaks for itself.
 */
export function isCreditNote(
  receipt: ReceiptRecord,
  record: Maybe<ExpenseRecord>,
  types: Maybe<readonly AccumulationType[]>,
): boolean {
  const receipts = formatReceipts(record?.receipts);
  const isMarked = ({ red_letter_flag }: ReceiptRecord) => isYes(red_letter_flag);
  if (receipts.length > 1 && receipts.some(isMarked)) return isMarked(receipt);
  return getAccumulationTypeFactor(record?.accumulation_type_id, types) < 0;
}

export function getFormatReceiptUploadParams(
  receipt: ReceiptRecord,
  columns: Maybe<readonly ColumnDefinition[]>,
): ReceiptRecord {
  const ownNames = new Set(columns?.map((column) => column.application_column_name));
  return Object.fromEntries(
    Object.entries(receipt).filter(([name]) => ownNames.has(name) || !TYPE_BOUND_FIELDS.includes(name)),
  );
}
