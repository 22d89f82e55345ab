/*
 * Plays an approver's work in the inbox: deciding from a card or in a batch, commenting,
 * filtering, sorting and setting preferences. A situation passed to openInbox chooses what waits
 * there; a test then opens a comment form, sends it, and checks the tab's count, the list or the
 * bodies that the server received. Many steps make a request fail first, because a comment, a
 * selection or a filter has to outlive the failure. A fault therefore has to be set before the
 * press that sends the request.
 */
import { USER } from '../server/company/people';
import { App } from './support/App';
import { expect, test } from './support/fixture';
import { commentBox, openInbox, openRoute, sendComment, showReviewed } from './support/inbox';

const DECISION = 'v2/one/approve';
const LIST = 'claim/approvelist';
const NOTHING_WAITS = 'No Approval Record';

test('a decision from the card is sent once, survives a refusal, and leaves a shortcut', async ({ app, server }) => {
  await openInbox(app, { situation: 'threeWaiting' });
  await app.id('0_reject').click();
  await commentBox(app).fill('   ');
  // Blanks alone are no reason for a rejection.
  await expect(app.id('ApprovalNote_submit')).toBeDisabled();

  await server.fault({ kind: 'refused', path: DECISION, message: 'The period is closed.' });
  // Pressed before sending; the shortcut "No receipt." used on the next document comes from here.
  await app.id('ShortcutInput_save_btn_ApprovalNote').click();
  await sendComment(app, 'No receipt.');
  await app.answerAlert('Cancel', 'The period is closed.');
  await expect(commentBox(app)).toHaveValue('No receipt.');

  // The delay keeps the request under way during both taps and the way back.
  await server.fault({ kind: 'slow', path: DECISION, delay_ms: 800 });
  await app.id('ApprovalNote_submit').dblclick();
  await app.back();
  await expect(app.id('Segment_item_approving')).toHaveText('Approving2');
  // One body is the refused try and the other the double tap, which may add only one.
  expect(await server.bodies(DECISION)).toHaveLength(2);

  await app.id('0_approve').click();
  await commentBox(app).fill('Fine. ');
  await app.button('No receipt.').click();
  // A shortcut is added to what was typed and does not replace it.
  await expect(commentBox(app)).toHaveValue('Fine. No receipt.');
  await app.id('ShortcutInput_edit_btn_ApprovalNote').click();
  // While the shortcuts are being edited, a press removes one instead of inserting it.
  await app.button('No receipt.').click();
  await expect(app.text('No receipt.')).toBeHidden();
  await app.back();
  await app.answerAlert('Cancel', 'unsaved');
  // Cancel keeps both the form and its text; only Confirm, on the second way back, gives them up.
  await expect(commentBox(app)).toHaveValue('Fine. No receipt.');
  await app.back();
  await app.answerAlert('Confirm', 'unsaved');

  await showReviewed(app);
  await expect(app.id('Approval_0')).toContainText(/Rejected.*Approve Date.*Lunch 3/);
});

test('on the way back, the approver sees what was done though its answer was lost', async ({ app, server }) => {
  // The app cannot tell whether the server acted, so the form stays open with its text, and
  // leaving it asks about unsaved input. This holds for a decision and for a query alike.
  const leave = async () => {
    await app.answerAlert('Cancel', 'may have received');
    await app.back();
    await app.answerAlert('Confirm', 'unsaved');
  };
  await openInbox(app, { situation: 'threeWaiting' });
  await app.id('0_approve').click();
  await server.fault({ kind: 'answerLost', path: DECISION });
  await sendComment(app, 'Fine.');
  await leave();
  // Three were waiting. The server did take the approval, and the list learns of it on the way
  // back.
  await expect(app.id('Segment_item_approving')).toHaveText('Approving2');

  await openRoute(app);
  await app.id('CLAIM_APPROVE_ACTION_add_query').click();
  await app.id('Input_add_answerer').fill('Who was there?');
  await app.id('UserPicker_add_answerer').click();
  await app.id(`user_${USER.david}`).click();
  await app.id('PickerBottomAction_confirm').click();
  await server.fault({ kind: 'answerLost', path: 'approve/add/v2' });
  await app.id('APPROVER_submit_query').click();
  await app.answerAlert('Confirm', 'Confirm to submit query');
  await leave();
  await expect(app.text('Who was there?')).toBeVisible();
});

