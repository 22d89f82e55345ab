/*
 * Checks the pure functions that prepare a module card: the info layout, the props of each module
 * type and the texts of the header dates. Columns are written in a short notation that `columnsOf`
 * expands, and most cases are tables of input and expected output. Nothing is rendered.
 */
import { describe, expect, it } from 'vitest';
import type { DocumentLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { translations } from '@/i18n';
import { getDatetimeValues, getDurationEnd, getPeriodValues } from './headerDates';
import { getLineModuleInfoLayout, type InfoLayout } from './infoLayout';
import { getModuleLineProps } from './moduleLineProps';

// Set before any case runs, because an expected title such as "3 hour" comes from the
// translations.
translations.setLanguage('en_US');

/** "name" or "name:type"; a leading "*" makes the column required, a leading "-" hides it. */
function columnsOf(...written: string[]) {
  // Every column has an id and is enabled, so a case fails the availability checks only through
  // its type or its "-" prefix.
  const columns = written.map((text): ColumnDefinition => {
    const [name = '', type = 'text'] = text.replace(/^[*-]/, '').split(':');
    return {
      id: 1,
      application_column_name: name,
      end_user_column_name: name.toUpperCase(),
      column_type: type,
      enabled_flag: 'Y',
      required_flag: text.startsWith('*') ? 'Y' : 'N',
      hidden_flag: text.startsWith('-') ? 'Y' : 'N',
    };
  });
  // The hash gives lookup by name and the list keeps the written order, which the ordering cases
  // depend on.
  const hash = Object.fromEntries(columns.map((column) => [column.application_column_name, column]));
  return { list: Object.keys(hash), hash };
}

/**
 * Reduces a layout to one string per row, with the cells joined by spaces, so that order and
 * limits can be compared at a glance.
 */
const texts = (layout?: InfoLayout) => layout?.map((row) => row.map((cell) => cell.info).join(' '));
const LETTERS = { a: 'a', b: 'b', c: 'c', d: 'd', e: 'e' };

describe('the info layout', () => {
  it.each([
    ['required columns come first', ['a', '*b', 'c', '*d'], {}, ['b', 'd', 'a']],
    ['hidden, empty, left-out and textless columns give no row', ['-a', 'b', 'c:checkbox', 'd', 'e'], { b: '' }, ['d']],
    ['a comment takes the third row', ['comments', 'a', '*b', 'c'], { comments: 'why' }, ['b', 'a', 'why']],
    ['an empty comment keeps it free', ['a', 'b', 'c', 'comments'], {}, ['a', 'b']],
  ])('%s', (_, columns, values, expected) => {
    // Every letter has a value unless the case overrides it. "e" is left out in each case, and the
    // broken text stands for a configuration that can't be read, so the automatic layout is what
    // gets tested.
    const source = { line: { ...LETTERS, ...values }, columns: columnsOf(...columns) };
    expect(texts(getLineModuleInfoLayout(source, ['e'], '[broken'))).toEqual(expected);
  });

  const source = { line: LETTERS, columns: columnsOf('a', 'b', 'c', 'd', 'e', 'empty') };
  const row = (...names: string[]) => names.map((name) => ({ application_column_name: name, hide_empty_value: true }));

  it('follows the configuration, up to three filled rows of four cells', () => {
    // The first two rows yield no cells and are skipped. The third is cut from five cells to four,
    // and `row('c')` would be the fourth filled row, so it is dropped. "a" appears although it is
    // left out, since a configuration overrides that.
    const rows = [row('empty', 'unknown'), null, row('a', 'b', 'c', 'd', 'e'), row('a'), row('b'), row('c')];
    expect(texts(getLineModuleInfoLayout(source, ['a'], rows))).toEqual(['a b c d', 'a', 'b']);
  });

  // Covers a width below the minimum, one above the maximum together with an unknown type and
  // alignment, and a width that isn't a number.
  it.each([
    [
      { max_width: 10, type: 'raw', align: 'right' },
      { maxWidth: 20, type: 'raw', align: 'right' },
    ],
    [
      { max_width: 150, type: 'bold', align: 'top' },
      { maxWidth: 100, type: 'default', align: 'left' },
    ],
    [{ max_width: '50' }, { maxWidth: 100 }],
  ])('reads the cell %j', (cell, expected) => {
    expect(getLineModuleInfoLayout(source, [], [[{ application_column_name: 'a', ...cell }]])).toMatchObject([
      [expected],
    ]);
  });
});

describe('the card of a module line', () => {
  // Each case holds the module type, the columns, the line's values and the part of the result to
  // compare. In the first, zero days are passed over, so the title is "3 hour", yet the day column
  // still makes the duration type "date". In the second, the two days are ignored because the line
  // has no day column.
  const cases: [string, string[], DocumentLine, object][] = [
    [
      'calendar_duration',
      ['duration_day', 'duration_hour'],
      { duration_day: 0, duration_hour: 3 },
      { headerTitle: '3 hour', calendar: { durationType: 'date' }, infoLayout: [] },
    ],
    [
      'calendar_duration',
      ['duration_hour'],
      { duration_day: 2 },
      { headerTitle: '', calendar: { durationType: 'time' } },
    ],
    [
      'time_leave',
      ['line_date'],
      { line_date: '2024-05-31' },
      { default: { displayValue: '2024-05-31' }, infoLayout: [] },
    ],
    ['default', ['start_datetime:date', 'end_datetime:date'], {}, { calendar: { columnType: 'date' } }],
    ['default', ['start_datetime:date', 'end_datetime:datetime'], {}, { calendar: { columnType: 'datetime' } }],
    [
      'default',
      ['-start_datetime:date', 'end_datetime:date'],
      { end_datetime: 5 },
      { templateType: 'date_datetime', headerTitle: 'END_DATETIME', datetime: { datetimeValue: 5 } },
    ],
    [
      'default',
      ['*sum:amount', '*comments', 'a', '*b'],
      { a: 'a' },
      { headerTitle: 'B', default: { displayValue: '---' }, infoLayout: [[{ info: 'a' }]] },
    ],
    ['default', ['sum:amount'], { sum: 1234.5 }, { default: { displayValue: '1,234.50' }, infoLayout: [] }],
  ];
  // `as const` keeps the path a literal type, as the source's `path` field expects.
  const base = { path: 'custom_line', validFlag: true } as const;

  it.each(cases)('%s with %j', (moduleType, columns, line, expected) => {
    // Compares just the named fields. In the case with "*sum:amount" the amount and the comment
    // don't suit a header, so the empty required "b" becomes the title with "---" as its value;
    // with the amount as the sole column, it is used after all.
    expect(getModuleLineProps({ ...base, moduleType, line, columns: columnsOf(...columns) })).toMatchObject(expected);
  });

  it('stays bare for an unknown module and an incomplete theme', () => {
    // The theme lacks `background`, so none of its colors are taken over. `toEqual` is used here
    // to show that no other field is filled in.
    const block = { theme: { primary: 'red', tint: 'pink' } };
    expect(getModuleLineProps({ ...base, moduleType: 'map', line: LETTERS, columns: columnsOf('a'), block })).toEqual({
      moduleType: 'map',
      validFlag: true,
      countInfo: [],
      templateType: 'default',
    });
  });
});

describe('the dates of a header', () => {
  // 16:00 UTC on 31 December is already 1 January in the fiscal zone, whatever the zone of the
  // machine. The last case builds its time from local parts, so it holds in any zone too.
  it.each([
    ['date', 0, '-- / --', ''],
    ['datetime', 0, '-- / -- --:--', ''],
    ['date', Date.UTC(2023, 11, 31, 16), '01 / 01', '2024'],
    ['datetime', new Date(2024, 4, 31, 14, 30).getTime(), '05 / 31 14:30', '2024'],
  ])('writes the %s %d as %s', (columnType, datetimeValue, datetime, year) => {
    expect(getDatetimeValues({ columnType, datetimeValue })).toEqual({ datetime, year });
  });

  it('keeps placeholders for what is missing', () => {
    // "2024-12" has no day, so even its year is dropped.
    expect(getPeriodValues('2024-01-02', '2024-12')).toMatchObject({ startDay: '02', endYear: '', endMonth: '--' });
    expect(getDurationEnd(0, 'time')).toEqual({ big: '--:--', small: '--/--' });
  });
});
