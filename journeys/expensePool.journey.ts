/*
 * Exercises the pool of expense records: capturing, recognition, forwarding, grouping, filtering
 * and importing into claims. Records are found by the amount or text on their card, so the sums in
 * the checks tell which ones are picked or merged. Recognition runs on the server and is noticed
 * by polling, hence the long timeouts. Some journeys open a second page on the same server as
 * another phone of the same user; others lose or refuse answers, to see that list and selection
 * still agree with the server.
 */
import { TYPE } from '../server/company/documentTypes';
import { LINE } from '../server/company/lineTypes';
import { fieldsOf } from '../server/http/input';
import { fiscalDay, startOfFiscalDay } from '../server/values';
import { SAMPLE_INVOICE_CODE } from '../host/pickers/invoiceCode';
import { App } from './support/App';
import { amount, openFirstDocument, startClaim, startLine } from './support/claim';
import { expect, test } from './support/fixture';
import { openPool, pickRecord, recordCard, recordCards } from './support/pool';

/**
 * The journey with the refused counter waits this long and a second more to show that no further
 * poll comes. Two polls make ten seconds, so the limit below leaves twice that.
 */
const POLL_MS = 5000;
/** Recognition takes two polls. */
const RECOGNISED = { timeout: 20_000 };

const banner = (app: App) => app.id('EXPENSE.pending_invoice');

/**
 * `status` is the id of an entry in the switch: 'pending-false' brings back the ordinary pool,
 * 'null-true' shows what was forwarded and can be withdrawn, and 'used-false' what is already in a
 * document.
 */
async function showList(app: App, status: string) {
  await app.id('NavigationSwitchControl').click();
  await app.id(status).click();
}

async function capture(app: App, kind: string) {
  await app.id('EXPENSE_add_new').click();
  await app.id(`EXPENSE.add_from_${kind}`).click();
}

/**
 * A file contains nothing but its own name, so the outcome hangs on that name: 'hotel-777.70.png'
 * becomes a record of 777.7, while 'blurred.png' ends as a recognition error.
 */
async function captureFiles(app: App, ...names: string[]) {
  await capture(app, 'FileOCR');
  const files = names.map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) }));
  await app.sheet.locator('input[type=file]').last().setInputFiles(files);
}

/**
 * Needs records to be picked already, and leaves the app in the new, still unsaved claim.
 */
async function createClaim(app: App) {
  await app.id('EXPENSE.import').click();
  await app.id(`HEADER_TYPE_${TYPE.dailyClaim}`).click();
}

async function forwardToBob(app: App) {
  await app.id('EXPENSE.forward').click();
  await app
    .text(/Bob Wang/)
    .first()
    .click();
  await app.alert.getByRole('button').last().click();
}

test('two files are recognised while she watches, and the unreadable one is deleted', async ({ app }) => {
  await openPool(app);
  await captureFiles(app, 'hotel-777.70.png', 'blurred.png');
  await expect(banner(app)).toContainText('[2] In recognizing');
  // The count falls from two to one because the hotel bill has become a record; what remains is
  // the file that could not be read.
  await expect(banner(app)).toHaveText('[1] Unavailable', RECOGNISED);
  await expect(recordCard(app, '777.7')).toHaveCount(1);

  await banner(app).click();
  await expect(app.text('Recognition error')).toBeVisible();
  await app.id('EXPENSE.select_all').click();
  await app.id('EXPENSE.remove').click();
  await app.answerAlert('Delete');
  // Deleting the last failed record leads back to the pool by itself, without a step back in the
  // journey.
  await expect(app.id('EXPENSE_add_new')).toBeVisible();
  await expect(banner(app)).toBeHidden();
});

test('a typed code that is no invoice is refused; a real one joins the pool', async ({ app }) => {
  await openPool(app);
  await capture(app, 'QRScan');
  const code = app.sheet.getByRole('textbox');
  await code.fill('https://example.com/menu');
  await code.press('Enter');
  await expect(app.sheet).toContainText('not the code of an invoice');
  await code.fill(SAMPLE_INVOICE_CODE);
  await code.press('Enter');
  await app.id('Receipt_Save_and_Verify').waitFor();
  await app.back();
  // Cancel keeps the user on the receipt, so it can still be saved in the next step.
  await app.answerAlert('Cancel', 'unsaved changes');
  await app.id('Receipt_Save_and_Verify').click();
  await expect(recordCard(app, '2026-03-12')).toHaveCount(1, RECOGNISED);
});

