/*
 * Walks claims, requests and revisions through what can be done to them after they were first
 * submitted: correcting, closing, withdrawing, revising, approving and transferring. The tests
 * start from a named situation, act through the page, and check either what the page shows or the
 * requests that the test server recorded. Several of them plant a fault on the server just before
 * the click that is to meet it, so the order of those two steps matters.
 */
import type { Locator } from '@playwright/test';
import { USER } from '../server/company/people';
import { App } from './support/App';
import { correctAmount, description, expectBackInList, openFirstDocument, submitClaim } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox, sendComment, showReviewed } from './support/inbox';

async function openRequest(app: App, subject: string) {
  await app.text(subject).click();
  await app.id('CLAIM_close').waitFor();
}

/**
 * Expects the list of requests on screen. It returns right after the last button of the alert is
 * clicked, without waiting for an outcome, so the caller has to check what follows.
 */
async function closeRequest(app: App, subject: string) {
  await openRequest(app, subject);
  await app.id('CLAIM_close').click();
  await app.alert.getByRole('button').last().click();
}

test('a rejected claim is taken up again, corrected and submitted', async ({ app }) => {
  await openFirstDocument(app, { situation: 'rejectedClaim' });
  await app.id('CLAIM_edit').click();
  await app.answerAlert('Edit', 'Resume Editing');
  await correctAmount(app, 0, '680');
  await submitClaim(app);
  await expectBackInList(app);
  // The corrected amount is read in another user's inbox, which shows that it reached the server
  // and not just the page of the one who typed it.
  await app.switchUser('bob');
  await openInbox(app);
  await expect(app.text(/680\.00/)).toBeVisible();
});

test('the changes that an approver asked for pass the rules like a submission', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'changesRequested' });
  await correctAmount(app, 0, '1200');
  // Leaving and withdrawing both ask about the unsaved amount. Answering Cancel twice keeps the
  // edit, which the modification then submits.
  await app.id('GLOBAL_BACK').click();
  await app.answerAlert('Cancel', 'All unsaved changes will lost');
  await app.button('Withdraw').click();
  await app.answerAlert('Cancel', 'All unsaved changes will lost');
  await app.button('Submit Modification').click();
  await app.answerAlert('Submit');
  await app.button('Submit Anyway').click();
  await expectBackInList(app);
  // Exactly two requests must have gone out. The empty object accepts whatever the first one held,
  // while the second, sent by Submit Anyway, has to carry the flag that overrides the warning.
  expect(await server.requests('one/modifying')).toMatchObject([{}, { body: { ignore_warning: 'Y' } }]);
});

test('closing from the open request shows what blocks it, and asks about warnings', async ({ app, server }) => {
  await app.open({ situation: 'requestsToClose' });
  await app.text('Travel Request').click();
  await closeRequest(app, 'Trip with disputed costs');
  await expect(app.text('Please fix verification issue(s)')).toBeVisible();
  await app.id('GLOBAL_BACK').click();

  await closeRequest(app, 'Trip with unsettled costs');
  await app.button('Close Anyway').click();
  await closeRequest(app, 'Finished trip');
  // Nothing on the page is awaited after the last close, so the app has to come to rest before the
  // requests are counted.
  await app.idle();
  // Four requests for three trips: the disputed one is blocked at its first try, the unsettled one
  // is sent plainly and then again with 'Y', and the finished one passes without a warning.
  expect((await server.requests('one/close')).map(({ query }) => query['ignore_warning'])).toEqual([
    undefined,
    undefined,
    'Y',
    undefined,
  ]);
  // The closed status must also reach the host's database. The value is stored as JSON text, hence
  // the match on a piece of a string.
  expect(await app.hostCalls('updateDatabase')).toContainEqual([
    [{ type: 'claim_header', value: expect.stringContaining('"status":"closed"') }],
  ]);
});

test('a withdrawal whose answer was lost has happened, and the claim says so', async ({ app, server }) => {
  // Takes the button as a locator because the approver's is found by its label and the owner's by
  // its test id. The alert admits that the server may have received the request, and the button
  // must then disappear although no answer came.
  const withdraw = async (button: Locator) => {
    await server.fault({ kind: 'answerLost', path: 'withdraw' });
    await button.click();
    await app.answerAlert('Confirm');
    await app.answerAlert('Cancel', 'may have received');
    await expect(button).toBeHidden();
  };
  await openInbox(app, { situation: 'threeWaiting' });
  await app.id('0_approve').click();
  await sendComment(app, 'Fine.');
  await showReviewed(app);
  await app.id('Approval_0').click();
  await withdraw(app.button('Withdraw'));

  await app.switchUser('alice');
  await app.id('HOME_static_document').click();
  await app.tab(/Approving/).click();
  await app.id('MyDocument_0').click();
  await withdraw(app.id('CLAIM_withdraw'));
  await expect(app.id('CLAIM_submit')).toBeVisible();
});

