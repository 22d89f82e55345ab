/*
 * Checks when a node may be reminded and what title it gets, on plain objects and without a store.
 */
import { expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { getDisplayKey } from '@/common/columns/keys';
import { canRemind, getApproverTitle } from './readNode';

/**
 * A fixed clock, passed to canRemind, keeps the hour limits independent of when the test runs.
 */
const NOW = Date.UTC(2025, 5, 10);
const hoursAgo = (hours: number) => NOW - hours * 3_600_000;
const positions = { 1: { position_id: 1, internal_type: 'shared_position' } };

// The node with an error has no dates and so counts as due; the error alone forbids it. Position 2
// is not in the table and is allowed.
it.each<[WorkflowPath, boolean]>([
  [{ open_date: hoursAgo(25) }, true],
  [{ open_date: hoursAgo(23) }, false],
  [{ open_date: hoursAgo(99), last_reminder_time: hoursAgo(23) }, false],
  [{ error_code: 'E1' }, false],
  [{ function: 'P', position_id: 1 }, false],
  [{ function: 'P', position_id: 2 }, true],
])('a reminder every 24 hours: %o', (node, allowed) => {
  expect(canRemind(node, 24, positions, NOW)).toBe(allowed);
});

it('names a position by those who hold it, and by itself when all have left', () => {
  const gone = { full_name: 'Henry', resignation_date: 1 };
  const titleWith = (position_user: WorkflowPath['position_user']) =>
    getApproverTitle(
      { function: 'P', position_id: 1, position_user },
      {},
      { [getDisplayKey('position', 1)]: 'Cashier' },
    );
  expect([titleWith([gone, { full_name: 'Carol' }]), titleWith([gone])]).toEqual(['Carol', 'Cashier']);
});
