/*
 * Checks `send` from the press to what the user sees, with the real HTTP client on top of a
 * scripted transport. `play` queues the server's replies and the user's answers to alerts, and its
 * `press` sends through one screen object, so that double taps and loss of focus can be tried. The
 * tests then compare the outcome that `send` returns with the alerts shown and the requests made.
 */
import { Alert } from 'react-native';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { SensitiveWordCheck } from '@contract/api/approval';
import type { HttpRequest } from '@contract/server';
import { t, translations } from '@/i18n';
import { readFirst, send, type Sending, type SensitiveDecision } from '.';
import { endEditing } from '../endEditing';
import { ReactActionHandler } from '../host/nativeModules';
import { createAjaxWrapper } from '../http/createAjaxWrapper';
import { RequestFailure } from '../http/RequestFailure';
import type { Transport } from '../http/transport';
import { countUnanswered } from './unanswered';

vi.mock('../api/diagnostics', () => ({ uploadMiniapiError: vi.fn(async () => {}) }));

// The literal English texts and button labels below depend on this language.
translations.setLanguage('en_US');
const alert = vi.spyOn(Alert, 'alert');
/**
 * Title and message of each alert so far, in order, questions included.
 */
const shown = () => alert.mock.calls.map(([title, message]) => [title, message]);

type Body = SensitiveWordCheck & { blocked?: string };
type Reply = [status: number, body: unknown] | RequestFailure;

// `play` moves the clock with `setSystemTime`, which would otherwise stay mocked for the next
// test.
afterEach(() => void vi.useRealTimers());

/**
 * Plays the server's replies, through the real HTTP client, and the user's presses, a second after each question; no
 * press is a tap outside.
 */
function play(replies: Reply[], presses: string[] = [], allows?: HttpRequest['allows']) {
  // Answers an alert at once, with the next label from `presses`. With no label left, or one that
  // no button has, it calls `onDismiss` instead, as a tap outside would.
  alert.mockImplementation((_title, _message, buttons, options) => {
    vi.setSystemTime(Date.now() + 1000);
    const press = presses.shift();
    (buttons?.find(({ text }) => text === press)?.onPress ?? options?.onDismiss)?.();
  });
  const transport = async () => {
    // Once the queue is empty each request succeeds with an empty body. That is why a second press
    // in a test can end well without a reply of its own.
    const reply = replies.shift() ?? [200, ''];
    if (reply instanceof Error) throw reply;
    return { status: reply[0], data: reply[1], headers: {} };
  };
  const ajax = createAjaxWrapper({ baseUrl: 'https://host/', transport: transport as Transport }).getAjax();
  // The token isn't put into the HTTP request; the tests read it from the mock's recorded calls.
  const request = vi.fn((_token?: string) => ajax<Body>({ method: 'POST', url: 'save', allows }));
  const screen = { isFocused: () => true };
  // All presses of one `play` share `screen`, by which `send` tells that something is already
  // under way. `stop` and `sensitive` look at the same body, so a reply chooses its case by the
  // fields it has.
  const press = (more?: Pick<Sending<unknown, string>, 'ask' | 'followsUp' | 'isReplaceable'>) =>
    send(screen, { busy: 'Busy', request, stop: (body) => body?.blocked, sensitive: (body) => body, ...more });
  return { request, press, screen };
}

/**
 * The line break puts white space before the doctype, and the answer must still be recognised as a
 * page.
 */
const PAGE = '\n<!doctype html><title>Hotel Wi-Fi</title>';
const unreadable = [t('Failure.unreadable'), t('Failure.checkNetwork')];
const unsure = t('Failure.mayHaveArrived');

