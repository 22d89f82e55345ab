/*
 * Builds the column objects that headers, lines and blocks are made of. column() writes plain
 * defaults and lays the settings over them from left to right, so a later one wins.
 */
import type { DocumentColumn } from '@contract/documentTypes';

type Settings = Partial<DocumentColumn>;

export const required: Settings = { required_flag: 'Y' };
export const readOnly: Settings = { read_only: 'Y', modify_enabled: 'N' };
export const hidden: Settings = { hidden_flag: 'Y' };
export const amountHint: Settings = { hint: '0.00' };

/**
 * Turns { a: 1 } into [{ property: 'a', value: 1 }]. Give all properties in one call, since a
 * second advanced() replaces the list instead of adding to it.
 */
export const advanced = (properties: Record<string, unknown>): Settings => ({
  advanced_config: Object.entries(properties).map(([property, value]) => ({ property, value })),
});

/** A column that is shown, optional and editable, unless the settings say otherwise. */
export function column(name: string, type: string, label: string, ...settings: Settings[]): DocumentColumn {
  // The type 'lov:Trip Purpose' gives the lov_name 'Trip Purpose', while column_type keeps the
  // whole text.
  const plain: DocumentColumn = {
    application_column_name: name,
    column_type: type,
    end_user_column_name: label,
    enabled_flag: 'Y',
    hidden_flag: 'N',
    read_only: 'N',
    required_flag: 'N',
    modify_enabled: 'Y',
    lov_name: type.startsWith('lov:') ? type.slice('lov:'.length) : undefined,
  };
  // Only plain, made afresh for this call, is written to, so shared settings such as required stay
  // as they are.
  return Object.assign(plain, ...settings);
}
