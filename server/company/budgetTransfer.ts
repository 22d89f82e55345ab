/*
 * Builds one block definition in which a line names the department that gives, the one that
 * receives, and a single amount for both.
 */
import type { BlockDefinition } from '@contract/documentTypes';
import type { Say } from '../language';
import { column, required } from './columns';

/** Lines that move an amount from one department's budget to another's. */
export function budgetTransferBlock(say: Say): BlockDefinition {
  // The side goes into the column's name and its group, which keeps the two departments apart
  // although they share a label.
  const department = (side: 'out' | 'in') =>
    column(`department_${side}`, 'department', say('Department', '部门'), required, {
      column_group: `dimension_${side}`,
    });
  return {
    name: 'budget_adjustment_transfer',
    title: say('Budget Transfer', '预算调拨'),
    enabled_flag: 'Y',
    view_flag: 'Y',
    columns: [
      department('out'),
      department('in'),
      column('adjustment_amount', 'amount', say('Amount', '金额'), required),
    ],
  };
}
