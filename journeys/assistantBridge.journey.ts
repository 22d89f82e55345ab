/*
 * Lets the assistant's chat open screens, documents and web pages of the app, and checks what is
 * in front, what remains beneath and what the way back leads to. Requests come either from phrases
 * told to the chat or from openTarget, which posts them from inside the chat's frame. The chat
 * sheet gives way to whatever it opened and returns with its conversation when that is left.
 * Unsaved work beneath must survive the detour, so several tests type something first and look for
 * it at the end.
 */
import type { Frame } from '@playwright/test';
import { ball, chatSheet, openChat, readyChat, tapBall, tell } from './support/assistant';
import { amount, description, openLine, startClaim, startLine, uploads } from './support/claim';
import { commentBox, openInbox, sendComment } from './support/inbox';
import { expect, test, type App } from './support/fixture';
import { LINE } from '../server/company/lineTypes';

/**
 * The chat sheet is on the page as well, so the dialog is told apart by its "Close page" button.
 */
const panel = (app: App) => app.page.getByRole('dialog').filter({ has: app.button('Close page') });
/**
 * Yields undefined while the frame has no box, so callers poll it.
 */
const pageHeight = async (app: App) => (await panel(app).locator('iframe').boundingBox())?.height;

/** Sends a "page.open" of the journey's own from inside the chat page, and answers its result. */
function openTarget(chat: Frame, target: object) {
  // This function runs in the chat's page and can use nothing from this module, so the target is
  // handed in as an argument.
  return chat.evaluate((given) => {
    const requestId = Math.random().toString(36);
    const send = (type: string, payload: object) =>
      parent.postMessage(
        { namespace: 'vantora.navigation', version: 1, channelId: 'own', requestId, type, payload },
        '*',
      );
    // The hello introduces the journey's own channel, apart from the one the chat uses, and has to
    // come before the request.
    send('bridge.hello', {});
    send('page.open', { requestId, source: 'agent_tool', target: given });
    // Listening after sending loses nothing, as posted messages are delivered in a later task.
    return new Promise((resolve) =>
      addEventListener('message', ({ data }) => {
        // The type is checked too, because the answer to the hello may carry the same requestId.
        if (data.requestId === requestId && data.type === 'page.result') resolve(data.payload);
      }),
    );
  }, target);
}