test('a batch that loses the line keeps the rest and its comment, and ends at what cannot be approved', async ({
  app,
  server,
}) => {
  await openInbox(app, { situation: 'batchWithOneFailing' });
  await app.button('Batch').click();
  // Nothing is selected yet, so there is nothing to approve.
  await expect(app.id('ApprovalList_batch_approve')).toBeDisabled();
  await app.text('Select Current Page').click();
  await expect(app.text('3 of 3 selected')).toBeVisible();
  await app.id('ApprovalList_batch_view_report').click();
  await expect(app.page.frameLocator('iframe').getByRole('row')).toHaveCount(3);
  await app.back();

  let sent = 0;
  await app.page.route(/batchApprove/, async (route) => {
    sent += 1;
    // The first document goes through. From the second request on, the whole connection is down,
    // and stays so until clearFaults.
    if (sent === 2) await server.fault({ kind: 'disconnected', path: '', count: -1 });
    return route.continue();
  });
  await app.id('ApprovalList_batch_approve').click();
  await sendComment(app, 'All fine');
  await app.answerAlert('Close', '1 documents have been successfully operated');
  await app.answerAlert('Cancel', 'Network');
  // The third document was waiting too. The batch stops at the lost line and does not raise one
  // more alert for it.
  await expect(app.alert).toBeHidden();
  // The approved document has left both the list and the selection; the other two are still
  // selected for another try.
  await expect(app.text('2 of 2 selected')).toBeVisible();

  await server.clearFaults();
  await app.id('ApprovalList_batch_approve').click();
  // The comment is offered again, so that the rest can be approved with the same words.
  await expect(commentBox(app)).toHaveValue('All fine');
  await app.id('ApprovalNote_submit').click();
  await app.answerAlert('Close', '0 documents');
  // This try ends at a document that cannot be approved. None was done, so both stay selected and
  // the tab still counts two.
  await app.answerAlert('Cancel', 'frozen');
  await expect(app.text('2 of 2 selected')).toBeVisible();
  await expect(app.id('Segment_item_approving')).toHaveText('Approving2');
});

test('an opinion is given from its card, and copies are confirmed in a batch', async ({ app }) => {
  await openInbox(app, { situation: 'allInboxTabs' });
  await app.id('Segment_item_commenting').click();
  await app.id('0_comments').click();
  await sendComment(app, 'We need them.');
  await expect(app.id('Segment_item_commenting')).toHaveText('Commenting0');

  await app.id('Segment_item_copied').click();
  await app.button('Batch').click();
  await app.text('Select All').click();
  await app.id('ApprovalList_batch_approve').click();
  // Unlike a rejection, confirming a copy needs no comment.
  await sendComment(app, '');
  await app.answerAlert('Close', '1 documents');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  // With the last copy gone, the batch bar goes as well.
  await expect(app.text('Select All')).toBeHidden();
});

test('a blocked word must go, a doubtful one can be confirmed', async ({ app }) => {
  await openInbox(app, { situation: 'sensitiveWord' });
  await app.id('0_approve').click();
  await sendComment(app, 'Not a bribe');
  // A single button: a blocked word offers no way to send the comment all the same.
  await expect(app.alert.getByRole('button')).toHaveCount(1);
  await app.answerAlert('Cancel', '【bribe】');
  // The form goes on naming the word after the alert is closed, so that it can be found and taken
  // out.
  await expect(app.text('【bribe】')).toBeVisible();

  await sendComment(app, 'A small gift');
  await app.answerAlert('Submit Anyway', '【gift】');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
});

