/** The assistant's host page by itself, with sites of three origins and a client that the journey plays. */
import { expect, test, type Frame, type Page } from '@playwright/test';
import { hostCall, PELPEL_HOST_HTML } from '../src/assistant/bridge/hostPage';

type Message = { type?: string; requestId?: string; payload?: unknown };

const CHAT = 'http://chat.test/share';
/**
 * Records every message in a global variable, so that evaluate can read it from outside.
 */
const LISTENER = '<script>heard = []; onmessage = ({ data }) => heard.push(data)</script>';
/**
 * Plays the app around the web view, which receives its messages as JSON text. It has to be in
 * place before boot is called.
 */
const CLIENT = 'heard = []; ReactNativeWebView = { postMessage: (text) => heard.push(JSON.parse(text)) };';

/**
 * Takes the messages out while reading them, so each call returns only what came since the last
 * one.
 */
const heardBy = (frame: Frame | Page) => frame.evaluate<Message[]>('heard.splice(0)');

/**
 * The extra fields come last and so can replace any of the others, such as the version.
 */
const envelope = (type: string, requestId: string, payload?: unknown, more?: object) => ({
  namespace: 'vantora.navigation',
  version: 1,
  channelId: 'A',
  requestId,
  type,
  payload,
  ...more,
});
const hello = envelope('bridge.hello', 'hello');
/**
 * The id stands in the envelope and again in the payload. Here the extra fields go into the
 * payload, so a test can make the two ids differ.
 */
const opening = (requestId: string, target: object = { kind: 'web', url: 'https://a.test/' }, more?: object) =>
  envelope('page.open', requestId, { requestId, source: 'agent_tool', target, ...more });
const failure = (requestId: string, code: string) => ({ payload: { requestId, status: 'failed', code } });

/** Posts to the host page. Messages keep their order, so it has handled them all when the last mark has arrived. */
async function post(frame: Frame, ...messages: unknown[]) {
  const host = frame.page();
  await host.evaluate("marked = false; addEventListener('message', ({ data }) => (marked ||= data === 'mark'))");
  // Uses top instead of parent, because frames nested inside the chat post through here as well.
  await frame.evaluate((all) => all.forEach((message) => top?.postMessage(message, '*')), [...messages, 'mark']);
  await expect.poll(() => host.evaluate('marked')).toBe(true);
}

/** All that the host page has sent to the frame so far. */
async function repliesTo(frame: Frame) {
  // The mark takes the same way as the replies and therefore arrives after them, which is why the
  // last entry is cut off below.
  await frame.page().evaluate("frames[0].postMessage('mark', '*')");
  await expect.poll(() => frame.evaluate("heard.includes('mark')")).toBe(true);
  return (await heardBy(frame)).slice(0, -1);
}

async function frameAt(page: Page, url: string): Promise<Frame> {
  // A frame exists before its script has run, so this waits until the recording list is there.
  await expect.poll(() => page.frame({ url })?.evaluate('typeof heard')).toBe('object');
  return page.frame({ url }) as Frame;
}

async function bootedChat(page: Page): Promise<Frame> {
  await page.route('http://*.test/**', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: route.request().url().includes('host') ? PELPEL_HOST_HTML : LISTENER,
    }),
  );
  // Installed before the page loads, so that the host page's timeouts can be run down by hand.
  await page.clock.install();
  await page.goto('http://host.test/');
  // A boot without a usable address must do nothing, and a repeated one must not add a second
  // frame.
  await page.evaluate(CLIENT + hostCall('boot', 'no address') + hostCall('boot', CHAT) + hostCall('boot', CHAT));
  await expect(page.locator('iframe')).toHaveCount(1);
  return frameAt(page, CHAT);
}

const answer = (page: Page, requestId: unknown, result: object) =>
  page.evaluate(hostCall('resolve', requestId, result));

test('only the framed chat at its own origin is heard and told anything', async ({ page }) => {
  const chat = await bootedChat(page);
  const attempts = [hello, opening('1'), { type: 'shareChatClosePage' }];
  // Of these three only the hello counts: the first request comes before it, and the last uses a
  // channel that never introduced itself.
  await post(chat, opening('before the hello'), hello, { ...opening('1'), channelId: 'B' });
  expect(await repliesTo(chat)).toEqual([envelope('bridge.ready', 'hello', { targets: ['vantora', 'web'] })]);
  expect(await heardBy(page)).toMatchObject([{ type: 'bridge.hello' }]);

  // Even a frame from the chat's own origin isn't heard when it is nested inside the chat, so the
  // origin alone isn't enough.
  for (const src of ['http://chat.test/nested', 'http://evil.test/nested']) {
    await chat.evaluate(`document.body.append(Object.assign(document.createElement('iframe'), { src: '${src}' }))`);
    await post(await frameAt(page, src), ...attempts);
  }
  expect(await heardBy(page)).toEqual([]);

  await post(chat, { type: 'shareChatClosePage', channel: 'pelpel.page' }, opening('2'));
  expect(await heardBy(page)).toMatchObject([{ type: 'shareChatClosePage' }, { requestId: '2' }]);
  // Request 2 is still open when another origin takes over the frame. Neither its result nor the
  // report of the current route may reach the page that stands there now.
  await chat.goto('http://evil.test/');
  await post(chat, ...attempts);
  await answer(page, '2', { status: 'dispatched' });
  await page.evaluate(hostCall('reportEnvironment', { route: 'ClaimMain' }));
  expect(await repliesTo(chat)).toEqual([]);
  expect(await heardBy(page)).toEqual([]);
});