test('the chat lists and opens screens and pages, and the conversation goes on afterwards', async ({ app, server }) => {
  await app.open({ situation: 'assistant' });
  await app.id('HOME.AboutMe').waitFor();
  const chat = await openChat(app);
  // Nor can a screen reader reach what lies beneath.
  await expect(app.id('HOME.AboutMe')).toBeHidden();
  await tell(chat, 'Where am I?', 'HomeMain');
  await tell(chat, 'What can you open?', 'My Documents');
  await tell(chat, 'Find INVOICES', 'Purchase Invoices');
  await expect(chat.locator('main p').last()).not.toContainText('My Documents');

  await tell(chat, 'Open my documents');
  await expect(app.id('MyDocument_0')).toBeVisible();
  await expect(chatSheet(app)).toBeHidden();
  await app.idle();
  await expect(ball(app)).toBeHidden();
  await app.back();
  await expect(chatSheet(app)).toBeVisible();
  // [^]* also spans line breaks, so the earlier question and the latest opening must stand in one
  // unbroken log.
  await expect(chat.getByRole('log')).toContainText(/Where am I[^]*Opened My Documents/);

  await app.setKeyboard(true);
  await tell(chat, 'Show the travel policy');
  await expect(
    panel(app)
      .frameLocator('iframe')
      .getByText(/Fly economy/),
  ).toBeVisible();
  await expect(chatSheet(app)).toBeHidden();
  // With the keyboard shown the page is 512 high, otherwise 792. The second round shows that the
  // loss doesn't add up.
  for (const shown of [true, false, true, false]) {
    await app.setKeyboard(shown);
    await expect.poll(() => pageHeight(app)).toBe(shown ? 844 - 52 - 280 : 844 - 52);
  }
  await app.back();
  // The angle brackets must arrive as plain text, both in the page and in the request, and not be
  // taken for markup.
  await tell(chat, 'Book a <hotel>');
  await expect(panel(app).frameLocator('iframe').getByText('<hotel>')).toBeVisible();
  await expect(panel(app).getByRole('heading')).toHaveText('External service');
  expect(await server.bodies('sso/common')).toEqual([
    { destination: '<hotel>', platform: 'travel_desk', equipment: 'android', plat: 1 },
  ]);
  await app.button('Close page').click();

  // After a server error nobody knows whether the booking page was granted, so the chat is told
  // that the result is unknown, and no alert interrupts the user.
  await server.fault({ kind: 'serverError', path: 'sso/common' });
  await tell(chat, 'Book a flight', 'page.result_unknown');
  await expect(app.alert).toBeHidden();

  // Each target strays in a way of its own: a script address, a host hidden behind a user name, a
  // path that climbs out, a path that names another host, an extra parameter, and quotes that
  // would end a string inside a script.
  const hostile = [
    { kind: 'web', url: 'javascript:alert(1)' },
    { kind: 'web', url: 'https://web.test@evil.test/' },
    { kind: 'vantora', path: '../productapi/menu/user' },
    { kind: 'vantora', path: '//evil.test/claim-detail.html?type=11&id=1' },
    { kind: 'vantora', path: 'finance-detail.html?apr-id=1&token=t' },
    { kind: 'vantora', entryRef: '"); alert(1); ("' },
  ];
  for (const target of hostile) expect(await openTarget(chat, target)).toMatchObject({ code: 'page.invalid_target' });
  // This reference is well formed, so it isn't called invalid, but it can't be opened either.
  expect(await openTarget(chat, { kind: 'vantora', entryRef: 'entry_0_0' })).toMatchObject({ status: 'unsupported' });
  await expect(panel(app)).toBeHidden();

  await chat.getByRole('button', { name: 'Close' }).click();
  await expect(ball(app)).toBeVisible();
});

test("a page that opens while an iPhone's keyboard is on its way ends above it", async ({ app }) => {
  await app.page.route('https://web.test/', (route) => route.fulfill({ body: 'Fly economy' }));
  await app.open({ situation: 'assistant', platform: 'ios' });
  const chat = await openChat(app);
  // The page is requested without waiting for the keyboard to settle, so the two overlap. Only the
  // final height counts.
  await app.setKeyboard(true);
  await openTarget(chat, { kind: 'web', url: 'https://web.test/' });
  await expect.poll(() => pageHeight(app)).toBe(844 - 52 - 280);
});

test('a claim that the chat opens stands above the one in work, whose entries stay', async ({ app }) => {
  await app.open({ situation: 'assistant' });
  await startClaim(app);
  await description(app).fill('Not saved yet');
  await startLine(app, LINE.taxi);
  await amount(app).fill('77');
  await tell(await openChat(app), 'Show my latest document');

  await app.showSection('Details');
  await openLine(app, 0);
  // The opened claim has its own line editor. If the two shared their state, the 77 typed beneath
  // would show here.
  await expect(amount(app)).not.toHaveValue('77');
  await app.back();
  await app.id('CLAIM_LINE_0').waitFor();
  await app.idle();
  await app.back();
  await app.alert.getByRole('button').last().click();
  await expect(chatSheet(app)).toBeVisible();
  await app.back();

  // Closing the chat uncovers the first line editor again, with the amount that was never saved.
  await expect(amount(app)).toHaveValue(/^77/);
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('77');
  await expect(description(app)).toHaveValue('Not saved yet');
});

