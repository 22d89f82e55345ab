/*
 * Checks the order, run ends and frames that claim lines get. Expected numbers are positions in
 * the input array, not line ids.
 */
import { expect, test } from 'vitest';
import type { ClaimLine } from '@contract/claim';
import { getGroupClaimLineSection, getSortedClaimLineSection, placeLines, type LineSection } from './lineGroups';

const order = (section: LineSection) => section.sortedFormatLines.map(({ index }) => index);

test('the saved lines of an expense stand together, and unsaved lines after the saved', () => {
  const saved = [{ line_id: 5, expense_id: 9 }, { line_id: 3 }, { line_id: 7, expense_id: 9 }];
  // Expense 9 is anchored at its lowest line_id, 5, so the ungrouped 3 comes first and 7 follows
  // 5.
  expect(order(getSortedClaimLineSection(saved))).toEqual([1, 0, 2]);
  expect(getSortedClaimLineSection(saved).lastSectionItemIndexes).toEqual([1, 2]);
  // The empty line ranks at 1 + 100 = 101, just after the saved 100; the unsaved expense line goes
  // last.
  expect(order(getSortedClaimLineSection([{ expense_id: 4 }, {}, { line_id: 100 }]))).toEqual([2, 1, 0]);
});

test('a group gathers at its first member and is drawn as one block', () => {
  // The advance line is dropped without renumbering the others, so index 2 is absent below.
  const lines = [{ type_id: 1 }, { type_id: 2 }, { internal_type: 'advance' }, { type_id: 1 }, {}, { type_id: 1 }];
  const placed = placeLines(getGroupClaimLineSection(lines, 'Type'));
  expect(placed.map(({ index, frame, groupLines }) => [index, frame.borderMarginStyle, groupLines?.length])).toEqual([
    [0, 'header', 3],
    [3, 'body', undefined],
    [5, 'footer', undefined],
    [1, 'full', 1],
    [4, 'full', undefined],
  ]);
});

/**
 * The second line's id equals the expense_id of two others, yet must not draw it into their group.
 */
const lines: ClaimLine[] = [
  { type_id: 3, receipt_date: 20, receipt_amount: 5, expense_id: 1 },
  { type_id: 3, '_DE:id': '1' },
  { type_id: 3, receipt_date: 10, receipt_amount: 50, expense_id: 1 },
  { type_id: 3, receipt_amount: 7 },
];

// In the last row expense 1 gathers at its 50, so its 5 is listed ahead of the 7.
test.each([
  ['None', 'date_asc', [1, 3, 2, 0]],
  ['None', 'amount_desc', [2, 3, 0, 1]],
  ['DateType', undefined, [0, 1, 3, 2]],
  ['Expense', undefined, [0, 2, 1, 3]],
  ['Expense', 'amount_desc', [2, 0, 3, 1]],
] as const)('summary %s sorted by %s', (summarize, sortBy, expected) => {
  expect(order(getGroupClaimLineSection(lines, summarize, sortBy))).toEqual(expected);
});
