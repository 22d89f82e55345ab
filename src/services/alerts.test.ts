/*
 * Plays a user who answers the system's alerts, by calling the handlers that were passed to a
 * spied `Alert.alert`, and checks what is shown and what the callers learn.
 */
import { Alert, Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { beginOpening } from '@/common/opening';
import { nextTask } from '@/common/promises';
import { _HandleError_, confirm, notice } from './alerts';

/**
 * Hoisted above the imports, because `alerts` registers its listener while it loads and the spy
 * must be there first.
 */
const listen = await vi.hoisted(async () => vi.spyOn((await import('react-native')).AppState, 'addEventListener'));
const returnToApp = listen.mock.lastCall?.[1];
const alert = vi.spyOn(Alert, 'alert');
const shown = () => alert.mock.calls.map(([title]) => title);
const lastButton = () => alert.mock.lastCall?.[2]?.at(-1);
/**
 * Moves the clock before dismissing, since `choose` compares the time passed with 300 ms: 100
 * reopens the alert, 300 closes it.
 */
const tapBeside = (afterMs: number) => {
  vi.setSystemTime(Date.now() + afterMs);
  alert.mock.lastCall?.[3]?.onDismiss?.();
};

// A new opening forgets the texts that are up, which would otherwise keep the next test from
// showing them.
beforeEach(beginOpening);
afterEach(() => void vi.useRealTimers());

// The title alone identifies an alert, so "No network" without its message counts as the same. The
// repeated question resolves to false at once.
it('shows a text once while it is up, and again after its answer or after a look at another app', async () => {
  const answer = confirm({ title: 'Delete?' });
  expect(await confirm({ title: 'Delete?' })).toBe(false);
  lastButton()?.onPress?.();
  expect(await answer).toBe(true);
  _HandleError_('No network', 'It may have arrived');
  _HandleError_('No network');
  expect(shown()).toEqual(['Delete?', 'No network']);
  returnToApp?.('active');
  _HandleError_('No network');
  void confirm({ title: 'Delete?' });
  expect(shown()).toEqual(['Delete?', 'No network', 'No network', 'Delete?']);
});

it('runs what a press leads to, and nothing after a tap outside', async () => {
  const press = vi.fn();
  _HandleError_('Refused', '', 'Leave', press);
  tapBeside(300);
  await nextTask();
  expect(press).not.toHaveBeenCalled();
  _HandleError_('Refused', '', 'Leave', press);
  lastButton()?.onPress?.();
  await nextTask();
  expect(press).toHaveBeenCalledOnce();
});

// Only the first showing is forgiven a quick tap. The second tap on "Withdraw?" comes just as fast
// but counts as a no.
it('asks once more when the second half of a double tap has closed the question', async () => {
  const answer = confirm({ title: 'Submit?' });
  tapBeside(100);
  lastButton()?.onPress?.();
  expect(await answer).toBe(true);
  const refused = confirm({ title: 'Withdraw?' });
  tapBeside(100);
  tapBeside(100);
  expect(await refused).toBe(false);
  expect(shown()).toEqual(['Submit?', 'Submit?', 'Withdraw?', 'Withdraw?']);
});

it('shows a title alone as the message on Android, which would cut it', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  void notice({ title: 'The receipts may have been grouped, but this could not be checked.' });
  void notice({ title: 'Refused', message: 'Closed' });
  expect(alert.mock.calls.map(([title]) => title)).toEqual(['', 'Refused']);
});

// The press does settle the inner promise, but `withinOpening` keeps the answer from a caller of
// the earlier opening.
it('hears no answer that was left over from an earlier opening', async () => {
  const answered = vi.fn();
  void confirm({ title: 'Delete?' }).then(answered);
  beginOpening();
  lastButton()?.onPress?.();
  await nextTask();
  expect(answered).not.toHaveBeenCalled();
});
