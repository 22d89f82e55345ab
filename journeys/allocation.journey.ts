/*
 * Plays through dividing a bill among several lines of a claim and checks the amounts to the cent.
 * Several tests start from openAllocation, which opens the allocation of a hotel bill of 1,000.00;
 * others import records first and reach the allocation from the claim's lines or the quick look.
 * The checks compare the shares, the allocated total and what remains, so a wrong cent in one
 * shows up in another. The steps within a test build on each other, and their order matters.
 */
import type { App, OpenOptions } from './support/App';
import { amount, openFirstDocument, openLine, submitClaim, uploads } from './support/claim';
import { expect, test } from './support/fixture';
import { pickRecord, recordCards } from './support/pool';
import { swipeOpen } from './support/swipe';

const share = (app: App, index: number) => app.id(`Itemize_line_${index}`).getByRole('textbox');
const addShare = (app: App) => app.id('Itemize_add_new_allocation');

/** As on a phone, where a tap on a button leaves the focus in the input. */
const tap = (app: App, testId: string) => app.id(testId).dispatchEvent('click');

async function showLines(app: App) {
  await app.showSection('Details');
}

/**
 * The caller's options are spread last, so they can add a platform or replace the situation.
 */
async function openAllocation(app: App, options: OpenOptions = {}) {
  await openFirstDocument(app, { situation: 'hotelBill', ...options });
  await showLines(app);
  await app.id('line_itemize_0').click();
}

test('a hotel bill is allocated over three lines to the cent, and saved', async ({ app, server }) => {
  await openAllocation(app);
  await expect(app.text('Allocation Dimension: Department')).toBeVisible();
  await addShare(app).click();
  await addShare(app).click();
  await app.id('Itemize_auto_allocate').click();
  // A third of 1000 is 333.33 and leaves one cent over, which the middle line takes: 333.33 +
  // 333.34 + 333.33 = 1000.00.
  await expect(share(app, 1)).toHaveValue('333.34');
  await expect(app.id('Itemize_allocated_tax')).toHaveText('56.60');

  // Pressed near its upper left corner, the row opens the line's own editor, where the tax can be
  // typed.
  await app.id('Itemize_line_2').click({ position: { x: 80, y: 20 } });
  await app.id('COLUMN_amount_tax_amount').fill('18.86');
  await app.id('LINE_DETAIL_done').click();
  // The total drops by one cent from 56.60, so this line held 18.87 before 18.86 was typed.
  await expect(app.id('Itemize_allocated_tax')).toHaveText('56.59');
  await app.id('GLOBAL_BACK').click();
  await app.answerAlert('Yes', 'tail difference');

  await app.id('CLAIM_save').click();
  // The upload has to arrive before the restart, or the reopened client would have no saved claim
  // to show.
  await expect.poll(() => uploads(server)).toHaveLength(1);
  await app.idle();
  await app.restart();
  await app.id('HOME_static_document').click();
  await expect(app.id('MyDocument_0')).toContainText('1,000.00');
  await app.id('MyDocument_0').click();
  await showLines(app);
  await app.id('line_itemize_0').click();
  await expect(share(app, 2)).toHaveValue('333.33');
  await expect(app.id('Itemize_remaining')).toHaveText('0.00');
  // The missing cent of tax is back after the alert was answered with Yes, and the saved shares
  // are unchanged.
  await expect(app.id('Itemize_allocated_tax')).toHaveText('56.60');
});

