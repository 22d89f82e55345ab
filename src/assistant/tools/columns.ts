/** Which column a path means, and where its values are looked up. */
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import { searchedKeyField } from '@/common/columns/exchange';
import { ELEMENT_TYPES, SINGLE_VALUE_TYPES } from '@/common/columns/searched';
import { getRawColumnType } from '@/common/columns/types';
import { asList, memberOf, valueOnPath } from '@/common/json';

/** Budget breakdown lines are not read. */
export const LINE_ARRAYS = [
  'claim_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'time_line',
  'budget_transfer_line',
] as const;

const MAPPED_TYPES = new Map([
  ['flight_class', 'lov:Flight Class'],
  ['train_class', 'lov:Train Class'],
]);

export interface Lookup {
  /** The type that is searched. */
  type: string;
  /** The member of a found record that the column stores. */
  keyField: string | undefined;
  multiple: boolean;
}

/** Nothing for a column whose values are written as they are. */
export function lookupOf({ column_type: own }: ColumnDefinition): Lookup | undefined {
  const isSingle = SINGLE_VALUE_TYPES.has(own) || getRawColumnType(own) !== own;
  const type = isSingle ? own : (ELEMENT_TYPES.get(own) ?? MAPPED_TYPES.get(own));
  return type ? { type, keyField: searchedKeyField(type), multiple: ELEMENT_TYPES.has(own) } : undefined;
}

export function columnIn(columns: ColumnSet | undefined, name: string): ColumnDefinition | undefined {
  return columns && Object.hasOwn(columns.hash, name) ? columns.hash[name] : undefined;
}

export function findColumn(config: DocumentConfig, path: string): ColumnDefinition | undefined {
  const place = path.split('/');
  const name = place.pop() ?? '';
  const owner = place.includes('__LAST__')
    ? asList(memberOf(config, place[0] ?? '')).at(-1)
    : valueOnPath(config, place.join('/'));
  return columnIn(memberOf(owner, 'columns') as ColumnSet | undefined, name);
}
