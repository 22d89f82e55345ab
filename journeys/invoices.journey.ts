/*
 * Follows invoices from the pool into claims: reading and correcting them, taking groups apart,
 * splitting their amounts over claim lines, and requesting or cancelling issued ones. Tests on the
 * pool find a record by a sum or text it shows, while those on claims end with savedLines or
 * submitClaim and compare what was uploaded. Taking a receipt out of a group replaces it by a
 * group with another id, so every line that named the old one has to follow. Several tests break a
 * request in the middle of that change and check which ids are finally saved.
 */
import type { App, OpenOptions } from './support/App';
import { amount, openFirstDocument, openLine, submitClaim, uploads } from './support/claim';
import { expect, test } from './support/fixture';
import { openPool, recordCard } from './support/pool';
import type { Server } from './support/Server';
import { swipeOpen } from './support/swipe';

const back = (app: App) => app.id('GLOBAL_BACK').click();
/**
 * Leaves out buttons that are in the page but not shown, so that a position counts what is on the
 * screen.
 */
const removal = (app: App) => app.page.getByLabel(/^Receipt_remove_/).filter({ visible: true });

const open = (app: App, saying: string) => recordCard(app, saying).click();

/** In a window that holds all its records. */
async function openInvoices(app: App) {
  await app.page.setViewportSize({ width: 390, height: 2000 });
  await openPool(app, { situation: 'vatInvoices' });
}

async function remove(app: App, position: number, answer = 'Confirm') {
  // Positions count from zero: 2 is the third receipt.
  await removal(app).nth(position).click();
  await app.answerAlert(answer);
}

async function openAllocation(app: App, index: number, options: OpenOptions = {}) {
  // The options come last, so a caller can replace the situation.
  await openFirstDocument(app, { situation: 'groupInClaim', ...options });
  await app.showSection('Details');
  await app.id(`line_itemize_${index}`).click();
}

async function savedLines(app: App, server: Server) {
  await app.id('CLAIM_save').click();
  // Wants exactly one upload, so the save made here has to be the first of its test.
  await expect.poll(() => uploads(server)).toHaveLength(1);
  await app.idle();
  // An alert would mean that the save was refused or raised a question.
  await expect(app.alert).toBeHidden();
  const [{ body } = { body: {} }] = await uploads(server);
  return (body as { claim_line: Record<string, unknown>[] }).claim_line;
}

test('verified invoices are read, commented, corrected and deleted', async ({ app, server }) => {
  await openInvoices(app);
  await open(app, 'Lakeside');
  await expect(app.id('VAT_Summary')).toContainText(/VAT 6%.*2,544\.00/);
  // The list has twelve items but is folded after the third: no digit 4 may follow, so a row "04"
  // would fail the match.
  await expect(app.id('VAT_Items')).toContainText(
    /Sales list\(12\).*03Single roomNet Amount:200\.00, Tax Rate:6%[^4]*$/,
  );
  await app.text('Expand All').click();
  await expect(app.id('VAT_Items')).toContainText(/12Single roomTax classificationAccommodation.*100\/night \* 2/);
  await app.button('invoice.pdf').click();
  // The file is handed to the host to open, so the call is checked and not a screen.
  expect((await app.hostCalls('pressFileAttachment')).length).toBe(1);
  await app.restart();
  await app.id('HOME_static_expense').click();

  await open(app, 'Swift Rides');
  await app.id('VAT_Trips').getByRole('button').click();
  await expect(app.page.frameLocator('iframe').getByText('Office – Warehouse')).toBeVisible();
  await back(app);
  await app.button('Delete').click();
  await app.answerAlert('Delete');
  await expect(recordCard(app, 'Lakeside')).toBeVisible();
  await expect(recordCard(app, 'Swift Rides')).toHaveCount(0);

  await open(app, 'Bay Noodle');
  await app.button('Edit').click();
  await app.sheet.getByRole('textbox').fill('NEW-CODE');
  await server.fault({ kind: 'refused', path: 'updateByExpReceiptId', message: 'Not now', count: 1 });
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  await app.answerAlert('Cancel', 'Not now');
  // The code is not typed again: the sheet must still hold what was refused.
  await app.button('Edit').click();
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(app.id('VAT_Buyer')).toContainText('Taxpayer: NEW-CODE');
  await app.id('VAT_Comments').getByRole('textbox').fill('Lunch with the buyer');
  await app.back();
  // The tax code is saved already; the comment alone is enough to make leaving ask.
  await app.answerAlert('Cancel', 'unsaved');
  await server.fault({ kind: 'serverError', path: 'receipt/update', count: 1 });
  await app.button('Save').click();
  await app.alert.getByRole('button').last().click();
  // After the failed save the same screen can save again, which makes the two requests counted
  // next.
  await app.button('Save').click();
  await expect.poll(() => server.requests('expense/receipt/update')).toHaveLength(2);
  await app.idle();
  await app.back();
  // The saved comment is now what the record is found by in the pool.
  await open(app, 'Lunch with the buyer');
  await expect(app.id('VAT_Buyer')).toContainText('Taxpayer: NEW-CODE');
  const taxCode = { buyer_tax_code: 'NEW-CODE', expense_id: expect.any(Number), receipt_id: expect.any(Number) };
  // Both tries sent the same code, and saving the comment did not send it a third time.
  expect(await server.bodies('updateByExpReceiptId')).toEqual([taxCode, taxCode]);
});