test('the quick look shows what an import has produced', async ({ app }) => {
  await openFirstDocument(app, { situation: 'quickLook' });
  await showLines(app);
  await app.id('CLAIM_ACTION_import_expense').click();
  await expect(app.id('EXPENSE._pending-false_1_select')).toBeVisible();
  await app.id('EXPENSE.select_all').click();
  await app.id('EXPENSE.import').last().click();

  // The hotel bill has come in as one line for each of its items.
  await expect(app.id('CLAIM_LINE_2')).toContainText('79.99');
  await expect(app.id('CLAIM_LINE_0')).toContainText('48.5');
  // Deletes the line of 48.5, so that only the two lines of the hotel bill are left and move up to
  // 0 and 1.
  await app.id('line_delete_0').click();
  await app.answerAlert('Delete');
  await expect(app.id('CLAIM_LINE_2')).toBeHidden();

  await app.id('line_itemize_0').click();
  await expect(app.id('Itemize_split_by_items')).toBeVisible();
  await expect(app.id('Itemize_allocated_tax')).toHaveText('33.96');
  await share(app, 0).fill('500');
  await tap(app, 'GLOBAL_BACK');
  // 500 typed here and the untouched 79.99 make 579.99. The tap leaves the input focused, so the
  // amount must be taken over without a blur.
  await expect(app.id('line_itemize_0')).toContainText('579.99');

  await openLine(app, 1);
  await amount(app).fill('100');
  await app.id('LINE_DETAIL_done').click();
  // 500 and 100 together cover the bill's 600 again, hence the full percentage.
  await expect(app.id('line_itemize_0')).toContainText('100 %');
  await app.id('GLOBAL_BACK').click();
  await expect(app.id('CLAIM_save')).toBeVisible();
  await expect(app.id('CLAIM_LINE_0')).toContainText('500');
});

test('an amount typed just before a button is pressed counts', async ({ app }) => {
  await openAllocation(app);
  await share(app, 0).click();
  await share(app, 0).fill('600.01');
  // Both clicks run in one script call, with no pause between them and without moving the focus.
  // The typed 600.01 must already count, giving 1000 - 600.01 = 399.99, and the second click must
  // not add a third line.
  await addShare(app).evaluate((button: HTMLElement) => [button.click(), button.click()]);
  await expect(share(app, 1)).toHaveValue('399.99');
  await expect(share(app, 2)).toBeHidden();
  await share(app, 1).fill('300');
  await tap(app, 'GLOBAL_BACK');
  // 600.01 + 300 = 900.01; the second amount was also still being typed when the back button was
  // pressed.
  await expect(app.id('line_itemize_0')).toContainText('900.01');
});

test('a refused amount goes back, a swipe removes a line, the back key halfway keeps the rest', async ({ app }) => {
  await openAllocation(app, { platform: 'android' });
  await share(app, 0).fill('lots');
  await share(app, 0).press('Enter');
  await app.answerAlert('Cancel', 'Amount');
  // Text that is not a number raises an alert, and cancelling it restores the last accepted
  // amount.
  await expect(share(app, 0)).toHaveValue('1000');

  await addShare(app).click();
  await share(app, 1).fill('1,000,000.129');
  // The first share still holds the whole 1000, so the new one is all excess. The third decimal is
  // cut off, not rounded: .129 becomes .12.
  await expect(app.id('Itemize_remaining')).toHaveText('-1,000,000.12');
  const row = app.id('Itemize_line_1');
  await swipeOpen(app, row);
  await app.id('Itemize_delete_1').click();
  await expect(row).toBeHidden();

  await share(app, 0).fill('250.5');
  // The back key comes while 250.5 is still in the input, with neither Enter nor a blur to confirm
  // it.
  await app.back();
  await expect(app.id('line_itemize_0')).toContainText('250.5');
});

test('a record that is grouped into the bill leaves the shares as they are', async ({ app }) => {
  await openAllocation(app);
  // A double click adds a single line, so the bill is halved into 500 and 500 rather than split
  // into thirds.
  await addShare(app).dblclick();
  await app.id('Itemize_auto_allocate').click();
  await app.id('Itemize_merge_add').click();
  await app.id('EXPENSE._pending-false_0_select').click();
  await app.id('EXPENSE.line_import').click();
  // The bill grows to 1086.50 while the shares stay at 500 each, which leaves 86.50 open.
  await expect(app.id('Itemize_remaining')).toHaveText('86.50');
  await expect(share(app, 1)).toHaveValue('500');
  await addShare(app).click();
  // A new line starts with whatever remains, here the 86.50.
  await expect(app.id('Itemize_remaining')).toHaveText('0.00');
});

