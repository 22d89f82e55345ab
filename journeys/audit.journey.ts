/*
 * Follows audit results from the inbox and the document list through marking, notes, feedback and
 * the decisions they hold up. Helpers find a result's card by a sentence in it, and each test
 * picks a situation that decides which results the server holds. Faults are set just before the
 * step they should hit, and the step is then repeated to show that nothing typed was lost. Where
 * the server's answer itself has to differ, a route rewrites it, which must be in place before the
 * results are fetched.
 */
import type { OpenOptions } from './support/App';
import { openLine } from './support/claim';
import { expect, test, type App } from './support/fixture';
import { openInbox, sendComment } from './support/inbox';

const MANUAL_CHECK = 'Check that the costs match the stated purpose.';
const PASSED_BY_AI = 'A receipt is attached.';

/**
 * Cards share one id, so the text tells them apart, and `first` keeps the locator usable when
 * several match. It is looked up anew at each use and so outlives a redraw of the list.
 */
const card = (app: App, saying: string) => app.id('AI_APPROVAL_RESULT').filter({ hasText: saying }).first();
/**
 * The exact match matters: by default "Pass" would also be found in "Batch passed", and "Note" in
 * "Edit Note".
 */
const press = (app: App, saying: string, name: string) => card(app, saying).getByText(name, { exact: true }).click();
const stamp = (app: App, saying: string, name: string) => card(app, saying).getByRole('img', { name });

/**
 * Goes through the first approval to its audit screen and waits for the manual check, so it suits
 * only situations that show that result.
 */
async function openResults(app: App, options: OpenOptions) {
  await openInbox(app, options);
  await app.id('Approval_0').click();
  await app.text(/^AI Audit/).click();
  await expect(card(app, MANUAL_CHECK)).toBeVisible();
}

test('a result is marked and noted, and its history tells both', async ({ app, server }) => {
  await openResults(app, { situation: 'auditResults' });
  await server.fault({ kind: 'refused', path: 'auditing/save', message: 'Not just now.' });
  // This mark is refused and must leave no trace. The history below tells of a change from
  // Unmarked straight to Pass.
  await press(app, MANUAL_CHECK, 'Reject');
  await app.answerAlert('Cancel', 'Not just now.');
  await press(app, MANUAL_CHECK, 'Pass');
  await expect(stamp(app, MANUAL_CHECK, 'Marked as Pass')).toBeVisible();

  await press(app, MANUAL_CHECK, 'Note');
  const note = app.id('ShortcutInput_input_ApprovalNote');
  await note.fill('Checked with the organiser');
  await app.button('Add Attachment').click();
  await app.button('Taxi receipt').click();
  await server.fault({ kind: 'serverError', path: 'auditing/save' });
  await app.id('ApprovalNote_submit').click();
  await app.answerAlert('Confirm');
  // The first submission failed at the server. The second sends the note and its attachment
  // without their being entered again.
  await app.id('ApprovalNote_submit').click();
  // The note and the attachment's label are separate elements whose texts join without a space,
  // hence "organiserUpload".
  await expect(card(app, MANUAL_CHECK)).toContainText('Bob Wang: Checked with the organiserUpload 1 Attachment');

  await press(app, MANUAL_CHECK, 'Edit Note');
  await expect(note).toHaveValue('Checked with the organiser');
  await app.back();

  await press(app, MANUAL_CHECK, 'Historical Records');
  await expect(app.text('Status changed from Unmarked to Pass')).toBeVisible();
  await expect(app.text('Checked with the organiser, and Added an attachment')).toBeVisible();
  await app.text('📎 Total 1 attachments').click();
  // The picture is opened by the host, so the call to it is the only thing to check.
  expect(await app.hostCalls('pressImageAttachment')).toHaveLength(1);
});

