/*
 * Works the receipt editor as a user would: typing a receipt in, changing its type, saving it
 * through refusals and lost answers, correcting it, deleting it, and reading one that a claim
 * holds. startReceipt opens a blank receipt from the pool, and pickType and pickDate fill columns
 * that need a picker. The save locator also tells, by its absence, that the editor has closed or
 * can only be read. Results are mostly read from the card in the pool, and where the content sent
 * matters, from the requests the server received. One test instead gives a category to an
 * attachment of a purchase request.
 */
import { TYPE } from '../server/company/documentTypes';
import { DEPARTMENT } from '../server/company/organisation';
import { USER } from '../server/company/people';
import { CITY } from '../server/company/places';
import type { App, OpenOptions } from './support/App';
import { openLine, startClaim } from './support/claim';
import { expect, test } from './support/fixture';
import { openPool, recordCard } from './support/pool';

const amount = (app: App) => app.id('COLUMN_amount_amount');
const invoiceNumber = (app: App) => app.id('COLUMN_serial_num_No');
const save = (app: App) => app.id('Receipt_Save_and_Verify');

async function startReceipt(app: App, options: OpenOptions = {}) {
  await openPool(app, options);
  await app.id('EXPENSE_add_new').click();
  await app.id('EXPENSE.add_from_Manual').click();
}

async function pickType(app: App, code: string) {
  await app.id('COLUMN__invoice_type').click();
  // The picker may show one type in two places, and Playwright refuses to click a locator with
  // several matches, hence first().
  await app.id(`Receipt_type_picker_${code}`).first().click();
}

/** The first of this month, which is never in the future. */
async function pickDate(app: App) {
  // Eight hours are added so that the UTC text shows the day in Shanghai, the browser's time zone.
  // At 18:00 UTC on 31 March it is already 1 April there: the first eight characters give the year
  // and April, and "01" completes the day. Without the shift, March would be chosen.
  const day = new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 8) + '01';
  await app.id('COLUMN_date_receipt_date').click();
  await app.id(`Calendar_day_${day}`).click();
}

test('a new receipt whose answer was lost is sent again only after a warning', async ({ app, server }) => {
  await startReceipt(app);
  await pickDate(app);
  await amount(app).fill('77.31');
  // The server stores the receipt and only its answer is lost, so the editor cannot know whether
  // the save worked.
  await server.fault({ kind: 'answerLost', path: 'receipt/update' });
  await save(app).click();
  await app.answerAlert('Cancel', 'may have received it');
  await save(app).click();
  // The second save asks before it sends, and Cancel stops it there. The single card in the pool
  // at the end is the first save's receipt.
  await app.answerAlert('Cancel', 'may be stored already');
  await app.back();
  await app.answerAlert('Confirm', 'unsaved changes');
  await expect(recordCard(app, '77.31')).toHaveCount(1);
});
test('a receipt is typed in, once its required fields are filled', async ({ app, server }) => {
  await startReceipt(app);
  // Waits until the currency is filled in by itself. Otherwise it could be named among the missing
  // fields, and the message would not read "Amount, Date".
  await expect(app.id('COLUMN_currency_currency_value')).not.toBeEmpty();
  await save(app).click();
  await app.answerAlert('Cancel', 'Amount, Date');
  expect(await server.requests('receipt/update')).toEqual([]);

  await pickDate(app);
  await app.id('COLUMN_consume_scene_consume_scene').click();
  await app.text('Accommodation').click();
  await app.id('COLUMN_integer_nights').fill('2');
  // Only Accommodation has the nights column. Changing the scene hides it, and the 2 entered there
  // must not be sent along, as the last check confirms.
  await app.id('COLUMN_consume_scene_consume_scene').click();
  await app.text('Catering').click();
  await expect(app.id('COLUMN_integer_nights')).toBeHidden();
  await amount(app).fill('1288.5');
  await app.id('COLUMN_textarea_comments').fill('Team dinner');
  // As on a phone, where the focus stays in the input; and tapped twice.
  await save(app).evaluate((button: HTMLElement) => [button.click(), button.click()]);

  await expect(recordCard(app, '1,288.5')).toBeVisible();
  const saves = await server.requests('receipt/update');
  // Both taps came from one call without a pause between them, so the second must be ignored
  // before any answer to the first.
  expect(saves).toHaveLength(1);
  expect(JSON.stringify(saves)).toContain('Team dinner');
  expect(JSON.stringify(saves)).not.toContain('nights');
});

