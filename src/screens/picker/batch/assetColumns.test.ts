/*
 * Follows the asset filter from the configured columns to the query and to the description text.
 * One set of columns is read at the start and shared by the tests, which only read it.
 */
import { expect, it } from 'vitest';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { translations } from '@/i18n';
import { generateFetchData, getItemDescription, readAssetColumns } from './assetColumns';

// Has to come before readAssetColumns is called, because that call translates the names of the
// fixed columns.
translations.setLanguage('en_US');

/**
 * The remark is no attribute and the checkbox has no condition type, so neither becomes a column.
 * The total_amount does become one, but adds nothing to the query.
 */
const configured = Object.entries({
  attribute1: 'text',
  attribute2: 'amount',
  attribute3: 'datetime',
  attribute4: 'lov',
  attribute5: 'total_amount',
  attribute6: 'checkbox',
  remark: 'text',
}).map(([name, column_type]) => ({
  application_column_name: name,
  end_user_column_name: name.toUpperCase(),
  column_type,
  lov_name: 'Use',
}));
const { columns, displayColumns } = readAssetColumns(configured);

it('searches by code, has three chips, and keeps the rest with the usable attributes in the panel', () => {
  const codes = (search: boolean, chip: boolean) =>
    columns.filter((column) => column.search_flag === search && column.base_flag === chip).map(({ code }) => code);
  expect(codes(true, false)).toEqual(['code']);
  // The code filter is not among the asset columns; generateFilterColums adds it.
  expect(codes(false, true)).toEqual(['type_id', 'status_code', 'owner_branch_id', 'filter']);
  expect(codes(false, false)).toEqual([
    'name',
    'asset_number',
    'location_id',
    ...[1, 2, 3, 4, 5].map((n) => `attribute${n}`),
  ]);
});

// Empty texts, selections and bounds leave no trace in the query. A bound of 0 does count, and its
// missing partner is sent as null, so that the position still tells the lower end from the upper.
it.each<[FilterResult, object]>([
  [
    { code: { search_text: 'A-1' }, type_id: { selected: [1, 2] } },
    { code: 'A-1', type_ids: [1, 2] },
  ],
  [{ code: { search_text: '' }, type_id: { selected: [] }, attribute2: { min: '', max: '' } }, {}],
  [
    { attribute1: { search_text: 'x' }, attribute4: { selected: ['a'] } },
    { attribute1: ['x'], attribute4: ['a'] },
  ],
  [
    { attribute2: { max: 0 }, attribute3: { start: 5 } },
    { attribute2: [null, 0], attribute3: [5, null] },
  ],
  [{ attribute5: { min: 1 }, status_code: { selected: ['idle'] } }, { status_codes: ['idle'] }],
])('asks %j as %j', (result, query) => {
  expect(generateFetchData(columns, result)).toEqual(query);
});

it('describes an asset by what it has', () => {
  const asset = {
    description: 'Old',
    asset_status: 'idle',
    status_code: 'x',
    attribute2: 1200,
    attribute4: 'a',
    attribute6: 'Y',
  };
  // The status comes from asset_status, so the x under status_code does not show. No text is given
  // for attribute4, which leaves an ellipsis, and the checkbox is left out although it has a
  // value.
  expect(getItemDescription(displayColumns, asset, { 'lov_Asset Status-|-idle': 'Idle' })).toBe(
    'Description: Old,Asset Status: Idle,ATTRIBUTE2: 1,200.00,ATTRIBUTE4: …',
  );
  // An empty record gives an empty string, without labels or commas.
  expect(getItemDescription(displayColumns, {}, {})).toBe('');
});
