/*
 * Passes documents between the people who decide on them: the owner submits, and managers, finance
 * or a deputy open their inboxes, comment and decide. The shared state is the server's, so each
 * person sees what the one before has done, and a decision has to get through before the next user
 * is switched to. The screens are checked for what each person can see and do, and some tests also
 * compare the recorded requests, which tell in whose name a decision was made.
 */
import { USER } from '../server/company/people';
import { correctAmount, expectBackInList, openFirstDocument, submitClaim } from './support/claim';
import { expect, test } from './support/fixture';
import { commentBox, openInbox, openInboxOf, sendComment } from './support/inbox';

/**
 * Text of an empty inbox. Waiting for it after a decision also makes sure that the decision has
 * gone through before another user takes over.
 */
const NOTHING_WAITS = 'No Approval Record';

test('a claim passes the manager, is rejected by finance, corrected and submitted again', async ({ app }) => {
  // Four changes of inbox and two submissions need more than the usual time; slow() triples the
  // timeout.
  test.slow();
  await app.open({ situation: 'claimOf5Lines' });
  await openFirstDocument(app);
  await submitClaim(app);
  await expectBackInList(app);

  // Finance must not see the claim while the manager still has to decide.
  await openInboxOf(app, 'carol');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();

  await openInboxOf(app, 'bob');
  await expect(app.id('Approval_0')).toContainText('Creator: Alice Chen');
  await app.id('0_approve').click();
  await sendComment(app, 'Agreed with her beforehand.');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();

  await openInboxOf(app, 'carol');
  await app.id('Approval_0').click();
  await app.id('APPROVAL_reject').click();
  // A rejection needs a reason: the button stays disabled until a comment is entered.
  await expect(app.id('ApprovalNote_submit')).toBeDisabled();
  await sendComment(app, 'The first receipt says 900.');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();

  await app.switchUser('alice');
  await openFirstDocument(app);
  await app.showSection('Approval Process');
  await expect(app.text(/Agreed with her beforehand\./)).toBeVisible();
  await expect(app.text(/The first receipt says 900\./)).toBeVisible();
  await app.id('CLAIM_edit').click();
  await app.answerAlert('Edit', 'Resume Editing');
  await correctAmount(app, 0, '900');
  await submitClaim(app);
  await expectBackInList(app);

  // The corrected claim starts again with the manager, although he had agreed before, and its
  // total follows the corrected line.
  await openInboxOf(app, 'bob');
  await expect(app.id('Approval_0')).toContainText('CNY 950.00');
});

test('the manager asks for changes, and the owner reads which', async ({ app }) => {
  await openInbox(app, { situation: 'approvalWarning' });
  await app.id('Approval_0').click();
  await app.id('APPROVAL_modify').click();
  await sendComment(app, 'Please name the guests.');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();

  await app.switchUser('alice');
  await openFirstDocument(app);
  await app.showSection('Approval Process');
  await expect(app.text(/Please name the guests\./)).toBeVisible();
  await expect(app.button('Submit Modification')).toBeVisible();
});

test('a deputy asks and decides in the name of the general manager', async ({ app, server }) => {
  await openInbox(app, { situation: 'waitingForDeputy' });
  await expect(app.id('Approval_0')).toContainText('Principal: Frank Zhao');
  await app.id('Approval_0').click();
  await app.showSection('Approval Process');
  await app.id('CLAIM_APPROVE_ACTION_add_query').click();
  await app.id('Input_add_answerer').fill('Was the fair worth it?');
  await app.id('UserPicker_add_answerer').click();
  await app.id(`user_${USER.david}`).click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('APPROVER_submit_query').click();
  await app.answerAlert('Confirm');
  await expect(app.text('[Unanswered]')).toBeVisible();

  await app.id('APPROVAL_approve').click();
  // The question to David is still unanswered. This option closes it along with the approval,
  // which is why his inbox is empty at the end.
  await app.text('Close pending query after approving').click();
  await sendComment(app, 'No need to wait.');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  // Both the question and the decision carry Frank as client_id, while user_id names Emma, who
  // acts for him. Matching a list also fixes its length, so each request was sent exactly once.
  expect(await server.requests('approve/add/v2')).toMatchObject([{ body: { client_id: USER.frank } }]);
  expect(await server.requests('v2/one/approve')).toMatchObject([
    { body: { workflow: { user_id: USER.emma, client_id: USER.frank, close_child: 'Y' } } },
  ]);

  await openInboxOf(app, 'david');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
});

test('successive approval goes from document to document, and is remembered', async ({ app, server }) => {
  async function approveOpenClaim(subject: string) {
    // Seeing the subject first makes sure that the expected claim is open before it is approved.
    // The comment box must start empty, without the note written for the previous document.
    await expect(app.text(subject)).toBeVisible();
    await app.id('APPROVAL_approve').click();
    await expect(commentBox(app)).toHaveValue('');
  }

  await openInbox(app, { situation: 'threeWaiting' });
  await app.id('Approval_0').click();
  await approveOpenClaim('Lunch 3');
  // Ticked only this once. Lunch 1 opens by itself later, after the inbox was left and entered
  // again, so the choice was remembered.
  await app.text(/^Automatically open the next document/).click();
  await sendComment(app, 'Third');

  // Stopping halfway must not leave the decided document in the inbox.
  await expect(app.text('Lunch 2')).toBeVisible();
  await app.back();
  // Three were waiting and one is decided, which leaves two.
  await expect(app.id('Segment_item_approving')).toHaveText('Approving2');

  await app.id('Approval_0').click();
  await approveOpenClaim('Lunch 2');
  await sendComment(app, 'Second');
  await approveOpenClaim('Lunch 1');
  await sendComment(app, 'First');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();

  // Pairs each note with its document, so a comment that slipped to the next claim would show
  // here.
  expect(await server.requests('v2/one/approve')).toMatchObject([
    { body: { description: 'Lunch 3', workflow: { note: 'Third' } } },
    { body: { description: 'Lunch 2', workflow: { note: 'Second' } } },
    { body: { description: 'Lunch 1', workflow: { note: 'First' } } },
  ]);
});
