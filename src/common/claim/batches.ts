import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { asList } from '../json';

/**
 * A batch ends where a line is appended or gets its type: the edits that follow need its columns, which only the next
 * result has.
 */
export function splitIntoBatches(modifications: readonly ClaimModification[]): ClaimModification[][] {
  const batches: ClaimModification[][] = [[]];
  for (const modification of modifications) {
    batches.at(-1)?.push(modification);
    if (/__NEXT__|\/type_id$/.test(modification.path)) batches.push([]);
  }
  return batches.filter((batch) => batch.length > 0);
}

/** A batch's result, with what the engine said of the batches before it too. */
export function followingOn(earlier: DocumentEngineResult, result: DocumentEngineResult): DocumentEngineResult {
  return { ...result, info: [...asList(earlier.info), ...asList(result.info)] };
}
