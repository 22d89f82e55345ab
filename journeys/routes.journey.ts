/*
 * Drives the client through the ways a claim's approval route can be changed or moved on: by a
 * submitter, an owner, an approver, a deputy or finance. A journey starts from a named situation,
 * makes its change on the screens, and in several cases compares the last body the server
 * received. Where the route has changed, the helpers then open the inboxes of the people on it one
 * after another, so the order of those calls is the order the route must have. Some journeys let a
 * request fail first, to show that what was entered survives.
 */
import { POSITION } from '../server/company/organisation';
import { USER, type UserName } from '../server/company/people';
import { expectBackInList, openFirstDocument, submitClaim } from './support/claim';
import { expect, test, type App } from './support/fixture';
import { openInbox, openInboxOf, openRoute, sendComment } from './support/inbox';
import { swipeOpen } from './support/swipe';

const NOTHING_WAITS = 'No Approval Record';
const SUBMISSION = 'workflow/approver/submit';
const ADDITION = 'approve/add/v2';

const reasonBox = (app: App) => app.id('ShortcutInput_input_add_approve');

/**
 * Clicks one entry per name and confirms once, so the picker must already be open and must accept
 * as many choices as there are names.
 */
async function pickUsers(app: App, ...users: UserName[]) {
  for (const user of users) await app.id(`user_${USER[user]}`).click();
  await app.id('PickerBottomAction_confirm').click();
}

async function pickAccountant(app: App) {
  await app.text(/^Accountant/).click();
  await app.id('PickerBottomAction_confirm').click();
}

/**
 * Used before the approvals that must come first, or after a step has been closed. It passes only
 * if nothing else waits for the user either.
 */
async function expectNothingFor(app: App, user: UserName) {
  await openInboxOf(app, user);
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
}

/**
 * Approves the top entry and expects an empty inbox afterwards, so it fits only a user with
 * exactly one document waiting. If the route has not reached the user, there is no entry to click
 * and the call times out; a row of these calls therefore proves the order of the route.
 */
async function approveAs(app: App, user: UserName) {
  await openInboxOf(app, user);
  await app.id('0_approve').click();
  await sendComment(app, 'Fine.');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
}

test('a submitter inserts approvers and a copy into a single-line route', async ({ app, server }) => {
  test.slow();
  await openFirstDocument(app, { situation: 'pickApprovers' });
  await submitClaim(app);
  await app.id('WORKFLOW_P_0').first().click();
  // Bob's entry shows that the picker has loaded. Without that check, Alice's absence would also
  // pass on a list that is still empty; she is the submitter and must not be offered.
  await expect(app.id(`user_${USER.bob}`)).toBeVisible();
  await expect(app.id(`user_${USER.alice}`)).toBeHidden();
  await pickUsers(app, 'emma', 'carol');
  // The blanks around the text are deliberate: the body below must carry the reason without them.
  await sendComment(app, ' She was there. ');

  // Carol was picked only to be removed again, so the first entry of the submitted list may name
  // Emma alone.
  const mistake = app.id(`WORKFLOW_P_0_${USER.carol}`);
  await swipeOpen(app, mistake);
  await app.id(`WORKFLOW_remove_P_0_${USER.carol}`).click();
  await expect(mistake).toBeHidden();

  await app.id('WORKFLOW_P_2').last().click();
  await pickAccountant(app);
  await sendComment(app, '');
  await expect(app.id(`WORKFLOW_P_2_${POSITION.accountant}`)).toContainText('Accountant');
  await app.id('WORKFLOW_C_2').click();
  await pickUsers(app, 'frank');
  await sendComment(app, 'For your files');
  // The back key is pressed at once, without waiting for anything, so the page must be in front
  // again before it.
  await expect(app.id('WORKFLOW_submit')).toBeVisible();
  await app.back();
  // Cancel stays on the page, and the additions must still be there for the submission.
  await app.answerAlert('Cancel', 'unsaved');

  // The fault strikes once: the first click is refused, and the second sends the same route
  // successfully.
  await server.fault({ kind: 'refused', path: SUBMISSION, message: 'The period is closed.' });
  await app.id('WORKFLOW_submit').click();
  await app.answerAlert('Cancel', 'The period is closed.');
  await app.id('WORKFLOW_submit').click();
  await expectBackInList(app);
  // Nothing beyond these fields may be sent. Emma goes in before the existing step, at sequence 0
  // and without a path_id; the additions at sequence 2 name the path they belong to. The
  // accountant and Frank stand in separate inner arrays. A position is sent as position_id with
  // submit_approver_type P, a user as user_id with U, and the copy has type C and no
  // submit_approver_type.
  expect(await server.lastBody(SUBMISSION)).toEqual({
    status: 'submitted',
    document_id: expect.any(Number),
    header_id: expect.any(Number),
    transaction_id: expect.stringContaining(`--uid-${USER.alice}-submit_with_approver--`),
    ignore_warning: 'Y',
    timestamp: expect.any(Number),
    client_id: expect.stringMatching(/-client$/),
    submit_approver_list: [
      {
        sequence_num: 0,
        sequence_target: 1,
        sequence_array: [[{ user_id: USER.emma, type: 'P', submit_approver_type: 'U', reason: 'She was there.' }]],
      },
      {
        path_id: expect.any(Number),
        sequence_num: 2,
        sequence_target: 1,
        sequence_array: [
          [{ position_id: POSITION.accountant, type: 'P', submit_approver_type: 'P', reason: '' }],
          [{ user_id: USER.frank, type: 'C', reason: 'For your files' }],
        ],
      },
    ],
  });

  // Bob was on the route already, but Emma now stands before him, so he must not see the claim
  // until she has approved.
  await expectNothingFor(app, 'bob');
  await approveAs(app, 'emma');
  await approveAs(app, 'bob');
});

