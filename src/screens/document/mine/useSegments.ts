import { useState } from 'react';
import type { DocumentPreset } from '@contract/api/documents';
import type { DocumentTypeEnum } from '@/common/enums';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { fetchMyFilteredDocuments, fetchShareClaimList, getClaimCount } from '@/services/api/documentLists';
import { usePreferences } from '@/services/preferences';
import { PAGE_SIZE, pageOf, sharedOf, useDocuments, type Documents } from '../list/useDocuments';
import { filterShared, readFilter, type DocumentFilter } from './readFilter';

type Badges = Partial<Record<DocumentTypeEnum, number>>;

interface Asking {
  query: DocumentFilter;
  enabled: boolean;
}

function useOwnDocuments(preset: DocumentPreset, asking: Asking, onStartOver: () => void): Documents {
  return useDocuments({
    ...asking,
    pageSize: PAGE_SIZE,
    fetchPage(filter, page) {
      if (page === 1) onStartOver();
      return fetchMyFilteredDocuments(preset, filter, page, PAGE_SIZE).then(pageOf);
    },
  });
}

/** The list of the segment in sight, which loads once its filter is known, and the unfiltered counts. */
export function useSegments(current: DocumentTypeEnum, filter: FilterResult | undefined) {
  const [badges, setBadges] = useState<Badges>({ Pending: 0, Approving: 0 });
  const query = readFilter(filter ?? {}, usePreferences()['mobile_claim_header_sort_by']);
  const asking = (segment: DocumentTypeEnum) => ({ query, enabled: segment === current && filter !== undefined });

  async function count(segment: DocumentTypeEnum, preset: DocumentPreset) {
    const { total } = pageOf(await getClaimCount(preset));
    setBadges((known) => ({ ...known, [segment]: total }));
  }
  const recount = () => void Promise.allSettled([count('Pending', 'todo'), count('Approving', 'submitted')]);

  const Share: Documents = useDocuments({
    ...asking('Share'),
    fetchPage: async (wanted) => ({ rows: filterShared(sharedOf(await fetchShareClaimList(), Share.rows), wanted) }),
  });
  const lists: Record<DocumentTypeEnum, Documents> = {
    Pending: useOwnDocuments('todo', asking('Pending'), recount),
    Approving: useOwnDocuments('submitted', asking('Approving'), recount),
    All: useOwnDocuments('all', asking('All'), recount),
    Share,
  };
  return { list: lists[current], badges };
}