test('an approved request is revised, and the revision withdrawn', async ({ app, server }) => {
  await app.open({ situation: 'requestsToClose' });
  await app.text('Travel Request').click();
  await openRequest(app, 'Finished trip');
  await app.id('CLAIM_revision').click();
  await description(app).last().fill('Longer trip');
  await app.back();
  await app.answerAlert('Cancel', 'All unsaved changes will lost');
  // The save is stored by the server but its answer is dropped, so the page reports a network
  // failure and the submission has to cope with a revision that already exists.
  await server.fault({ kind: 'answerLost', method: 'PUT', path: 'v1/claimheader' });
  await app.id('CLAIM_save').click();
  await app.answerAlert('Cancel', 'Network is not available');
  await submitClaim(app, 'Submit');
  await app.text('Finished trip').click();
  await app.id('CLAIM_withdraw').click();
  await app.answerAlert('Confirm');
  await app.idle();
  const values = { old_value: { description: 'Finished trip' }, new_value: { description: 'Longer trip' } };
  // The save, the submission and the withdrawal make three requests, the unanswered one included.
  // The submission must name a revision_id even though the answer to the save was lost.
  expect(await server.requests('v1/claimheader', 'PUT')).toMatchObject([
    { body: { revision_status: 'incomplete', ...values } },
    { body: { revision_status: 'submitted', revision_id: expect.any(Number), ...values } },
    { body: { revision_status: 'withdrawed', ...values } },
  ]);
});

test('a rejected revision is taken up again, and the request stays approved', async ({ app, server }) => {
  await app.open({ situation: 'rejectedRevision' });
  await app.text('Travel Request').click();
  await app.text('Finished trip').click();
  await app.id('CLAIM_edit').click();
  await app.answerAlert('Edit', 'Resume Editing');
  await expect(description(app).last()).toHaveValue('Much longer trip');
  await description(app).last().fill('Longer trip');
  await submitClaim(app, 'Submit');
  await app.idle();
  // One request in all: taking up the rejected revision sends none of its own, and the submission
  // carries the description typed last.
  expect(await server.requests('v1/claimheader', 'PUT')).toMatchObject([
    { body: { revision_status: 'submitted', new_value: { description: 'Longer trip' } } },
  ]);
});

test('an approver is asked before an edit is lost, on leaving and on a transfer, and not without one', async ({
  app,
}) => {
  const costCentre = app.id('COLUMN_cost_center_cost_center_id');
  await openInbox(app, { situation: 'financeMayEdit' });
  await app.text('Mice').click();
  await costCentre.waitFor();
  // Nothing was edited yet, so no alert is answered here, and the next click needs the list to be
  // back.
  await app.back();

  await app.text('Mice').click();
  await costCentre.click();
  await app.text(/Marketing/).click();
  await app.id('APPROVAL_approve').click();
  await app.id('ApprovalNote_submit').waitFor();
  await app.back();
  await app.idle();
  // Going back from the note must leave the chosen cost centre in place, as the questions below
  // depend on an unsaved edit.
  await expect(app.text(/Marketing/)).toBeVisible();

  await app.button('More').click();
  await app.text('Transfer').click();
  await app.id('UserPicker_transfer').click();
  await app.id(`user_${USER.emma}`).click();
  await app.id('APPROVER_submit').click();
  // Cancelling here stops the transfer but keeps the edit. The first step back then asks a
  // question about the transfer page, and the second asks about the claim itself.
  await app.answerAlert('Cancel', 'All unsaved changes will lost');
  await app.back();
  await app.answerAlert('Confirm');
  await app.back();
  await app.answerAlert('Confirm', 'All unsaved changes will lost');
});

test('an approver whose decision has arrived without an answer enters nothing more', async ({ app, server }) => {
  const costCentre = app.id('COLUMN_cost_center_cost_center_id');
  await openInbox(app, { situation: 'financeMayEdit' });
  await app.text('Mice').click();
  // The field has the role of a button as long as it can be edited. Once the decision may have
  // arrived, the same field must lose that role.
  await expect(costCentre).toHaveRole('button');
  await app.id('APPROVAL_approve').click();
  await server.fault({ kind: 'answerLost', path: 'one/approve' });
  await sendComment(app, 'Fine');
  await app.answerAlert('Cancel', 'may have received');
  await app.back();
  await app.answerAlert('Confirm');
  await expect(costCentre).not.toHaveRole('button');
});

test('an approver decides from the open claim, and takes the decision back', async ({ app }) => {
  await openInbox(app, { situation: 'approvalWarning' });
  await app
    .text(/urgent/i)
    .first()
    .click();
  await app.id('APPROVAL_approve').click();
  await sendComment(app, 'Fine by me.');
  // The first submission of the note meets a warning, and this button sends the approval in spite
  // of it.
  await app.id('ApprovalNote_ignoreSubmit').click();
  await app.id('Segment_item_approving').waitFor();
  await expect(app.text(/urgent/i)).toBeHidden();

  await showReviewed(app);
  await app
    .text(/urgent/i)
    .first()
    .click();
  await app.button('Withdraw').click();
  await app.answerAlert('Confirm', 'Confirm to withdraw');
  await app.idle();
  // After a restart the inbox is built anew, so the claim's return does not rest on what the
  // running app still remembered.
  await app.restart();
  await openInbox(app);
  await expect(app.text(/urgent/i).first()).toBeVisible();
});
