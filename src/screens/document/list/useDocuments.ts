import type { DocumentListItem } from '@contract/api/documents';
import type { HttpAnswer, PagedReply } from '@contract/server';
import { asRecords } from '@/common/json';
import type { Page } from '@/services/lists/Pager';
import { usePagedList, type PagedListOptions, type PagedRows } from '@/services/lists/usePagedList';

export const PAGE_SIZE = 10;

export type Documents = PagedRows<DocumentListItem>;

export function pageOf(answer: HttpAnswer<PagedReply<DocumentListItem>>): Page<DocumentListItem> {
  const page = answer.data?.data;
  return { rows: asRecords(page?.page_info), total: page?.total_count ?? 0 };
}

/** One segment's documents. They load anew whenever the segment becomes `enabled`, and stay in sight meanwhile. */
export function useDocuments<Query>(options: Omit<PagedListOptions<Query, DocumentListItem>, 'idOf'>): Documents {
  return usePagedList({
    ...options,
    idOf: ({ document_id, header_id }) => `${document_id}_${header_id}`,
    busyFor: ['reload', 'more'],
  });
}

/** Shared documents come whole. An answer that is no list leaves the `known` ones. */
export function sharedOf(answer: HttpAnswer<DocumentListItem[]>, known: readonly DocumentListItem[]) {
  const { data } = answer;
  return Array.isArray(data) ? asRecords(data) : known;
}
