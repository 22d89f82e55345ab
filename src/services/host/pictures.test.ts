/*
 * Checks the picture address on both platforms: the extension is added or cut to suit, an empty
 * name falls back, and a web address passes unchanged.
 */
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { getIconImageSource } from './pictures';

it.each([
  ['ios', 'ico_basic', 'ico_basic.png'],
  ['ios', 'ico_basic.png', 'ico_basic.png'],
  ['ios', '', 'ico_others.png'],
  ['ios', 'https://rides.test/logo', 'https://rides.test/logo'],
  ['android', 'ico_basic.png', 'ico_basic'],
  ['android', 'https://rides.test/logo.png', 'https://rides.test/logo.png'],
] as const)('asks a host on %s for "%s" as %s', (platform, name, uri) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(platform);
  expect(getIconImageSource(name)).toEqual({ uri });
});
