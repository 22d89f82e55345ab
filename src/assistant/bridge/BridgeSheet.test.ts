/*
 * Exercises `BridgeSheet` without drawing anything, against a real stack router and a mocked host
 * page. Scripts that the sheet emits run in a separate VM context whose `window` holds the mocks,
 * so a call of `host.boot` or `host.resolve` shows what the page would have been told. Messages
 * travel the other way through `hear`, signed with the key that the boot handed over. Screen
 * changes go through one `dispatch`, which replaces the router state and then notifies the sheet.
 * A test therefore has to boot its sheet before it can speak as the host page.
 */
import { StackActions, StackRouter, type StackNavigationState, type ParamListBase } from '@react-navigation/routers';
import { runInNewContext } from 'node:vm';
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';
import { Listeners } from '@/common/Listeners';
import { _HandleError_ } from '@/services/alerts';
import { getTmcSSOUrl } from '@/services/api/booking';
import { getMyAppList } from '@/services/api/home';
import { RequestFailure } from '@/services/http/RequestFailure';
import { stackScreenNames } from '@/services/navigation/names';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { createAssistantNavigation } from '../navigation';
import { BridgeSheet } from './BridgeSheet';

vi.mock('@/services/api/booking');
vi.mock('@/services/api/profile', () => ({
  // The delegate test depends on this switch being `Y`. The profile comes from an async function,
  // so its value is there only after a promise has settled.
  fetchProfileCode: async () => [
    { profile_code: 'company_interface', value: '{"disable_agent_document_booking":"Y"}' },
  ],
}));
vi.mock('@/services/api/home', () => ({
  getMyAppList: vi.fn(async () => ({ data: { allApps: [{ list: [{ key_value: 'approve' }] }] } })),
}));
vi.mock('@/services/alerts');

