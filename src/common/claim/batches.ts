import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { asList, asRecord } from '../json';
import { isLinePath } from './linePaths';

/** A line that is given whole, or begun with one of its fields: appended with its type alone, then field by field. */
function takeApart(modification: ClaimModification): ClaimModification[] {
  const { path, value } = modification;
  const [lines = '', place, field] = path.split('/');
  if (!isLinePath(lines) || place !== '__NEXT__' || field === 'type_id') return [modification];
  const { type_id, ...fields } = field ? { [field]: value } : asRecord(value);
  const append = `${lines}/__NEXT__`;
  return [
    type_id ? { path: `${append}/type_id`, value: type_id } : { path: append, value: {} },
    ...Object.entries(fields).map(([name, value]) => ({ path: `${lines}/__LAST__/${name}`, value })),
  ];
}

/**
 * A batch ends where a line is appended or gets its type: the edits that follow need its columns, which only the next
 * result has.
 */
export function splitIntoBatches(modifications: readonly ClaimModification[]): ClaimModification[][] {
  const batches: ClaimModification[][] = [[]];
  for (const modification of modifications.flatMap(takeApart)) {
    batches.at(-1)?.push(modification);
    if (/__NEXT__|\/type_id$/.test(modification.path)) batches.push([]);
  }
  return batches.filter((batch) => batch.length > 0);
}

/** A batch's result, with what the engine said of the batches before it too. */
export function followingOn(earlier: DocumentEngineResult, result: DocumentEngineResult): DocumentEngineResult {
  return { ...result, info: [...asList(earlier.info), ...asList(result.info)] };
}
