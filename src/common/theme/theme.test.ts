/*
 * Pins the palette's steps, the filling of gaps in a host theme and the colours of buttons to
 * exact values, so a change to a step size or default shade shows up here.
 */
import { describe, expect, it } from 'vitest';
import { getActionColor, getHsvHex, getMergedTheme } from '.';

// Step 6 of #3F98FF comes back as #4099ff because saturation is rounded to hundredths, 0.753 to
// 0.75. Step 10 of #777E97 would fall below zero brightness and is clamped to black. Grey keeps
// saturation 0, so it gains no hue.
it.each([
  ['#3F98FF', 1, '#f0f9ff'],
  ['#3F98FF', 2, '#e3f4ff'],
  ['#3F98FF', 3, '#bae1ff'],
  ['#3F98FF', 6, '#4099ff'],
  ['#777E97', 10, '#000000'],
  ['#808080', 5, '#8c8c8c'],
])('shade of %s at step %i is %s', (color, index, shade) => {
  expect(getHsvHex(color, index)).toBe(shade);
});

describe('the merged theme', () => {
  it('derives what the company leaves out from its primary colours', () => {
    const merged = getMergedTheme({
      theme: { primary: '#1990FF' },
      action: { positive: { primary: '#3F98FF', secondary: '' } },
    });
    expect(merged.theme.secondary).toBe('#e6f7ff');
    // A given colour keeps its spelling, while derived shades come out in lower case.
    expect(merged.navigation).toEqual({ background: '#1990FF', tint: 'white' });
    expect(merged.action.positive).toEqual({
      primary: '#3F98FF',
      secondary: '#e3f4ff',
      disable: '#bae1ff',
      disable_secondary: '#f0f9ff',
    });
  });

  it.each([
    { theme: { secondary: 'red' }, action: { positive: { secondary: 'red' } } },
    { theme: { primary: 'no colour' }, navigation: 7 },
    'text',
  ])('ignores shades without their primary colour, and nonsense: %j', (hostTheme) => {
    expect(getMergedTheme(hostTheme)).toEqual(getMergedTheme());
  });
});

it.each([
  ['card', true, false, ['#C9E2FF', '#F2F8FF', '#C9E2FF']],
  ['card', false, false, ['#C8CAD4', '#F4F4F8', '#F4F4F8']],
  ['secondary', true, true, ['#3F98FF', 'white', '#3F98FF']],
  ['secondary', false, false, ['#B7B7B7', 'white', 'white']],
  ['primary', false, true, ['white', '#777E97', '#777E97']],
] as const)('colours a %s button (positive %s, enabled %s)', (module, positive, enabled, expected) => {
  // Without a theme the default shades apply, which the expected values rely on.
  const { color, backgroundColor, borderColor } = getActionColor(undefined, positive, enabled, module);
  expect([color, backgroundColor, borderColor]).toEqual(expected);
});