test('the filter starts with what needs judging, and outlasts a reload', async ({ app }) => {
  await openResults(app, { situation: 'auditResults' });
  // What the AI has passed is left out until its type is ticked in the filter.
  await expect(card(app, PASSED_BY_AI)).toBeHidden();
  await app.text('Validation Result Type (3)').click();
  await app.text('AI Pass Items').click();
  await app.button('Done').click();
  await press(app, PASSED_BY_AI, 'Reject');
  // Marking changes the results on the server, and the card must still be listed afterwards, which
  // takes the widened filter.
  await expect(stamp(app, PASSED_BY_AI, 'Marked as Reject')).toBeVisible();

  await app.button('Collapse').click();
  await app.button('Expand').click();
  await app.id('GLOBAL_BACK').click();
  await expect(app.id('APPROVAL_approve')).toBeVisible();
});

test('a line shows its own results, whose links open attachments by their names, and no script', async ({ app }) => {
  // Lets the real answer through and changes one sentence in it, so that a result carries a link
  // to an attachment and one that holds a script.
  await app.page.route(/auditing\/find/, async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll(
      'No receipt is attached.',
      'See [the bill](sample-invoice.pdf) or [a trick](javascript:x).',
    );
    await route.fulfill({ response, body });
  });
  await openInbox(app, { situation: 'auditResults' });
  await app.id('Approval_0').click();
  await app.showSection('Details');
  await openLine(app, 1);
  await app.text(/^AI Audit/).click();
  // A list of patterns also fixes the number and order of the cards: exactly these two, so results
  // of other lines would fail.
  await expect(app.id('AI_APPROVAL_RESULT')).toHaveText([/CNY 1,000 or more/, /the bill/]);
  await app.text('a trick').click();
  await app.answerAlert('Confirm', "This link can't be opened");
  await app.text('the bill').click();
  // One call in all, for the bill. The script link ended in an alert and did not reach the host.
  expect(await app.hostCalls('pressFileAttachment')).toEqual([['sample-invoice.pdf', 'sample-invoice.pdf', 'Y']]);
});

test('a rule is marked at once, and feedback is kept until it has arrived', async ({ app, server }) => {
  const rule = 'Proof of Meals and Hotels';
  const text = app.page.getByRole('dialog').getByRole('textbox');
  // Opens the menu of the card at that index, then presses an action in it, which is not there
  // before the menu is open.
  const more = async (action: string, index: number) => {
    await app.id('AI_APPROVAL_MORE').nth(index).click();
    await app.id(action).click();
  };

  await openResults(app, { situation: 'auditResultsByRule' });
  await press(app, rule, 'Batch passed');
  await expect(card(app, rule)).toContainText('2 lines in total, unmarked 0 lines, marked through 2 lines');
  // The batch covers two lines and is sent as one request for each.
  expect(await server.requests('auditing/save')).toHaveLength(2);
  await press(app, rule, 'Expand');

  await more('AI_APPROVAL_FEEDBACK', 0);
  await app.button('Misidentification').click();
  await server.fault({ kind: 'serverError', path: 'Feedback/add' });
  await app.button('Confirm').click();
  await app.answerAlert('Confirm');
  await more('AI_APPROVAL_FEEDBACK', 0);
  // The failed feedback is still there to be sent again.
  await expect(text).toHaveValue('Misidentification');
  await app.button('Confirm').click();
  await app.idle();

  await more('AI_APPROVAL_FEEDBACK', 1);
  // The other result starts empty, so a kept text belongs to its own result.
  await expect(text).toHaveValue('');
  await app.button('Cancel').click();
  await more('AI_APPROVAL_CANCEL_FEEDBACK', 0);
  await expect.poll(() => server.requests('Feedback/cancel')).toHaveLength(1);
});

test('a blocked approval shows what blocks it, and leads back to the comment', async ({ app, server }) => {
  await openInbox(app, { situation: 'auditStopsApproval' });
  await app.id('0_approve').click();
  // Set after the approval was begun, so that it strikes when the audit screen fetches the
  // results. The retry then gets them.
  await server.fault({ kind: 'refused', path: 'auditing/find', message: 'Not just now.' });
  await sendComment(app, 'Fine by me');
  await app.answerAlert('Cancel', 'Not just now.');
  await app.id('LIST_retry').click();
  await expect(card(app, 'The budget is frozen.')).toBeVisible();
  // A block cannot be overruled, so the button that does so for warnings below must be missing.
  await expect(app.id('CLAIM_submit')).toBeHidden();
  await app.back();
  await expect(app.id('ShortcutInput_input_ApprovalNote')).toHaveValue('Fine by me');
});

