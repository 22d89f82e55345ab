import type { DocumentListItem } from '@contract/api/documents';
import type { HttpAnswer } from '@contract/server';
import { bodyList } from '@/services/api/answers';
import { usePagedList, type PagedListOptions, type PagedRows } from '@/services/lists/usePagedList';

export const PAGE_SIZE = 10;

export type Documents = PagedRows<DocumentListItem>;

/** One segment's documents. They load anew whenever the segment becomes `enabled`, and stay in sight meanwhile. */
export function useDocuments<Query>(options: Omit<PagedListOptions<Query, DocumentListItem>, 'idOf'>): Documents {
  return usePagedList({
    ...options,
    idOf: ({ document_id, header_id }) => `${document_id}_${header_id}`,
    busyFor: ['reload', 'more'],
  });
}

/** Shared documents come whole. An answer without a body leaves the `known` ones. */
export function sharedOf(answer: HttpAnswer<DocumentListItem[]>, known: readonly DocumentListItem[]) {
  return answer.data ? bodyList(answer) : known;
}
