import { LINE } from '../server/company/lineTypes';
import type { App, OpenOptions } from './support/App';
import { expect, test } from './support/fixture';

const amount = (app: App) => app.id('COLUMN_amount_receipt_amount');
const done = (app: App) => app.id('LINE_DETAIL_done');

/** The card of a line on the claim screen. */
const card = (app: App, index: number) => app.id(`CLAIM_LINE_${index}`);

async function openClaim(app: App, options: OpenOptions = {}) {
  await app.open({ situation: 'claimOf5Lines', ...options });
  await app.text('Documents').click();
  await app.id('MyDocument_0').click();
  await app.page.getByRole('tab', { name: 'Details', exact: true }).click();
}

async function addLine(app: App, typeId: number) {
  await app.button('New Line').click();
  await app.id(`LINE_TYPE_${typeId}`).click();
}

test('an amount typed just before "done" is kept, in a claim of 500 lines too', async ({ app }) => {
  await openClaim(app, { situation: 'claimOf500Lines' });
  await card(app, 1).click();
  await amount(app).fill('1234.56');
  // As on a phone, where a tap on a button leaves the focus in the input.
  await done(app).dispatchEvent('click');
  await expect(card(app, 1)).toContainText('1,234.56');
});

test('back halfway keeps the new line unchecked; submitting then leads to its missing amount', async ({ app }) => {
  await openClaim(app);
  await addLine(app, LINE.taxi);
  await app.id('COLUMN_textarea_comments').fill('To the airport');
  await app.back();
  await expect(card(app, 5)).toContainText('To the airport');

  await app.button('Submit').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Go to Edit', 'Amount is required');
  await done(app).click();
  await app.answerAlert('Cancel', /Amount/);
  await amount(app).fill('80');
  await done(app).click();
  await expect(card(app, 5)).toContainText('80');
});

test('"continue adding" keeps each line, and "done" returns past all editors', async ({ app }) => {
  await openClaim(app);
  await addLine(app, LINE.meal);
  for (const typed of ['61', '62']) {
    await expect(amount(app)).toHaveValue('');
    await amount(app).fill(typed);
    await app.id('LINE_DETAIL_continue').click();
  }
  await expect(amount(app)).toHaveValue('');
  await amount(app).fill('63');
  await done(app).click();
  await expect(app.text('Details (8)')).toBeVisible();
  for (const [position, typed] of ['61', '62', '63'].entries())
    await expect(card(app, 5 + position)).toContainText(typed);
});

test('a line takes another type, a foreign currency and a picture, and keeps its amount', async ({ app }) => {
  await openClaim(app);
  await card(app, 0).click();
  await amount(app).fill('100');
  await app.id('LINE_TYPE').click();
  await app.id(`LINE_TYPE_${LINE.hotel}`).click();
  await expect(app.id('LINE_TYPE')).toContainText('Hotel');

  await expect(app.text('Claimed Amount')).toBeHidden();
  await app.id('COLUMN_currency_receipt_currency').click();
  await app.text(/USD/).first().click();
  await expect(app.text('Claimed Amount')).toBeVisible();

  await app.button('Attach Image').click();
  await app.button('Taxi receipt').click();
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(app.text('Image (1)')).toBeVisible();
  await expect(amount(app)).toHaveValue('100');
  await done(app).click();
  await expect(card(app, 0)).toContainText('Hotel');
});

test('the line of a rejected claim can only be looked at', async ({ app }) => {
  await openClaim(app, { situation: 'rejectedClaim' });
  await card(app, 0).click();
  await expect(app.id('LINE_TYPE')).toBeDisabled();
  await expect(app.text('860.00')).toBeVisible();
  await expect(done(app)).toBeHidden();
});