test('an invoice that failed verification is corrected', async ({ app }) => {
  await openPool(app, { situation: 'failedInvoice' });
  await app.id('EXPENSE.pending_invoice').click();
  await app.id('PENDING_INVOICE_0_click').click();
  // The field shows the number in groups of four with two spaces between them, while plain digits
  // are what gets typed in.
  await expect(invoiceNumber(app)).toHaveValue('2431  2000  0000  1234  0000');
  await save(app).click();
  await app.answerAlert('Cancel', 'The tax office does not know this invoice');

  await invoiceNumber(app).fill('24312000000012345678');
  await save(app).click();
  await expect(save(app)).toBeHidden();
  await expect(recordCard(app, '212')).toBeVisible();
});

test('an attachment gets a category', async ({ app }) => {
  await app.open();
  await startClaim(app, TYPE.purchaseRequest);
  await app.button('Attach Image').click();
  await app.button('Taxi receipt').click();
  await app.button('Done').click();
  await app.button('Edit Category').click();
  // Two buttons of the same name are tapped in turn. Without this wait the second tap could land
  // on the first button again.
  await expect(app.id('edit_attachment_category')).toBeVisible();
  await app.button('Edit Category').click();
  await app.button('Contract').click();
  await app.id('edit_attachment_category').click();
  await expect(app.text('Contract')).toBeVisible();
});

test('a refused save, a dropped line, another type and the back key keep what was entered', async ({ app, server }) => {
  await startReceipt(app);
  await amount(app).fill('42');
  await pickDate(app);
  await app.id('COLUMN_currency_currency').click();
  await app.text(/EUR/).first().click();
  // Type 66 proposes a currency of its own, as the foreign receipt below shows. The EUR picked by
  // hand must outlast both changes of type.
  await pickType(app, '66');
  await pickType(app, '99');
  await server.fault({ kind: 'refused', path: 'receipt/update', message: 'The period is closed.' });
  await save(app).click();
  await app.answerAlert('Cancel', 'The period is closed.');
  // The count of -1 lets repeated attempts fail too, until clearFaults.
  await server.fault({ kind: 'disconnected', path: 'receipt/update', count: -1 });
  await save(app).click();
  await app.answerAlert('Cancel', /network/i);
  await expect(amount(app)).toHaveValue('42');

  await app.back();
  await app.answerAlert('Cancel', 'unsaved changes');

  await server.clearFaults();
  await server.fault({ kind: 'slow', path: 'receipt/update', delay_ms: 1500 });
  await save(app).click();
  // The broken connection left it open whether the receipt was stored, so the next save asks
  // first.
  await app.answerAlert('Save Again');
  // The back key comes while the slowed answer is still on its way, and the save must finish all
  // the same.
  await app.back();
  await expect(recordCard(app, 'EUR')).toContainText('42');
});

test('a foreign receipt keeps the amount, proposes its currency, needs a picture, and can be deleted', async ({
  app,
}) => {
  await startReceipt(app);
  await amount(app).fill('19.9');
  await pickDate(app);
  await pickType(app, '66');
  // No currency was picked by hand here, so the type may propose one, while the amount typed
  // before must stay.
  await expect(app.id('COLUMN_currency_currency_value')).toContainText(/USD|Dollar/);
  await save(app).click();
  await app.answerAlert('Cancel', 'Invoice Image');
  await app.id('Receipt_edit_attachment').click();
  await app.button('Taxi receipt').click();
  await app.button('Done').click();
  await save(app).click();

  await recordCard(app, '19.9').click();
  await expect(amount(app)).toHaveValue('19.9');
  // The stored receipt no longer offers its picture for editing, though it can still be deleted.
  await expect(app.id('Receipt_edit_attachment')).toBeHidden();
  await app.button('Delete').click();
  await app.answerAlert('Delete');
  await expect(save(app)).toBeHidden();
  await expect(recordCard(app, '19.9')).toHaveCount(0);
});

