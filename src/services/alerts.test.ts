import { Alert, AppState, Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { beginOpening } from '@/common/opening';
import { nextTask } from '@/common/promises';
import { _HandleError_, confirm, notice, endUnseenAlert } from './alerts';

const alert = vi.spyOn(Alert, 'alert');
const shown = () => alert.mock.calls.map(([title]) => title);
const lastButton = () => alert.mock.lastCall?.[2]?.at(-1);

beforeEach(beginOpening);

it('shows one alert after another, whoever asks, and again when a double tap has closed it', async () => {
  vi.useFakeTimers();
  const steps: string[] = [];
  void notice({ title: '2 done' }).then((pressed) => steps.push(`count ${pressed}`));
  _HandleError_('No network', '', undefined, () => steps.push('left'));
  void confirm({ title: 'Try again?' }).then((agreed) => steps.push(`again ${agreed}`));
  alert.mock.lastCall?.[3]?.onDismiss?.();
  expect(shown()).toEqual(['2 done', '2 done']);
  vi.runAllTimers();
  vi.useRealTimers();
  alert.mock.lastCall?.[3]?.onDismiss?.();
  expect(shown()).toEqual(['2 done', '2 done', 'No network']);
  lastButton()?.onPress?.();
  lastButton()?.onPress?.();
  await vi.waitFor(() => expect(steps).toEqual(['count false', 'left', 'again true']));
});

it('asks the same once', async () => {
  void confirm({ title: 'Delete?' });
  expect(await confirm({ title: 'Delete?' })).toBe(false);
  expect(shown()).toEqual(['Delete?']);
});

it.each([
  ['The receipts may have been grouped, but this could not be checked.', 'in the message'],
  ['票据可能已合并，但暂时无法确认，请稍后再试。', 'in the message'],
  ['Changed:\nAmount', 'in the message'],
  ['Network is not available', 'as the title'],
])('Android, which would cut a long title, shows "%s" %s', (title, place) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  void notice({ title, message: 'Look' });
  const expected = place === 'as the title' ? [title, 'Look'] : ['', `${title}\n\nLook`];
  expect(alert.mock.lastCall?.slice(0, 2)).toEqual(expected);
});

it('keeps what comes while another app is in front', () => {
  const state = vi.spyOn(AppState, 'currentState', 'get').mockReturnValue('background');
  void notice({ title: 'Refused' });
  expect(shown()).toEqual([]);
  state.mockReturnValue('active');
  void notice({ title: 'No network' });
  expect(shown()).toEqual(['Refused']);
});

it('hears no answer that was left over from an earlier opening', async () => {
  const answered = vi.fn();
  void confirm({ title: 'Delete?' }).then(answered);
  beginOpening();
  void confirm({ title: 'Leave?' });
  alert.mock.calls[0]?.[2]?.at(-1)?.onPress?.();
  await nextTask();
  expect(answered).not.toHaveBeenCalled();
  expect(shown()).toEqual(['Delete?', 'Leave?']);
});

it('goes on after an alert that the phone has lost, and not before one could appear', async () => {
  vi.useFakeTimers();
  const lost = confirm({ title: 'Delete?' });
  _HandleError_('No network');
  // A busy client hears late of a finger that was quicker than the alert.
  vi.setSystemTime(Date.now() + 2000);
  endUnseenAlert();
  expect(shown()).toEqual(['Delete?']);
  vi.advanceTimersByTime(2000);
  endUnseenAlert();
  expect(shown()).toEqual(['Delete?', 'No network']);
  expect(await lost).toBe(false);
  vi.useRealTimers();
});
