/*
 * Checks the placing of columns and the filling of their lists and defaults. The placing cases
 * squeeze a whole arrangement into one string, search row before the bar and chips after it, so
 * each row of the table reads as a picture of the result. The selection cases replace the engine
 * module with mocks, so the order and the defaults depend only on the records given here.
 */
import { describe, expect, it, vi } from 'vitest';
import { getWebConfig } from '@/services/engine';
import { generateFilterColums } from './arrangeColumns';
import type { FilterColumn } from './filterColumn';
import { getSelectionUpdatedColumns } from './loadSelections';

// Both lookups are replaced because `loadSelections` imports both; a test that needs records sets
// the resolved value itself.
vi.mock('@/services/engine', () => ({ getWebConfig: vi.fn(), searchWebConfig: vi.fn() }));

/** Codes that begin with "t", and "search_text", are text columns; the others are dates. */
function column(code: string, more?: Partial<FilterColumn>): FilterColumn {
  const isText = code.startsWith('t') || code === 'search_text';
  return {
    code,
    type: isText ? 'text' : 'date',
    condition_type: isText ? 'like' : 'scope',
    enabled_flag: 'Y',
    ...more,
  };
}

describe('generateFilterColums', () => {
  // The rows sit on the limits of the chip rules: one column gives no bar, three all become chips,
  // four without a search field all move behind the button, and a search field or sorting changes
  // that again.
  it.each([
    // columns, sort, no chips → search row | chips
    ['a', true, false, ' | '],
    ['a b c', false, false, ' | a b c'],
    ['a b c d', false, false, ' | filter'],
    ['a b c d', true, false, ' | a b filter sort'],
    ['a b c d e', false, false, ' | a b c filter'],
    ['t1 a b c d', false, false, 't1 | a b c filter'],
    ['t1 search_text a b', false, false, 'search_text | a b filter'],
    ['t1 a', true, false, 't1 filter sort | '],
    ['t1', true, false, 't1 sort | '],
    ['a b', true, true, 'filter sort | '],
  ])('places %s (sort %s, no chips %s) as "%s"', (codes, withSort, noBase, expected) => {
    const placed = generateFilterColums(
      codes.split(' ').map((code) => column(code)),
      withSort,
      [],
      noBase,
    );
    // Collects the codes that carry a flag, in their final order. Advanced columns have neither
    // flag, so they show up only through the presence of `filter`.
    const where = (flag: keyof FilterColumn) => placed.flatMap((one) => (one[flag] ? one.code : [])).join(' ');
    expect(`${where('search_flag')} | ${where('base_flag')}`).toBe(expected);
  });

  it('orders, completes and drops records without touching them', () => {
    // Freezing makes a write to a record's own fields throw in module code, which proves that
    // completion works on copies. Of the two `document_num` records the first survives, as both
    // have the same rank. `off` is disabled, `picture` has a type that can't be filtered, and
    // `branch_id` is excluded by the call.
    const records = [
      column('unnumbered', { type: 'datetime' }),
      column('late', { sequence_num: 9, type: 'lov', lov_name: 'Colour' }),
      column('document_num', { sequence_num: 99 }),
      column('document_num', { type: 'amount' }),
      column('lease', { sequence_num: 0, type: 'lease_asset' }),
      column('off', { enabled_flag: 'N' }),
      column('picture', { type: 'attachments' }),
      column('branch_id'),
    ].map((record) => Object.freeze(record));
    // `noBase` leaves all four remaining columns without a flag, hence the `filter` button at the
    // end.
    expect(generateFilterColums(records, false, ['branch_id'], true, { user_data: { user_id: 7 } })).toMatchObject([
      { code: 'document_num', type: 'date' },
      { code: 'lease', scope: { type_id: 0, charge_user: 7 } },
      { code: 'late', type: 'lov:Colour' },
      { code: 'unnumbered', type: 'date' },
      { code: 'filter' },
    ]);
  });
});

describe('getSelectionUpdatedColumns', () => {
  it('lists the recent document types first, then by priority, then by id', async () => {
    const type = (type_id: number, priority?: number, enabled = 'Y') => ({
      type_id,
      priority,
      enabled,
      type: `T${type_id}`,
    });
    // Type 4 leads in spite of priority 9 because it is recent. Then come 3 (priority 1) and 1
    // (priority 3), then 2 and 6 by id as they have no priority. Type 5 is disabled, so its
    // priority of 0 doesn't count.
    vi.mocked(getWebConfig).mockResolvedValue([type(6), type(1, 3), type(2), type(3, 1), type(4, 9), type(5, 0, 'N')]);
    // The recent id is a text here while the record has a number, and 77 matches no record and
    // must leave no trace in the list.
    const [filled] = await getSelectionUpdatedColumns([column('kind', { type: 'header_type' })], {
      user_default: { header_type_id: ['4', 77] },
      scope: { kind: [3] },
    });
    expect(filled).toMatchObject({ list: [4, 3, 1, 2, 6], hash: { 4: 'T4' }, default_value: [3] });
  });

  it('reads defaults out of the scope', async () => {
    const columns = [column('day'), column('sum', { type: 'total_amount' }), column('who', { type: 'user' })];
    // `day` has only a lower bound, so the missing end must be absent rather than `NaN`. `sum` has
    // no bounds and gets an empty range, and the 0 for `who` counts as no default.
    const filled = await getSelectionUpdatedColumns(columns, { scope: { day_from: 5, who: 0 } });
    expect(filled.map((one) => one.default_value)).toStrictEqual([{ start: 5 }, {}, undefined]);
  });
});