describe('what the user learns of an answer', () => {
  it.each<[string, Reply, unknown[], HttpRequest['allows']?]>([
    ['a web page', [200, PAGE], unreadable],
    ['a web page where any text would do', [200, PAGE], unreadable, 'text'],
    ['a text where the body is read', [200, 'Please sign in'], unreadable],
    ['a status without a reason', [413, ''], ["The server didn't accept this (413)", '']],
    ['a status with a page', [403, PAGE], ["The server didn't accept this (403)", '']],
    ['a refusal', [200, { resCode: 1, resMsg: 'Closed' }], ['Closed', '']],
    ['a refusal without a reason', [200, { resCode: 1 }], [t('MSG.ServerError'), '']],
    [
      'an expired sign-in',
      [401, ''],
      [t('MSG.LoginInExpired'), `${t('MSG.PleaseReLogin')}\n${t('MSG.AllUnsavedChangesWillLost')}`],
    ],
    ['an expired password', [412, ''], [t('MSG.PasswordExpired'), t('MSG.PleaseResetPassword')]],
    ['an error of the server', [500, ''], [t('MSG.ServerError'), expect.stringContaining('500 - /save')]],
    ['a gateway', [502, PAGE], [t('MSG.ServerError'), unsure]],
    ['a lost line', new RequestFailure('network', ''), [t('HUD.NetworkIsNotAvailable'), unsure]],
    ['a time-out', new RequestFailure('timeout', ''), [t('HUD.TimeoutExceeded'), unsure]],
  ])('%s is a failure, after which a second try can be made', async (_name, reply, told, allows) => {
    const { press, request } = play([reply], [], allows);
    // `toEqual` also shows that the outcome carries no `stop` and no `finding`.
    expect(await press()).toEqual({ done: false, failure: expect.any(RequestFailure) });
    expect(shown()).toEqual([told]);
    expect(request).toHaveBeenCalledOnce();
    expect(ReactActionHandler.handleHUD).toHaveBeenLastCalledWith('hide', '', -1);
    // The queue is empty now, so this press succeeds, provided that the failure has released the
    // screen.
    expect(await press()).toMatchObject({ done: true });
  });

  // The same lost line as in the table above, but `readFirst` marks the failure as one of reading,
  // so the remark that it may have arrived is left out.
  it('nothing has arrived when what the request builds on could not be read', async () => {
    const request = () => readFirst(Promise.reject(new RequestFailure('network', '')));
    expect(await send({ isFocused: () => true }, { busy: false, request })).toMatchObject({ done: false });
    expect(shown()).toEqual([[t('HUD.NetworkIsNotAvailable'), '']]);
  });

  it.each<[Reply, HttpRequest['allows']?]>([
    [[204, '']],
    [[200, null]],
    [[200, { resMsg: 'Saved' }]],
    [[200, { resCode: 200000 }]],
    [[200, 'OK'], 'text'],
    [[200, PAGE], 'page'],
  ])('%j is a success', async (reply, allows) => {
    expect(await play([reply], [], allows).press()).toMatchObject({
      done: true,
      answer: { status: expect.anything() },
    });
    expect(alert).not.toHaveBeenCalled();
  });

  // Code 1 makes the client reject, while 200000 lets the body through as an answer. `send` looks
  // for a `stop` on both paths, before any failure is shown.
  it.each([200000, 1])('what has held it back is left to the screen, under the code %i too', async (resCode) => {
    expect(await play([[200, { resCode, blocked: 'Frozen' }]]).press()).toEqual({ done: false, stop: 'Frozen' });
    expect(alert).not.toHaveBeenCalled();
  });
});

it('sends once for a double tap, not after a "no", and from a screen that has left only what follows up', async () => {
  const { press, request, screen } = play([], ['Cancel', 'Confirm', 'Confirm']);
  expect(await press({ ask: { title: 'Sure?' } })).toEqual({ done: false });
  // The first tap is confirmed and sends. The second comes while that one is under way and is
  // dropped, though it asks nothing itself.
  const taps = await Promise.all([press({ ask: { title: 'Sure?' } }), press()]);
  expect(taps.map(({ done }) => done)).toEqual([true, false]);
  screen.isFocused = () => false;
  await press();
  expect(request).toHaveBeenCalledOnce();
  expect(await press({ followsUp: true })).toMatchObject({ done: true });
});

