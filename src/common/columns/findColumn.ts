/** Which column the path of a modification means. */
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import { asList, memberOf, valueOnPath } from '../json';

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
