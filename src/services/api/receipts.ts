/** Single receipts and invoices, and how the company has set them up. */
import type {
  ColumnsByConsumeScene,
  CommodityTaxCode,
  InvoicingTitle,
  VatReceiptRequest,
} from '@contract/api/expenses';
import type { Id, Maybe } from '@contract/base';
import type { InvoiceTypeSetting, OutputInvoiceRecord, ReceiptRecord } from '@contract/expense';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { bodyList, foundIn } from './answers';
import { documentService, parsed, productService, type Json } from './request';

export function addVatReceipt(invoice: VatReceiptRequest) {
  return documentService.unread.post('fapiao/add/receipt', invoice);
}

export function updateVatReceipt(invoice: VatReceiptRequest) {
  return documentService.unread.post('fapiao/update/receipt', invoice);
}

/** Takes the JSON text of the receipt. One without `receipt_id` is created, with an expense of its own. */
export function updateReceipt(input: string) {
  return documentService.unread.post('expense/receipt/update', { type: 'exp_receipt_update', input });
}

export function updatetReceiptById(change: Json<ReceiptRecord>) {
  return productService.unread.post('receipt/updateByExpReceiptId', parsed(change));
}

/** Takes receipts out of their expense; each becomes an expense of its own. */
export function removeReceipt(receipt_id: readonly Id[]) {
  return documentService.unread.post('update/receiptsplit', { receipt_id });
}

/** The first id of the answer is that of the new expense which keeps the other receipts. */
export function removeReceiptWithClaim(receipt_id: readonly Id[], header_id: Maybe<Id>) {
  return productService.post<ServerReply<number[]>>('receiptCombination/receiptSplitAll', { receipt_id, header_id });
}

export function fetchInvoiceType() {
  return productService.get<InvoiceTypeSetting[]>('invoiceTypeConfig/findAllByCompanyId').then(bodyList);
}

export function findColumnsGroupByConsumeScene() {
  return productService.get<ServerReply<ColumnsByConsumeScene>>('receiptColumn/findColumnsGroupByConsumeScene');
}

/** Resolves when the server verifies invoices of this type, and rejects when it does not. */
export function getInvoiceVerifyEnabled(invoiceType: string) {
  return productService.unread.get('receipt/config/judgmentSupportCheck', { invoiceType });
}

export function fetchInvoiceInfo() {
  return documentService.get<InvoicingTitle[]>('depart/getOrdered').then(bodyList);
}

export function findCommodityTaxByCodes(codes: readonly string[]) {
  return productService.post<PagedReply<CommodityTaxCode>>('commodityTaxCodes/findByCodes', { codes }).then(foundIn);
}

export function fetchPagingOutputInvoice(query: Json<ListQuery>) {
  return productService.post<PagedReply<OutputInvoiceRecord>>('invoiceOutput/findOriginalByCondition', parsed(query));
}
