/*
 * Picks one of four document lists for the segment in sight and adds two badge counts. The hooks
 * of the four lists run on every render, as React requires, and `enabled` is true just for the
 * current segment once a filter has been given. Own documents are filtered by the request, shared
 * ones here after the answer has come. A fresh first page of an own list also asks for both counts
 * again.
 */
import type { DocumentPreset } from '@contract/api/documents';
import type { DocumentTypeEnum } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { totalOf, pageOf } from '@/services/api/answers';
import { fetchMyFilteredDocuments, fetchShareClaimList, getClaimCount } from '@/services/api/documentLists';
import { showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { usePreferences } from '@/services/preferences';
import { PAGE_SIZE, sharedOf, useDocuments, type Documents } from '../list/useDocuments';
import { filterShared, readFilter, type DocumentFilter } from './readFilter';

interface Asking {
  query: DocumentFilter;
  enabled: boolean;
}

function useOwnDocuments(preset: DocumentPreset, asking: Asking, onStartOver: () => void): Documents {
  return useDocuments({
    ...asking,
    pageSize: PAGE_SIZE,
    fetchPage(filter, page) {
      // Page 1 means the list starts over, so the counts are renewed with it; later pages leave
      // them alone.
      if (page === 1) onStartOver();
      return fetchMyFilteredDocuments(preset, filter, page, PAGE_SIZE).then((answer) => pageOf(answer, page));
    },
  });
}

function useCount(preset: DocumentPreset) {
  return useLoad({ load: () => getClaimCount(preset).then(totalOf), onDemand: true, onFailure: ignoreFailure });
}

/** The list of the segment in sight, which loads once its filter is known, and the unfiltered counts. */
export function useSegments(current: DocumentTypeEnum, filter: FilterResult | undefined) {
  const pending = useCount('todo');
  const approving = useCount('submitted');
  // An undefined filter is read as an empty one to keep the hook calls unconditional; `asking`
  // leaves such a query disabled.
  const query = readFilter(filter ?? {}, usePreferences()['mobile_claim_header_sort_by']);
  const asking = (segment: DocumentTypeEnum) => ({ query, enabled: segment === current && filter !== undefined });

  const recount = () => showFailureOf(Promise.all([pending.reload(), approving.reload()]));

  const Share: Documents = useDocuments({
    ...asking('Share'),
    // `Share` appears in its own initialiser, so the fetch must not run before the assignment, and
    // the type has to be spelled out.
    fetchPage: async (wanted) => ({ rows: filterShared(sharedOf(await fetchShareClaimList(), Share.rows), wanted) }),
  });
  const lists: Record<DocumentTypeEnum, Documents> = {
    Pending: useOwnDocuments('todo', asking('Pending'), recount),
    Approving: useOwnDocuments('submitted', asking('Approving'), recount),
    All: useOwnDocuments('all', asking('All'), recount),
    Share,
  };
  const badges: Partial<Record<DocumentTypeEnum, number | undefined>> = {
    Pending: pending.data,
    Approving: approving.data,
  };
  return { list: lists[current], badges };
}
