import { FILTER_CODE, isAdvancedColumn, type FilterColumn } from '../columns/filterColumn';
import type { FilterItem, FilterResult } from '../conditions/FilterItem';
import { applyValue, conditionOf } from '../conditions/fromColumns';
import { SelectionItem } from '../conditions/SelectionItem';

/** The conditions of one drawing, by where they stand, each in column order. */
export interface ConditionGroups {
  all: FilterItem[];
  base: FilterItem[];
  /** The search field and the buttons beside it. */
  search: FilterItem[];
  advanced: FilterItem[];
}

/** Fresh conditions that carry the given values, so that whoever is handed one may change it. */
export function readConditions(
  columns: readonly FilterColumn[],
  values: FilterResult,
  editingCodes: readonly (string | undefined)[] = [],
): ConditionGroups {
  const groups: ConditionGroups = { all: [], base: [], search: [], advanced: [] };
  for (const column of columns) {
    const condition = conditionOf(column);
    if (!condition) continue;
    applyValue(condition, values[column.code] ?? {});
    condition.setEditing(editingCodes.includes(column.code));
    groups.all.push(condition);
    if (column.base_flag) groups.base.push(condition);
    if (column.search_flag) groups.search.push(condition);
    if (isAdvancedColumn(column)) groups.advanced.push(condition);
  }
  countOnFilterButton(groups);
  return groups;
}

function countOnFilterButton({ all, advanced }: ConditionGroups): void {
  const button = all.find((condition) => condition.application_column_name === FILTER_CODE);
  const count = advanced.filter((condition) => condition.isActive()).length;
  if (button instanceof SelectionItem && count > 0) {
    button.extra_info = { ...button.extra_info, title: `${button.title} (${count})`, editing: true };
  }
}