test('two records become a claim, and a third is imported into it', async ({ app }) => {
  await openPool(app);
  await pickRecord(app, '86.5');
  await pickRecord(app, '553');
  await app.id('EXPENSE.import').click();
  await app.id(`HEADER_TYPE_${TYPE.dailyClaim}`).waitFor();
  await app.back();
  // Going back from the choice of type must not lose the selection: 86.5 and 553 still make 639.5.
  await expect(app.id('EXPENSE.summary')).toContainText('CNY 639.5');
  await createClaim(app);
  // The server may list the records of unsaved lines all the same.
  await app.page.route(/expExpense\/find\/claim/, (route) =>
    route.continue({ postData: { ...route.request().postDataJSON(), occupied_expenses: [] } }),
  );
  // With its list of occupied records emptied on the way, the request no longer tells the server
  // what the unsaved lines use. 86.5 stays hidden only if the client leaves it out itself.
  await app.id('CLAIM_ACTION_import_expense').click();
  await expect(recordCard(app, '1,166')).toBeVisible();
  await expect(recordCard(app, '86.5')).toBeHidden();
  await pickRecord(app, '1,166');
  await app.id('EXPENSE.import').last().dblclick();
  await expect(app.id('CLAIM_LINE_2')).toContainText('1,166');
  await expect(app.id('CLAIM_LINE_3')).toBeHidden();
});

test('a forwarded record changes hands, and comes back when it is withdrawn', async ({ app }) => {
  await openPool(app);
  await pickRecord(app, '86.5');
  await forwardToBob(app);
  await expect(recordCard(app, '553')).toBeVisible();
  await expect(recordCard(app, '86.5')).toBeHidden();

  await app.switchUser('bob');
  await app.id('HOME_static_expense').click();
  await pickRecord(app, '86.5');
  // Whoever receives a record can give it back but not delete it.
  await expect(app.id('EXPENSE.refund')).toBeVisible();
  await expect(app.id('EXPENSE.remove')).toBeDisabled();

  await app.switchUser('alice');
  await app.id('HOME_static_expense').click();
  await showList(app, 'null-true');
  await expect(app.id('NavigationSwitchControl')).toContainText('(1)');
  await app.id('EXPENSE.withdraw.0').click();
  await app.answerAlert('Confirm');
  await expect(app.id('EXPENSE.withdraw.0')).toBeHidden();
  await showList(app, 'pending-false');
  await expect(recordCard(app, '86.5')).toBeVisible();
});

test('a record that another phone has used meanwhile is refused, and the selection stays', async ({
  app,
  server,
  context,
}) => {
  await openPool(app);
  await pickRecord(app, '86.5');

  // A second page with its own App, on the same server and as the same user, stands for the other
  // phone.
  const other = new App(await context.newPage(), server);
  await other.restart({ user: 'alice' });
  await other.id('HOME_static_expense').click();
  await pickRecord(other, '86.5');
  await createClaim(other);
  await other.button('Save').click();
  // The page may close only after the claim has reached the server. Closing it earlier could cut
  // the request off, and the record would still be free.
  await expect.poll(() => server.requests('claimheader', 'POST')).not.toHaveLength(0);
  await other.page.close();

  await app.id('EXPENSE.remove').click();
  await app.answerAlert('Delete');
  await app.answerAlert('Cancel', 'already used in another document');
  // The refusal leaves the record picked, though it is now listed among the used ones.
  await expect(app.id('EXPENSE.select_all')).toHaveText('(1)');
  await showList(app, 'used-false');
  await expect(app.id('EXPENSE._used-false_0')).toContainText('86.5');
});

test('the pool shows what was done with its records though the answer was lost', async ({ app, server }) => {
  // The server does the work, but the client never hears of it. The fault is set right before the
  // confirmation, so that it is there for this one request.
  const lose = (path: string) => server.fault({ kind: 'answerLost', path });
  await openPool(app);
  await pickRecord(app, '86.5');
  await pickRecord(app, '553');
  await app.id('EXPENSE.group').click();
  await lose('receiptMerge');
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'may have received it');
  await expect(recordCard(app, '639.5')).toBeVisible();
  // The label without a count shows that the two picked records, which went into the group, are no
  // longer selected.
  await expect(app.id('EXPENSE.select_all')).toHaveText('Select Current Page');

  await pickRecord(app, '639.5');
  await forwardToBob(app);
  await showList(app, 'null-true');
  await lose('receiptgivingcancel');
  await app.id('EXPENSE.withdraw.0').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'may have received it');
  await expect(app.id('EXPENSE.withdraw.0')).toBeHidden();
});

