/** The lines that change the departments' budgets. */
import type { BlockDefinition } from '@contract/documentTypes';
import type { Say } from '../language';
import { amountHint, column, required } from './columns';

export function budgetBlocks(say: Say) {
  const department = (side = '') =>
    column(`department${side}`, 'department', say('Department', '部门'), required, {
      column_group: `dimension${side}`,
    });
  const block = (name: BlockDefinition['name'], title: string, sides = ['']): BlockDefinition => ({
    name,
    title,
    enabled_flag: 'Y',
    view_flag: 'Y',
    columns: [
      ...sides.map(department),
      column('adjustment_amount', 'amount', say('Amount', '金额'), required, amountHint),
    ],
  });
  const view_block = ['brokendown_block', 'breakdown_block'];
  return {
    adjustment: block('budget_adjustment', say('Budget Adjustment', '预算调整')),
    transfer: block('budget_adjustment_transfer', say('Budget Transfer', '预算调拨'), ['_out', '_in']),
    /** A department gets a share of the budget of the one above it. */
    breakdown: { ...block('budget_adjustment_breakdown', say('Budget Breakdown', '预算分解')), view_block },
    /** It gives back what it has left. */
    closing: { ...block('budget_adjustment_breakdown_closed', say('Breakdown Closing', '分解关闭')), view_block },
  };
}
