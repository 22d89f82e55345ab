/*
 * Works with lists of documents: deleting, withdrawing, closing, filtering, paging and reading
 * what others share. Rows and their action buttons are addressed by position, so an id means
 * another document as soon as the list or the tab changes. Several journeys make a request fail at
 * a chosen moment, by a server fault or an intercepted route, and then check that the user is told
 * and can try again.
 */
import { expect, test } from './support/fixture';

test('a draft is deleted and a claim withdrawn from the list, and the counters follow', async ({ app }) => {
  await app.open({});
  await app.id('HOME_static_document').click();
  await expect(app.id('MyDocument_0')).toContainText('Taxi rides to the warehouse');

  await app.id('MyDocument_action_0').click();
  await app.answerAlert('Delete');
  await expect(app.text('Taxi rides to the warehouse')).toBeHidden();
  await expect(app.tab(/Pending/)).toHaveText('Pending2');

  await app.tab(/Approving/).click();
  // The same id as above, but in this tab the row's action is a withdrawal. The withdrawn claim
  // must turn up among the pending ones.
  await app.id('MyDocument_action_0').click();
  await app.answerAlert('Withdraw');
  await expect(app.text('No approving document')).toBeVisible();
  await app.tab(/Pending/).click();
  await expect(app.text('Visit to Blue Peak Retail')).toBeVisible();
});

test('a list that could not be read again after a withdrawal says that it is old', async ({ app, server }) => {
  await app.open({ situation: 'toRemind' });
  await app.id('HOME_static_document').click();
  await app.tab(/Approving/).click();
  await app.id('MyDocument_0').click();
  await app.id('CLAIM_withdraw').click();
  // The fault is set only now, so that it hits the reload and not the first load of the list. The
  // withdrawal itself succeeds: the first alert asks for it, the second reports the failed reload,
  // and the retry finds the list empty.
  await server.fault({ kind: 'serverError', path: 'claim/mylist' });
  await app.answerAlert('Confirm', 'withdraw');
  await app.answerAlert('Confirm', 'Server Error');
  await expect(app.text('This may be out of date')).toBeVisible();
  await app.id('LIST_retry').click();
  await expect(app.text('No approving document')).toBeVisible();
});

test('a long list that failed to load is tried again, and grows page by page', async ({ app, server }) => {
  await app.open({ situation: 'manyDocuments', faults: [{ kind: 'serverError', path: 'claim/mylist' }] });
  await app.id('HOME_static_document').click();
  await app.answerAlert('Confirm');
  await app.id('LIST_retry').click();
  // Puts the mouse over the list, since the wheel scrolls what lies beneath the pointer.
  await app.id('MyDocument_1').hover();

  // Wheel and check are repeated together, because new pages keep moving the end away. The short
  // timeout makes a failed attempt give way quickly to the next turn of the wheel.
  await expect(async () => {
    await app.page.mouse.wheel(0, 2000);
    await expect(app.text('No more document')).toBeInViewport({ timeout: 200 });
  }).toPass();
  const asked = await server.requests('claim/mylist');
  // Page 1 is asked for twice, once for the failed load and once for the retry. Pages 2 to 4
  // follow once and in order; a page loaded twice would make the array too long.
  expect(asked.map(({ body }) => body)).toMatchObject([1, 1, 2, 3, 4].map((page_num) => ({ page_num })));

  // The second half of a double tap must not open the document beneath.
  await app.text('Submit Date').click();
  await app.id('FILTER_done').dblclick();
  await app.idle();
  await app.text('Document Type').click();
  await expect(app.text('Travel Request')).toBeVisible();
});

test('the filter bar stays when the document types cannot be loaded, and asks again for them', async ({ app }) => {
  // Only the request for document types is cut off. Other master data passes, so the rest of the
  // screen loads as usual.
  await app.page.route(/masterData\/list/, (route) =>
    route.request().postDataJSON().type === 'header_type' ? route.abort() : route.continue(),
  );
  await app.open();
  await app.id('HOME_static_document').click();
  await expect(app.id('MyDocument_0')).toBeVisible();
  await expect(app.text('Submit Date')).toBeVisible();

  await app.text('Document Type').click();
  await app.answerAlert('Cancel', /network/i);
  await app.page.unrouteAll();
  await app.text('Document Type').click();
  await expect(app.text('Travel Request')).toBeVisible();
});

test('closing a request: what blocks cannot be overruled, a warning can', async ({ app }) => {
  await app.open({ situation: 'requestsToClose' });
  await app.text('Travel Request').click();

  await app.id('ClaimHeaderList_action_2').click();
  await app.answerAlert('Confirm');
  await expect(app.id('CLAIM_cancel')).toBeVisible();
  // A blocked request offers nothing but the way out, while the one closed below shows a warning
  // that also has a button to go on.
  await expect(app.id('CLAIM_close')).toBeHidden();
  await app.id('CLAIM_cancel').click();

  await app.id('ClaimHeaderList_action_1').click();
  await app.answerAlert('Confirm');
  await app.id('CLAIM_close').click();
  await expect(app.id('ClaimHeaderList_1')).toContainText('Closed');
});

test('what colleagues have shared is listed without actions, and can be read', async ({ app }) => {
  await app.open({ situation: 'sharedDocuments' });
  await app.id('HOME_static_document').click();
  await app.id('Segment_item_Share').click();
  await expect(app.id('MyDocument_0')).toContainText('Team lunch');
  await expect(app.id('MyDocument_1')).toContainText('Dealers in the north');
  await expect(app.id('MyDocument_action_1')).toBeHidden();
  await app.back();

  await app.text('Travel Request').click();
  await expect(app.id('ClaimHeaderList_0')).toContainText('Fair in Beijing');
  await app.text('Shared Documents').click();
  // Second in the mixed list, this document comes first here: the lunch before it is no travel
  // request and drops out.
  await expect(app.id('ClaimHeaderList_0')).toContainText('Dealers in the north');
  await expect(app.id('ClaimHeaderList_1')).toBeHidden();
  await expect(app.id('ClaimHeaderList_add_new')).toBeHidden();
  await app.id('ClaimHeaderList_0').click();
  await expect(app.id('COLUMN_user_charge_user_value')).toContainText('David Zhang');
});
