/** Fixtures for tests of column-driven code. */
import type { ColumnDefinition, ColumnHash } from '@contract/columns';

/** An enabled column whose label is its name in capitals. */
export function column(name: string, type = 'text', more?: Partial<ColumnDefinition>): ColumnDefinition {
  return {
    application_column_name: name,
    end_user_column_name: name.toUpperCase(),
    column_type: type,
    enabled_flag: 'Y',
    ...more,
  };
}

export function columnHash(...columns: ColumnDefinition[]): ColumnHash {
  return Object.fromEntries(columns.map((entry) => [entry.application_column_name, entry]));
}
