/*
 * Builds the query for one tab of the link picker from the route's parameters, the result of the
 * filter bar and the preferred sort order, and gives it to the paged list hook. The hook stays
 * disabled until a filter result exists; from then on each page is fetched with the query it was
 * asked for.
 */
import type { DocumentListItem } from '@contract/api/documents';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { pageOf } from '@/services/api/answers';
import { fetchPagingLinkClaimList } from '@/services/api/documentLists';
import { usePagedList } from '@/services/lists/usePagedList';
import type { ScreenParams } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { PAGE_SIZE } from './OfferList';

export type Tab = 'link' | 'shared';

interface Asking {
  tab: Tab;
  params: ScreenParams<'LinkDocumentPicker'>;
  columns: readonly FilterColumn[];
  /** None until the bar has reported for this tab. */
  filter: FilterResult | undefined;
  onPulled: () => void;
}

/** The documents that the server offers for linking in one tab. */
export function useOffered({ tab, params, columns, filter, onPulled }: Asking) {
  const preferred = usePreferences()['mobile_link_document_sort_by'];
  // The first order selected in the bar goes before the preference. Any non-empty value but 'asc'
  // sorts descending, and with neither present no sorts are asked for.
  const order = filter?.['sort']?.selected?.[0] ?? preferred;
  // Later keys win here, so sorts replaces whatever the filter's fields hold under that name.
  const query = {
    current_header_type_id: params.headerTypeId,
    shared_flag: tab === 'shared' ? 'Y' : 'N',
    link_type: params.LinkLineFlag ? ['L', 'HL'] : undefined,
    ...getFilterRequestFields(filter ?? {}, columns),
    sorts: order
      ? [{ order: order === 'asc' ? 'asc' : 'desc', field: 'submit_date', alias: 'ech' } as const]
      : undefined,
  };
  return usePagedList<typeof query, DocumentListItem>({
    query,
    enabled: filter !== undefined,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    idOf: ({ header_id }) => header_id,
    fetchPage: async (asked, page_num) =>
      pageOf(await fetchPagingLinkClaimList({ ...asked, page_size: PAGE_SIZE, page_num }), page_num),
    // Only a pull is reported; reloads and further pages load without a call.
    onLoaded: (_state, kind) => kind === 'pull' && onPulled(),
  });
}