test('a record that another phone has grouped leaves the list once the user has read of it', async ({
  app,
  server,
}) => {
  await openPool(app);
  await pickRecord(app, '86.5');
  await pickRecord(app, '553');
  const other = new App(await app.page.context().newPage(), server);
  await other.restart({ user: 'alice' });
  await other.id('HOME_static_expense').click();
  await pickRecord(other, '553');
  await pickRecord(other, '339');
  await other.id('EXPENSE.group').click();
  await other.answerAlert('Confirm');
  // 553 and 339 make 892. The first page does not know this yet and still has 553 picked.
  await expect(recordCard(other, '892')).toBeVisible();

  await app.id('EXPENSE.group').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'does not exist any more');
  // The list is loaded again once the alert is closed. The vanished 553 leaves the selection too,
  // so of the two picked records only 86.5 is counted.
  await expect(recordCard(app, '892')).toBeVisible();
  await expect(app.id('EXPENSE.select_all')).toHaveText('(1)');
});

test('a failed import says so and can be tried again; a bulk import makes one line', async ({ app, server }) => {
  await openPool(app);
  await pickRecord(app, '1,166');
  await createClaim(app);
  await app.id('CLAIM_ACTION_import_expense').click();
  await pickRecord(app, '86.5');
  await pickRecord(app, '553');
  // A count of -1 keeps the fault until it is cleared, so that repeated tries fail as well. The
  // refusal below has no count and strikes once: the second bulk import goes through.
  await server.fault({ kind: 'disconnected', path: '/record', count: -1 });
  await app.button('Individual Import').click();
  await app.answerAlert('Cancel');
  await server.clearFaults();
  await server.fault({ kind: 'refused', path: 'receiptMerge', message: 'Not today' });
  await app.button('Bulk Import').click();
  await app.answerAlert('Cancel', 'Not today');
  await app.button('Bulk Import').click();
  await expect(app.id('CLAIM_LINE_1')).toContainText('639.5');
});

test('a record joins an allocated bill, whose lines keep their shares', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'hotelBill' });
  await app.showSection('Details');
  await app.id('line_itemize_0').click();
  await app.id('Itemize_add_new_allocation').click();
  await app.id('Itemize_auto_allocate').click();
  await app.id('Itemize_merge_add').click();
  await pickRecord(app, '86.5');
  await app.id('EXPENSE.line_import').click();
  // The bill was already divided among its lines. The added 86.5 is shown as not yet allocated,
  // and is not spread over the existing shares.
  await expect(app.id('Itemize_remaining')).toContainText('86.5');
  await expect(app.alert).toBeHidden();
  await app.id('GLOBAL_BACK').click();
  await app.button('Save').click();
  // Once before the lines are rebound, and once by hand.
  const shares = { body: { claim_line: [{ receipt_amount: 500 }, { receipt_amount: 500 }] } };
  // Exactly two saves are expected, and the shares must be 500 and 500 in both. A third save, or a
  // share that was worked out anew, would fail.
  await expect.poll(() => server.requests('claimheader', 'PUT')).toMatchObject([shares, shares]);
  await app.idle();
  await expect(app.alert).toBeHidden();
});

test('the chosen type is kept for the next visit, and records are picked over several searches', async ({ app }) => {
  await openPool(app);
  await app.text('Type').click();
  await app.text('Receipt').click();
  await app.button('Done').click();
  await app.id('GLOBAL_BACK').click();
  await app.id('HOME_static_expense').click();
  // The choice has outlasted a visit to the home screen, where the pool was closed.
  await expect(app.text('Receipt')).toBeVisible();
  await pickRecord(app, '86.5');
  await app.text('Type Name').click();
  await app.text('Train Ticket').last().click();
  await expect(recordCards(app)).toHaveText([/553/]);
  await pickRecord(app, '553');
  // The second search no longer lists 86.5, yet it still counts: 86.5 + 553 = 639.5. The question
  // before deleting also speaks of two.
  await expect(app.id('EXPENSE.summary')).toContainText('CNY 639.5');
  await app.id('EXPENSE.remove').click();
  await app.answerAlert('Cancel', 'Selected: 2');
});

