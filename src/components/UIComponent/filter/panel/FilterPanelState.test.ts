/*
 * Drives FilterPanelState as its owner would and compares what it stores with what it reports to
 * the mocked onFilter. Each test starts from mount, which runs initialise and then syncSort, so
 * one report has already been made before the test acts. Values are read back through
 * readConditions or as request fields.
 */
import { expect, it, vi } from 'vitest';
import type { FilterColumn } from '../columns/filterColumn';
import { DateItem } from '../conditions/DateItem';
import { SelectionItem } from '../conditions/SelectionItem';
import { getFilterRequestFields } from '../requestFields';
import { FilterPanelState, type FilterPanelInput } from './FilterPanelState';
import { readConditions } from './readConditions';

/**
 * The conditions with base_flag report at once when a picker hands them back. The sum and the day
 * have neither flag and wait for confirm.
 */
const columns: FilterColumn[] = [
  { code: 'number', type: 'text', condition_type: 'like', search_flag: true },
  { code: 'kind', type: 'header_type', condition_type: 'in', base_flag: true },
  { code: 'origin', type: 'source', condition_type: 'equal', base_flag: true, default_value: 'receipt' },
  { code: 'sum', type: 'amount', condition_type: 'scope' },
  { code: 'day', type: 'date', condition_type: 'scope', default_value: {} },
  { code: 'filter', name: 'Filter', type: 'filter', condition_type: 'extra', base_flag: true },
  { code: 'sort', type: 'sort', condition_type: 'extra', search_flag: true },
];
const oldest = { selected: ['date_asc'], force_display: 'Oldest' };
const newest = { selected: ['date_desc'], force_display: 'Newest' };

function mount(more?: Partial<FilterPanelInput>) {
  const [onFilter, onPressHeader] = [vi.fn(), vi.fn()];
  const input = { columns, segment: 'one', onFilter, onPressHeader, profileSort: oldest, ...more };
  const panel = new FilterPanelState(input);
  panel.initialise();
  panel.syncSort();
  const find = (code: string) =>
    readConditions(columns, panel.getFilterResult()).all.find((item) => item.application_column_name === code)!;
  return {
    panel,
    onFilter,
    onPressHeader,
    find,
    // Looks the condition up at the moment of the press, so it carries the values stored by then.
    press: (code: string) => panel.pressCondition(find(code)),
    // Only swaps the input. A test that changes the segment or the profile's order has to call
    // initialise or syncSort itself.
    update: (changes: Partial<FilterPanelInput>) => panel.setInput({ ...input, ...changes }),
  };
}

it('starts with one report of defaults and stored order, and with none without columns', () => {
  const { onFilter } = mount({ defaultConditions: { sum: { min: 5 } } });
  // The kind has no default and the day's is empty, so neither appears. There is one call because
  // syncSort finds the order that initialise has just told.
  expect(onFilter.mock.calls).toEqual([[{ origin: { selected: ['receipt'] }, sum: { min: 5 }, sort: oldest }]]);
  expect(mount({ columns: [] }).onFilter).not.toHaveBeenCalled();
});

it.each(['profile picker', 'picker profile'])('reports a new order once when it arrives as: %s', (order) => {
  const { panel, onFilter, find, update } = mount();
  onFilter.mockClear();
  for (const step of order.split(' ')) {
    // Whichever step comes first reports and remembers the order as "date_desc::Newest"; the
    // second step finds the same signature and returns.
    if (step === 'picker') panel.forceUpdateCondition(Object.assign(find('sort'), newest));
    else {
      update({ profileSort: newest });
      panel.syncSort();
    }
  }
  expect(onFilter.mock.calls).toMatchObject([[{ sort: newest }]]);
});

it('keeps a date, whose default is empty, through a switch of segment and back', () => {
  const { panel, onFilter, update } = mount();
  const start = Date.parse('2026-03-12T00:00+08:00');
  panel.forceUpdateColumn('day', { start });
  // Segment two starts without values. Back in segment one the stored start survives, because a
  // default of {} has no set field to lay over it.
  for (const segment of ['two', 'one']) {
    update({ segment });
    panel.initialise();
  }
  expect(getFilterRequestFields(onFilter.mock.lastCall?.[0], columns)).toMatchObject({ day_from: start });
});

