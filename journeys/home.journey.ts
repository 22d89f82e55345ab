/*
 * Walks through the home page: what it opens, what it asks first, and how it recovers when
 * requests fail, are slow or arrive out of order. Outside pages open in an iframe, so their text
 * is looked for there. Server faults are set just before the step they should hit, or passed to
 * app.open when the start itself must meet them. Several tests then count or read the requests
 * that reached the server, since a screen can look right after asking twice.
 */
import { expect, test } from './support/fixture';

/**
 * Ends at a query or at the end of the address, so longer paths under miniapi/index do not match.
 */
const HOME_LIST = /miniapi\/index(\?|$)/;

test('the home page leads to company pages, after asking', async ({ app }) => {
  // A frame locator is looked up at each use, so this one serves every page opened in turn.
  const webPage = app.page.frameLocator('iframe');
  await app.open({});
  await expect(app.text('Riverside Hotel')).toBeVisible();

  // The banners turn by themselves, so whichever is in sight is pressed.
  await app.page.mouse.click(200, 130);
  await expect(webPage.getByText(/Fly economy|paid with your salary/)).toBeVisible();
  await app.back();

  await app.button(/claims by the 25th/).click();
  await app.answerAlert('Confirm');
  await expect(webPage.getByText(/paid with your salary/)).toBeVisible();
  await app.back();

  await app.id('HOME_smartbi-spending').click();
  await expect(webPage.getByText('Total')).toBeVisible();
  await app.back();

  await app.id('HOME_TMC-travel_desk').click();
  await app.answerAlert('Confirm');
  await expect(webPage.getByText('Alice Chen')).toBeVisible();
});

test('the notice follows the password reminder, and stays until the server has the answer', async ({ app, server }) => {
  await app.open({ situation: 'passwordExpiresSoon' });
  await app.answerAlert('Cancel', /\d{4}-\d\d-\d\d/);
  await app.text("Don't Show Again").click();

  // Limited to PUT, so that reading the notice is not disturbed.
  await server.fault({ kind: 'serverError', path: 'notice', method: 'PUT' });
  await app.button('Got It').click();
  await app.answerAlert('Confirm', /server/i);
  await app.button('Got It').click();
  await expect(app.text('New hotel limit')).toBeHidden();
  // The "N" comes from "Don't Show Again", pressed before the failed try: the choice must survive
  // until the second one.
  expect(await server.lastBody('notice', 'PUT')).toEqual({ notice_id: 1, notify_flag: 'N' });
});

test('a sign-on that names a script is refused, and a field named "submit" stops no form', async ({ app }) => {
  async function signOn(data: object) {
    // In place before the tap that needs it, and used up by one request, so that each call can
    // give its own answer.
    await app.page.route(/sso\/common/, (route) => route.fulfill({ json: { data } }), { times: 1 });
    await app.id('HOME_TMC-travel_desk').click();
    await app.answerAlert('Confirm');
  }
  await app.open({});
  for (const sso_type of ['url', 'form']) {
    await signOn({ sso_type, url: 'javascript:console.error("ran")' });
    await expect(app.text("This link can't be opened")).toBeVisible();
    await app.back();
  }

  const url = 'https://travel.test/enter';
  // Echoes the posted data. "Got null" therefore means that the address was simply opened, and
  // "Got submit=go" that a form was posted.
  await app.page.route(url, (route) => route.fulfill({ body: `Got ${route.request().postData()}` }));
  // The space in front of the address must not make it count as one that can't be opened.
  await signOn({ sso_type: 'url', url: ` ${url}` });
  await expect(app.page.frameLocator('iframe').getByText('Got null')).toBeVisible();
  await app.back();
  // A form field named "submit" hides the form's own submit method, so code that calls
  // form.submit() would fail here.
  await signOn({ sso_type: 'form', url: ` ${url}`, data: { submit: 'go' } });
  await expect(app.page.frameLocator('iframe').getByText('Got submit=go')).toBeVisible();
});