// The two booleans are the expected notes for an ordinary request and for one with
// `isReplaceable`. That option silences the lost line alone: a changed or missing document has to
// be read again in either case, and a plain refusal in neither.
it.each<[string, Reply, boolean, boolean]>([
  ['a lost line', new RequestFailure('network', ''), true, false],
  ['a document changed meanwhile', [200, { resCode: 13 }], true, true],
  ['a missing document', [404, ''], true, true],
  ['a refusal', [403, ''], false, false],
])('whether screens read again after %s', async (_name, reply, asUsual, ofDraft) => {
  const notes = async (isReplaceable: boolean) => {
    const before = countUnanswered();
    await play([reply]).press({ isReplaceable });
    return countUnanswered() > before;
  };
  expect([await notes(false), await notes(true)]).toEqual([asUsual, ofDraft]);
});

it('closes the keyboard before it sends, since what is typed later would be lost', async () => {
  const { press, request } = play([]);
  request.mockImplementation(async () => {
    // Checked inside the request, since a check after the press would also pass if the keyboard
    // closed too late. `send` catches an error thrown here, so it is the `done: true` below that
    // brings it to light.
    expect(endEditing).toHaveBeenCalledOnce();
    return { status: 200, data: {}, headers: {} };
  });
  expect(await press()).toMatchObject({ done: true });
});

describe('the sensitive-word check', () => {
  // The empty word in the default list shows what becomes of blanks in the message and in the
  // finding.
  const found = (decision: SensitiveDecision, token?: string, matched_words = ['gift', '', 'cash']): Reply => [
    200,
    { approval_sensitive_result: { decision, matched_words }, confirmation_token: token },
  ];

  // Without matched words even WARNING and BLOCKED let the request pass.
  it.each([[found('APPROVED')], [found('WARNING', 'token', [])], [found('BLOCKED', undefined, [])]])(
    'passes without asking: %j',
    async (reply) => {
      expect(await play([reply]).press()).toMatchObject({ done: true });
      expect(alert).not.toHaveBeenCalled();
    },
  );

  it('sends again with the token of each warning', async () => {
    // Two warnings make three requests: the first without a token, the second with 'one', the
    // third with 'two'. The third meets the empty queue and succeeds.
    const replies = [found('WARNING', 'one'), found('WARNING', 'two')];
    const { request, press } = play(replies, ['Submit Anyway', 'Submit Anyway']);
    expect(await press()).toMatchObject({ done: true });
    expect(request.mock.calls.flat()).toEqual([undefined, 'one', 'two']);
    const [, message, buttons] = alert.mock.calls[0] ?? [];
    expect(message).toBe('Comment contains sensitive words: 【gift】,【cash】');
    expect(buttons?.map(({ style }) => style)).toEqual(['cancel', undefined]);
  });

  it('offers no way past a block, and hands over the words without the token', async () => {
    // The finding keeps the empty word that the alert's message leaves out. The reply's token is
    // not passed on, so the screen can't use it to overrule the block.
    expect(await play([found('BLOCKED', 'token')], ['Cancel']).press()).toEqual({
      done: false,
      finding: { matchedWords: ['gift', '', 'cash'], decision: 'BLOCKED' },
    });
    expect(alert.mock.calls[0]?.[2]).toHaveLength(1);
  });

  it('ends when the alert is dismissed, and fails when the second request is refused', async () => {
    // No press is queued, so the alert is dismissed. That counts as a "no": there is neither a
    // finding nor a failure.
    expect(await play([found('WARNING', 'token')]).press()).toEqual({ done: false });
    const refused = play([found('WARNING', 'token'), [200, { resCode: 1, resMsg: 'Closed' }]], ['Submit Anyway']);
    expect(await refused.press()).toMatchObject({ done: false });
    // The last alert is compared, because the warning itself was shown before it.
    expect(shown().at(-1)).toEqual(['Closed', '']);
  });
});