afterEach(() => {
  // The late sign-on test installs fake timers; left in place, they would stall the real waiting
  // in the tests after it.
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * `claim(1)` carries type 11 and id 1, the same values as `headerTypeId: 11` and `documentId: 1`
 * in the test of a page that is showing already.
 */
const claim = (id: number) => ({ kind: 'vantora', path: `claim-detail.html?type=11&id=${id}` });
/**
 * Names an entry by reference instead of by path; the test that opens it asks for the list first.
 */
const inbox = { kind: 'vantora', entryRef: 'entry_1_0' };
const signOn = { kind: 'vantora', path: 'white-page.html?platform=p&destination=d&line_id=5' };
/**
 * The address carries a `token` beside `x=1`, so that a test can check which of the two reaches
 * the chat.
 */
const signOnAnswer = { data: { data: { sso_type: 'url', url: 'https://sso.test/?token=t&x=1' } } };

/** An open sheet above the given screens, and a host page that notes what it is told. */
function openSheet(...screens: [name: string, params?: object][]) {
  const router = StackRouter({});
  const setup = { routeNames: [...stackScreenNames], routeParamList: {}, routeGetIdList: {} };
  const listeners = new Listeners();
  // The router begins with one route of its own, which lies beneath the given screens.
  let state = router.getInitialState(setup);
  function dispatch(action: object) {
    state = router.getStateForAction(state, action as never, setup) as StackNavigationState<ParamListBase>;
    // Notify after the state is replaced: the sheet reads the focused route from `stackState` as
    // soon as it is told.
    listeners.notify();
  }
  for (const screen of screens) dispatch(StackActions.push(...screen));

  const host = { boot: vi.fn(), resolve: vi.fn(), reportEnvironment: vi.fn() };
  const navigation = createAssistantNavigation({ stackState: () => state, dispatch, subscribe: listeners.subscribe });
  const sheet = new BridgeSheet(navigation, (script) => runInNewContext(script, { window: { __pelpelHost: host } }));
  // `start` returns the function that ends the sheet, so each test unsubscribes and disposes of
  // its adapter when it finishes.
  onTestFinished(sheet.start());
  sheet.open();
  sheet.setUrl('https://web.test/chat');
  // `boot` returns early without an address, so it has to follow `setUrl`.
  sheet.boot();

  // The key is the second argument of the boot call. Without it `hear` drops the message.
  const say = (message: object) => sheet.hear(JSON.stringify({ key: host.boot.mock.lastCall?.[1], ...message }));
  async function ask(type: string, requestId: string, payload: object) {
    await say({ channel: 'pelpel.page', type, requestId, payload });
    // `hear` settles after the answer has been passed on, so the last `resolve` call belongs to
    // this request as long as no other is answered in between.
    return host.resolve.mock.lastCall?.[1];
  }
  return {
    sheet,
    host,
    closePage: () => say({ type: 'shareChatClosePage' }),
    list: () => ask('page.list', 'list', {}),
    // The id stands both in the message and in its payload. Two calls that keep the default `r`
    // count as one request and its repeat.
    open: (target: object, requestId = 'r') => ask('page.open', requestId, { requestId, source: 'agent_tool', target }),
    back: (count = 1) => dispatch(StackActions.pop(count)),
    // Leaves out the route that the router began with.
    names: () => state.routes.slice(1).map(({ name }) => name),
  };
}

it('opens a page above the screens in work, also when one of its name lies beneath them', async () => {
  const { sheet, list, open, back, names } = openSheet(['ApprovalList'], ['ClaimMain', { documentId: 1 }]);
  await list();
  expect(await open(claim(2))).toEqual({ requestId: 'r', status: 'dispatched' });
  await open(inbox, 'second');
  expect(names()).toEqual(['ApprovalList', 'ClaimMain', 'ClaimMain', 'ApprovalList']);
  // This uncovers the claim that the chat opened. It shares the name `ClaimMain` with the return
  // route but not its key, so the sheet stays hidden until the second step back.
  back();
  expect(sheet.visible).toBe(false);
  back();
  expect(sheet).toMatchObject({ visible: true, returnRoute: undefined });
});

it('comes straight back when the page is showing already', async () => {
  const { sheet, open, names } = openSheet(['ClaimMain', { documentId: 1, headerTypeId: 11, Root: 'MyDocuments' }]);
  await open(claim(1));
  // Nothing was pushed, so no later step back could bring the sheet up. `openNative` therefore
  // checks for the return itself once it has noted the route.
  expect(names()).toEqual(['ClaimMain']);
  expect(sheet).toMatchObject({ visible: true, returnRoute: undefined });
});

it('loads the chat anew on the way back when the phone has ended it', async () => {
  const { sheet, open, back } = openSheet(['MyDocuments']);
  await open(claim(1));
  // Fails the chat while it is hidden behind the claim; the way back has to clear that failure.
  sheet.fail();
  back();
  expect(sheet).toMatchObject({ visible: true, failed: false, greeted: false });
});

it('gives the ball back when the screen to return to has been closed', async () => {
  const { sheet, open, back } = openSheet(['MyDocuments']);
  await open(claim(1));
  // Removes both the claim and `MyDocuments`, so the return route is no longer among the shown
  // screens and must be forgotten.
  back(2);
  expect(sheet).toMatchObject({ visible: false, returnRoute: undefined });
});

it('opens nothing for a sign-on that answers late, even while its repeat is under way', async () => {
  vi.useFakeTimers();
  // Keeps one resolver for each sign-on call: `answers[0]` belongs to the first request and
  // `answers[1]` to its repeat.
  const answers: ((answer: never) => void)[] = [];
  vi.mocked(getTmcSSOUrl).mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const { sheet, host, open } = openSheet();
  const first = open(signOn);
  await vi.advanceTimersByTimeAsync(15000);
  expect(await first).toMatchObject({ status: 'unknown', code: 'page.result_unknown' });
  // Destination and platform become arguments of their own, while the remaining query parameter
  // `line_id` is handed over as an object.
  expect(getTmcSSOUrl).toHaveBeenCalledWith('d', 'p', 'android', 1, { line_id: '5' });

  const repeat = open(signOn);
  // The first call answers after its request was given up. It must neither open a page nor settle
  // the repeat, which waits for its own answer.
  answers[0]?.(signOnAnswer as never);
  await vi.advanceTimersByTimeAsync(1);
  expect(sheet.embeddedPage).toBeUndefined();
  answers[1]?.(signOnAnswer as never);
  expect(await repeat).toMatchObject({ status: 'dispatched' });
  // The reported route has lost `token=t` and kept `x=1`. No web view runs here, so `loaded` stays
  // false.
  expect(host.reportEnvironment.mock.lastCall?.[0].embeddedView).toEqual({
    state: 'open',
    kind: 'web',
    title: expect.stringMatching(/External service|外部服务/),
    route: 'https://sso.test/?x=1',
    loaded: false,
  });
});

it('opens nothing once the user has closed the chat, but the page for which a chat closes itself', async () => {
  let answer: (answer: never) => void = () => {};
  vi.mocked(getTmcSSOUrl).mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  const { sheet, closePage, open, names } = openSheet();
  async function openDuring(leave: () => unknown) {
    sheet.open();
    // The source text of `leave` serves as request id, which gives the two ways of leaving
    // different ids.
    const pending = open(signOn, `${leave}`);
    // Leave only once the sign-on is under way, or the test would merely cover a chat that was
    // closed beforehand.
    await vi.waitFor(() => expect(getTmcSSOUrl).toHaveBeenCalled());
    await leave();
    answer(signOnAnswer as never);
    // Forget this call, or the wait in the next run would be met at once by the old one.
    vi.mocked(getTmcSSOUrl).mockClear();
    return [(await pending).status, sheet.embeddedPage !== undefined];
  }
  // The user's close counts even though the chat reports its own closing right after it.
  expect(await openDuring(() => [sheet.close(), closePage()])).toEqual(['failed', false]);
  expect(await open(claim(1))).toMatchObject({ status: 'failed', code: 'page.context_changed' });
  expect(names()).toEqual([]);

  expect(await openDuring(closePage)).toEqual(['dispatched', true]);
  await closePage();
  expect(sheet.embeddedPage).toBeDefined();
  // Closing itself once more hides the chat but leaves the embedded page, and the chat may still
  // open pages afterwards.
  sheet.open();
  await closePage();
  expect([sheet.visible, sheet.embeddedPage !== undefined]).toEqual([false, true]);
  expect(await open(claim(1))).toMatchObject({ status: 'dispatched' });
});

it('tells the user when the pages could not be listed, as the chat only hears of none', async () => {
  // Only the next call fails, which the chat sees as an empty list.
  vi.mocked(getMyAppList).mockRejectedValueOnce(new RequestFailure('network', 'No line'));
  expect(await openSheet().list()).toEqual({ candidates: [], nextOffset: null });
  expect(_HandleError_).toHaveBeenCalledOnce();
});

it('signs no delegate on while booking for others is switched off, also when that is only known late', async () => {
  // The store is shared by the tests and isn't reset here, so a sign-on test placed below this one
  // would run with the delegate still set.
  store.dispatch(updateUserDataAction({ agent_id: 4 }));
  expect(await openSheet().open(signOn)).toMatchObject({ status: 'unsupported', code: 'page.unsupported' });
  expect(getTmcSSOUrl).not.toHaveBeenCalled();
});

it('hears its host page alone, and boots another once the chat could not be reached', async () => {
  const { sheet, host } = openSheet();
  const [[, key] = []] = host.boot.mock.calls;
  const say = (type: string, own?: string) => sheet.hear(JSON.stringify({ key: own, channel: 'pelpel.page', type }));
  // One message has no key and the next a wrong one; neither may cause an answer or a failure.
  await say('page.list');
  await say('frame.failed', 'guessed');
  expect([host.resolve.mock.calls, sheet.failed]).toEqual([[], false]);

  await say('frame.failed', key);
  expect(sheet.failed).toBe(true);
  sheet.open();
  sheet.boot();
  expect(sheet.failed).toBe(false);
  expect(host.boot).toHaveBeenCalledTimes(2);
});

it('keeps a silent chat until the user tries again, and loads one again once a link has led to another site', async () => {
  const { sheet, host } = openSheet();
  const reopen = () => [sheet.close(), sheet.open(), sheet.boot()];
  const say = (type: string, payload?: boolean) =>
    sheet.hear(JSON.stringify({ key: host.boot.mock.lastCall?.[1], channel: 'pelpel.page', type, payload }));
  // The payload `false` says that the frame has loaded but its document hasn't said hello.
  await say('frame.loaded', false);
  reopen();
  expect(host.boot).toHaveBeenCalledOnce();
  expect(sheet.isSilent).toBe(true);
  sheet.reload();
  sheet.boot();
  expect(host.boot).toHaveBeenCalledTimes(2);

  await say('bridge.hello');
  reopen();
  expect(host.boot).toHaveBeenCalledTimes(2);
  // Once the frame has left the chat's site, closing and opening is enough to load it again,
  // without a call of `reload`.
  await say('frame.left', false);
  reopen();
  expect(host.boot).toHaveBeenCalledTimes(3);
});

it('boots once for each address, and starts afresh for another', () => {
  const { sheet, host } = openSheet();
  // `openSheet` has booted already, so this second call must do nothing.
  sheet.boot();
  sheet.setUrl('https://web.test/other');
  expect(sheet).toMatchObject({ mounted: false, visible: false });
  sheet.open();
  sheet.boot();
  expect(host.boot.mock.calls.map(([url]) => url)).toEqual(['https://web.test/chat', 'https://web.test/other']);
});