test('the claim in front is not opened again, and one that was saved above its line editor shows that', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'assistant' });
  await startClaim(app);
  await description(app).fill('One');
  await app.id('CLAIM_save').click();
  // The upload must be complete before the chat is asked, since the claim has to count as the
  // latest document.
  await expect.poll(() => uploads(server)).toHaveLength(1);
  await app.idle();
  const chat = await openChat(app);
  await tell(chat, 'Show my latest document', 'Opened');
  // The claim is already in front, so nothing is put above it and the chat stays where it is.
  await expect(chatSheet(app)).toBeVisible();
  await app.back();

  await startLine(app, LINE.taxi);
  await amount(app).fill('77');
  // Now the line editor is in front instead of the claim, so the claim is opened a second time
  // above it.
  await tell(await openChat(app), 'Show my latest document');
  await description(app).fill('Two');
  await app.id('CLAIM_save').click();
  await expect.poll(() => uploads(server)).toHaveLength(2);
  await app.idle();
  await app.back();
  await app.alert.getByRole('button').last().click();
  await expect(chatSheet(app)).toBeVisible();
  await app.back();

  // Two changes meet here: the claim beneath shows the description saved above it, and still takes
  // in the line that was in work.
  await app.id('LINE_DETAIL_done').click();
  await expect(description(app)).toHaveValue('Two');
  await expect(app.id('CLAIM_LINE_0')).toContainText('77');
});

test('an approval that the chat opens leaves no comment screen behind, and the inbox beneath follows', async ({
  app,
}) => {
  async function approveNext() {
    await tell(await openChat(app), 'Show the next approval');
    await app.id('APPROVAL_approve').click();
    await sendComment(app, 'Fine');
  }
  await app.open({ situation: 'assistant', user: 'bob' });
  await approveNext();
  // Once the comment is sent, the decided document is in front again without its Approve button.
  await expect(commentBox(app)).toBeHidden();
  await expect(app.tab('Details')).toBeVisible();
  await expect(app.button('Approve')).toBeHidden();
  await app.idle();
  await app.back();
  const next = await readyChat(app);
  await tell(next, 'Show the next approval');
  await expect(app.button('Approve')).toBeVisible();

  await app.restart();
  await openInbox(app);
  // At least two approvals have to wait here, so that the inbox can be seen to shrink by one
  // afterwards.
  await expect(app.id('Approval_1')).toBeVisible();
  await approveNext();
  await expect(chatSheet(app)).toBeVisible();
  await app.idle();
  // The inbox was open all the while and must have dropped the decided document without being
  // opened anew.
  await app.back();
  await expect(app.id('Approval_0')).toBeVisible();
  await expect(app.id('Approval_1')).toBeHidden();
});

for (const situation of ['assistant', 'ownAssistant'] as const) {
  test(`a chat that can't be reached can be left on an iPhone, and tried again: ${situation}`, async ({ app }) => {
    const chat = '**/webfront/chat/share*';
    const failure = chatSheet(app).getByText("Couldn't load this");
    await app.open({ situation, platform: 'ios' });
    // First no connection at all, then a gateway error that does arrive as an answer; both must
    // end in the same message.
    await app.page.route(chat, (route) => route.abort());
    await tapBall(app);
    await failure.waitFor();
    await app.button('Close').click();
    await app.page.unroute(chat);
    await app.page.route(chat, (route) => route.fulfill({ status: 502 }));
    await tapBall(app);
    await failure.waitFor();

    // With the route gone, trying again reaches the real chat.
    await app.page.unroute(chat);
    await app.button('Try again').click();
    await readyChat(app);
  });

  test(`a page that a link in the chat leads to can be left, and the chat is back afterwards: ${situation}`, async ({
    app,
  }) => {
    await app.page.route('https://news.test/', (route) =>
      route.fulfill({ contentType: 'text/html', body: 'Fly economy' }),
    );
    await app.open({ situation, platform: 'ios' });
    const follow = async (link: string) => {
      const chat = await openChat(app);
      // Navigates the chat's own frame, as a tapped link would, so the sheet then holds a foreign
      // page in place of the chat.
      await chat.evaluate(`location.href = '${link}'`);
      await expect(chat.getByText('Fly economy')).toBeVisible();
    };
    await follow('https://news.test/');
    await chatSheet(app).getByRole('button', { name: 'Close' }).click();
    // A relative link stays on the chat's own origin, unlike the one before. Here the page is left
    // by "Try again" instead of "Close".
    await follow('/pages/travel-policy');
    await app.button('Try again').click();
    await readyChat(app);
  });
}
