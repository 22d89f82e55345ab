/** Which sections an invoice has. Each is there only when it has something to show, so one screen serves all kinds. */
import type { ReceiptAttachment, ReceiptRecord } from '@contract/expense';
import type { IconName } from '@/common/icons';
import { asRecords, asText, isRecord, isYes } from '@/common/json';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { generateReceiptInfo } from '@/components/UIComponent/expense/receipts';
import { t, type TextKey } from '@/i18n';
import type { VatReceiptParams } from '@/services/navigation/params/invoices';
import type { AppState } from '@/store';
import type { FlightRow } from '../receipt/sections/readFlights';
import { readBaseRows, readLeaseRows, readPartyRows, readSummaryRows, readTicketRows } from './readRows';
import type { InvoiceRow } from './readRows';
import { readSalesLines, type SalesLine } from './readSalesLines';
import { readPassages, readSegments, readTrips, type Passage, type Trips } from './readTravel';

/**
 * The key fixes the type of the data, so testing the key narrows both. Claim declares its data as
 * optional and undefined, which lets the property be read on any member of the union.
 */
type Content =
  | { key: 'BaseElement' | 'Summary' | 'Buyer' | 'Saler' | 'EstateLeaseDetail' | 'DetailInfo'; data: InvoiceRow[] }
  | { key: 'Items'; data: SalesLine[] }
  | { key: 'PassengerTransportationDetail'; data: Passage[] }
  | { key: 'FlightDetail'; data: FlightRow[] }
  | { key: 'Comments' | 'Description'; data: string }
  | { key: 'Trips'; data: Trips }
  | { key: 'Attachments' | 'DigitalAttachments'; data: ReceiptAttachment[] }
  | { key: 'Claim'; data?: undefined };

export type VatCellKind = Content['key'];
export type VatCell = Content & { title: string; separatorVisibleFlag: boolean };

/**
 * An empty title means that the section gets no heading. The lease section's text key starts with
 * a small letter, unlike its cell key.
 */
function titleOf(key: VatCellKind): string {
  if (key === 'BaseElement' || key === 'Description') return '';
  return t(`VatReceiptDetail.receipt.${key === 'EstateLeaseDetail' ? 'estateLeaseDetail' : key}`);
}

/** The receipt as it stands once its buyer's tax code has been corrected. */
export function withBuyerTaxCode(receipt: ReceiptRecord, buyer_tax_code: string): ReceiptRecord {
  // The code is held both on the receipt and in the buyer's details, and the buyer rows and the
  // prompt read the latter, so both are set. Each level is copied and the given receipt stays
  // unchanged. Without a detail record only the outer field is set; a missing Buyer becomes one
  // that holds just the code.
  const { invoice_detail } = receipt;
  if (!isRecord(invoice_detail)) return { ...receipt, buyer_tax_code };
  const Buyer = { ...invoice_detail.Buyer, TaxCode: buyer_tax_code };
  return { ...receipt, buyer_tax_code, invoice_detail: { ...invoice_detail, Buyer } };
}

export function readCells(receipt: ReceiptRecord, params: VatReceiptParams, state: AppState): VatCell[] {
  const { displayInfo: texts, expenseSources, receiptTypes } = selectCardMasterData(state);
  // The type requires every entry to be a list, so one length test further down can drop whichever
  // sections have nothing to show.
  const printed: (Content & { data: unknown[] })[] = [
    { key: 'BaseElement', data: readBaseRows(receipt) },
    { key: 'Summary', data: readSummaryRows(receipt, texts) },
    { key: 'Buyer', data: readPartyRows(receipt.invoice_detail?.Buyer) },
    { key: 'Saler', data: readPartyRows(receipt.invoice_detail?.Saler) },
    { key: 'EstateLeaseDetail', data: readLeaseRows(receipt) },
    { key: 'Items', data: readSalesLines(receipt, state.baseDataReducer.tax_classification_code, params.originalFlag) },
    { key: 'PassengerTransportationDetail', data: readPassages(receipt) },
    { key: 'DetailInfo', data: readTicketRows(receipt) },
    { key: 'FlightDetail', data: readSegments(receipt, texts) },
  ];

  const comments = asText(receipt.comments);
  const trips = readTrips(receipt);
  const [files, digitalFiles] = [asRecords(receipt.invoice_attachments), asRecords(receipt.digital_attachments)];
  const origin = generateReceiptInfo(receipt, texts, expenseSources, receiptTypes);
  // An entry is false when its condition fails. Comments appear without text only if ViewOnlyFlag
  // is exactly false, so that there is a field to type in; when the flag is undefined, some text
  // is needed. A document_id of 0 counts as no claim.
  const added: (Content | false)[] = [
    (params.ViewOnlyFlag === false || comments !== '') && { key: 'Comments', data: comments },
    trips.count > 0 && { key: 'Trips', data: trips },
    files.length > 0 && { key: 'Attachments', data: files },
    digitalFiles.length > 0 && { key: 'DigitalAttachments', data: digitalFiles },
    Boolean(params.expenses?.document_id) && !params.ClaimHiddenFlag && { key: 'Claim' },
    origin !== '' && { key: 'Description', data: origin },
  ];

  const cell = (content: Content, separatorVisibleFlag: boolean): VatCell => ({
    ...content,
    title: titleOf(content.key),
    separatorVisibleFlag,
  });
  // Returning an empty list from flatMap leaves a section out, so filtering and building happen in
  // one pass. The order of the two lists is the order on screen, with the separated sections
  // first. An empty receipt opened with ViewOnlyFlag false ends up with the comments alone.
  return [
    ...printed.flatMap((content) => (content.data.length > 0 ? cell(content, true) : [])),
    ...added.flatMap((content) => (content ? cell(content, false) : [])),
  ];
}

/**
 * The abnormal status is tested before the verification, so "30" together with a verified status
 * gives the reversal stamp. The codes are compared as text. The pair holds the icon and the key of
 * its spoken label; undefined means no stamp.
 */
export function readStamp({ abnormal_status, invoice_status }: ReceiptRecord): [IconName, TextKey] | undefined {
  if (abnormal_status === '30') return ['ReceiptRedReversal', 'Stamp.reversed'];
  if (abnormal_status === '20') return ['ReceiptCancellation', 'Stamp.cancelled'];
  return isYes(invoice_status) ? ['ReceiptVerified', 'Stamp.verified'] : undefined;
}