test('a submitter extends parallel lines, after a blocking rule has sent her back', async ({ app, server }) => {
  test.slow();
  await openFirstDocument(app, { situation: 'pickApproversInLines' });
  await submitClaim(app);
  // Answers a single submission in the server's place, with the draft last saved plus two rule
  // results. Because of the limit of one, later submissions reach the server again.
  await app.page.route(
    `**/${SUBMISSION}*`,
    async (route) => {
      const draft = await server.lastBody('claimheader', 'PUT');
      const val_rule_result = [' ', 'No budget is left.'].map((text) => ({
        exception_level: 99,
        exception_message: text,
      }));
      await route.fulfill({ json: Object.assign({}, draft, { val_rule_result }) });
    },
    { times: 1 },
  );
  await app.id('WORKFLOW_submit').click();
  // The alert speaks of 2 for the two results, but the one with a blank text gets no line, so the
  // other is numbered 1.
  await expect(app.alert).toContainText('Forbidden (2)');
  await app.answerAlert('Go to Edit', '1. No budget is left.');

  await submitClaim(app);
  await app.id('WORKFLOW_H_1_user').first().click();
  await pickUsers(app, 'emma');
  await sendComment(app, 'Booked the table');
  await app.id('WORKFLOW_T_1_position').first().click();
  await pickAccountant(app);
  await sendComment(app, '');
  await app.id('WORKFLOW_C').click();
  await pickUsers(app, 'frank');
  await sendComment(app, '');
  // A count of -1 keeps the connection broken until the faults are cleared, however often the
  // client tries. The additions must outlast this, since the next click submits them unchanged.
  await server.fault({ kind: 'disconnected', path: SUBMISSION, count: -1 });
  await app.id('WORKFLOW_submit').click();
  await app.answerAlert('Cancel');
  await server.clearFaults();
  await app.id('WORKFLOW_submit').click();
  await expectBackInList(app);
  // Extra fields are allowed here, but arrays must have the same length, so only the extended line
  // is sent. Emma is marked as created by Alice, while Bob and the accountant, who were there
  // before, carry references to their old places.
  expect(await server.lastBody(SUBMISSION)).toMatchObject({
    submit_approver_list: [
      {
        sequence_num: 1,
        sequence_target: 0,
        sequence_array: [
          [
            { user_id: USER.emma, created_by: USER.alice },
            { user_id: USER.bob, pre_external_path_code: expect.any(String) },
            { position_name: expect.stringContaining('Accountant'), pre_path_id: expect.any(Number) },
          ],
        ],
      },
      { sequence_num: 2, sequence_target: 1, sequence_array: [[{ user_id: USER.frank, type: 'C' }]] },
    ],
  });

  await expectNothingFor(app, 'bob');
  await approveAs(app, 'emma');
  await approveAs(app, 'bob');
  await approveAs(app, 'grace');
});