test('malformed and oversized messages never reach the client', async ({ page }) => {
  const chat = await bootedChat(page);
  await post(chat, hello);
  // Takes away the greeting on both sides, so that the lists compared below start empty.
  await Promise.all([repliesTo(chat), heardBy(page)]);

  // Posting a message copies an object that contains itself, but JSON can't write it, so the host
  // page can't simply turn it into text.
  const circle: Record<string, unknown> = {};
  circle['self'] = circle;
  // These get no reply at all: the envelope is wrong, its id is empty or has 129 characters, or
  // the payload is too large or can't be written as JSON.
  const ignored = [
    null,
    JSON.stringify(opening('text')),
    { ...opening('version'), version: '1' },
    { ...opening('namespace'), namespace: 'other' },
    opening(''),
    opening('x'.repeat(129)),
    opening('large', { kind: 'web', url: 'x'.repeat(8192) }),
    envelope('page.open', 'circle', circle),
    envelope('page.result', 'type', {}),
  ];
  // Here the envelope is sound and only the payload is wrong, so there is an id to send a failure
  // to. An offset of 10001 is refused, while 10000 passes below.
  const refused = [
    envelope('page.list', 'no record', []),
    ...[-1, 1.5, 10001, '1'].map((offset) => envelope('page.list', `offset ${offset}`, { offset })),
    envelope('page.list', 'query', { query: 'x'.repeat(201) }),
    opening('other id', undefined, { requestId: 'x' }),
    opening('source', undefined, { source: 'x' }),
    opening('both', { kind: 'vantora', entryRef: 'a', path: 'b' }),
    opening('neither', { kind: 'vantora' }),
    opening('url', { kind: 'web', url: 1 }),
  ];
  await post(chat, ...ignored, ...refused, envelope('page.list', 'sound', { offset: 10000, more: 1 }));
  // The lists must have the same length, which also proves that none of the ignored messages was
  // answered.
  expect(await repliesTo(chat)).toMatchObject(refused.map(({ requestId }) => failure(requestId, 'page.host_failed')));
  // The client gets a new id made by the host page, and the unknown field "more" has been dropped.
  expect(await heardBy(page)).toEqual([
    {
      channel: 'pelpel.page',
      type: 'page.list',
      requestId: expect.stringMatching(/^list-/),
      payload: { offset: 10000 },
    },
  ]);
});

test('a request reaches the client once, unless its outcome stayed open', async ({ page }) => {
  const chat = await bootedChat(page);
  const dispatched = { payload: { status: 'dispatched' } };
  const asked = async () => (await heardBy(page)).map(({ requestId }) => requestId);
  await post(chat, hello);
  await Promise.all([repliesTo(chat), heardBy(page)]);

  // The second message repeats the first and waits with it. The third uses the same id for another
  // target, so it is refused at once.
  await post(chat, opening('1'), opening('1'), opening('1', { kind: 'web', url: 'https://b.test/' }));
  await answer(page, '1', dispatched.payload);
  await post(chat, opening('1'));
  // The conflict comes first because it needn't wait for the client. Two results then go to the
  // waiting pair, and the third answers the repeat from memory, without asking the client again.
  expect(await repliesTo(chat)).toMatchObject([
    failure('1', 'page.request_conflict'),
    dispatched,
    dispatched,
    dispatched,
  ]);
  expect(await asked()).toEqual(['1']);

  await post(chat, opening('late'), opening('open'));
  await answer(page, 'open', { status: 'unknown' });
  // Lets the unanswered request run out of time. The client's result comes after that and is
  // dropped, so "late" gets just the one failure.
  await page.clock.fastForward(15000);
  await answer(page, 'late', dispatched.payload);
  expect(await repliesTo(chat)).toMatchObject([
    { payload: { status: 'unknown' } },
    failure('late', 'page.host_failed'),
  ]);
  await post(chat, opening('late'), opening('open'));
  // A timeout and an unknown result settle nothing, so the same ids may be asked again. Each
  // therefore appears twice, unlike "1" above.
  expect(await asked()).toEqual(['late', 'open', 'late', 'open']);

  // Three ids are already held: "1", "late" and "open". The requests numbered 0 to 252 bring them
  // to 256, so number 253 is the first one over the limit.
  await post(chat, ...Array.from({ length: 254 }, (_, index) => opening(`many ${index}`)));
  expect((await repliesTo(chat))[0]).toMatchObject(failure('many 253', 'page.request_limit'));
});

test('the client learns whether the page in the frame is the one that said hello', async ({ page }) => {
  await page.route('http://host.test/**', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: route.request().url().endsWith('/') ? PELPEL_HOST_HTML : 'How can I help?',
    }),
  );
  await page.goto('http://host.test/');
  await page.evaluate(CLIENT + hostCall('boot', 'http://host.test/chat/share'));
  // The framed page has loaded without a hello, hence false.
  await expect.poll(() => heardBy(page)).toMatchObject([{ type: 'frame.loaded', payload: false }]);
  const chat = page.frames()[1] as Frame;
  await post(chat, hello);
  await heardBy(page);
  // The hello came from the page before this one. It must not count for its successor, even though
  // frame and origin are the same.
  await chat.goto('http://host.test/policies/travel');
  await expect.poll(() => heardBy(page)).toMatchObject([{ type: 'frame.loaded', payload: false }]);
});
