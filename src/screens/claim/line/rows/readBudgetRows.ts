/** The columns of a budget adjustment, breakdown or transfer stand in groups. */
import type { LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { listColumns } from '@/common/columns/definition';
import { asList, isYes } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { lacksDimension } from '@/services/budgets';
import { getLineBlock, isColumnListed } from '../facts/line';
import { isLineChangable } from '../facts/rights';
import type { LineView } from '../screen/types';
import { columnRow, type BudgetLookup, type LineRow } from './row';

const GROUPED_PATHS: LinePath[] = ['budget_adjustment_line', 'budget_breakdown_line', 'budget_transfer_line'];
/**
 * The order here is the order of the groups on the screen.
 */
const GROUPS = ['out', 'in', 'base'] as const;
type Group = (typeof GROUPS)[number];

export function hasDimensionGroups({ path }: LineView): boolean {
  return GROUPED_PATHS.includes(path);
}

/**
 * Hidden or unlisted columns are dropped first, then each group gets its header followed by its
 * columns in their given order. A group left without columns gives no rows at all, so no header
 * stands alone.
 */
export function readBudgetRows(view: LineView): LineRow[] {
  const listed = listColumns(view.columns).filter(isColumnListed);
  return GROUPS.flatMap((group): LineRow[] => {
    const columns = listed.filter((column) => groupOf(column) === group);
    if (columns.length === 0) return [];
    const title = t(titleOf(group, view.path));
    const budget = readBudgetLookup(view, group, columns);
    return [{ kind: 'section_header', key: `section_header_${group}`, title, budget }, ...columns.map(columnRow)];
  });
}

/**
 * A plain 'dimension' counts as 'out'. Any column without a dimension group falls to 'base', so no
 * column is lost.
 */
function groupOf({ column_group }: ColumnDefinition): Group {
  if (column_group === 'dimension' || column_group === 'dimension_out') return 'out';
  return column_group === 'dimension_in' ? 'in' : 'base';
}

function titleOf(group: Group, path: LinePath): TextKey {
  if (group === 'base') return 'claim.BudgetLine.adjustment.base_column';
  if (group === 'in') return 'claim.BudgetLine.transfer.dimension_in';
  return path === 'budget_transfer_line'
    ? 'claim.BudgetLine.transfer.dimension_out'
    : 'claim.BudgetLine.adjustment.dimension';
}

/**
 * Undefined means that the group's header has no budget button. The base group has no dimensions
 * and never gets one, nor does a line whose block lacks the view flag.
 */
function readBudgetLookup(view: LineView, group: Group, dimensions: ColumnDefinition[]): BudgetLookup | undefined {
  const block = getLineBlock(view);
  if (group === 'base' || !isYes(block?.view_flag)) return undefined;
  // A missing dimension is tolerated while the line can still be changed, as the user can fill it
  // in.
  if (lacksDimension(view.line, dimensions) && !isLineChangable(view)) return undefined;

  // An empty view_block has two meanings: a breakdown needs at least one entry to offer its view,
  // while the other cases take an empty list as no restriction.
  const permitted = asList(block?.view_block);
  if (group === 'out' && view.path === 'budget_breakdown_line')
    return permitted.length > 0 ? { view: 'breakdown', dimensions } : undefined;
  // For a transfer with ['view_transfer_in'], 'out' looks for view_transfer_out and gets nothing,
  // while 'in' is offered. The 'out' group of an adjustment isn't restricted by the list.
  const isRestricted = permitted.length > 0 && (group === 'in' || view.path === 'budget_transfer_line');
  return isRestricted && !permitted.includes(`view_transfer_${group}`) ? undefined : { view: 'adjustment', dimensions };
}
