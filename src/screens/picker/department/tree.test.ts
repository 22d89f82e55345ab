/*
 * Checks how `readTree` sorts departments into levels, picks the first level and builds trails,
 * all on one small tree with irregular parents.
 */
import { expect, it } from 'vitest';
import { readTree, TOP_LEVEL } from './tree';

/**
 * Each id with its parent's: null and 0 both mean the top, 99 doesn't exist, and 6 and 7 are each
 * other's parent.
 */
const parents = { 1: null, 2: 1, 3: 2, 4: 0, 5: 99, 6: 7, 7: 6 };
const tree = readTree(
  Object.entries(parents).map(([id, supervisor_id]) => ({ department_id: Number(id), supervisor_id })),
);
const ids = (departments: readonly { department_id: number }[]) =>
  departments.map(({ department_id }) => department_id);

it('lists at the top only those without a parent', () => {
  expect(ids(tree.childrenOf(TOP_LEVEL))).toEqual([1, 4]);
});

it('opens among the siblings of a single held department', () => {
  expect([[3], [1], [2, 3], [42]].map(tree.firstLevel)).toEqual([2, TOP_LEVEL, TOP_LEVEL, TOP_LEVEL]);
});

it('never opens the level of an unknown parent, which has no trail to leave it by', () => {
  expect(tree.firstLevel([5])).toBe(TOP_LEVEL);
});

it('ends the trail at the top, at an unknown parent and in a cycle', () => {
  expect([3, 5, 6, TOP_LEVEL].map((level) => ids(tree.trailTo(level)))).toEqual([[1, 2, 3], [5], [7, 6], []]);
});
