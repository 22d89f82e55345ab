import type { ClaimHeader, LinePath } from '@contract/claim';
import { DocumentLinePathEnum } from '../enums';
import { asList, memberOf, valueOnPath } from '../json';

export const LINE_PATHS: readonly string[] = Object.values(DocumentLinePathEnum);

/** The records that only one line may claim, unless people share them out. */
export const CLAIMED_ONCE = ['expense_id', 'serial_id', 'trip_record_id'];

/** What binds a line to the record that backs it. */
export const BACKING = [...CLAIMED_ONCE, 'link_line_id'];

export const isLinePath = (name: string): name is LinePath => LINE_PATHS.includes(name);

/** What a claim has where a modification's path leads. */
export function valueAt(claim: ClaimHeader, path: string): unknown {
  const lines = asList(memberOf(claim, path.split('/')[0] ?? ''));
  return valueOnPath(claim, path.replace('__LAST__', String(lines.length - 1)));
}
