/*
 * Turns one of the claim's line arrays into list rows and keeps the result under the entry's key,
 * with the array itself as what it depends on.
 */
import type { DocumentLine, LinePath } from '@contract/claim';
import { getLineData } from '../../facts/document';
import type { ClaimActionItem } from '../../screen/enums';
import type { ClaimScreen } from '../../screen/types';

export type ModulePath = Exclude<LinePath, 'claim_line'>;

export interface ModuleLineRow {
  kind: ModulePath;
  key: string;
  line: DocumentLine;
  index: number;
}

/** All custom lines share one array; a section shows those of its type. */
export function readModuleRows(screen: ClaimScreen, path: ModulePath, entry: ClaimActionItem): ModuleLineRow[] {
  const lines: DocumentLine[] = getLineData(screen, path);
  // The index is taken before the filter, so a custom row keeps its place in the shared array:
  // with types A, B, A the section of A gets 0 and 2.
  return screen.remember(`rows of ${entry.key}`, [lines], () =>
    lines
      .map((line, index) => ({ kind: path, key: `${path}_${line['_DE:id']}_${index}`, line, index }))
      .filter(({ line }) => path !== 'custom_line' || line.type_id === entry.custom_type_id),
  );
}