test('warnings are overruled on the audit screen, for an approval and for a close, once seen', async ({
  app,
  server,
}) => {
  await openInbox(app, { situation: 'auditWarnsOfApproval', platform: 'android' });
  await app.id('0_approve').click();
  await sendComment(app, 'It was needed');
  await expect(card(app, 'The budget is nearly used up.')).toBeVisible();
  await app.id('CLAIM_submit').click();
  await expect(app.text('No Approval Record')).toBeVisible();

  await app.open({ situation: 'auditWarnsOfClose' });
  // The results fail to load once, which brings a second alert after the question whether to
  // close. The later attempt without a fault has just the one.
  await server.fault({ kind: 'serverError', path: 'auditing/find', count: 1 });
  await app.text('Travel Request').click();
  await app.id('ClaimHeaderList_action_0').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Confirm');
  await expect(app.button('Back')).toBeVisible();
  // Warnings that could not be shown cannot be overruled. Going back lists them as plain text
  // instead.
  await expect(app.button('Close Anyway')).toBeHidden();
  await app.button('Back').click();
  await expect(app.text('1. Some costs have not been claimed yet.')).toBeVisible();
  await app.id('CLAIM_cancel').click();

  await app.id('ClaimHeaderList_action_0').click();
  await app.answerAlert('Confirm');
  await expect(card(app, 'Some costs have not been claimed yet.')).toBeVisible();
  await app.button('Close Anyway').click();
  await expect(app.id('ClaimHeaderList_0')).toContainText('Closed');
});

/**
 * Marks all results as hidden in one place, `approve` or `submit`. The field is itself a string of
 * JSON, such as '["approve"]', hence the stringify inside a JSON body.
 */
async function hideResults(app: App, from: 'approve' | 'submit') {
  await app.page.route(/auditing\/find/, async (route) => {
    const response = await route.fetch();
    const body = await response.json();
    for (const result of body.data) result.exception_hide = JSON.stringify([from]);
    await route.fulfill({ response, json: body });
  });
}

test('an approval that is stopped by results which the audit screen hides says why', async ({ app }) => {
  await hideResults(app, 'approve');
  await openInbox(app, { situation: 'auditWarnsOfApproval' });
  await app.id('0_approve').click();
  await sendComment(app, 'It was needed');
  // The audit screen would have nothing to show, so the reasons appear as a numbered list beside
  // the comment, with their own way to go on.
  await expect(app.text('1. The budget is nearly used up.')).toBeVisible();
  await app.id('ApprovalNote_ignoreSubmit').click();
  await expect(app.text('No Approval Record')).toBeVisible();
});

test('a close that is stopped by results which the audit screen hides says why', async ({ app, server }) => {
  await hideResults(app, 'submit');
  await app.open({ situation: 'auditWarnsOfClose' });
  await app.text('Travel Request').click();
  await app.id('ClaimHeaderList_action_0').click();
  await app.answerAlert('Confirm');
  await expect(app.text('1. Some costs have not been claimed yet.')).toBeVisible();
  await app.id('CLAIM_cancel').click();

  await app.id('ClaimHeaderList_0').click();
  await app.id('CLAIM_close').click();
  await app.answerAlert('Confirm');
  await expect(app.text('1. Some costs have not been claimed yet.')).toBeVisible();
  await app.button('Close Anyway').click();
  await expect(app.id('ClaimHeaderList_0')).toContainText('Closed');
  // Three attempts reached the server: from the list, from the document, and again after Close
  // Anyway. Only the last may carry the flag, or a warning would be overruled unseen.
  expect((await server.requests('one/close')).map(({ query }) => query['ignore_warning'])).toEqual([
    undefined,
    undefined,
    'Y',
  ]);
});