test('a change to one record leaves all that are picked as they are, with its new amount', async ({ app }) => {
  await openPool(app);
  await pickRecord(app, '86.5');
  await pickRecord(app, '553');
  await recordCard(app, '86.5').click();
  await app.id('COLUMN_amount_amount').fill('90.5');
  await app.id('Receipt_Save_and_Verify').click();
  // The sum follows the edited record, 90.5 + 553 = 643.5, which shows that both are still picked.
  await expect(app.id('EXPENSE.summary')).toContainText('CNY 643.5');
});

test('a filtered pool keeps what is picked, until a record was changed: then only what it still lists', async ({
  app,
}) => {
  await openPool(app);
  for (const amount of ['86.5', '553', '1,166']) await pickRecord(app, amount);
  await app.text('Filter').click();
  await app.id('FILTER_receipt_amount_min').fill('500');
  await app.button('Done').click();
  await expect(recordCard(app, '86.5')).toHaveCount(0);
  // The filter hides 86.5 but does not unpick it: 86.5 + 553 + 1,166 = 1,805.5.
  await expect(app.id('EXPENSE.summary')).toContainText('CNY 1,805.5');
  await recordCard(app, '1,166').click();
  await app.button('Delete').last().click();
  await app.answerAlert('Delete');
  // After the deletion, the selection is cut down to what the filtered list shows. 1,166 is gone
  // and the hidden 86.5 is dropped with it, which leaves 553.
  await expect(app.id('EXPENSE.summary')).toContainText('CNY 553');
});

test('a day that is being picked for the filter outlasts the polls of recognition', async ({ app, server }) => {
  await openPool(app, { situation: 'recognising' });
  // The first eight characters are year and month with the trailing hyphen, so adding '01' or '02'
  // gives a full day. The current month is used because the calendar opens without being paged.
  const month = fiscalDay(Date.now()).slice(0, 8);
  // Several kinds of request go to this path; those with a page size of 100 are the loads of the
  // list.
  const loads = async () =>
    (await server.bodies('find/user')).map(fieldsOf).filter((body) => body['page_size'] === 100);
  async function pickStart(day: string) {
    await app.text(/^Filter/).click();
    await app.id('FILTER_creation_date_start').click();
    await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
    await app.id(`Calendar_day_${month}${day}`).click();
  }
  // A first day is applied so that the second one differs from the filter in force. If a reload
  // reset the open form, it would show '01' again.
  await pickStart('01');
  await app.button('Done').click();
  // However slow the machine is, something must still be recognised while the second day is picked.
  await captureFiles(app, 'taxi.png');
  await app.idle();
  await pickStart('02');
  const { length } = await loads();
  // Waits until a further load has happened while the filter is open; without one, the check below
  // would prove nothing.
  await expect.poll(async () => (await loads()).length, RECOGNISED).toBeGreaterThan(length);
  await app.idle();
  await expect(app.id('FILTER_creation_date_start')).toHaveText(`${month}02`);
  await app.button('Done').click();
  await app.idle();
  expect((await loads()).at(-1)).toMatchObject({ creation_date_from: startOfFiscalDay(`${month}02`) });
});

