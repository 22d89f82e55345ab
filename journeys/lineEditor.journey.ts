/*
 * Browser journeys through the editor of a single claim line, from changing an amount to looking
 * at a line that is locked. Most of them open an existing claim at its details, enter the editor
 * from there, leave it with "done" and judge the result by the line's card on the claim screen.
 * The others reach the editor through a new leave request or an approver's inbox. Line indexes
 * start at 0, so the first line added to a claim of five is found at index 5.
 */
import { TYPE } from '../server/company/documentTypes';
import { LINE } from '../server/company/lineTypes';
import type { App, OpenOptions } from './support/App';
import { amount, description, openFirstDocument, openLine, startClaim, startLine } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox, sendComment } from './support/inbox';

/**
 * A locator and not a click, because the journeys also send it a bare event or assert that it is
 * hidden.
 */
const done = (app: App) => app.id('LINE_DETAIL_done');

/** The card of a line on the claim screen. */
const card = (app: App, index: number) => app.id(`CLAIM_LINE_${index}`);

/**
 * The options are spread after the default, so a situation passed by the caller replaces the claim
 * of five lines. The details must be shown before any line can be opened.
 */
async function openClaim(app: App, options: OpenOptions = {}) {
  await openFirstDocument(app, { situation: 'claimOf5Lines', ...options });
  await app.showSection('Details');
}

test('an amount typed just before "done" is kept, in a claim of 500 lines too', async ({ app }) => {
  await openClaim(app, { situation: 'claimOf500Lines' });
  await openLine(app, 1);
  await amount(app).fill('1234.56');
  // As on a phone, where a tap on a button leaves the focus in the input.
  await done(app).dispatchEvent('click');
  await expect(card(app, 1)).toContainText('1,234.56');
});

test('back halfway keeps the new line unchecked; submitting then leads to its missing amount', async ({ app }) => {
  await openClaim(app);
  await startLine(app, LINE.taxi);
  await app.id('COLUMN_textarea_comments').fill('To the airport');
  // Leaving by back skips the check that "done" makes, so the line is kept without its amount.
  await app.back();
  await expect(card(app, 5)).toContainText('To the airport');

  await app.button('Submit').click();
  await app.answerAlert('Confirm');
  // The submission stops at the invalid line and leads into its editor, where "done" then refuses
  // as well and names the missing amount. Cancelling that alert stays in the editor, so the amount
  // can be filled in directly.
  await app.answerAlert('Go to Edit', 'Line(s) followed are invalid');
  await done(app).click();
  await app.answerAlert('Cancel', /Amount/);
  await amount(app).fill('80');
  await done(app).click();
  await expect(card(app, 5)).toContainText('80');
});

test('"continue adding" keeps each line, and "done" returns past all editors', async ({ app }) => {
  await openClaim(app);
  await startLine(app, LINE.meal);
  for (const typed of ['61', '62']) {
    // The empty field shows that the next line's editor has arrived. Typing earlier could
    // overwrite the amount of the line just finished.
    await expect(amount(app)).toHaveValue('');
    await amount(app).fill(typed);
    await app.id('LINE_DETAIL_continue').click();
  }
  await expect(amount(app)).toHaveValue('');
  await amount(app).fill('63');
  await done(app).click();
  // Five lines from the start and three added here make eight.
  await expect(app.text('Details (8)')).toBeVisible();
  // Positions 0 to 2 map to cards 5 to 7, so this also checks that the lines kept the order in
  // which they were typed.
  for (const [position, typed] of ['61', '62', '63'].entries())
    await expect(card(app, 5 + position)).toContainText(typed);
});

test('a line takes another type, a foreign currency and a picture, and keeps its amount', async ({ app }) => {
  await openClaim(app);
  await openLine(app, 0);
  await amount(app).fill('100');
  await app.id('LINE_TYPE').click();
  await app.id(`LINE_TYPE_${LINE.hotel}`).click();
  await expect(app.id('LINE_TYPE')).toContainText('Hotel');

  // The claimed amount is shown only for a foreign currency, so it must be absent before USD is
  // chosen and present afterwards.
  await expect(app.text('Claimed Amount')).toBeHidden();
  await app.id('COLUMN_currency_receipt_currency').click();
  await app.text(/USD/).first().click();
  await expect(app.text('Claimed Amount')).toBeVisible();

  const rate = app.id('COLUMN_exchange_rate_exchange_rate');
  await rate.fill('8');
  await app.button('Apply').click();
  // The typed 8 does not stand: after "Apply" the field reads 7.1234.
  await expect(rate).toHaveValue('7.1234');

  await app.button('Attach Image').click();
  await app.button('Taxi receipt').click();
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(app.text('Image (1)')).toBeVisible();
  // Read after the type, the currency and the picture have all changed, since each of those steps
  // could have reset the form.
  await expect(amount(app)).toHaveValue('100');
  await done(app).click();
  await expect(card(app, 0)).toContainText('Hotel');
});

