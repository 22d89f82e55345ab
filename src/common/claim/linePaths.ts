import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { DocumentLinePathEnum } from '../enums';
import { asList, memberOf, valueOnPath } from '../json';

const LINE_PATHS: readonly string[] = Object.values(DocumentLinePathEnum);

export const isLinePath = (name: string): name is LinePath => LINE_PATHS.includes(name);

/** What a claim has where a modification's path leads. */
export function valueAt(claim: ClaimHeader, path: string): unknown {
  const lines = asList(memberOf(claim, path.split('/')[0] ?? ''));
  return valueOnPath(claim, path.replace('__LAST__', String(lines.length - 1)));
}

/** What removes the line at a place such as "custom_line/2". The server keeps a stored custom line unless it is told. */
export function removalOf(claim: ClaimHeader, path: string): ClaimModification[] {
  const removal = { path, value: null };
  const id = path.startsWith('custom_line/') ? memberOf(valueAt(claim, path), 'id') : undefined;
  if (typeof id !== 'number') return [removal];
  return [removal, { path: 'custom_line_delete', value: [...asList(claim.custom_line_delete), id] }];
}
