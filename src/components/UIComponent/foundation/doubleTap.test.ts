/*
 * Checks the stray tap rule on one run of presses, whose order matters because the module
 * remembers the last accepted press.
 */
import { expect, it } from 'vitest';
import { isStrayTap } from './doubleTap';

const tap = (name: string, timestamp: number, pageX = 160) =>
  isStrayTap({ currentTarget: name as never, nativeEvent: { pageX, pageY: 540, timestamp } });

it('takes no second tap for a control that the first one has uncovered', () => {
  expect([tap('save of the card', 0), tap('save of the card', 100), tap('save of the person', 200)]).toEqual([
    false,
    false,
    true,
  ]);
  // The stray tap at 200 was not remembered, so this one is measured from 100: 300 ms is no longer
  // quick.
  expect(tap('save of the person', 400)).toBe(false);
  // Only 50 ms later, but 100 points away.
  expect(tap('another button', 450, 260)).toBe(false);
});
