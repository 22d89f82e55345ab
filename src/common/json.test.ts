/*
 * Pins down how outside data is read: broken or mistyped input ends in an empty list, an empty
 * record, undefined or a fallback.
 */
import { expect, test } from 'vitest';
import { extractFormattedData } from './answerShape';
import { asList, asNumber, asRecord, sameId, valueOnPath } from './json';

test('lists and records are read from JSON text too, and anything broken counts as empty', () => {
  expect([asList('[1]'), asList([2]), asList('{}'), asList('[1'), asList(null)]).toEqual([[1], [2], [], [], []]);
  expect([asRecord('{"a":1}'), asRecord('[1]'), asRecord('null'), asRecord('{')]).toEqual([{ a: 1 }, {}, {}, {}]);
});

test('only finite decimals are numbers', () => {
  expect([' 7 ', '-.5', '1e3', 0].map(asNumber)).toEqual([7, -0.5, 1000, 0]);
  // Number() alone would read '' as 0, '0x10' as 16 and true as 1, so the pattern and the type
  // check must come first.
  for (const value of ['', '12abc', '0x10', 'Infinity', NaN, true, [1], null]) expect(asNumber(value)).toBeUndefined();
});

test('ids match across number and text, but two missing ids do not', () => {
  // A missing id becomes the empty text, which sameId refuses, while 0 becomes '0' and still
  // counts as an id.
  expect([sameId(12, '12'), sameId(0, 0), sameId(undefined, undefined), sameId(null, '')]).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test('a path steps through JSON texts only when asked, and never into inherited members', () => {
  expect(valueOnPath({ a: { b: [10, 20] } }, '/a//b/1')).toBe(20);
  // The text under a is parsed to reach b, but the final '[1]' stays a text.
  expect(valueOnPath({ a: '{"b":"[1]"}' }, 'a/b', true)).toBe('[1]');
  expect(valueOnPath({ a: '{"b":1}' }, 'a/b')).toBeUndefined();
  expect(valueOnPath({}, 'constructor')).toBeUndefined();
});

test('an answer of the wrong shape gives the fallback, or fails with it', () => {
  expect(extractFormattedData('A', { data: [1, { a: 1 }, null, [2]] }, null, ['', 'data'])).toEqual([{ a: 1 }]);
  expect(extractFormattedData('O', [{ a: 1 }], null, ['0'])).toBeNull();
  expect(() => extractFormattedData('O', [], 'Unexpected')).toThrow('Unexpected');
});
