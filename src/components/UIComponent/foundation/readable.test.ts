/*
 * Pins down when `readable` darkens a text colour, how far it goes and when it gives the colour
 * back untouched.
 */
import { colord } from 'colord';
import { expect, it } from 'vitest';
import { readable } from './readable';

it('darkens a pale colour just enough for its ground, and keeps its hue', () => {
  const shade = colord(readable('#FF9800', '#FFF3E5'));
  expect(shade.contrast('#FFF3E5')).toBeGreaterThanOrEqual(4.5);
  // The upper bound catches a darkening that overshoots.
  expect(shade.contrast('#FFF3E5')).toBeLessThan(5.5);
  // A precision of -1 allows the hue to be almost 5 degrees off.
  expect(shade.hue()).toBeCloseTo(colord('#FF9800').hue(), -1);
});

it('leaves a dark colour and light on dark alone, and ends on a ground that nothing can be read on', () => {
  expect(readable('#434e73')).toBe('#434e73');
  expect(readable('#FFDC57', '#0F2050')).toBe('#FFDC57');
  // Black on this ground still has too little contrast, so the loop must stop at brightness 0.
  expect(readable('#333333', '#434e73')).toBe('#000000');
});