it("shows the owner's days, but never in place of those that are being picked", () => {
  const { panel, press, find } = mount();
  const [first, second, third] = ['2026-03-12', '2026-03-13', '2026-03-14'].map((day) =>
    Date.parse(`${day}T00:00+08:00`),
  );
  // The second update is accepted too, since each one also moves what the owner is known to have.
  for (const start of [first, second]) panel.forceUpdateColumn('day', { start });
  expect(find('day')).toMatchObject({ start: second });
  press('filter');
  // The day is not a chip, so this pick is stored but not told. It now differs from the known
  // value, and the owner's update on the next line is refused.
  panel.forceUpdateCondition(new DateItem('day', '', third));
  panel.forceUpdateColumn('day', { start: first });
  expect(find('day')).toMatchObject({ start: third });
  // Emptying counts as an unconfirmed change as well, so the owner's day stays out until confirm
  // makes stored and known the same.
  panel.resetOpen();
  panel.forceUpdateColumn('day', { start: first });
  expect(find('day')).toMatchObject({ start: undefined });
  panel.confirm();
  panel.forceUpdateColumn('day', { start: first });
  expect(find('day')).toMatchObject({ start: first });
});

it('keeps values by segment, but returns to defaults on every switch', () => {
  const { panel, onFilter, press, update } = mount();
  panel.search('number', 'EX');
  press('origin');
  panel.pressOption('order');
  press('origin');
  // The calls are the one from mount, the search, and the second press on origin, which closes its
  // editor by confirming.
  expect(onFilter).toHaveBeenCalledTimes(3);
  expect(panel.getFilterResult()['origin']).toEqual({ selected: ['order'] });

  const switchTo = (segment: string) => {
    // The new segment must be set first, because initialise reads and writes the values of the
    // current one.
    update({ segment });
    panel.initialise();
    return getFilterRequestFields(onFilter.mock.lastCall?.[0], columns);
  };
  expect(switchTo('two')).toStrictEqual({ origin: 'receipt' });
  // The typed number has no default and comes back, while the chosen "order" is replaced by
  // "receipt".
  expect(switchTo('one')).toStrictEqual({ origin: 'receipt', number: 'EX' });
});

it('holds advanced values back until confirmed, as whole days and plain amounts', () => {
  const { panel, onFilter, press, find } = mount();
  const afternoon = Date.parse('2024-05-10T15:00+08:00');
  press('filter');
  // A typographic minus and a grouping comma are accepted. The lone "-" typed as the maximum is no
  // number and is gone after confirm.
  panel.typeAmount('sum', 'min', '−1,000.5');
  panel.typeAmount('sum', 'max', '-');
  panel.forceUpdateCondition(new DateItem('day', '', afternoon, afternoon));
  // Still only the call from mount, although the filter chip already counts the sum and the day.
  expect(onFilter).toHaveBeenCalledTimes(1);
  expect(find('filter')).toMatchObject({ extra_info: { title: 'Filter (2)', editing: true } });

  panel.confirm();
  expect(onFilter.mock.lastCall?.[0].sum).toEqual({ min: -1000.5 });
  expect(getFilterRequestFields(panel.getFilterResult(), columns)).toStrictEqual({
    origin: 'receipt',
    sum_from: -1000.5,
    day_from: Date.parse('2024-05-10T00:00+08:00'),
    day_to: Date.parse('2024-05-10T23:59:59.999+08:00'),
  });

  press('filter');
  // With the filter panel open this empties the advanced conditions alone, so origin stays. The
  // second call was the confirm; the reset adds none.
  panel.resetOpen();
  expect(onFilter).toHaveBeenCalledTimes(2);
  expect(getFilterRequestFields(panel.getFilterResult(), columns)).toStrictEqual({ origin: 'receipt' });
});

it('hands a long list to its owner, and applies the answer at once, as it does what was chosen before', () => {
  const { panel, onFilter, onPressHeader, press } = mount();
  press('origin');
  panel.pressOption('order');
  // Leaving origin for another condition confirms it first. The kind then goes to onPressHeader
  // and nothing is left open in the panel.
  press('kind');
  expect(onFilter.mock.lastCall?.[0].origin.selected).toEqual(['order']);
  expect(panel.getSnapshot().openCode).toBeUndefined();
  const condition: SelectionItem = onPressHeader.mock.lastCall?.[0];
  // Changes only the condition object that was handed out. The panel stores the choice when
  // forceUpdateCondition brings it back, and reports at once because kind is a chip.
  condition.pressOption(4);
  expect(panel.getFilterResult()['kind']).toBeUndefined();
  panel.forceUpdateCondition(condition);
  expect(onFilter.mock.lastCall?.[0].kind.selected).toEqual([4]);
});
