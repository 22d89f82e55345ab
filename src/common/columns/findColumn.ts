/** Which column the path of a modification means. */
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import { asList, memberOf, valueOnPath } from '../json';

export function columnIn(columns: ColumnSet | undefined, name: string): ColumnDefinition | undefined {
  return columns && Object.hasOwn(columns.hash, name) ? columns.hash[name] : undefined;
}

/** A header holds the two ends of its periods apart, too. Those have no column of their own and go by the period's. */
function periodEnd(columns: ColumnSet | undefined, name: string): ColumnDefinition | undefined {
  const period = columnIn(columns, name.replace(/^(plan_)?(start|end)_datetime$/, '$1start_end_datetime'));
  return period && { ...period, application_column_name: name, column_type: 'date' };
}

export function findColumn(config: DocumentConfig, path: string): ColumnDefinition | undefined {
  const place = path.split('/');
  const name = place.pop() ?? '';
  const owner = place.includes('__LAST__')
    ? asList(memberOf(config, place[0] ?? '')).at(-1)
    : valueOnPath(config, place.join('/'));
  const columns = memberOf(owner, 'columns') as ColumnSet | undefined;
  return columnIn(columns, name) ?? periodEnd(columns, name);
}