test('a group shows its risky seller, gives up a receipt and is taken apart', async ({ app, server }) => {
  await openInvoices(app);
  await expect(recordCard(app, '360.51')).toContainText('The seller is on a blacklist.');
  await open(app, '360.51');
  await app.text('Digital Invoice').click();
  // An invoice inside a group cannot be deleted by itself.
  await expect(app.button('Delete')).toBeHidden();
  await app.button('Blacklisted enterprises').click();
  await expect(app.text('Barred by Finance')).toBeAttached();
  await back(app);
  await back(app);

  // Takes 48.5 out of 360.51, so the group is found by 312.01 from here on.
  await remove(app, 2);
  await expect(removal(app)).toHaveCount(2);
  await app.back();
  await open(app, '312.01');
  await app.id('Receipt_list_ungroup').click();
  await app.answerAlert('Confirm');
  // Taken apart, the group leaves 100.01 and 212, beside the 48.5 removed before.
  for (const sum of ['48.5', '100.01', '212']) await expect(recordCard(app, sum)).toHaveCount(1);

  await app.back();
  await app.id('HOME_purchaseInvoice').click();
  await open(app, '765');
  await app.id('Receipt_list_ungroup').click();
  await app.answerAlert('Confirm');
  await expect(recordCard(app, '700')).toHaveCount(1);
  // Purchase invoices are taken apart by a request of their own, sent once and with the group's id
  // alone.
  expect(await server.bodies('purchaseInvoiceSplit')).toEqual([{ expense_id: [expect.any(Number)] }]);
});

test("an invoice says that its document can't be loaded, and loads it on demand", async ({ app, server }) => {
  await openPool(app, { situation: 'groupInClaim' });
  await app.id('NavigationSwitchControl').click();
  await app.id('used-false').click();
  await app.text(/360\.51/).click();
  // Hits only the document the invoice belongs to. The invoice itself opens, and the retry button
  // stands in the place of the missing part.
  await server.fault({ kind: 'refused', path: 'claimheader/new', message: 'Not now', count: 1 });
  await app.text('Digital Invoice').click();
  await app.id('LIST_retry').click();
  await expect(app.id('VAT_Claim')).toContainText('Dealer visits in Beijing');
});

test('lines follow a group that loses a receipt, and a bill is split by its items, to the cent', async ({
  app,
  server,
}) => {
  await openAllocation(app, 0);
  await app.id('Itemize_expense').click();
  await remove(app, 2);
  // The tax of what is left in the group; the two lines sharing it are saved with 8.84 and 8.83.
  await expect(app.id('Itemize_allocated_tax')).toHaveText('17.67');
  expect(await server.bodies('receiptSplitAll')).toEqual([{ receipt_id: [600003], header_id: 100001 }]);
  // The claim is fetched once for the whole change, not once for each line.
  expect(await server.requests('claimheader/simple')).toHaveLength(1);
  await back(app);

  await app.id('line_itemize_2').click();
  await app.button('Split By Items').click();
  await app.id('Claim_split_by_items_item_2').click();
  await app.id('Claim_split_by_items_item_1').click();
  // Two items are ticked, 79.2 and 20.7, which make 99.9.
  await expect(app.text('Total Amount: 99.9')).toBeVisible();
  await app.id('Claim_split_by_items_select_all').click();
  await app.id('Claim_split_by_items_import').click();
  // The imported items take the place of the line they are split from, so the app asks first.
  await app.answerAlert('Confirm', 'will be removed');
  await expect(app.id('Itemize_allocated_tax')).toHaveText('32.79');
  await app.back();

  const lines = await savedLines(app, server);
  // Halving 312.01 leaves a cent over, which goes to the first line: 156.01 and 156. The bill's
  // three items keep its tax whole: 28.31, 4.48 and 0 make the 32.79 shown before.
  expect(lines.map((line) => [line['expense_id'], line['receipt_amount'], line['tax_amount']])).toEqual([
    [500007, 156.01, 8.84],
    [500007, 156, 8.83],
    [500005, 500.1, 28.31],
    [500005, 79.2, 4.48],
    [500005, 20.7, 0],
  ]);
});

