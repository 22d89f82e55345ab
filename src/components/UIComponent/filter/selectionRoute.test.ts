/*
 * Checks which picker route `getSelectionRouteParam` gives for a column type, and that the sort
 * sections have texts and turn stored choices into a value. The routes are compared in part, the
 * sort value in full.
 */
import { expect, it } from 'vitest';
import { translations } from '@/i18n';
import { ConditionSource } from './columns/filterColumn';
import { SelectionItem } from './conditions/SelectionItem';
import { getSelectionRouteParam } from './selectionRoute';
import { generateSortConfigSections, sortValueOf } from './sortSections';

// The expected titles below are English, so the language has to be set before any test runs.
translations.setLanguage('en_US');

// Each row pairs a column type with the fields its route must contain; undefined means that no
// picker edits the type. The `&&` in the expectation lets undefined through to be compared as it
// is.
it.each([
  ['multi_currency', { target: 'LongWebConfigPicker', type: 'currency', scope: { enabled_flag: 'Y' } }],
  ['users', { target: 'UserPicker', scope: { enabled: 'Y' }, MultiFlag: false, Root: 'ApprovalList' }],
  ['city', { target: 'CityPicker', column_type: 'city', MultiFlag: true }],
  ['header_type', { target: 'BasicItemPicker', items: [{ value: 1, title: 'Travel' }] }],
  ['sort', { target: 'UserInterfaceSetting', title: 'Approval Setting' }],
  ['external_person', undefined],
  ['invoice_status', undefined],
])('routes a %s condition', (column_type, expected) => {
  const condition = new SelectionItem('code', 'Title', false, [1], { 1: 'Travel' }, false, {}, { column_type });
  const route = getSelectionRouteParam(condition, 'ApprovalList', { source: 'approveList' });
  expect(route).toEqual(expected && expect.objectContaining(expected));
});

// An option without a text falls back to its own value, so `value === value_meaning` reveals a
// missing translation. The "x" matches no expense order and leaves no trace in the result.
it('has a text for every order, and ignores a stored order that is not offered', () => {
  const sections = Object.values(ConditionSource).flatMap((source) => generateSortConfigSections(source) ?? []);
  expect(sections.filter(({ title }) => title)).toHaveLength(8);
  expect(sections.flatMap(({ data }) => data).filter((option) => option.value === option.value_meaning)).toEqual([]);
  expect(sortValueOf(sections, { mobile_order_sort_by: 'order_date_desc', mobile_expense_sort_by: 'x' })).toEqual({
    selected: ['order_date_desc'],
    force_display: 'By creation date descended',
  });
});