test('an owner puts an approver on a draft, who then decides first', async ({ app }) => {
  await openFirstDocument(app, { situation: 'approversOnDraft' });
  await app.showSection('Approval Process');
  await app.id('CLAIM_ACTION_add_approver').click();
  // Nobody has been chosen yet, so there is nothing to submit.
  await expect(app.id('APPROVER_submit')).toBeDisabled();
  await app.id('UserPicker_approve').click();
  await pickUsers(app, 'david');
  await reasonBox(app).fill('His customer');
  // A double click must add David once: the first extra approver appears and a second one does
  // not.
  await app.id('APPROVER_submit').dblclick();
  await expect(app.id('Claim_Extra_Approver_Remove_0')).toBeVisible();
  await expect(app.id('Claim_Extra_Approver_Remove_1')).toBeHidden();
  await submitClaim(app);
  await expectBackInList(app);
  await approveAs(app, 'david');
});

test('an owner who is asked for changes adds users only', async ({ app }) => {
  await openFirstDocument(app, { situation: 'approversInChanges' });
  await app.button('Add Approver').click();
  await app.id('UserPicker_approve').click();
  await pickUsers(app, 'david');
  await expect(app.id('UserPicker_approve_value')).toHaveText('David Zhang');
  // Checked once the user's name is on the form, so that a missing position picker cannot simply
  // mean a form not yet drawn.
  await expect(app.id('PositionPicker_approve')).toBeHidden();
  await app.id('APPROVER_submit').click();
  await app.button('Submit Modification').click();
  await app.answerAlert('Submit');
  await expectBackInList(app);
  await approveAs(app, 'david');
});

test('an approver adds people after and before himself, and manages the route', async ({ app, server }) => {
  test.slow();
  async function addApprover(order: string, ...users: UserName[]) {
    await app.id('APPROVAL_order_type_picker').click();
    await app.text(order).click();
    await app.id('UserPicker_approve').click();
    await pickUsers(app, ...users);
  }

  await openInbox(app, { situation: 'sensitiveWord' });
  await openRoute(app);
  await app.text('Edit Workflow').click();
  await app.button('Add Additional Approver').click();
  await addApprover('After me', 'emma', 'frank');
  await reasonBox(app).fill('Is it a bribe?');
  await app.id('APPROVER_submit').click();
  // The first wording is stopped: the alert is cancelled, and the word found stays readable. The
  // second wording, with "gift", only raises a warning that can be overridden.
  await app.answerAlert('Cancel', '【bribe】');
  await expect(app.text(/【bribe】/)).toBeVisible();
  await reasonBox(app).fill('Is it a gift?');
  // The addition itself succeeds and only this request is refused. That is why the journey does
  // not submit again, yet finds Frank on the route to delete and Emma there to approve at the end.
  await server.fault({ kind: 'refused', path: 'request/pathid', message: 'Try later.' });
  await app.id('APPROVER_submit').click();
  await app.answerAlert('Submit Anyway', '【gift】');
  await app.answerAlert('Cancel', 'Try later.');

  await app.button('Add Query').click();
  await app.id('Input_add_answerer').fill('Which customer?');
  await app.id('UserPicker_add_answerer').click();
  await pickUsers(app, 'carol');
  await app.id('APPROVER_submit_query').click();
  await app.answerAlert('Confirm');
  await expect(app.text('[Unanswered]')).toBeVisible();
  await app.id('APPROVAL_remove_approver_FZ').click();
  await app.answerAlert('Confirm', 'delete this approval process');
  await expect(app.text(/Frank Zhao/)).toBeHidden();

  await app.back();
  await app.id('CLAIM_APPROVE_ACTION_add_approver').click();
  await addApprover('Before me', 'david');
  // Closes Carol's open question along with the addition. It is sent as close_child Y, and her
  // inbox must be empty afterwards.
  await app.text(/^Close unanswered/).click();
  await app.id('APPROVER_submit').click();
  await app.answerAlert('Confirm');
  // With David placed before him, the approver loses the document until David has decided.
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  expect(await server.lastBody(ADDITION)).toEqual({
    path_id: expect.any(Number),
    type: 'P',
    sequence_target: -1,
    close_child: 'Y',
    sequence_array: [[{ user_id: USER.david, type: 'P', reason: '', submit_approver_type: 'U' }]],
  });

  await expectNothingFor(app, 'carol');
  await approveAs(app, 'david');
  await approveAs(app, 'bob');
  await approveAs(app, 'emma');
});