test('a line that drops after a receipt was taken out leaves no line naming the old group', async ({ app, server }) => {
  async function removeAndLoseTheLine(path: string) {
    await app.text('Digital Invoice').click();
    await expect(removal(app).first()).toBeVisible();
    // Set after the receipts are on the screen, so the fault hits the update that follows the
    // removal and not the loading before it.
    await server.fault({ kind: 'serverError', path });
    await remove(app, 1);
    await expect(app.text('The receipt was removed, but the lines could not be updated.')).toBeVisible();
    // The number of alerts is not fixed. isVisible answers at once without waiting, so the loop
    // ends as soon as none is left.
    while (await app.alert.isVisible()) await app.alert.getByRole('button').last().click();
  }
  await openFirstDocument(app, { situation: 'groupInClaim' });
  await app.showSection('Details');
  await openLine(app, 0);
  await removeAndLoseTheLine('invoice/v2/list');
  // The first time the update is tried again and succeeds: the line follows the smaller group,
  // with the amount 130.25.
  await app.button(/again|Retry/).click();
  await expect(amount(app)).toHaveValue('130.25');

  await removeAndLoseTheLine('masterData/record');
  await app.back();
  // The second time the user leaves without a retry. The lines then let go of their receipts, as
  // they would otherwise name a group that no longer exists.
  await app.answerAlert('Confirm', 'lose their receipts');
  await expect(amount(app)).toHaveValue('');
  await app.back();
  // A missing id is turned into null for the comparison. The two lines of the lost group have
  // none, and the third line, which has another receipt, is untouched.
  expect((await savedLines(app, server)).map((line) => line['expense_id'] ?? null)).toEqual([null, null, 500005]);
});

test('a claim shows the group that is left, though the answer about its receipt was lost', async ({ app, server }) => {
  await openAllocation(app, 0);
  await app.id('Itemize_expense').click();
  // The server does split the group, but the app gets no answer and so is not told the new id.
  await server.fault({ kind: 'answerLost', path: 'receiptSplitAll' });
  await remove(app, 2);
  await app.answerAlert('Cancel', 'may have received it');
  await back(app);
  await back(app);
  const ids = (await savedLines(app, server)).map((line) => line['expense_id']);
  // Both lines name the group that is left, so the app must have asked for it after the lost
  // answer.
  expect(ids).toEqual([500007, 500007, 500005]);
});

test('issued invoices are filtered, imported, dropped and submitted for cancellation', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'invoicing' });
  await app.id('CLAIM_ACTION_request_invoice').click();
  // This invoice cannot be chosen, yet the next press can still open it to be read.
  await expect(app.id('manual_1_select')).toBeDisabled();
  await app.id('manual_1_click').click();
  await expect(app.id('VAT_Items')).toContainText('Tax Rate:6%');
  await back(app);

  await app.id('1 - 0').click();
  await app.text('Special VAT Invoice').first().click();
  await app.id('2 - 1').click();
  await app.id('FILTER_receipt_amount_min').fill('500');
  await app.id('4 - 2').click();
  await app.text('In a month').click();
  // Beside the editor, as good as "Done".
  await app.button('Confirm').click();
  await expect(app.id('manual_1_click')).toContainText('530');
  // Compared as a whole, so a condition that was not set may not appear: neither an upper amount
  // nor a last date is sent.
  expect(await server.lastBody('findOriginalByCondition')).toEqual({
    page_size: 20,
    page_num: 1,
    invoice_status: 'Y',
    invoice_type: ['01'],
    amount_from: 500,
    approved_date_from: expect.any(Number),
  });
  await app.id('manual_2_select').click();
  await app.id('manual_1_select').click();
  await app.id('INVOICE.import').click();
  // Index 3 is the fourth row: the two imported invoices join two that were already there.
  await expect(app.id('request_invoice_3')).toContainText('25800005');

  await swipeOpen(app, app.id('request_invoice_0'));
  await app.page.getByRole('button', { name: 'Delete' }).first().click();
  await app.answerAlert('Delete');
  // The rows move up after the deletion, so three are left and the last index is gone.
  await expect(app.id('request_invoice_3')).toBeHidden();
  await submitClaim(app);
  await expect.poll(() => uploads(server)).toHaveLength(1);
  // Other fields of the claim are ignored, but the list itself must match in length and order,
  // without the deleted invoice.
  expect((await uploads(server))[0]?.body).toMatchObject({
    original_output_invoice: [800002, 800007, 800005].map((output_invoice_id) => ({ output_invoice_id })),
  });
  await expect(app.tab(/Pending/)).toBeVisible();
});

test('approved requests show their invoice, its red-letter confirmation and the red invoice', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'invoicing' });
  await app.id('HOME_static_document').click();
  await app.page.getByRole('tab').nth(2).click();
  await app.text('Goods returned').click();
  await expect(app.id('blue_invoice_0')).toContainText('CNY 318');
  // Refuses only the first look at the confirmation; the same button, pressed again, opens it.
  await server.fault({ kind: 'refused', path: 'redLetterConfirmation', message: 'Not now' });
  await app.id('red_confirm_0').click();
  await app.answerAlert('Cancel', 'Not now');
  await app.id('red_confirm_0').click();
  await expect(app.text('Sales Return')).toBeVisible();
  await back(app);
  await app.id('red_invoice_0').click();
  // The red invoice cancels the first one, so it carries the same 318 with a minus sign.
  await expect(app.id('VAT_Summary')).toContainText('-318.00');
  await expect(app.text('Red-Letter Invoice')).toBeVisible();
  await back(app);
  await back(app);

  await app.text('Shop fitting advice').click();
  // The other request is for a new invoice, which has a section of its own and no red counterpart
  // to look for.
  await app.showSection('Output Invoice');
  await expect(app.id('output_invoice_0')).toContainText('CNY 742');
});
