/*
 * Covers how the client starts and what happens when its user, sign-in or language changes while
 * the phone runs on. The journeys compare what is on screen with the user name the server was
 * asked for, and check that nothing of the previous user remains.
 */
import { expect, test } from './support/fixture';

const STARTS = [
  { lang: 'en_US', platform: 'android', home: 'Home', pickType: /document type/i, me: 'Me' },
  { lang: 'zh_CN', platform: 'ios', home: '首页', pickType: /单据类型/, me: '我的' },
] as const;

for (const { lang, platform, home, pickType, me } of STARTS) {
  test(`the client starts in ${lang} on ${platform} and switches tabs`, async ({ app, server }) => {
    const title = (name: string | RegExp) => app.page.getByRole('heading', { name, exact: true }).first();

    await app.open({ lang, platform });
    await expect(title(home)).toBeVisible();
    await expect.poll(async () => (await server.requests('info/user'))[0]?.user_name).toBe('alice');

    await app.id('HOME.New').click();
    await expect(title(pickType)).toBeVisible();
    await app.id('HOME.AboutMe').click();
    await expect(title(me)).toBeVisible();
    // Only Android has a back key, so on iOS the tab itself leads home.
    await (platform === 'android' ? app.back() : app.id('HOME.Home').click());
    await expect(title(home)).toBeVisible();
  });
}

test('an expired sign-in leads to a new one', async ({ app, server }) => {
  // The fault is armed before the start and lasts until it is cleared, which must happen before
  // Bob signs in.
  await app.open({ faults: [{ kind: 'signInExpired', count: -1 }] });
  await app.answerAlert('Confirm', /expired/i);
  await expect(app.id('host.signedOut')).toBeVisible();

  await server.clearFaults();
  await app.button(/^Bob Wang/).click();
  await expect.poll(async () => (await server.requests('info/user')).at(-1)?.user_name).toBe('bob');
  await expect(app.alert).toBeHidden();
});

test('a delegate gets no company switch, and the watermark names who holds the phone', async ({ app }) => {
  await app.open({ situation: 'assistantAndWatermark', companies: 'several' });
  // Matches the name, four digits, and then four digits with a hyphen.
  const marks = (name: string) => app.page.getByText(new RegExp(`^${name} \\d{4} \\d{4}-`)).first();
  await expect(marks('Alice Chen')).toBeAttached();
  await app.button(/switch company/i).click();
  await expect(app.sheet).toBeVisible();

  // Emma acts for Alice, but the watermark must show Emma.
  await app.switchUser('emma', 'alice');
  await expect(marks('Emma Liu')).toBeAttached();
  // Proves that the home page is drawn, as the absence checked next would also pass on an empty
  // page.
  await expect(app.button(/voice assistant/i)).toBeVisible();
  await expect(app.button(/switch company/i)).toBeHidden();

  // As the home page does when the user record names no agent.
  await app.idle();
  await app.page.evaluate(() => localStorage.setItem('agent_flag', 'N'));
  await app.id('HOME.New').click();
  await app.id('HOME.Home').click();
  await app.idle();
  await expect(app.button(/switch company/i)).toBeHidden();
});

test('the next user of the phone gets nothing of the last one, not even a late answer', async ({ app, server }) => {
  const documents = app.id('HOME_static_document');
  await app.open({});
  await expect(documents).toContainText(/\d/);
  await app.idle();
  // Replaced at once by the function that releases the held answer.
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  const fetched = new Promise<void>((resolve) => {
    void app.page
      .route(
        /miniapi\/index(\?|$)/,
        async (route) => {
          // Fetches the real answer while the first user is signed in, then keeps it back. Only
          // one request is caught, so Bob's own are not held.
          const response = await route.fetch();
          resolve();
          await held;
          await route.fulfill({ response });
        },
        { times: 1 },
      )
      .then(() => app.emit('NativeNotification', { type: 'refresh', key: {} }));
  });
  await fetched;

  // Must come after the fetch, which would otherwise fail too. Bob gets no figures of his own, so
  // any digit shown would be from the late answer.
  await server.fault({ kind: 'disconnected', path: 'miniapi/index', count: -1 });
  await app.switchUser('bob');
  await expect(app.text("Couldn't load data. Tap to retry")).toBeVisible();
  answer();
  await app.idle();
  await expect(documents).toContainText('–');
});

test('the panel beside the phone restarts the client in another language', async ({ app: { page }, server }) => {
  await page.setViewportSize({ width: 1280, height: 940 });
  await page.goto(server.origin);
  // Looked up anew at each use, so it still works after the restart.
  const phone = page.frameLocator('iframe');
  await expect(phone.getByRole('heading', { name: 'Home' })).toBeVisible();

  await page.getByLabel('Language').selectOption('zh_CN');
  await expect(phone.getByRole('heading', { name: '首页' })).toBeVisible();
});
