import type { ColumnDefinition } from '../columns';

/** A column that the company has configured for its assets. Those named "attribute…" can be searched. */
export type AssetColumn = Pick<
  ColumnDefinition,
  'application_column_name' | 'column_type' | 'lov_name' | 'end_user_column_name'
>;
