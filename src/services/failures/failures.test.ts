/*
 * Checks which alert a failed request brings up, and what else it sets off: a sign-out, a password
 * reset or an error report. `answered` builds a failure, `_NetworkError_` or its titled twin takes
 * it, and `shown` reads the outcome back from the spied `Alert.alert` as pairs of title and
 * message. A network alert that is still open swallows the next one, so a test that expects
 * another has to `press` first.
 */
import { Alert } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { beginOpening } from '@/common/opening';
import { nextTask } from '@/common/promises';
import { t } from '@/i18n';
import { _NetworkError_, _NetworkErrorWithTitle_, isChangedMeanwhile } from '.';
import { uploadMiniapiError } from '../api/diagnostics';
import { Analytics, ReactActionHandler } from '../host/nativeModules';
import { RequestFailure, type FailedResponse } from '../http/RequestFailure';

// The upload fails whenever it is called, so a rejection that `reportServerError` left uncaught
// would surface here instead of being dropped.
vi.mock('../api/diagnostics', () => ({ uploadMiniapiError: vi.fn(() => Promise.reject(new Error('down too'))) }));

const alert = vi.spyOn(Alert, 'alert');
/**
 * Presses the last button of the latest alert, or does nothing when there is none. The wait lets
 * promises behind the button settle: `forceLogout` runs only after `confirm` has resolved.
 */
async function press() {
  alert.mock.lastCall?.[2]?.at(-1)?.onPress?.();
  await nextTask();
}
const shown = () => alert.mock.calls.map(([title, message]) => [title, message]);

function answered(status: number, data: unknown = {}, rest: Partial<FailedResponse> = {}) {
  const response = { status, data, headers: {}, url: 'https://host/api/x?locale=en', request: {}, ...rest };
  return new RequestFailure('answered', 'failed', response);
}

beforeEach(beginOpening);

describe('showing a failure', () => {
  const network = new RequestFailure('network', '');
  const outdated = t('MSG.ErrorNeedRefresh');
  const declined = t('Failure.declined', { status: 404 });
  const timeout = new RequestFailure('timeout', '');

  // Each row gives the failure, then the alerts without and with the caller's title 'Mine'. An
  // empty `detail` is passed over, so `error` supplies 'E', as the heading or as the message under
  // 'Mine'. A 504 with only `message` gets the general text, because that field is not among the
  // reasons read.
  it.each([
    ['no failure', undefined, [], []],
    ['a reason', answered(400, { detail: '', error: 'E', resMsg: 'M' }), [['E', '']], [['Mine', 'E']]],
    ['only a resMsg', answered(404, { resMsg: 'M' }), [['M', '']], [['Mine', 'M']]],
    ['"changed meanwhile"', answered(400, { title: 'Error_Need_Refresh' }), [[outdated, '']], [['Mine', outdated]]],
    ['the same as a code', answered(400, { resCode: 13 }), [[outdated, '']], [['Mine', outdated]]],
    ['no reason', answered(404), [[declined, '']], [['Mine', declined]]],
    ['a gateway', answered(502, '<html>'), [[t('MSG.ServerError'), '']], [['Mine', t('MSG.ServerError')]]],
    ['its JSON', answered(504, { message: 'M' }), [[t('MSG.ServerError'), '']], [['Mine', t('MSG.ServerError')]]],
    ['a 500', answered(500), [[t('MSG.ServerError'), '500 - /api/x?locale=en']], [[t('MSG.ServerError'), '']]],
    ['no network', network, [[t('HUD.NetworkIsNotAvailable'), '']], [[t('HUD.NetworkIsNotAvailable'), '']]],
    ['a time-out', timeout, [[t('HUD.TimeoutExceeded'), '']], [[t('HUD.TimeoutExceeded'), '']]],
    ['any other error', new Error('Oops'), [['', 'Oops']], [['Mine', 'Oops']]],
  ])('%s', async (_, failure, plain, titled) => {
    _NetworkError_(failure);
    expect(shown()).toEqual(plain);
    expect(ReactActionHandler.handleHUD).toHaveBeenCalledWith('hide', '', -1);
    // The first alert must be closed, or the second network failure would go unsaid.
    await press();
    alert.mockClear();
    _NetworkErrorWithTitle_('Mine', failure);
    expect(shown()).toEqual(titled);
  });

  it('tells once that the line was lost under several requests, and again after the next try', async () => {
    const leave = vi.fn();
    for (const onPress of [leave, undefined]) _NetworkError_(network, onPress);
    expect(alert).toHaveBeenCalledOnce();
    await press();
    expect(leave).toHaveBeenCalledOnce();
    _NetworkError_(network);
    expect(alert).toHaveBeenCalledTimes(2);
  });

  it.each([
    [401, 'forceLogout'],
    [412, 'passwordExpired'],
  ] as const)('shows a %i even when asked to be silent, and calls %s only from its button', async (status, call) => {
    // The first two stay silent because `show` is false; 401 and 412 are handled before that flag
    // is looked at.
    for (const failure of [network, answered(400, { detail: 'D' }), answered(status)]) {
      _NetworkError_(failure, undefined, false);
    }
    expect(alert).toHaveBeenCalledOnce();
    expect(ReactActionHandler[call]).not.toHaveBeenCalled();
    await press();
    expect(ReactActionHandler[call]).toHaveBeenCalledOnce();
  });

  it('reports a 500 with its trace id and without any password', () => {
    // Names ending in "password" are dropped at every depth, even within JSON text: `input` is
    // parsed, emptied and written back as '{}'.
    const data = { old_password: 'a', users: [{ name: 'n', newPassword: 'b' }], input: '{"password":"c"}' };
    const request = { data, params: { pay_password: 'd', locale: 'en' } };
    const url = 'https://host/api/x?pay_password=d&locale=en';
    _NetworkError_(answered(500, {}, { headers: { 'x-vantora-trace-id': 'abc' }, url, request }));

    const report = expect.objectContaining({
      trace_id: 'Trace ID: abc',
      request_url: 'https://host/api/x?locale=en',
      data: '{"users":[{"name":"n"}],"input":"{}"}',
      params: '{"locale":"en"}',
    });
    expect(uploadMiniapiError).toHaveBeenCalledWith(report);
    expect(Analytics?.logEvent).toHaveBeenCalledWith('network_error_500', report);
    expect(shown()).toEqual([[t('MSG.ServerError'), 'Trace ID: abc\n500 - /api/x?locale=en']]);
  });
});

it('tells "changed meanwhile" by code or title', () => {
  // Code or title alone is enough; 14 shows that status 400 by itself is not.
  const bodies = [{ resCode: 13 }, { title: 'Error_Need_Refresh' }, { resCode: 14 }];
  expect(bodies.map((body) => isChangedMeanwhile(answered(400, body)))).toEqual([true, true, false]);
});
