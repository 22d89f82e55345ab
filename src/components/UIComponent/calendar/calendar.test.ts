/*
 * Checks the order of requests and answers in the sheet's state, then the plain functions that
 * turn taps, stored texts and clock times into answers and markings. The state is driven by hand:
 * animationEnded() stands for the end of an opening or closing movement.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { CalendarSheetState } from './CalendarSheetState';
import { datetimeAnswer, markingOf, rangeAfterTap, rangeAnswer, storedRange, tileArea } from './picks';

/**
 * Midnight in UTC+8 whatever the machine's zone: '10' is 16:00 UTC on 9 May.
 */
const start = (day: string) => Date.parse(`2024-05-${day}T00:00+08:00`);

// Takes the stubbed TZ back, so that it can't reach another test.
afterEach(() => vi.unstubAllEnvs());

describe('the sheet', () => {
  it('drops a request made while opening, and shows the last one made while open', () => {
    const sheet = new CalendarSheetState();
    // The min has no meaning as a date here; it only tells the requests apart.
    const shown = () => sheet.getSnapshot()?.request.options.min;
    const closeFully = () => sheet.cancel() && sheet.animationEnded();
    sheet.show({ min: 1 }, vi.fn());
    sheet.show({ min: 2 }, vi.fn());
    sheet.animationEnded();
    closeFully();
    expect(shown()).toBeUndefined();

    // Requests 4 and 5 both wait behind 3, and the later one replaces the earlier.
    sheet.show({ min: 3 }, vi.fn());
    sheet.animationEnded();
    sheet.show({ min: 4 }, vi.fn());
    sheet.show({ min: 5 }, vi.fn());
    expect(shown()).toBe(3);
    closeFully();
    expect(shown()).toBe(5);
  });

  it('takes one day for a double tap, and leaves the back key alone while it moves', () => {
    const sheet = new CalendarSheetState();
    const onSelect = vi.fn();
    sheet.show({}, onSelect);
    // Answer 1 comes while the sheet opens and 3 while it closes, so only 2 gets through.
    sheet.answer(1);
    expect(sheet.cancel()).toBe(false);
    sheet.animationEnded();
    sheet.answer(2);
    sheet.answer(3);
    expect(sheet.cancel()).toBe(false);
    expect(onSelect.mock.calls).toEqual([[2]]);
  });
});

describe('a range', () => {
  const stored = `${start('01')},${start('03')}`;

  // In the fourth case 08 lies before 10 and starts the range anew, then 12 ends it.
  it.each([
    [[], undefined],
    [['10'], `${start('10')},`],
    [['10', '10'], `${start('10')},${start('10')}`],
    [['10', '08', '12'], `${start('08')},${start('12')}`],
    [['10', '12', '20'], `${start('20')},`],
  ])('answers the taps %j', (taps: string[], answer?: string) => {
    expect(rangeAnswer(taps.map((day) => `2024-05-${day}`).reduce(rangeAfterTap, {}))).toBe(answer);
  });

  it.each([
    [stored, '01 02 03'],
    [`,${start('03')}`, '03'],
    [`${start('03')},${start('01')}`, ''],
    [',', ''],
  ])('marks the stored %s as "%s"', (selected, marked) => {
    const days = ['01', '02', '03', '04'].filter((day) => markingOf(`2024-05-${day}`, storedRange(selected)));
    expect(days.join(' ')).toBe(marked);
  });
});

// Madrid is one hour ahead of UTC in January and two in July.
it('reads a time with the clock offset of its own day', () => {
  vi.stubEnv('TZ', 'Europe/Madrid');
  expect(datetimeAnswer({ day: '2024-01-15', hour: '09', minute: '30' })).toBe(Date.parse('2024-01-15T08:30Z'));
  expect(datetimeAnswer({ day: '2024-07-15', hour: '09', minute: '30' })).toBe(Date.parse('2024-07-15T07:30Z'));
});

// A window of 844 has room for round(0.65 * 844 / 86) = 6 rows; 13 tiles need 7.
it('shows at least two rows of tiles, and half a row more when they scroll', () => {
  expect([0, 5, 12, 13].map((count) => tileArea(count, 844).height / 86)).toEqual([2, 3, 6, 6.5]);
});
