/*
 * Maps the HTTP paths for receipts and invoices onto the expense and invoice modules: each handler
 * passes the caller's context `c.var` with values from the request and wraps the outcome with
 * `done`. Two handlers do some work of their own. The tax code look-up filters a register in the
 * caller's language, and the confirmation query turns a missing confirmation into a refusal.
 */
import { registers } from '../company/registers';
import { byDocumentId, visible } from '../documents/access';
import { correctBuyerTaxCode } from '../expenses/receipts';
import { removeReceipts, removeReceiptsInClaim, ungroup } from '../expenses/splitting';
import { DESK, done, paged, PRODUCT, routes } from '../http/call';
import { recordsOf, textOf, valuesOf } from '../http/input';
import { notFound } from '../http/refusal';
import { listIssued } from '../invoices/issued';
import { confirmationOf } from '../invoices/redLetters';

export const invoiceRoutes = routes()
  .post(`${DESK}/update/receiptsplit`, (c) => done(c, removeReceipts(c.var, c.var.body['receipt_id'])))
  .post(`${PRODUCT}/receiptCombination/receiptSplitAll`, (c) =>
    done(c, removeReceiptsInClaim(c.var, c.var.body['receipt_id'], c.var.body['header_id'])),
  )
  .on(
    'POST',
    [`${PRODUCT}/receiptCombination/receiptSplit`, `${PRODUCT}/receiptCombination/purchaseInvoiceSplit`],
    (c) => done(c, ungroup(c.var, c.var.body['expense_id'])),
  )
  .post(`${PRODUCT}/receipt/updateByExpReceiptId`, (c) => done(c, correctBuyerTaxCode(c.var, c.var.body)))
  .post(`${PRODUCT}/commodityTaxCodes/findByCodes`, (c) => {
    const codes = valuesOf(c.var.body['codes']);
    // Rows keep the register's order, not that of the request, and a code that the register lacks
    // drops out without a refusal.
    const known = recordsOf(registers[c.var.language]['commodity_tax_code']).filter(({ code }) =>
      codes.includes(textOf(code)),
    );
    // The empty object takes the place where the next route passes the body, so page fields sent
    // with this request are not read.
    return done(
      c,
      paged(known, {}, ({ code, name }) => ({ tax_commodity_code: code, services_name: name })),
    );
  })
  .post(`${PRODUCT}/invoiceOutput/findOriginalByCondition`, (c) =>
    done(
      c,
      paged(listIssued(c.var, c.var.body), c.var.body, (invoice) => invoice),
    ),
  )
  .get(`${PRODUCT}/redLetterConfirmation/getRedLetterConfirmationDetailByQuery`, (c) => {
    const confirmation = confirmationOf(c.var, visible(c.var, byDocumentId(c.var.state, c.req.query('id'))));
    // The document goes through `visible` before its confirmation is looked up; one that has none
    // is refused here instead of answering with an empty success.
    if (!confirmation) throw notFound();
    return done(c, confirmation);
  });
