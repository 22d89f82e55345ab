/*
 * Builds a column definition on the spot. `settings` is spread last, so it can replace any
 * default, even `required_flag`.
 */
import type { ColumnDefinition } from '@contract/columns';
import { t, type TextKey } from '@/i18n';

/** A column that the client itself defines. */
export function fixedColumn(
  application_column_name: string,
  column_type: string,
  label: TextKey,
  settings?: Partial<ColumnDefinition>,
): ColumnDefinition {
  return { application_column_name, column_type, end_user_column_name: t(label), required_flag: 'N', ...settings };
}
