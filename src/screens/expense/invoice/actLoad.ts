/** What the invoice view fetches beside the receipt that it was given. It does without whatever fails. */
import type { ReceiptRecord } from '@contract/expense';
import { asRecords, asText } from '@/common/json';
import { unique } from '@/common/lists';
import { findCommodityTaxByCodes } from '@/services/api/receipts';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { prefetchFiles } from '@/services/host/attachments';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { updateTaxClassificationCodeAction } from '@/store/actions';
import { itemsOf } from './readSalesLines';

/**
 * A function, so that each call reads the store afresh. The merge after the request depends on
 * this: classifications stored by others in the meantime are kept.
 */
const knownClassifications = () => store.getState().baseDataReducer.tax_classification_code;

async function loadClassifications(receipt: ReceiptRecord): Promise<void> {
  const codes = unique(itemsOf(receipt).map((item) => asText(item.ClassificationCode)));
  // Drops empty codes and those already in the store. If nothing is left, no request is sent.
  const missing = codes.filter((code) => code && !knownClassifications()[code]);
  if (missing.length === 0) return;
  const rows = await findCommodityTaxByCodes(missing);
  const found = Object.fromEntries(rows.map((record) => [record.tax_commodity_code, record]));
  if (rows.length > 0) store.dispatch(updateTaxClassificationCodeAction({ ...knownClassifications(), ...found }));
}

/**
 * The prefetches are started without waiting for them. allSettled lets one load fail without
 * rejecting the whole or hiding the others' results. Ids that are zero, absent or not numeric are
 * filtered out: Number(undefined) is NaN, and NaN > 0 is false.
 */
export function loadSurroundings(receipt: ReceiptRecord): Promise<unknown> {
  prefetchFiles(asRecords(receipt.invoice_attachments));
  prefetchFiles(asRecords(receipt.digital_attachments));
  const coded = [
    { column: { column_type: 'user' }, value: receipt.created_by },
    { column: { column_type: 'tax_code' }, value: receipt.tax_code_id },
  ];
  return Promise.allSettled([
    loadMissing(commonNeeds('expense_source', 'receipt_type', 'invoice_type')),
    fetchDisplayTexts(coded.filter(({ value }) => Number(value) > 0)),
    loadClassifications(receipt),
  ]);
}
