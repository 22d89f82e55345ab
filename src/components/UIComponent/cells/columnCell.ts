/** What all cells of a document form share. A cell never changes the document: it hands the user's act to its owner. */
import type { ColumnDefinition } from '@contract/columns';
import { isNonEmptyText, isYes } from '@/common/json';
import { Colors } from '@/common/theme';
import { ink } from '../foundation/tokens';
import type { TextProps } from '../foundation';

export interface ColumnCellProps {
  column: ColumnDefinition;
  titleColor?: string;
  /** The column has an explanation, which a press on the title asks for. */
  hasExtraInfo?: boolean;
  onPressExtraInfo?: (columnName: string) => unknown;
}

export interface TitleFontProps {
  titleSize?: TextProps['size'];
  titleWeight?: TextProps['weight'];
}

/** The base of the test identifiers of a column's controls. */
export function columnTestId(column: Pick<ColumnDefinition, 'column_type' | 'application_column_name'>): string {
  return `COLUMN_${column.column_type}_${column.application_column_name}`;
}

/** The owner's flag has the last word; without one, the column's own settings decide. */
export function isChoiceLocked(column: ColumnDefinition, readOnlyFlag: boolean | undefined): boolean {
  return readOnlyFlag ?? (isYes(column.read_only) || isNonEmptyText(column.formula));
}

export function getTitleColor(editable: boolean, invalid: boolean): string {
  if (invalid) return Colors.ClaimInvalid;
  return editable ? Colors.DarkGray : ink.muted;
}

/** The title of a column whose value is shown as a bare number. */
export function titleWithUnit({ end_user_column_name, column_type }: ColumnDefinition): string {
  const title = end_user_column_name ?? '';
  return column_type === 'percentage' ? `${title} (%)` : title;
}

/** The press that opens the column's explanation, if it has one. */
export function extraInfoPress({ column, hasExtraInfo, onPressExtraInfo }: ColumnCellProps) {
  return hasExtraInfo && onPressExtraInfo ? () => onPressExtraInfo(column.application_column_name) : undefined;
}