test('a rule stops one approval, and asks about another', async ({ app }) => {
  await openInbox(app, { situation: 'approvalBlocked' });
  await app.id('0_approve').click();
  await sendComment(app, 'Fine by me');
  await expect(app.text('Please fix verification issue(s)')).toBeVisible();
  await app.button('Close').click();
  // The rule stopped the approval, but the form behind the message keeps its text.
  await expect(commentBox(app)).toHaveValue('Fine by me');

  await openInbox(app, { situation: 'approvalWarning' });
  await app.id('0_approve').click();
  await sendComment(app, 'Fine by me');
  // A warning, unlike a block, can be passed over from the form itself.
  await app.id('ApprovalNote_ignoreSubmit').click();
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
});

test('a document that was decided meanwhile is not decided twice, and leaves the inbox', async ({ app, server }) => {
  await openInbox(app, { situation: 'sensitiveWord' });
  // The form has to be open before the other phone decides, so that this page acts on an outdated
  // state.
  await app.id('0_reject').click();

  const otherPhone = new App(await app.page.context().newPage(), server);
  await otherPhone.restart({ user: 'bob' });
  // No situation is named for the second phone: it has to meet the same waiting document as the
  // first.
  await openInbox(otherPhone);
  await otherPhone.id('0_approve').click();
  await sendComment(otherPhone, 'Fine');
  await expect(otherPhone.text(NOTHING_WAITS)).toBeVisible();
  await otherPhone.page.close();

  await sendComment(app, 'Too dear');
  await app.answerAlert('Cancel', 'has been changed meanwhile');
  // The refused rejection keeps its comment, and only leaving the form brings the list up to date.
  await expect(commentBox(app)).toHaveValue('Too dear');
  await app.back();
  await app.answerAlert('Confirm', 'unsaved');
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
});

/** Scrolls down a screen at a time, and gives the number of the claim at each position of the list. */
async function readClaims(app: App, count: number): Promise<number[]> {
  const claims: number[] = [];
  // The wheel turns whatever lies under the pointer, so the pointer must rest on the list first.
  await app.page.mouse.move(195, 500);
  await expect
    .poll(
      async () => {
        // Reads the id and text of all drawn cards in one step, so that the list cannot redraw
        // between the two.
        const cards = await app.page
          .getByTestId(/^Approval_\d+$/)
          .evaluateAll((all) =>
            all.map((card) => `${card.getAttribute('data-testid')} ${(card as HTMLElement).innerText}`),
          );
        for (const card of cards) {
          // "Approval_4", a space and a text with a line "Claim 2996" give position 4 and claim
          // 2996. A card without such a line yields NaN for both, which adds no position to the
          // array.
          const [, position, claim] = /^Approval_(\d+) .*\nClaim (\d+)/s.exec(card) ?? [];
          // Stored by position, so reading a card again after a short scroll overwrites it and
          // adds no second entry.
          claims[Number(position)] = Number(claim);
        }
        await app.page.mouse.wheel(0, 500);
        // The length is the highest position seen plus one. A skipped row does not lower it, but
        // leaves a gap that the caller's comparison with the expected numbers reveals.
        return claims.length;
      },
      { intervals: [30], timeout: 40_000 },
    )
    .toBeGreaterThanOrEqual(count);
  return claims.slice(0, count);
}