test('a deputy forwards a step, and goes on to the next document by herself', async ({ app, server }) => {
  await openInbox(app, { situation: 'toForward' });
  await app.id('Approval_0').click();
  await app.id('APPROVAL_more').click();
  await app.text('Transfer').click();
  await app.id('UserPicker_transfer').click();
  // One click is enough here: this picker takes a single person and has no confirm step, so
  // pickUsers does not fit.
  await app.id(`user_${USER.david}`).click();
  await reasonBox(app).fill('Frank is away');
  await app.text(/^Automatically open the next document/).click();
  await app.id('APPROVER_submit').click();
  await app.answerAlert('Confirm');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  // The client_id must be Frank, for whom the deputy acts, and not David, who was picked.
  expect(await server.lastBody(ADDITION)).toMatchObject({ client_id: USER.frank, sequence_target: 2 });
  // The choice to go on automatically is saved in the profile by a request of its own, which may
  // arrive later, hence the polling. Searching the serialised requests finds the word at any
  // depth.
  await expect.poll(async () => JSON.stringify(await server.requests('profile', 'PUT'))).toContain('successive');
  await approveAs(app, 'david');
});

test('finance sends a claim back, and it comes up again', async ({ app, server }) => {
  await openInbox(app, { situation: 'toSendBack' });
  await app.id('Approval_0').click();
  await app.id('APPROVAL_more').click();
  await app.text('Fallback').click();
  await app.id('APPROVAL_fallback_type_picker').click();
  await app.text('Direct to fallback node').click();
  await app.id('APPROVAL_fallback_node_picker').click();
  await expect(app.text(/Frank Zhao/)).toBeVisible();
  // A node may be named by its test id, which on Android takes the label's place, or by the person
  // on it. The first match could thus be someone else, so the next check makes sure that Bob was
  // chosen.
  await app.page
    .getByRole('checkbox', { name: /^WORKFLOW_node|Bob Wang/ })
    .first()
    .click();
  await expect(app.id('APPROVAL_fallback_node_picker_value')).toContainText('Bob Wang');
  await expect(app.id('APPROVER_submit')).toBeDisabled();
  await reasonBox(app).fill('Who were the guests?');
  // After the refusal the form must still hold node and reason, because the second attempt enters
  // nothing again.
  await server.fault({ kind: 'refused', path: 'regression', message: 'Not today.' });
  await app.id('APPROVER_submit').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'Not today.');
  await app.id('APPROVER_submit').click();
  await app.answerAlert('Confirm');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  expect(await server.lastBody('regression')).toMatchObject({ back_type: '2', reason: 'Who were the guests?' });

  // Once Bob has approved, Carol has the claim again without anyone else deciding in between.
  await approveAs(app, 'bob');
  await openInboxOf(app, 'carol');
  await expect(app.id('Approval_0')).toContainText('Dealer banquet');
});

test('an owner reminds her manager, once a day', async ({ app, server }) => {
  await app.open({ situation: 'toRemind' });
  await app.id('HOME_static_document').click();
  await app.id('Segment_item_Approving').click();
  await app.id('MyDocument_0').click();
  await server.fault({ kind: 'serverError', path: 'reminderList' });
  await app.button('Approval reminder').click();
  await app.answerAlert('Confirm', 'Server Error');
  // The fault struck once, so the retry loads the list.
  await app.id('LIST_retry').click();
  // There is no first() here, so a second matching node would make the click fail.
  const manager = app.page.getByRole('checkbox', { name: /^WORKFLOW_node|Bob Wang/ });
  await expect(app.id('approver_reminder')).toBeDisabled();
  await manager.click();
  await app.id('approver_reminder').click();
  await app.answerAlert('Confirm', 'Confirm to remind');
  await app.answerAlert('Confirm', 'Urged successfully');
  await expect(app.text(/^Last reminder time/)).toBeVisible();
  // The reminded manager cannot be chosen again, which is what keeps it to one reminder.
  await expect(manager).toBeDisabled();
  expect(await server.requests('workflow/remind')).toContainEqual(
    expect.objectContaining({ body: [expect.any(Number)] }),
  );
});
