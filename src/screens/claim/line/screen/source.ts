/** Where the line comes from: the working line, the line held read-only, or a cached linked document. */
import type { ClaimLine } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import type { CachedDocument } from '@/store/slices/claimHeaderCache';
import { sameId } from '@/common/json';
import type { AppState, StoredLine } from '@/store';
import type { LineRouteParams, LineSource } from './types';

/**
 * Stands in for absent parts. It is one shared object, so it keeps its identity between reads and
 * must not be mutated.
 */
const nothing = {};
const noColumns: ColumnSet = { list: [], hash: {} };

export interface LinkedLine {
  document: CachedDocument;
  index: number;
  line: ClaimLine;
  columns: ColumnSet;
}

/** A claim line of a document in the cache of linked documents. */
export function findLinkedLine(store: AppState, headerId: unknown, lineId: unknown): LinkedLine | undefined {
  const document = store.claimHeaderCacheReducer.claim_data_cache[String(headerId)];
  if (!document || !lineId) return undefined;
  const lines = document.claim?.claim_line ?? [];
  // With no match the index is -1 and `lines[-1]` is undefined, so the function returns undefined.
  const index = lines.findIndex(({ line_id }) => sameId(line_id, lineId));
  const line = lines[index];
  // Columns are matched by position, not by id: the line at index 2 takes
  // `config.claim_line[2].columns`.
  return line && { document, index, line, columns: document.config?.claim_line?.[index]?.columns ?? noColumns };
}

function sourceOf(stored: StoredLine, { LinePath: path = 'claim_line' }: LineRouteParams): LineSource {
  const { index = 0, data: line = nothing, claim = nothing, misc = nothing } = stored;
  const columns = stored.config?.[path]?.[index]?.columns ?? noColumns;
  return { path, index, line, columns, claim, config: stored.config ?? nothing, misc };
}

export function readLineSource(store: AppState, params: LineRouteParams): LineSource {
  if (params.CacheDataFlag) return sourceOf(store.claimHeaderCacheReducer.claim_line_data_cache, params);

  const working = sourceOf(store.claimHeaderReducer.currentClaimLineIndexData, params);
  // The link is followed only when the flag and both ids are set.
  if (!(params.RelatedViewOnly && params.linkHeaderId && params.linkLineId)) return working;

  const linked = findLinkedLine(store, params.linkHeaderId, params.linkLineId);
  // On another path only the line's data is replaced; columns, config and misc stay those of the
  // working line.
  if (working.path !== 'claim_line') return { ...working, line: linked?.line ?? working.line };
  if (!linked) return { ...working, columns: noColumns };
  const { config = nothing, misc = nothing } = linked.document;
  // `path`, `index` and `claim` still belong to the working line, so `index` is not the line's
  // position in the linked document.
  return { ...working, line: linked.line, columns: linked.columns, config, misc };
}
