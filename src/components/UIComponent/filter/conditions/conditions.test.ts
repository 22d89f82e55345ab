/*
 * Checks how conditions word, compare and toggle their values. The cases build items directly or
 * through conditionOf, then assert on headers, options and request data. The language is set once
 * because the expected texts are English, and the real clock is restored after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { translations } from '@/i18n';
import { AmountItem } from './AmountItem';
import { isInverted } from './bounds';
import { DateItem } from './DateItem';
import { conditionOf } from './fromColumns';
import { SelectionItem } from './SelectionItem';

translations.setLanguage('en_US');
afterEach(() => vi.useRealTimers());

// A lower bound of 0 reads as no bound, so 0 to 100 is headed "Less than 100".
it.each([
  [0, undefined, 'Amount'],
  [0, 100, 'Less than 100'],
  ['1000.5', undefined, 'More than 1,000.5'],
  [500, '1000', '500 - 1,000'],
])('heads the amounts %s to %s with "%s"', (min, max, header) => {
  expect(new AmountItem('sum', 'Amount', min, max).header()).toBe(header);
});

// Compared as texts, '90' would come after '1000' and the range would look inverted.
it('compares typed amounts as numbers', () => {
  expect(isInverted({ min: '90', max: '1000' })).toBe(false);
  expect(isInverted({ min: '1000', max: '90' })).toBe(true);
  const item = new AmountItem('sum', 'Amount', '90', '1000');
  expect(['200', 89, 1000.01, undefined].map((value) => item.validate(value))).toEqual([true, false, false, true]);
});

// 00:30 at UTC+8 is still 9 May in UTC, so counting in UTC days would start the range a day early.
it('counts date presets in UTC+8 days, and calls them custom a day later', () => {
  vi.setSystemTime('2024-05-10T00:30+08:00');
  const item = new DateItem('day', 'Date');
  item.pressOption('3');
  expect(item.getFilterFetchData()).toEqual({ end_date: Date.parse('2024-04-10T23:59:59.999+08:00') });
  item.pressOption('0');
  expect(item.getFilterFetchData()).toEqual({ start_date: Date.parse('2024-05-07T00:00+08:00') });
  expect(item.header()).toBe('In 3 days');

  // The stored start stays at 7 May while the preset now means 8 May, so no preset matches any
  // longer.
  vi.setSystemTime('2024-05-11T00:30+08:00');
  expect(item.header()).toBe('Custom');
  expect(item.options().some(({ selected }) => selected)).toBe(false);
});

it('clears the end only for a start that lies after it', () => {
  const item = new DateItem('day', 'Date', 10, 20);
  item.setBound(true, 20);
  expect(item.end).toBe(20);
  item.setBound(true, 21);
  expect(item).toMatchObject({ start: 21, end: undefined });
});

it('offers the fixed values of a type, also under a condition without a name', () => {
  const column = { code: 'state', name: null, type: 'answer_status', condition_type: 'in' } as const;
  const item = conditionOf(column);
  // The column gives neither list nor hash; the options come from its type, and the null name
  // becomes ''.
  expect([item?.header(), item?.options().map(({ display }) => display)]).toEqual([
    '',
    ['None', 'Answering', 'Answered'],
  ]);
});

it('takes an id as text and as number for the same', () => {
  const item = new SelectionItem('kind', 'Kind', true, [1, 2], { 1: 'Travel', 2: 'Meals' });
  item.selected = ['1'];
  expect([item.header(), item.validate(1), item.options()[0]?.selected]).toEqual(['Travel', true, true]);
  item.pressOption(2);
  expect(item.header()).toBe('Kind (2)');
  // Pressing the number 1 removes the held text '1'.
  item.pressOption(1);
  expect(item.selected).toEqual([2]);
});
