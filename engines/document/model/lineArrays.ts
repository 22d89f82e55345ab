/*
 * Ties each line array to its column transformer name and its configuration blocks, and lets other
 * code list the arrays or recognise one by name. An array and its block may be named differently,
 * so neither name can stand in for the other.
 */
import type { LinePath } from '@contract/claim';
import type { BlockName } from '@contract/documentTypes';
import type { ColumnTransformerType } from '@contract/engine';

/** For each line array: its name for the column transformer, and the blocks that can configure it. */
export const LINE_ARRAYS: Record<LinePath, { type: ColumnTransformerType; blocks: BlockName[] }> = {
  claim_line: { type: 'Line', blocks: ['claim_line'] },
  time_line: { type: 'TimeLine', blocks: ['time_line'] },
  custom_line: { type: 'CustomLine', blocks: ['custom_line'] },
  budget_line: { type: 'BudgetLine', blocks: ['budget_line'] },
  budget_adjustment_line: { type: 'BudgetAdjustmentLine', blocks: ['budget_adjustment'] },
  budget_transfer_line: { type: 'BudgetTransferLine', blocks: ['budget_adjustment_transfer'] },
  budget_breakdown_line: {
    type: 'BudgetBreakdownLine',
    blocks: ['budget_adjustment_breakdown', 'budget_adjustment_breakdown_closed'],
  },
};

/**
 * The cast is needed because `Object.keys` is typed as plain strings.
 */
export const LINE_PATHS = Object.keys(LINE_ARRAYS) as LinePath[];

/**
 * Narrows a loose string to a `LinePath`; an unknown or missing name gives undefined.
 */
export const linePathNamed = (name: string | undefined): LinePath | undefined =>
  LINE_PATHS.find((path) => path === name);