test('an inbox of thousands pages, filters and selects without repeated or missing rows', async ({ app, server }) => {
  // Triples the time limit, as the scrolling alone may take up to 40 seconds.
  test.slow();
  await openInbox(app, { situation: 'inboxOfThousands', platform: 'ios' });
  await expect(app.id('Segment_item_approving')).toHaveText('Approving3000');
  // The newest claim comes first, so 110 rows run from 3000 down to 2891. A repeated or missing
  // row would shift all those after it.
  expect(await readClaims(app, 110)).toEqual(Array.from({ length: 110 }, (_, index) => 3000 - index));

  // The slow answer for another tab must not land under this one.
  await server.fault({ kind: 'slow', path: LIST, delay_ms: 500 });
  await app.id('Segment_item_copied').click();
  // Sent straight to the element, so the press comes while the other tab's answer is still under
  // way.
  await app.id('Segment_item_approving').dispatchEvent('click');
  await app.idle();
  await expect(app.id('Approval_0')).toContainText('Claim 3000');

  await app.button('Creator').click();
  await app.text('Emma Liu').click();
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.id('Approval_0')).toContainText('Claim 2999');
  await expect(app.id('Approval_1')).toContainText('Claim 2995');

  await app.button('Batch').click();
  await app.text('Select All').click();
  // Takes in everything the filter matches, a quarter of the 3000, and not only the rows loaded so
  // far.
  await expect(app.text('750 of 750 selected')).toBeVisible();
  await app.id('Approval_1_select').click();
  await expect(app.text('749 of 750 selected')).toBeVisible();
});

test('after a lost line, "Try again" brings the filter with the list', async ({ app, server }) => {
  await app.open({ situation: 'threeWaiting' });
  await app.idle();
  await server.fault({ kind: 'disconnected', count: -1 });
  await app.id('HOME_static_approve').click();
  await app.answerAlert('Cancel', 'Network');
  await server.clearFaults();
  await app.id('LIST_retry').click();
  await expect(app.id('Approval_2')).toBeVisible();
  await app.idle();
  await app.button('Creator').click();
  await app.idle();
  // Only Alice's documents wait.
  await expect(app.text('David Zhang')).toBeHidden();
  // The name can stand on the cards as well; the last match is the row in the picker.
  await app.text('Alice Chen').last().click();
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.button('Alice Chen')).toBeVisible();
});

test('the filter goes on naming a person whose documents are all decided', async ({ app }) => {
  await openInbox(app, { user: 'bob' });
  await app.button('Creator').click();
  await app.text('Jack Lin').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('0_approve').click();
  await sendComment(app, 'Fine.');
  // The list is empty now, so the filter can no longer take the person's name from a waiting
  // document.
  await expect(app.text(NOTHING_WAITS)).toBeVisible();
  await app.button('Jack Lin').click();
  // Confirmed without a change: the earlier choice must still be ticked in the picker.
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.button('Jack Lin')).toBeVisible();
});

test('preferences change the inbox, and a failed load overwrites none of them', async ({ app, server }) => {
  await openInbox(app, { situation: 'threeWaiting' });
  await app.button('Sort').click();
  await app.text('By open date ascended').click();
  await app.id('FILTER_sort_done').click();
  // Ascending order brings the oldest lunch to the front.
  await expect(app.id('Approval_0')).toContainText('Lunch 1');

  await app.id('FILTER_settings').click();
  await app.page.getByRole('radio').last().click();
  await app.id('Done').click();
  // Saving another preference must not undo the order chosen before.
  await expect(app.id('Approval_0')).toContainText('Lunch 1');
  await expect(app.id('0_approve')).toBeHidden();
  await app.idle();

  // Makes the loading of the preferences fail, so the page opens without knowing what is stored.
  await server.fault({ kind: 'refused', path: 'v1/profile', message: 'Not now.' });
  await app.id('FILTER_settings').click();
  await app.answerAlert('Cancel', 'Not now.');
  await app.text('Hide Common Filter Conditions').click();
  // Saves the one preference that was touched. Had the page sent its unloaded values too, the
  // order would be reset and the approve button would be back on the card, which the next checks
  // rule out.
  await app.id('Done').click();
  await expect(app.id('Approval_0')).toContainText('Lunch 1');
  await expect(app.button('Creator')).toBeHidden();
  await expect(app.id('0_approve')).toBeHidden();
});
