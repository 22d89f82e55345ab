/*
 * Plays the user's side of the assistant's chat and checks what its tools do to the app around it:
 * the claim, the clipboard, the lists and the host's sheets. Requests go in as typed text through
 * `tell`, which takes the expected answer, or as raw tool messages posted from inside the chat's
 * page. The chat covers the screen it works on, so the tests close it or wait for the ball before
 * they touch the claim, and open it again to go on. Results are read from the screen, from the
 * chat's own answers and from the uploads the server received.
 */
import { SAMPLE_INVOICE_CODE } from '../host/pickers/invoiceCode';
import { LINE } from '../server/company/lineTypes';
import { withWebViewHook } from '../src/components/UIComponent/web/webViewHook';
import { ball, chatPage, chatSheet, openChat, readyChat, tapBall, tell } from './support/assistant';
import { amount, correctAmount, description, openFirstDocument, startClaim, startLine, uploads } from './support/claim';
import { expect, test } from './support/fixture';
import { recordCard } from './support/pool';

// The first test reads the clipboard from within the page, which the browser refuses to a page
// without this permission.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

for (const platform of ['android', 'ios'] as const) {
  test(`the chat writes a claim with its tools on ${platform}, and the next save sends it`, async ({ app, server }) => {
    await app.open({ situation: 'ownAssistant', platform });
    const chat = await openChat(app);
    // No claim is open yet, so the answer has to ask for one instead of naming a total.
    await tell(chat, 'What is the total?', 'Is a claim open');
    await tell(chat, 'Start an expense claim');
    await description(app).waitFor();

    // The new claim has come to the front, so the chat is opened again. The handle from the first
    // opening is still used below, which holds only while the chat's page stays loaded.
    await openChat(app);
    await tell(chat, 'Add a taxi ride of 45 in Beijing', /Added: Taxi, 45.*Beijing/);
    await tell(chat, 'Describe it as Client visit', 'now: Client visit');
    await tell(chat, 'Which projects are there?', /\w+\n\w+/);
    await tell(chat, 'What is the total?', 'The total is 45');
    await tell(chat, 'Copy the total');
    await app.text('Copied').click();
    // Only the start is compared, so text after the amount, such as a currency, would pass.
    expect(await app.page.evaluate(() => navigator.clipboard.readText())).toMatch(/^45/);

    // The page sends itself to a link that is no web page. The app has to hand it on, and the chat
    // has to stay alive, because it is told more below.
    await chat.evaluate("location.href = 'geo:31.2,121.5'");
    await expect(app.toast).toHaveText('Opens geo:31.2,121.5');

    await tell(chat, 'Open the purchase invoices');
    // The counters are asked for when the list's busy display, which takes the back key, has ended.
    await expect.poll(() => server.requests('expExpense/find/error')).not.toEqual([]);
    await app.idle();
    await app.back();
    await expect(app.id('CLAIM_LINE_0')).toContainText('45');
    await app.id('CLAIM_save').click();
    // The save is sent some time after the tap, hence the poll. Both edits of the chat have to be
    // in one upload, and the city, given by name, has to arrive as a numeric id.
    await expect
      .poll(() => uploads(server))
      .toMatchObject([
        {
          body: {
            description: 'Client visit',
            claim_line: [{ receipt_amount: 45, destination_city: expect.any(Number) }],
          },
        },
      ]);
  });
}

test('the chat counts an open line, and what it changes while a picker covers that is kept', async ({ app }) => {
  await app.open({ situation: 'ownAssistant' });
  await startClaim(app);
  await startLine(app, LINE.taxi);
  await amount(app).fill('30');
  await app.id('COLUMN_city_destination_city').click();
  await expect(amount(app)).toBeHidden();
  const chat = await openChat(app);
  // The line has not been confirmed with its done button, yet its 30 already counts.
  await tell(chat, 'What is the total?', 'The total is 30');
  await tell(chat, 'Add a meal of 12.5', 'Added: Meal');
  // The first step back closes the chat, which the ball's return proves, and the second closes the
  // city picker. Without the wait both could hit the same layer.
  await app.back();
  await ball(app).waitFor();
  await app.back();
  // Done writes the line back into a claim that gained the meal in the meantime. The meal must
  // survive that as the second line.
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('CNY30');
  await expect(app.id('CLAIM_LINE_1')).toContainText('12.5');
});

test('the chat sets back an amount that was corrected by hand, and means the newest line by the last', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'ownAssistant' });
  await startClaim(app);
  await tell(await openChat(app), 'Add a meal of 10', 'Added: Meal');
  // Posts an edit as the chat's page would. The inner stringify makes the message and the outer
  // one turns it into a string literal for the evaluated script. Asking for the total afterwards
  // proves that the edit has been applied before the chat is closed.
  async function setLast(value: number, total: number) {
    const chat = await openChat(app);
    const edit = { path: 'claim_line/__LAST__/receipt_amount', value };
    const call = { type: 'functionCall', value: { tool_name: 'run_document_engine', tool_param: [edit] } };
    await chat.evaluate(`ReactNativeWebView.postMessage(${JSON.stringify(JSON.stringify(call))})`);
    await tell(chat, 'What is the total?', `The total is ${total}`);
    await app.back();
    await ball(app).waitFor();
  }
  await app.back();
  await ball(app).waitFor();
  await correctAmount(app, 0, '99');
  await expect(app.id('CLAIM_LINE_0')).toContainText('99');
  // The chat writes the same 10 it wrote at first, over a 99 typed since. An edit judged by the
  // chat's own earlier value would look like no change and be dropped.
  await setLast(10, 10);

  await startLine(app, LINE.taxi);
  await amount(app).fill('5');
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_1')).toContainText('5');
  // The taxi line of 5 is the newest, so it becomes 20 and the total 10 + 20 = 30. Had the meal
  // been changed instead, the total would be 20 + 5 = 25.
  await setLast(20, 30);
  await app.id('CLAIM_save').click();
  await expect
    .poll(() => uploads(server))
    .toMatchObject([{ body: { claim_line: [{ receipt_amount: 10 }, { receipt_amount: 20 }] } }]);
});