test('a pool of thousands pages, polls and filters without repeats or movement', async ({ app, server }) => {
  await openPool(app, { situation: 'poolOfThousands' });
  await app.id('EXPENSE.select_all').click();
  // Selecting all takes the records loaded so far, one page of 100. The second click clears them
  // again.
  await expect(app.id('EXPENSE.select_all')).toHaveText('(100)');
  await app.id('EXPENSE.select_all').click();
  await captureFiles(app, 'taxi-999.90.png');
  await expect(banner(app)).toBeVisible();

  await app.page.mouse.move(200, 450);
  // One turn of the wheel may come too early or not reach far enough, so it is repeated until the
  // second page has been asked for.
  await expect(async () => {
    await app.page.mouse.wheel(0, 2000);
    expect(await server.requests('find/user')).toContainEqual(
      expect.objectContaining({ body: expect.objectContaining({ page_num: 2 }) }),
    );
  }).toPass({ intervals: [100] });
  await app.idle();
  await expect(banner(app)).toBeVisible();
  // How far the wheel has carried the list depends on how fast the page came.
  const middle = await recordCards(app).evaluateAll(
    (all) => all.find((one) => Math.abs(one.getBoundingClientRect().y - 400) < 100)?.textContent,
  );
  // The card is found again by its number, as its position in the list may change. The fallback
  // text matches no card and names the reason in the failure.
  const inSight = recordCard(app, /Receipt \d{4}/.exec(middle ?? '')?.[0] ?? 'No card is in sight');
  const before = await inSight.boundingBox();
  await expect(banner(app)).toBeHidden(RECOGNISED);
  // The new record and the vanishing banner must not push the list about: the card has to return
  // to within half a pixel of its old height. A missing box gives NaN, which is close to nothing,
  // so the check cannot pass by accident.
  await expect.poll(async () => (await inSight.boundingBox())?.y).toBeCloseTo(before?.y ?? NaN, 0);
  await app.id('EXPENSE.select_all').click();
  // Two pages of 100 without repeats make 200. The filter below leaves five cards, but the
  // selection stays at 200.
  await expect(app.id('EXPENSE.select_all')).toHaveText('(200)');

  await app.text('Filter').click();
  await app.id('FILTER_receipt_amount_min').fill('709');
  await app.button('Done').click();
  await expect(recordCards(app)).toHaveCount(5);
  await expect(app.id('EXPENSE.select_all')).toHaveText('(200)');
});

test('a receipt appears once it is recognised, also when a counter is lost meanwhile', async ({ app, server }) => {
  await openPool(app);
  // The opening requests have to be over before the fault is set, or one of them could use it up
  // instead of a poll.
  await app.idle();
  await server.fault({ kind: 'disconnected', path: 'find/error' });
  await captureFiles(app, 'hotel-777.70.png');
  await expect(recordCard(app, '777.7')).toBeVisible(RECOGNISED);
  await expect(app.alert).toBeHidden();
});

test('a refused counter ends the polls of recognition, and the next load starts them again', async ({
  app,
  server,
}) => {
  await openPool(app);
  await server.fault({ kind: 'refused', path: 'find/error', message: 'Not now', count: -1 });
  await captureFiles(app, 'hotel-777.70.png');
  // Waits for a counter request beyond the first. The number is then taken and must stay the same
  // for longer than one poll takes.
  await expect.poll(async () => (await server.requests('find/error')).length).toBeGreaterThan(1);
  const { length } = await server.requests('find/error');
  await app.page.waitForTimeout(POLL_MS + 1000);
  expect(await server.requests('find/error')).toHaveLength(length);
  await expect(app.alert).toBeHidden();

  await server.clearFaults();
  // A notification from the native side makes the pool load again. With the faults cleared, this
  // load also sets the polls going, which bring the receipt and end the banner.
  await app.emit('NativeNotification', { type: 'refresh', key: {} });
  await expect(recordCard(app, '777.7')).toBeVisible(RECOGNISED);
  await expect(banner(app)).toBeHidden(RECOGNISED);
});

test('a record comes to back the line that is being written, which joins groups on a bad line', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'receipts' });
  await startClaim(app);
  await startLine(app, LINE.taxi);
  await app.id('COLUMN_receipt_receipts').click();
  await pickRecord(app, '86.5');
  await app.id('EXPENSE.line_import').click();
  await app.button('Group Add').click();
  await pickRecord(app, '553');
  await server.fault({ kind: 'answerLost', path: 'receiptMerge' });
  await app.id('EXPENSE.line_import').click();
  await app.answerAlert('Cancel', 'may have received it');
  // The answer was lost, but the server had grouped the two: 86.5 + 553 = 639.5 can be picked as
  // one record and becomes the amount of the line.
  await pickRecord(app, '639.5');
  await app.id('EXPENSE.line_import').click();
  await expect(amount(app)).toHaveValue('639.5');

  await app.button('Group Add').click();
  await pickRecord(app, '1,166');
  // This time the grouping gets through and reading the records fails, for as long as the fault
  // stands. Afterwards the group is there to be picked, 639.5 + 1,166 = 1,805.5.
  await server.fault({ kind: 'disconnected', path: '/record', count: -1 });
  await app.id('EXPENSE.line_import').click();
  await app.answerAlert('Cancel');
  await server.clearFaults();
  await pickRecord(app, '1,805.5');
  await app.id('EXPENSE.line_import').click();
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('1,805.5');
});
