/*
 * Checks which addresses stay in the web view and which go to the system, with `Linking.openURL`
 * replaced so that nothing really opens.
 */
import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { loadsInPage } from './browsing';

it('leaves to the system what no web view can load, and never a script, inline data or a file', () => {
  const open = vi.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const links = ['tel:110', 'geo:31.2,121.5', 'chatapp://friends'];
  // The capitals in `JavaScript:` check that a scheme's letter case doesn't matter.
  const pages = ['https://a.test/', 'about:blank', 'blob:https://a.test/1', 'JavaScript:go()', 'data:,x', 'file:///x'];
  expect([...links, ...pages].filter((url) => loadsInPage({ url }))).toEqual(pages);
  // Also proves that none of the pages was opened outside.
  expect(open.mock.calls.flat()).toEqual(links);
});