test('the line of a rejected claim can only be looked at', async ({ app }) => {
  await openClaim(app, { situation: 'rejectedClaim' });
  await openLine(app, 0);
  await expect(app.id('LINE_TYPE')).toBeDisabled();
  await expect(app.text('860.00')).toBeVisible();
  // Follows the check for 860.00, so the button is missing from a loaded editor and not from one
  // that is still empty.
  await expect(done(app)).toBeHidden();
});

test('the linked line can only be looked at, and leaves the edit beneath it alone', async ({ app }) => {
  await openClaim(app, { situation: 'contractPayments' });
  await openLine(app, 0);
  // Left unsaved on purpose: the linked line opens on top of this edit, and the card must show 650
  // at the end.
  await amount(app).fill('650');
  await expect(app.text(/Remaining payables 1500/)).toBeVisible();

  await app.id('claim_line_cell_1').click();
  await expect(app.text('1,500.00')).toBeVisible();
  await expect(app.button('Attach Image')).toBeHidden();
  await expect(done(app)).toBeHidden();
  await app.back();

  await app.id('LinkLine.Pick.1').click();
  await expect(app.id('COLUMN_link_line_action')).toBeVisible();
  await done(app).click();
  await expect(card(app, 0)).toContainText('650');
});

test('a day of leave shows what the check found', async ({ app }) => {
  // Set before the app opens, so that the calendar starts in May 2024, where the days picked below
  // lie. At 04:00 UTC it is 10 May everywhere from UTC-4 eastwards.
  await app.page.clock.setSystemTime('2024-05-10T04:00Z');
  await app.open();
  await startClaim(app, TYPE.leaveRequest);
  await description(app).fill('A rest');
  // The column's title leads to the balance, and the button beside it to the picker.
  await app.id('COLUMN_absence_type_absence_id').locator('+ button').click();
  await app.text(/Annual/).click();
  await app.id('COLUMN_pair_date_start_end_datetime').click();
  // The days are clicked only once the dialog has stopped being busy.
  await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
  await app.id('Calendar_day_2024-05-13').click();
  await app.id('Calendar_day_2024-05-14').click();
  await app.button('Done').click();

  const secondDay = app.text(/^2024-05-14/);
  await secondDay.click();
  // The editor accepts 3 for a single day. Only the check on submitting finds it out of the range
  // 0 to 1, and its message then shows inside the line.
  await app.id('COLUMN_decimal_day_number').fill('3');
  await done(app).click();
  await app.id('CLAIM_submit').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel');
  await secondDay.click();
  await expect(app.text(/A day counts between 0 and 1/)).toBeVisible();
});

test('an approver can add a picture to a line and nothing else, and the next one sees it', async ({ app }) => {
  // Shared by both approvers, each of whom must already be in their own inbox.
  async function openFirstLine() {
    await app.id('Approval_0').click();
    await app.showSection('Details');
    await openLine(app, 0);
  }
  await openInbox(app, { situation: 'threeWaiting', user: 'bob' });
  await openFirstLine();
  await app.button('Attach Image').click();
  await app.button('Taxi receipt').click();
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(app.text('Image (1)')).toBeVisible();
  // With no text field on the whole page, the approver has nothing to type into; the picture is
  // the only change on offer.
  await expect(app.page.getByRole('textbox')).toHaveCount(0);
  await done(app).click();
  await app.id('APPROVAL_approve').click();
  await sendComment(app, 'With the receipt that she gave me.');
  // The approval has to be through before the user changes, or carol might not find the document
  // waiting for her.
  await app.idle();

  await app.switchUser('carol');
  await openInbox(app);
  await openFirstLine();
  await expect(app.text('Image (1)')).toBeVisible();
  // The picture travels on to the next approver, but the permission to add one does not.
  await expect(app.button('Attach Image')).toBeHidden();
});