test('a delegate sees for whom they act, and neither approvals nor reports', async ({ app }) => {
  await app.open({ user: 'emma', actingFor: 'alice' });
  await expect(app.page.getByText(/^Emma Liu delegating Alice Chen$/)).toBeVisible();
  await expect(app.id('HOME_expHeaderType-11')).toBeVisible();
  await expect(app.id('HOME_TMC-travel_desk')).toBeVisible();
  await expect(app.id('HOME_static_approve')).toBeHidden();
  await expect(app.id('HOME_smartbi-spending')).toBeHidden();
});

test('the New tab loads the document types itself when the start could not', async ({ app }) => {
  await app.open({ faults: [{ kind: 'serverError', path: 'translation/all' }] });
  await app.idle();
  await app.id('HOME.New').click();
  await expect(app.text('Leave Request').last()).toBeVisible();
  await app.id('SearchBarInput').fill('supplier inv');
  // Given a list, toHaveText also checks the number of matches: one type is left.
  await expect(app.page.getByLabel(/^HEADER_TYPE_/)).toHaveText(['Supplier Invoice']);
});

test('a start without a network says so, and catches up on a tap and on coming back', async ({ app, server }) => {
  const warning = app.text("Couldn't load data. Tap to retry");
  // A count of -1 keeps the fault going until clearFaults.
  await app.open({ situation: 'notice', faults: [{ kind: 'disconnected', count: -1 }] });
  await expect(warning).toBeVisible();
  await expect(app.id('HOME_static_document')).toContainText('–');

  await app.idle();
  await server.clearFaults();
  // Lets the retry succeed only in part: the notice and the counter arrive, and the warning has to
  // stay for what is still lacking.
  await server.fault({ kind: 'serverError', path: 'myItinerary' });
  await warning.click();
  await app.button('Got It').click();
  await expect(app.id('HOME_static_document')).toContainText(/\d/);
  await expect(warning).toBeVisible();

  // Leaves the home page and comes back, which makes it load again. Each idle lets the requests of
  // one screen end before the next step.
  async function lookAtDocuments() {
    await app.id('HOME_static_document').click();
    await app.tab(/Pending/).waitFor();
    await app.idle();
    await app.back();
    await app.id('HOME_static_document').waitFor();
    await app.idle();
  }
  await lookAtDocuments();
  await expect(warning).toBeHidden();
  // The home page has loaded several times by now, but the notice was fetched once.
  expect(await server.requests('notice/effective', 'GET')).toHaveLength(1);

  // The counters may have changed on the screens above.
  await server.fault({ kind: 'disconnected', path: 'miniapi/index' });
  await lookAtDocuments();
  await expect(warning).toBeVisible();
});

test('a double tap on an outside service asks once', async ({ app }) => {
  // Both answers would be slow, so the second tap falls while the first is still awaited.
  await app.open({ faults: [{ kind: 'slow', path: 'sso/common', count: 2, delay_ms: 300 }] });
  await app.id('HOME_TMC-travel_desk').dblclick();
  await app.idle();
  await app.answerAlert('Cancel');
  // A second question would come into sight once the first is cancelled.
  await expect(app.alert).toBeHidden();
});

test('a slow answer fills the home page although a later one has failed', async ({ app, server }) => {
  let answer = () => {};
  // The executor runs at once, so answer is the real resolver before anything can call it.
  const held = new Promise<void>((resolve) => (answer = resolve));
  await app.page.route(HOME_LIST, (route) => held.then(() => route.continue()), { times: 1 });
  // Begun before the app opens and awaited afterwards; started later, it could miss the request.
  const asked = app.page.waitForRequest(HOME_LIST);
  await app.open({});
  await asked;

  await server.fault({ kind: 'serverError', path: 'miniapi/index' });
  await app.emit('NativeNotification', { type: 'refresh', key: {} });
  await app.answerAlert('Confirm');
  // Released only after the refresh has failed and its alert is closed, so the fault falls on the
  // refresh and the held request gets a proper answer.
  answer();
  await expect(app.id('HOME_invoiceRecognize')).toBeVisible();
});