test('an over-allocation stops the submission with both amounts, and leads back to the allocation', async ({ app }) => {
  await openAllocation(app);
  await addShare(app).click();
  await share(app, 1).fill('0.01');
  await tap(app, 'GLOBAL_BACK');
  await submitClaim(app);
  // 1000 + 0.01 is one cent too much, the smallest excess there can be, and the alert must name
  // both sums.
  await app.answerAlert('Go to Edit', 'allocated amount (1000.01) cannot exceed the invoice amount (1000.00)');
  await expect(app.id('Itemize_remaining')).toHaveText('-0.01');
});

// Each row holds a name for the test, a text to find the record by, the total and the middle
// share. 50.00 splits into 16.67 + 16.66 + 16.67, and 33.33 into three times 11.11.
for (const [kind, saying, whole, middle] of [
  ['a credit note', /-50/, '-50.00', '16.66'],
  ['a foreign receipt', /Hudson Deli/, '33.33', '11.11'],
] as const) {
  test(`${kind} is split three ways to the cent`, async ({ app }) => {
    await openFirstDocument(app, { situation: 'hotelBill' });
    await showLines(app);
    await app.id('CLAIM_ACTION_import_expense').click();
    // The wheel acts on what lies under the pointer, so the pointer is put over the pool before
    // scrolling.
    await app.page.mouse.move(200, 450);
    await app.page.mouse.wheel(0, 450);
    await pickRecord(app, saying);
    await app.button('Individual Import').click();
    await showLines(app);
    await app.id('line_itemize_1').click();
    await addShare(app).click();
    await addShare(app).click();
    await app.id('Itemize_auto_allocate').click();
    await expect(share(app, 2)).toHaveValue(middle);
    await expect(app.id('Itemize_allocated')).toHaveText(whole);
    await expect(app.id('Itemize_remaining')).toHaveText('0.00');
  });
}

test('the back key leads from the quick look to a pool without the imported record', async ({ app }) => {
  await openFirstDocument(app, { situation: 'quickLook', platform: 'android' });
  await showLines(app);
  await app.id('CLAIM_ACTION_import_expense').click();
  await app.id('EXPENSE._pending-false_0_select').click();
  await app.button('Individual Import').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('48.5');
  await app.back();
  // The array form also checks the count: exactly one card may be left, the one of 600.
  await expect(recordCards(app)).toHaveText([/600/]);
});

test('the quick look still shows an imported line whose record is grouped with another', async ({ app }) => {
  await openFirstDocument(app, { situation: 'quickLook' });
  await showLines(app);
  await app.id('CLAIM_ACTION_import_expense').click();
  await pickRecord(app, '48.5');
  await app.button('Individual Import').click();
  await app.id('line_itemize_0').click();
  await app.id('Itemize_merge_add').click();
  await pickRecord(app, '600');
  await app.id('EXPENSE.line_import').click();
  // The record came in as a single line, which takes on the whole new sum: 48.50 + 600 = 648.50.
  await expect(app.id('Itemize_allocated')).toHaveText('648.50');
  await app.id('GLOBAL_BACK').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('648.5');
});

test('the allocation follows a record that is replaced in the line editor', async ({ app }) => {
  await openAllocation(app);
  await addShare(app).click();
  await app.id('Itemize_auto_allocate').click();
  await app.id('Itemize_line_1').click({ position: { x: 80, y: 20 } });
  await app.button('Group Add').click();
  await pickRecord(app, '86.5');
  await app.id('EXPENSE.line_import').click();
  await app.id('LINE_DETAIL_done').click();
  // Grouping a record from within the line's editor has the same effect as doing so from the
  // allocation: the bill grows by 86.50 and the share stays at 500.
  await expect(app.id('Itemize_remaining')).toHaveText('86.50');
  await expect(share(app, 1)).toHaveValue('500');
});
