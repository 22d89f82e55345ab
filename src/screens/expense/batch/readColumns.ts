/** The columns that several lines can be given at once, and the values that they have in common. */
import type { ColumnDefinition } from '@contract/columns';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { isBatchEditColumnType } from '@/common/columns/types';
import { valueIn, type Field } from '@/common/columns/values';
import { isYes } from '@/common/json';
import { uniqueBy } from '@/common/lists';
import { parseIds } from '@/services/lists/pickerSources';
import type { SelectedLine } from './useSelectedLines';

function isBatchEditable(column: ColumnDefinition): boolean {
  const { column_type, application_column_name, read_only, button_enabled } = column;
  if (!column_type || !isColumnShown(column) || isYes(read_only) || isYes(button_enabled)) return false;
  return isBatchEditColumnType(column_type, application_column_name);
}

/** One value fits all lines only where they choose from the same values. */
function isAlike(one: ColumnDefinition, other: ColumnDefinition): boolean {
  return (
    one.application_column_name === other.application_column_name &&
    one.column_type === other.column_type &&
    JSON.stringify(one.scope) === JSON.stringify(other.scope)
  );
}

/** As the first line defines them. None is required: a batch may also clear a column. */
export function getEditColumns(lines: readonly Pick<SelectedLine, 'columns'>[]): ColumnDefinition[] {
  // Hundreds of lines share a handful of column sets.
  const sets = [...new Set(lines.map(({ columns }) => columns))];
  const [first = [], ...others] = sets.map((set) => listColumns(set).filter(isBatchEditable));
  return first
    .filter((column) => others.every((columns) => columns.some((other) => isAlike(column, other))))
    .map((column) => ({ ...column, required_flag: 'N' }));
}

/** The one value that the lines have, not counting those without any. */
export function getColumnBatchValue(lines: readonly Pick<SelectedLine, 'line'>[], column: Field): unknown {
  const values = lines.map(({ line }) => valueIn(line, column)).filter(Boolean);
  const distinct = uniqueBy(values, (value) => JSON.stringify(value));
  return distinct.length === 1 ? distinct[0] : undefined;
}

export function getBatchModificationValue(column_type: string, entered: unknown): unknown {
  if (column_type !== 'users') return typeof entered === 'string' && !entered.trim() ? null : (entered ?? null);
  if (Array.isArray(entered)) return entered;
  return typeof entered === 'string' ? parseIds(entered.split(',')) : [];
}
