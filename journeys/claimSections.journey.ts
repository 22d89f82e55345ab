/*
 * Exercises the sections below a claim's header: lines, tabs, custom lines, budget lines, and the
 * approval route with its extra approvers. Most tests enter through openDraft, which opens the
 * first document of a situation and jumps to one section, while the approver's test comes in
 * through the inbox. Rows are addressed by their position counted from 0, so a deletion changes
 * which row an id stands for.
 */
import { USER } from '../server/company/people';
import type { App } from './support/App';
import { openFirstDocument, openLine } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox } from './support/inbox';

async function openDraft(app: App, situation: string, section: string) {
  await openFirstDocument(app, { situation });
  await app.showSection(section);
}

test('a line is deleted after a question, and the count and the total follow', async ({ app }) => {
  await openDraft(app, 'claimOf5Lines', 'Details');
  await app.id('line_delete_1').click();
  await app.answerAlert('Cancel', 'Confirm to delete');
  await app.id('line_delete_1').click();
  await app.answerAlert('Delete');
  await expect(app.id('CLAIM_LINE_1')).toContainText('Line 3');
  await app.showSection('Document');
  await expect(app.text('Details (4)')).toBeVisible();
  await expect(app.text('49.00')).toBeVisible();
});

test('the tabs jump through 500 lines, also to a section too short to reach the top, and follow the scrolling', async ({
  app,
}) => {
  // Evaluated again at each check, so it stands for whichever tab is selected at that moment.
  const currentTab = app.page.getByRole('tab', { selected: true });
  await openDraft(app, 'claimOf500Lines', 'Approval Process');
  await expect(app.text('No Current Approval Process')).toBeInViewport();
  await app.idle();
  await expect(currentTab).toHaveText('Approval Process');
  // Of 500 lines fewer than 40 may be in the page at once, which proves that rows far from the
  // view are not rendered.
  expect(await app.page.getByTestId(/^CLAIM_LINE_\d+$/).count()).toBeLessThan(40);

  await app.id('CLAIM_LINE_499').hover();
  // Scrolling by hand, without touching a tab, has to move the selection back to Details.
  await app.page.mouse.wheel(0, -2000);
  await expect(currentTab).toHaveText('Details');
  await app.showSection('Document');
  await expect(app.id('COLUMN_textarea_description')).toBeInViewport();
});

test('a linkage button has the server add a line, and a linked line opens with its contract', async ({ app }) => {
  await openDraft(app, 'contractPayments', 'Contacts');
  // The test types nothing into the new line: its content, Bob Wang, has to come with it.
  await app.id('custom_line_manager').click();
  await expect(app.id('CUSTOM_LINE_52_0')).toContainText('Bob Wang');
  await app.showSection('Details');
  await openLine(app, 0);
  await expect(app.text(/^CON\d+$/)).toBeVisible();
});

test('colleagues are added as custom lines in one go, and a stored one is deleted for good', async ({ app }) => {
  await openDraft(app, 'extraApprovers', 'Fellow Travellers');
  await app.id('CLAIM_ACTION_batch_add_custom_line_51').click();
  await app.id(`user_${USER.bob}`).last().click();
  await app.id(`user_${USER.david}`).last().click();
  // He has left the company.
  await expect(app.id(`user_${USER.henry}`)).toHaveCount(0);
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.id('CUSTOM_LINE_51_1')).toContainText('David Zhang');
  // Saving first turns both colleagues into stored lines, so the deletion below concerns one that
  // the server knows.
  await app.id('CLAIM_save').click();
  await app.idle();

  await app.id('CUSTOM_LINE_51_0').getByRole('button').click();
  await app.answerAlert('Delete');
  // Bob was at index 0 and David at index 1. After the deletion David takes index 0.
  await expect(app.id('CUSTOM_LINE_51_0')).toContainText('David Zhang');
  await app.id('CLAIM_save').click();
  await app.idle();

  // Restarting and opening the draft again shows whether the deletion was stored: one of the two
  // travellers must be left.
  await app.restart();
  await openFirstDocument(app);
  await app.showSection('Fellow Travellers');
  await expect(app.text('Fellow Travellers (1)')).toBeVisible();
});

test('the amount of a budget line is worked out from its share, and must still fit it at the end', async ({ app }) => {
  await openDraft(app, 'purchaseDraft', 'Budget Allocation');
  await app.id('CLAIM_ACTION_add_budget_line').click();
  await app.id('COLUMN_decimal_ratio').fill('100');
  await app.id('LINE_DETAIL_done').click();
  await app.id('BudgetLineRatioToAmount').click();
  // A share of 100 percent gives the full amount, 13000.
  await expect(app.id('BUDGET_LINE_0')).toContainText('13000');

  await app.showSection('Details');
  await openLine(app, 0);
  // A new quantity changes what the share is taken of, while the budget line keeps its 13000.
  // Submitting is refused until the amount has been worked out again.
  await app.id('COLUMN_decimal_quantity').fill('1');
  await app.id('LINE_DETAIL_done').click();
  await app.id('CLAIM_submit').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'no longer fits its share');
  await app.showSection('Budget Allocation');
  await app.id('BudgetLineRatioToAmount').click();
  await app.id('CLAIM_submit').click();
  await app.answerAlert('Confirm');
  await expect(app.text('No pending document')).toBeVisible();
});

test('extra approvers are removed one by one, or all at once', async ({ app }) => {
  await openDraft(app, 'extraApprovers', 'Approval Process');
  await app.id('Claim_Extra_Approver_Remove_1').click();
  await expect(app.text(/^Grace Sun/)).toBeHidden();
  // Removing the one at index 1 takes out Grace and leaves two, Ivy and Jack, for the button that
  // removes all.
  await expect(app.text(/^(Ivy|Jack) \w+ \(/)).toHaveCount(2);
  await app.id('Claim_Extra_Approver_Remove_All').click();
  await app.answerAlert('Confirm', 'Remove All Extra Approver(s)');
  await expect(app.text('Extra Approver')).toBeHidden();
});

test('an approver reads the queries and the long comment on the route, and takes out whom they added', async ({
  app,
}) => {
  await openInbox(app, { situation: 'richRoute' });
  await app.id('Approval_0').click();
  await app.showSection('Approval Process');
  await app.text('Expand Query Info').click();
  await expect(app.text(/Yes, easily/).first()).toBeVisible();

  await app.text(/^Show Full Content/).click();
  // The long comment is shown inside a frame of its own, which ordinary locators on the page do
  // not reach into.
  await expect(app.page.frameLocator('iframe').getByText('I compared three offers.')).toBeVisible();
  await app.back();

  await app.id('APPROVAL_remove_approver_GS').click();
  await app.answerAlert('Confirm', 'Confirm to delete this approval process?');
  await expect(app.text('Finance/Grace Sun')).toBeHidden();
  // Only the approver taken out may vanish, and the rest of the route stays.
  await expect(app.text('Engineering/Ivy Wu')).toBeVisible();
  // The shorter route is the server's, so there is nothing unsaved to ask about.
  await app.back();
  await expect(app.id('Approval_0')).toBeVisible();
});
