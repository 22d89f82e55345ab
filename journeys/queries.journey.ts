/*
 * Follows a question through an approval, from the manager who asks to the colleague or the
 * claim's owner who answers, and on to the history of earlier rounds. The first test switches
 * users within one app, so that the question sent by one is the one answered by the other. Faults
 * on 'request/pathid' strike the reading of the claim after a change was stored. That separates a
 * change that failed from a view that is merely old, which a retry repairs without sending the
 * question again.
 */
import { USER } from '../server/company/people';
import { openFirstDocument, openLine } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox, openRoute } from './support/inbox';

test('the manager asks a colleague, and reads the answer', async ({ app, server }) => {
  const question = app.id('Input_add_answerer');
  // Goes only as far as the first confirmation. What comes next differs from call to call, a word
  // warning or a refusal, and is left to the caller.
  const submit = async () => {
    await app.id('APPROVER_submit_query').click();
    await app.answerAlert('Confirm', 'Confirm to submit query');
  };

  await openInbox(app, { situation: 'sensitiveWord' });
  await openRoute(app);
  await app.id('CLAIM_APPROVE_ACTION_add_query').click();
  await question.fill('Was this a bribe?');
  await app.back();
  await app.answerAlert('Cancel', 'unsaved changes');
  // Cancel kept the page and its text. A question alone is not enough to submit: somebody must be
  // chosen to answer it.
  await expect(app.id('APPROVER_submit_query')).toBeDisabled();
  await app.id('UserPicker_add_answerer').click();
  await app.id(`user_${USER.david}`).click();
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.id('UserPicker_add_answerer')).toContainText('David Zhang');

  await submit();
  // Cancelling the warning sends nothing and marks the word in the text. The mark goes as soon as
  // the question is changed.
  await app.answerAlert('Cancel', 'bribe');
  await expect(app.text('【bribe】')).toBeVisible();
  await question.fill('Was this a gift?');
  await expect(app.text('【bribe】')).toBeHidden();

  await server.fault({ kind: 'refused', path: 'approve/add/v2', message: 'Not just now.' });
  await submit();
  await app.answerAlert('Cancel', 'Not just now.');
  await submit();
  // Laid while the warning about "gift" is still open, because "Submit Anyway" both sends the
  // question and reads the claim again. The fault must be waiting for that reading.
  await server.fault({ kind: 'serverError', path: 'request/pathid' });
  await app.answerAlert('Submit Anyway', 'gift');
  // The question was sent, though the claim could not be read again.
  await app.answerAlert('Confirm', 'Server Error');
  await expect(question).toBeHidden();
  await expect(app.text('This may be out of date')).toBeVisible();
  await app.id('LIST_retry').click();
  await expect(app.text('Was this a gift?')).toBeVisible();
  await expect(app.text('This may be out of date')).toBeHidden();

  await app.switchUser('david');
  await openInbox(app);
  await app.id('Approval_0').click();
  // The field has to be in view without any scrolling by the test.
  await expect(app.id('APPROVAL_edit_answer')).toBeInViewport();
  await app.id('APPROVAL_edit_answer').fill('Yes, for their anniversary.');
  await app.id('APPROVAL_submit_answer').click();
  await app.answerAlert('Confirm');
  await expect(app.text('No Approval Record')).toBeVisible();

  await app.switchUser('bob');
  await openInbox(app);
  await openRoute(app);
  await expect(app.text(/Yes, for their anniversary\./)).toBeVisible();
});

test('a claim whose route was changed, but could not be read again, says that it is old', async ({ app, server }) => {
  // One fault is spent on one request, so it is laid afresh before each of the two readings that
  // should fail: the one after submitting and the one after going back.
  const fail = () => server.fault({ kind: 'serverError', path: 'request/pathid' });
  await openInbox(app, { situation: 'sensitiveWord' });
  await openRoute(app);
  await app.text('Edit Workflow').click();
  await app.button('Add Query').click();
  await app.id('Input_add_answerer').fill('Who came along?');
  await app.id('UserPicker_add_answerer').click();
  await app.id(`user_${USER.david}`).click();
  await app.id('PickerBottomAction_confirm').click();
  await fail();
  await app.id('APPROVER_submit_query').click();
  await app.answerAlert('Confirm', 'Confirm to submit query');
  await app.answerAlert('Confirm', 'Server Error');
  await expect(app.text('This may be out of date')).toBeVisible();

  await fail();
  await app.back();
  await app.answerAlert('Confirm', 'Server Error');
  // Back on the claim the notice must still lead to a way out: the retry reads the claim and
  // brings the question that was sent before.
  await expect(app.text('Edit Workflow')).toBeVisible();
  await app.id('LIST_retry').click();
  await expect(app.text('Who came along?')).toBeVisible();
  await expect(app.text('This may be out of date')).toBeHidden();
});

for (const situation of ['earlierRounds', 'earlierRoundsMultiLine']) {
  // The situation is part of the title because Playwright does not accept two tests of the same
  // title in one file.
  test(`the history tells the earlier rounds in order, with their questions: ${situation}`, async ({ app }) => {
    const answer = app.text(/No, I was away\./);
    await openInbox(app, { situation });
    await openRoute(app);
    await app.text('View History Approval Process').click();
    // Given a list, toHaveText wants exactly these two matches in this order, so a missing,
    // doubled or swapped question fails.
    await expect(app.text(/name the guests|still missing/)).toHaveText([/name the guests/, /still missing/]);

    await expect(answer).toBeHidden();
    await app.text('Expand Query Info').click();
    await expect(answer).toBeVisible();
    await app.text('Collapse Query Info').click();
    await expect(answer).toBeHidden();
  });
}

test('the owner answers a question with files, on the header and on a line', async ({ app, server }) => {
  async function attach() {
    await app.button('Attach Image').click();
    await app.button('Taxi receipt').click();
    // Looked for inside the sheet, so that a "Done" button on the page beneath cannot be met
    // instead.
    await app.sheet.getByRole('button', { name: 'Done' }).click();
    await expect(app.text('Image (1)')).toBeVisible();
  }

  await openFirstDocument(app, { situation: 'questionToOwner' });
  await attach();
  await app.showSection('Details');
  await openLine(app, 0);
  await attach();
  await app.back();
  await app.showSection('Approval Process');
  await app.id('APPROVAL_edit_answer').fill('Yes, see the receipts.');
  await app.id('APPROVAL_submit_answer').click();
  await app.answerAlert('Confirm');
  const attachments = [{ file_name: expect.stringContaining('taxi') }];
  // Polled, as the log of requests is read from outside the page. The list of one entry demands a
  // single approval request, with one file on the header and one on its only line.
  await expect
    .poll(() => server.requests('v2/one/approve'))
    .toMatchObject([{ body: { attachments, claim_line: [{ attachments }] } }]);
});
