/*
 * Checks that `locate` settles without a position when the phone's fix never comes.
 */
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { locate } from './location';
import { ReactActionHandler } from './nativeModules';

vi.mock('./nativeModules', () => ({
  ReactActionHandler: { handleHUD: vi.fn() },
  LocationServices: { checkPermission: async () => 'granted', getCurrentPosition: () => new Promise(() => {}) },
}));

it('goes on without the position when the host never answers', async () => {
  vi.useFakeTimers();
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const located = locate(true);
  // Twenty seconds exceed the 15-second limit in `takeFix`.
  await vi.advanceTimersByTimeAsync(20_000);
  // The race makes a stuck `locate` fail the comparison instead of hanging the test.
  expect(await Promise.race([located, Promise.resolve('still waiting')])).toEqual({});
  expect(ReactActionHandler.handleHUD).toHaveBeenLastCalledWith('hide', '', -1);
});
