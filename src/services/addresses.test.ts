/*
 * Checks that values stay within their part of an address, and which links count as fit for the
 * system.
 */
import { expect, it } from 'vitest';
import { buildAddress, encodedPath, isSystemLink, isUnsafeLink, withQuery } from './addresses';

it('keeps every value in its place', () => {
  expect(encodedPath`claims/${'../1?x'}/${2}`).toBe('claims/..%2F1%3Fx/2');
  expect(buildAddress('https://host/', '/a', { q: 'a&b=c', ids: [1, 2], zero: 0, none: undefined })).toBe(
    'https://host/a?q=a%26b%3Dc&ids=1&ids=2&zero=0',
  );
});

// Only what follows the last "#" decides between "?" and "&": in the second case the earlier
// "?x=1" doesn't count for the route.
it.each([
  ['https://host/a?x=1', 'https://host/a?x=1&id=2'],
  ['https://host/a?x=1#/page', 'https://host/a?x=1#/page?id=2'],
  ['https://host/a#/page?y=1', 'https://host/a#/page?y=1&id=2'],
])('adds a query to %s', (address, expected) => {
  expect(withQuery(address, { id: 2 })).toBe(expected);
});

it('a link for the system may name another app, but no script, data or file, however it is spelt', () => {
  const sound = ['https://a.test', 'tel:123', 'maps-app://here'];
  const unsafe = ['JavaScript:x()', ' javascript:x()', 'java\tscript:x()', 'data:text/html,x', 'file:///a'];
  // Without a scheme at the very start these are in neither list, though two contain "data".
  const names = ['/a', 'data.pdf', 'files/data:1.png'];
  expect([...sound, ...unsafe, ...names].filter(isSystemLink)).toEqual(sound);
  expect([...sound, ...unsafe, ...names].filter(isUnsafeLink)).toEqual(unsafe);
});
