/** Chinese VAT invoices: the kind that an invoice code stands for, and what has to be typed to verify one. */
import type { Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { InvoiceInput } from '@contract/expense';
import { isRecord, parseJson } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { BLOCKCHAIN_INVOICE_TYPE } from './receiptTypes';

const VatKind = {
  Special: '01',
  Freight: '02',
  MotorVehicle: '03',
  Ordinary: '04',
  ElectronicSpecial: '08',
  ElectronicOrdinary: '10',
  Roll: '11',
  SecondHandCar: '15',
} as const;

/** Electronic invoices from before the scheme gave them an ending of their own. */
const EARLY_ELECTRONIC_CODES = [
  '144031539110',
  '131001570151',
  '133011501118',
  '111001571071',
  '111001471071',
  '111001471072',
  '111001571072',
  '111001671071',
  '111001671072',
];

const KIND_BY_ENDING: Record<string, string> = {
  '11': VatKind.ElectronicOrdinary,
  '04': VatKind.Ordinary,
  '05': VatKind.Ordinary,
  '13': VatKind.ElectronicSpecial,
  '17': VatKind.SecondHandCar,
};

const KIND_BY_EIGHTH_DIGIT: Record<string, string> = {
  1: VatKind.Special,
  5: VatKind.Special,
  3: VatKind.Ordinary,
  6: VatKind.Ordinary,
  2: VatKind.Freight,
  7: VatKind.Freight,
};

/** The kind code of the national scheme; empty when the invoice code gives none. */
export function getVatInvoiceType(code: unknown): string {
  if (typeof code !== 'string') return '';
  const eighth = code.charAt(7);
  if (code.length === 10) return KIND_BY_EIGHTH_DIGIT[eighth] ?? '';
  if (code.length !== 12) return '';
  if (EARLY_ELECTRONIC_CODES.includes(code)) return VatKind.ElectronicOrdinary;
  const byEnding = code.startsWith('0') ? KIND_BY_ENDING[code.slice(-2)] : undefined;
  return byEnding ?? (eighth === '2' ? VatKind.MotorVehicle : VatKind.Roll);
}

function entryColumn(name: keyof InvoiceInput, type: string, title: TextKey, hint: TextKey): ColumnDefinition {
  return {
    application_column_name: name,
    column_type: type,
    end_user_column_name: t(title),
    hint: t(hint),
    required_flag: 'Y',
  };
}

/** What proves an invoice with an eight-digit number depends on its kind. */
function proofColumns(kind: string): ColumnDefinition[] {
  switch (kind) {
    case VatKind.SecondHandCar:
      return [
        entryColumn('Amount', 'amount', 'ReceiptDetail.SecondHandCarAmount', 'ReceiptDetail.hint.SecondHandCarAmount'),
      ];
    case VatKind.Special:
    case VatKind.Freight:
    case VatKind.MotorVehicle:
    case VatKind.ElectronicSpecial:
      return [entryColumn('Amount', 'amount', 'ReceiptDetail.Amount', 'ReceiptDetail.hint.Amount')];
    case VatKind.Ordinary:
    case VatKind.ElectronicOrdinary:
    case VatKind.Roll:
      return [entryColumn('VCode', 'text', 'ReceiptDetail.VCode', 'ReceiptDetail.hint.VCode')];
    default:
      return [];
  }
}

/** The entry columns of a standard receipt. They grow as its number and code are typed. */
export function generateVatColumns(code?: Maybe<string>, number?: Maybe<string>): ColumnDefinition[] {
  const columns = [
    entryColumn('No', 'serial_num', 'ReceiptDetail.No', 'ReceiptDetail.hint.No'),
    { ...entryColumn('Date', 'date', 'ReceiptDetail.Date', 'ReceiptDetail.hint.Date'), scope: { max: Date.now() } },
  ];
  switch (number?.length) {
    case 8:
      return [
        ...columns,
        entryColumn('Code', 'serial_num', 'ReceiptDetail.Code', 'ReceiptDetail.hint.Code'),
        ...proofColumns(getVatInvoiceType(code)),
      ];
    case 20:
      return [
        ...columns,
        entryColumn('Amount', 'amount', 'ReceiptDetail.SummaryAmount', 'ReceiptDetail.hint.SummaryAmount'),
      ];
    default:
      return columns;
  }
}

/** The entry columns of a blockchain invoice. */
export function generateSpecialVatColumns(invoiceType: Maybe<string>): ColumnDefinition[] {
  if (invoiceType !== BLOCKCHAIN_INVOICE_TYPE) return generateVatColumns();
  return [
    entryColumn('region', 'region', 'ReceiptDetail.region', 'ReceiptDetail.hint.region'),
    entryColumn('Code', 'serial_num', 'ReceiptDetail.Code', 'ReceiptDetail.blockchain.hint.Code'),
    entryColumn('No', 'serial_num', 'ReceiptDetail.No', 'ReceiptDetail.blockchain.hint.No'),
    entryColumn('seller_tax_code', 'text', 'ReceiptDetail.sellerTaxNumber', 'ReceiptDetail.hint.sellerTaxNumber'),
    entryColumn('VCode', 'text', 'ReceiptDetail.VCodeFull', 'ReceiptDetail.hint.VCodeFull'),
  ];
}

/** `value` is what a receipt stores, in whatever language the client runs. */
export function generateBlockChainInvoiceRegions(): { title: string; value: string }[] {
  return [
    { title: t('ReceiptDetail.region.shenzhen'), value: '深圳市' },
    { title: t('ReceiptDetail.region.beijing'), value: '北京市' },
    { title: t('ReceiptDetail.region.yunnan'), value: '云南省' },
  ];
}

/** "20240131" as "2024-01-31". */
export function formatInvoiceDate(digits: unknown): string {
  if (typeof digits !== 'string' || digits.length < 8) return '';
  return `${digits.slice(0, 4)}-${digits.slice(4, 6)}-${digits.slice(6, 8)}`;
}

/** A receipt's stored entry, ready for editing: its date becomes the time of that day's UTC midnight. */
export function generateInvoiceInput(stored: Maybe<InvoiceInput | string>): InvoiceInput | undefined {
  const input = typeof stored === 'string' ? parseJson(stored) : stored;
  if (!isRecord(input)) return undefined;
  const midnight = Date.parse(formatInvoiceDate(input['Date']));
  return Number.isNaN(midnight) ? input : { ...input, Date: midnight };
}