test('a change without a network is made all the same, and told as made', async ({ app, server }) => {
  await app.open({ situation: 'ownAssistant' });
  await startClaim(app);
  const chat = await openChat(app);
  await server.fault({ kind: 'disconnected', count: -1 });
  // With a network the same kind of request is answered with "Added: Meal". Here a bare "Done" is
  // enough, and the total of 12 shows afterwards that the line exists.
  await tell(chat, 'Add a meal of 12', 'Done');
  await server.clearFaults();
  await tell(chat, 'What is the total?', 'The total is 12');
});

test('a submitted claim is read but not changed, and a closed one is gone', async ({ app }) => {
  await app.open({ situation: 'ownAssistant', user: 'bob' });
  const chat = await openChat(app);
  await tell(chat, 'Open my approvals');
  await app.id('Approval_0').click();
  await app.idle();
  await openChat(app);
  // The pattern wants a first digit other than zero, so a claim whose lines were not read fails
  // here.
  await tell(chat, 'What is the total?', /The total is [1-9]/);
  await tell(chat, 'Describe it as mine', 'didn’t work');
  await app.button('Close').click();
  await ball(app).waitFor();
  await app.back();
  await app.id('Approval_0').waitFor();
  await openChat(app);
  // The claim has been left for the list, so the tool must not answer from what it read before.
  await tell(chat, 'What is the total?', 'didn’t work');
});

test('a chat whose scripts got lost can be tried again, and no conversation is lost', async ({ app }) => {
  const page = (body: string) => ({ contentType: 'text/html', body: withWebViewHook(body) });
  const dead = page('Ask me anything');
  // Only the first load gets the dead page, so trying again reaches the real chat.
  await app.page.route('**/webfront/chat/share*', (route) => route.fulfill(dead), { times: 1 });
  await app.open({ situation: 'ownAssistant' });
  await tapBall(app);
  await expect(chatPage(app).getByText('Ask me anything')).toBeVisible();
  // A chat that has only just loaded may yet speak.
  await expect(chatSheet(app).getByText('Loading')).toBeHidden();
  // `isVisible` looks once and does not wait, so it has to follow directly on the end of the
  // loading display. The click after it does wait until the button appears.
  expect(await app.button('Try again').isVisible()).toBe(false);
  await app.button('Try again').click();
  const chat = await readyChat(app);
  await expect(app.button('Try again')).toBeHidden();
  await tell(chat, 'Nonsense', 'I don’t understand');
  await app.button('Close').click();
  await tapBall(app);
  await expect(chatPage(app).getByText('Nonsense')).toBeVisible();

  // A stand-alone page that reports itself ready, so that the chat counts as alive after it has
  // moved to another address.
  const room = page(`<p>Hi</p><script>ReactNativeWebView.postMessage('{"type":"shareChatReady"}')</script>`);
  await app.page.route('**/webfront/talk/room', (route) => route.fulfill(room));
  await chat.evaluate("location.replace('/webfront/talk/room')");
  // The click waits until the room has loaded. Closing sooner would leave open which page the chat
  // should come back to.
  await chatPage(app).getByText('Hi').click();
  await app.button('Close').click();
  await tapBall(app);
  await expect(chatPage(app).getByText('Hi')).toBeVisible();
});

test('a receipt captured from the chat shows in the pool, and a scanned one in the editor', async ({ app }) => {
  await app.open({ situation: 'ownAssistant', permissions: 'denied' });
  await openFirstDocument(app);
  await description(app).waitFor();
  const chat = await openChat(app);
  const say = (message: object) =>
    chat.evaluate(`ReactNativeWebView.postMessage(${JSON.stringify(JSON.stringify(message))})`);
  // With permissions denied, this request has to take the chat's sheet out of the way.
  await say({ type: 'shareChatPermission' });
  await expect(chatSheet(app)).toBeHidden();

  await tell(await openChat(app), 'Snap a receipt');
  await app.button('Taxi receipt').click();
  // The host's sheet takes the back key, and so does the busy display, which is gone once the pool has counted.
  await expect(
    app
      .text(/In recognizing/)
      .or(recordCard(app, /Taxi Receipt.*58/))
      .first(),
  ).toBeVisible();
  await expect(app.sheet).toBeHidden();
  await app.idle();
  await app.back();
  await expect(description(app)).toBeVisible();

  await openChat(app);
  // Goes straight to the tool, without the wording of a request. The host's sheet then takes the
  // code as typed text, and Enter hands it over as scanned.
  await say({ type: 'functionCall', value: { tool_name: 'open_url', tool_param: 'invoiceScan' } });
  await app.sheet.getByRole('textbox').fill(SAMPLE_INVOICE_CODE);
  await app.sheet.getByRole('textbox').press('Enter');
  await expect(app.id('COLUMN_serial_num_No')).toHaveValue('5821  3907');
});
