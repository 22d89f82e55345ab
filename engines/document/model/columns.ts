import type { ColumnDefinition } from '@contract/columns';
import type { DocumentColumn } from '@contract/documentTypes';
import { CENT_PLACES } from '../decimal';

export const MEASURE_PLACES = 8;
const AMOUNT_TYPES = ['amount', 'total_amount', 'advance_amount'];
const MEASURE_TYPES = ['decimal', 'exchange_rate', 'percentage'];

export const isAmountColumn = (column: Pick<ColumnDefinition, 'column_type'>): boolean =>
  AMOUNT_TYPES.includes(column.column_type);

/** The decimals that a number column keeps; undefined for every other column. */
export function placesOf(column: ColumnDefinition): number | undefined {
  if (isAmountColumn(column)) return column.scope?.precision ?? CENT_PLACES;
  if (column.column_type === 'integer') return 0;
  if (column.column_type === 'decimal') return column.scope?.precision ?? MEASURE_PLACES;
  return MEASURE_TYPES.includes(column.column_type) ? MEASURE_PLACES : undefined;
}

/** The type under which a column's values are looked up: a bare "lov" gets its list's name. */
export function qualifiedType(
  column: Pick<ColumnDefinition, 'column_type' | 'lov_name' | 'external_lov_name'>,
): string {
  if (column.column_type === 'lov' && column.lov_name) return `lov:${column.lov_name}`;
  if (column.column_type === 'external_lov' && column.external_lov_name)
    return `external_lov:${column.external_lov_name}`;
  return column.column_type;
}

/** Screens tell the company's columns from the engine's own by their ids. */
export function completeColumn(column: DocumentColumn, position: number): DocumentColumn {
  const id = column.row_id ?? position + 1;
  const completed: DocumentColumn = {
    id,
    row_id: id,
    enabled_flag: 'Y',
    ...column,
    column_type: qualifiedType(column),
  };
  if (column.column_type === 'lov') completed.scope = { enabled_flag: 'Y', lov_name: column.lov_name, ...column.scope };
  return completed;
}

/** `columns`, followed by those of `fallbacks` whose names they lack. */
export function withFallbacks(
  columns: readonly DocumentColumn[],
  fallbacks: readonly DocumentColumn[],
): DocumentColumn[] {
  const names = new Set(columns.map((column) => column.application_column_name));
  return [...columns, ...fallbacks.filter((column) => !names.has(column.application_column_name))];
}
