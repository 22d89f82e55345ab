/** The labelled rows of an invoice's sections. A row whose value is no text, or an empty one, is left out. */
import type { DisplayTexts } from '@contract/columns';
import type { InvoiceParty, ReceiptRecord } from '@contract/expense';
import { getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDate } from '@/common/dates';
import { getAmountFormat } from '@/common/format';
import { asNumber, asRecord, asRecords, asText, isNonEmptyText } from '@/common/json';
import { getBusinessTypeMeaning } from '@/components/UIComponent/expense/receipts';
import { isFullEletronicReceipt } from '@/components/UIComponent/expense/receiptTypes';
import { findText, t, type TextKey } from '@/i18n';

export interface InvoiceRow {
  key: string;
  title: string;
  value: string;
}

/**
 * Each name is a segment of the text keys as well: rowsOf puts it between "VatReceiptDetail." and
 * the member, so a new group needs its texts under the same name.
 */
type Group = 'receipt' | 'SummaryInfo' | 'buyer' | 'estateLease' | 'DetailInfo' | 'FlightDetail';
/**
 * Distributes over the union of text keys and keeps what follows the prefix: with
 * "VatReceiptDetail.buyer.", the key "VatReceiptDetail.buyer.Name" gives "Name". A literal object
 * passed to rowsOf can thus only name members that have a title.
 */
type MemberOf<Prefix extends string, Key = TextKey> = Key extends `${Prefix}${infer Member}` ? Member : never;

/** The rows stand in the order of `values`, and are titled by their keys. */
export function rowsOf<Of extends Group>(
  group: Of,
  values: Partial<Record<MemberOf<`VatReceiptDetail.${Of}.`>, unknown>>,
): InvoiceRow[] {
  // An empty array makes flatMap drop the entry. The cast is needed because Object.entries widens
  // the keys to string; names that are put together at run time, as in pickMembers, aren't checked
  // against the texts at all.
  return Object.entries(values).flatMap(([key, value]) =>
    isNonEmptyText(value) ? { key, title: t(`VatReceiptDetail.${group}.${key}` as TextKey), value } : [],
  );
}

export const detailOf = ({ invoice_detail }: ReceiptRecord) => asRecord(invoice_detail);

/** Zero counts as no amount. */
export const amountText = (amount: unknown) => (asNumber(amount) ? getAmountFormat(amount) : '');

const DATE_LENGTH = 'YYYY-MM-DD'.length;

/**
 * Cuts a string to its first ten characters, so "2024-05-10 08:30" gives "2024-05-10", and formats
 * a positive number. Anything else, such as 0 or null, goes back as it came, and rowsOf then drops
 * it for not being text.
 */
function dateText(date: unknown): unknown {
  if (typeof date === 'string') return date.slice(0, DATE_LENGTH);
  return typeof date === 'number' && date > 0 ? formatFiscalDate(date) : date;
}

export function readBaseRows(receipt: ReceiptRecord): InvoiceRow[] {
  // Inside this function `Date` is the field of the receipt and hides the global constructor.
  const { No, Code, boarding_date, Date, MachineNo, electronic_ticket_number, VCode, Remark } = detailOf(receipt);
  // VCode goes in under one of two keys, depending on the invoice type. The value is the same, but
  // the key decides the title.
  return rowsOf('receipt', {
    No,
    Code,
    boarding_date: dateText(boarding_date),
    Date: dateText(Date),
    MachineNo,
    electronic_ticket_number,
    specific_feature: receipt.specific_feature,
    business_type: getBusinessTypeMeaning(receipt.business_type),
    ...(isFullEletronicReceipt(receipt.invoice_type) ? { FullEleVCode: VCode } : { VCode }),
    Remark,
  });
}

export function readSummaryRows(receipt: ReceiptRecord, texts: DisplayTexts): InvoiceRow[] {
  const detail = detailOf(receipt);
  // Builds an object from names to amount texts, in the order of the names. A zero amount becomes
  // an empty text, and so gets no row.
  const amounts = (...names: string[]) => Object.fromEntries(names.map((name) => [name, amountText(detail[name])]));
  // The amounts are spread in two goes so that the tax code stands between TaxAmount and
  // SummaryAmount.
  return rowsOf('SummaryInfo', {
    ...amounts('fare', 'fuel_surcharge', 'civil_avn_dev_fund', 'other_taxes', 'insurance', 'Amount', 'TaxAmount'),
    tax_code_id: texts[getDisplayKey('tax_code', receipt.tax_code_id)],
    ...amounts('SummaryAmount'),
    total_amount_cn: detail['total_amount_cn'],
  });
}

/**
 * Whichever party is passed, its titles come from the "buyer" texts.
 */
export function readPartyRows(party: InvoiceParty | undefined): InvoiceRow[] {
  const { Name, TaxCode, AddressPhone, AccountBank } = asRecord(party);
  return rowsOf('buyer', { Name, TaxCode, AddressPhone, AccountBank });
}

export function readLeaseRows(receipt: ReceiptRecord): InvoiceRow[] {
  // Reads the first lease and ignores further ones. With an empty list, the default {} keeps the
  // destructuring below from failing.
  const [lease = {}] = asRecords(detailOf(receipt)['EstateLeaseDetail']);
  const { propertyAddressDetail, leaseStartAndEndDate, crossCityFlag, propertyCertificateNumber } = lease;
  return rowsOf('estateLease', {
    propertyAddressDetail,
    leaseDateRange: leaseStartAndEndDate,
    crossCityFlag: findText(`VatReceiptDetail.estateLease.crossCityFlag.${asText(crossCityFlag)}`),
    propertyCertificateNumber,
  });
}

/**
 * The result follows the order of `names`, not that of the record. A name that the record lacks
 * gets undefined, for which rowsOf makes no row.
 */
function pickMembers(record: Record<string, unknown>, names: readonly string[]) {
  return Object.fromEntries(names.map((name) => [name, record[name]]));
}

const PASSENGER = ['passenger_name', 'id_number'];
const TRAIN = ['train_number', 'train_type', 'railway_carriage', 'seat', 'air_conditioning_characteristics'];
const AIR = ['international_type', 'gp_order', 'sales_point_code', 'filling_unit', 'endorsement', 'billing_status'];

/**
 * Keyed by invoice type as text. The order in each list is the order of the rows on the screen.
 */
const TICKET_MEMBERS = new Map([
  ['22', ['station_from', 'station_to', 'departure', ...PASSENGER, ...TRAIN]],
  ['23', [...PASSENGER, ...AIR, 'dkbs']],
]);

export function readTicketRows(receipt: ReceiptRecord): InvoiceRow[] {
  const detail = detailOf(receipt);
  // The worded dkbs must come after the spread to replace the raw one. The detail itself stays
  // unchanged.
  const worded = { ...detail, dkbs: findText(`VatReceiptDetail.DetailInfo.dkbs.${asText(detail['dkbs'])}`) };
  // A receipt without a type, or with one that isn't in the map, gets an empty list of names and
  // therefore no rows.
  return rowsOf('DetailInfo', pickMembers(worded, TICKET_MEMBERS.get(receipt.invoice_type ?? '') ?? []));
}