test('the columns follow the invoice number, and a scan empties what it does not contain', async ({ app }) => {
  await startReceipt(app);
  await pickType(app, 'vat');
  // Typed key by key, because the columns depend on the number as it grows.
  await invoiceNumber(app).pressSequentially('12345678');
  await app.id('COLUMN_serial_num_Code').pressSequentially('3100182130');
  // This type's column has a capital in its id, so the amount helper, which looks for
  // COLUMN_amount_amount, does not find it.
  await app.id('COLUMN_amount_Amount').fill('100');
  // Plays the message that the native host sends after a scan. It holds number, code and date but
  // no amount, so the 100 entered above has to go, and 20240305 becomes 2024-03-05.
  await app.emit('NativeNotification', {
    type: 'scan_qr_code',
    key: { invoice_input: { No: '87654321', Code: '3100182130', Date: '20240305' } },
  });
  await expect(invoiceNumber(app)).toHaveValue('8765  4321');
  await expect(app.id('COLUMN_date_Date_value')).toHaveText('2024-03-05');
  await expect(app.id('COLUMN_amount_Amount')).toHaveValue('');
});

test('a receipt that a claim uses can only be read, and leads to the claim, which lets go of it', async ({
  app,
  server,
}) => {
  await openPool(app, { situation: 'hotelBill' });
  await app.id('NavigationSwitchControl').click();
  await app.id('used-false').click();
  // The count of 2 covers two readings of the claim. The first, made on opening the receipt, fails
  // without an alert, the second follows a tap on retry and must tell the reason, and the third
  // succeeds.
  await server.fault({ kind: 'refused', path: 'claimheader/new', message: 'Not now', count: 2 });
  await app.text(/Riverside Hotel/).click();
  await expect(app.text('Associated document')).toBeVisible();
  await expect(app.alert).toBeHidden();
  await app.id('LIST_retry').click();
  await app.answerAlert('Cancel', 'Not now');
  await app.id('LIST_retry').click();
  await expect(save(app)).toBeHidden();
  await expect(amount(app)).toBeHidden();
  await expect(app.text('No')).toBeVisible();
  await app.text(/Dealer visits in Beijing/).click();
  await app.showSection('Details');
  await openLine(app, 0);
  await app.button('Remove').click();
  await app.id('LINE_DETAIL_done').click();
  await app.id('CLAIM_save').click();
  // The claim has to be stored before the test leaves it, since the receipt is free only once the
  // server knows that its line is gone.
  await app.idle();
  await app.back();
  await app.answerAlert('Confirm');
  await expect(app.text('Receipt Number')).toBeVisible();
  await expect(app.text('Associated document')).toBeHidden();
  await app.back();
  // The pool still shows used receipts only, so the one just released must have left the list.
  await expect(app.text('No used record')).toBeVisible();
});

test('an itinerary shows its flights, and keeps the person, the department and the cities that are picked', async ({
  app,
}) => {
  await openPool(app, { situation: 'flightItinerary' });
  await recordCard(app, '1,880').click();
  await app.id('COLUMN_user_traveller').click();
  await app.id(`user_${USER.bob}`).click();
  await app.id('COLUMN_department_charge_department').click();
  await app.id(`department_${DEPARTMENT.beijing}_select`).click();
  await app.id('COLUMN_cities_stops').click();
  await app.id(`HOT_CITY_${CITY.shenzhen}`).click();
  await app.button('Done').click();
  await save(app).click();

  // Opened afresh from the pool, so the values come from what was stored and not from the form
  // just filled in.
  await recordCard(app, '1,880').click();
  await expect(app.id('COLUMN_user_traveller_value')).toContainText('Bob');
  await expect(app.id('COLUMN_department_charge_department_value')).toContainText('Beijing');
  await expect(app.id('COLUMN_cities_stops_value')).toContainText('Shenzhen');
  await expect(app.text('Beijing - Shanghai')).toBeVisible();
});

test('a blockchain invoice is verified by its region and codes', async ({ app, server }) => {
  await startReceipt(app);
  await app.id('COLUMN__invoice_type').click();
  await app.text('Blockchain Invoice').click();
  await app.id('COLUMN_region_region').click();
  await app.text('Beijing').click();
  await app.id('COLUMN_serial_num_Code').fill('144031909110');
  await invoiceNumber(app).fill('12345200');
  await app.id('COLUMN_text_seller_tax_code').fill('91310000DEMO00002Y');
  await app.id('COLUMN_text_VCode').fill('a1b2c');
  await save(app).click();
  await expect(recordCard(app, 'Blockchain Invoice')).toContainText('212');
  // The region is picked as "Beijing" but sent under its Chinese name. This type goes to
  // 'fapiao/add', not to 'receipt/update' as the typed receipts above do, and just one request may
  // arrive.
  expect(await server.requests('fapiao/add')).toMatchObject([{ body: { region: '北京市', No: '12345200' } }]);
});
