/** Which cell shows a column, and how. */
import type { ColumnDefinition } from '@contract/columns';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { isActionColumnType, isInputColumn } from '@/common/columns/types';
import { isYes } from '@/common/json';
import { findText } from '@/i18n';

export type ColumnCellKind =
  'text_area' | 'text_input' | 'checkbox' | 'link' | 'attachments' | 'action' | 'chips' | 'picker' | 'view_only';

export function getColumnCellKind(column: ColumnDefinition, editable: boolean, value: unknown): ColumnCellKind {
  const type = column.column_type;
  if (isInputColumn(type)) {
    if (!editable) return 'view_only';
    return type === 'textarea' ? 'text_area' : 'text_input';
  }
  if (type === 'checkbox' || type === 'attachments') return type;
  if (type === 'external_uri') return 'link';
  if (isActionColumnType(type)) return editable || value ? 'action' : 'view_only';
  if (type.includes('lov:') && isYes(getAdvanceConfigValue('use_radio_group', column)))
    return editable ? 'chips' : 'view_only';
  return 'picker';
}

/** A column that stands for a record says what a press on it does, unless it has a hint of its own. */
export function withDefaultHint(column: ColumnDefinition, value: unknown): ColumnDefinition {
  if (column.hint || !isActionColumnType(column.column_type)) return column;
  const hint = findText(`claim.action.description.${value ? 'view' : column.column_type}`);
  return hint ? { ...column, hint } : column;
}
