/** The configuration of document types, line types and columns. */
import type { ColumnAdvancedConfigEntry } from '@contract/api/lookups';
import type { Id, Maybe } from '@contract/base';
import type { ColumnDefinition, ColumnSet, GlobalColumnAdvanceConfig } from '@contract/columns';
import type { DocumentBlock, HeaderType, KeyedList, LineType } from '@contract/config';
import { asRecords } from '@/common/json';
import { defineSlice } from '../defineSlice';
import { emptyKeyedList, indexBy } from '../keyedList';

export interface GlobalConfigState {
  /**
   * Starts as an empty object with neither list nor hash, unlike the keyed lists below, so readers
   * must allow for both being absent until the reply has been stored.
   */
  global_column_advance_config: GlobalColumnAdvanceConfig;
  /** By document type. */
  global_header_type_custom_block: Record<Id, DocumentBlock[]>;
  global_header_types: KeyedList<HeaderType>;
  global_line_types: LineType[];
  global_line_columns: ColumnDefinition[];
  custom_column_config: ColumnSet;
}

const { on, sets, reducer } = defineSlice<GlobalConfigState>({
  global_column_advance_config: {},
  global_header_type_custom_block: {},
  global_header_types: emptyKeyedList(),
  global_line_types: [],
  global_line_columns: [],
  custom_column_config: emptyKeyedList(),
});

export const globalConfigReducer = reducer;

export const importGlobalHeaderTypeConfigAction = sets('GLOBAL_HEADER_TYPE_CONFIG', 'global_header_types');
export const importGlobalLineTypeConfigAction = sets('GLOBAL_LINE_TYPE_CONFIG', 'global_line_types');
export const importGlobalLineColumnConfigAction = sets('GLOBAL_LINE_COLUMN_CONFIG', 'global_line_columns');

/** Takes the reply of `fetchGlobalColumnAdvancedConfig`. */
export const updateGlobalColumnAdvancedConfigAction = on<Maybe<{ data?: ColumnAdvancedConfigEntry[] }>>(
  'GLOBAL_COLUMN_ADVANCE_CONFIG',
  (reply) => {
    // List and hash both come from these same entries, so each type in the list also has a key in
    // the hash.
    const entries = asRecords(reply?.data);
    const list = entries.map(({ column_type }) => column_type);
    // For a repeated column_type the last json_config wins, while the list keeps both mentions:
    // entries a, b, a give a list of three and a hash of two keys.
    const hash = Object.fromEntries(entries.map(({ column_type, json_config }) => [column_type, json_config]));
    return { global_column_advance_config: { list, hash } };
  },
);

interface CustomBlocks {
  header_type_id: Maybe<number>;
  data: Maybe<{ custom_blocks?: DocumentBlock[] }>;
}

export const updateGlobalHeaderTypeCustomBlockAction = on<Maybe<CustomBlocks>>(
  'GLOBAL_HEADER_TYPE_CUSTOM_BLOCK',
  (entry, { global_header_type_custom_block: known }) => {
    const blocks = entry?.data?.custom_blocks;
    // The typeof test lets document type 0 through, which a plain truth test would drop. An empty
    // or missing block list changes nothing, so blocks stored earlier for that type stay: type 0
    // with one block is stored under key 0, and a later empty list for type 0 leaves that block in
    // place.
    if (typeof entry?.header_type_id !== 'number' || !blocks?.length) return undefined;
    // Copies the table, so the blocks of other document types stay and those of this type are
    // replaced, not added to.
    return { global_header_type_custom_block: { ...known, [entry.header_type_id]: blocks } };
  },
);

export const updateCustomColumnConfigAction = on<Maybe<ColumnDefinition[]>>('CUSTOM_COLUMN_CONFIG', (columns) => {
  // Used for both the list and the hash, so that a name read from the list is also the key that
  // finds its column. The list keeps the order of the given columns, and each update replaces the
  // whole set.
  const nameOf = (column: ColumnDefinition) => column.application_column_name;
  return { custom_column_config: { list: asRecords(columns).map(nameOf), hash: indexBy(columns, nameOf) } };
});
