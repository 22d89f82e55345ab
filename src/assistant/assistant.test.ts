/*
 * Pins down two pure parts of the assistant: which chat address is built from which inputs, and
 * where the ball comes to rest.
 */
import { expect, it } from 'vitest';
import { settle, undock } from './ball/docking';
import { getAiHelperEntry } from './entry';

/**
 * A complete set of inputs; each case replaces only what it tests. The doubled slash ends up
 * single in the address.
 */
const inputs = {
  config: {},
  configLoaded: true,
  bridgeEnabled: true,
  baseUrl: 'https://web.test//',
  apiServer: 'https://api.test/',
  token: 'a&b',
  userId: 7,
  companyId: 1,
  locale: '',
};
/**
 * customUid joins company 1 and user 7, and the token's ampersand is escaped so that it can't
 * begin a new parameter.
 */
const chatPage =
  'https://web.test/webfront/chat/share?customUid=1_7&authToken=a%26b&client_platform=h5&api_server=https%3A%2F%2Fapi.test%2F&locale=zh_CN';
const own = (ai_helper_url: string) => ({ config: { ai_helper_url } });

// The plus in the shareId is read as a space and written back as %20. An incomplete escape yields
// no entry, and neither does a shareId behind the hash, which belongs to the fragment.
it.each([
  [{}, { url: chatPage, usePelpel: true }],
  [{ bridgeEnabled: false }, { url: chatPage, usePelpel: false }],
  [
    own('https://own.test/s?shareId=ab%20c+d#x'),
    { url: `${chatPage}&shareId=ab%20c%20d&chat_server=https%3A%2F%2Fown.test`, usePelpel: false },
  ],
  [own('https://own.test/s?shareId=%E0%A4'), undefined],
  [own('https://own.test/s#?shareId=a'), undefined],
  [{ configLoaded: false }, undefined],
  [{ companyId: undefined }, undefined],
])('entry for %j', (change, entry) => {
  expect(getAiHelperEntry({ ...inputs, ...change })).toEqual(entry);
});

// The lowest place is 844 - 72 - 64 = 708. At x 310 the ball is past 390 - 12 - 72 = 306 and docks
// right; brought out, it stands at 390 - 72 - 20 = 298.
it('docks the ball at an edge, keeps it on the screen and brings it out again', () => {
  const room = { width: 390, height: 844, ballSize: 72 };
  expect(settle({ x: 5, y: 10 }, room)).toEqual({ x: -36, y: 32, docked: true });
  expect(settle({ x: 100, y: 900 }, room)).toEqual({ x: 100, y: 708, docked: false });
  expect(undock(settle({ x: 310, y: 400 }, room), room)).toEqual({ x: 298, y: 400, docked: false });
});
