/** What the inbox asks the server, and the rows that it makes of the answers. */
import type { ApprovalHistoryItem, ApprovalListItem, InboxKind } from '@contract/api/approval';
import type { ListQuery } from '@contract/server';
import { ApprovalListSortBy, type ValueOf } from '@/common/enums';
import { isPresent } from '@/common/json';
import { SORT_CODE, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { pageOf, totalOf } from '@/services/api/answers';
import { fetchHistoryApproveList, fetchPagingApproveList } from '@/services/api/approval';
import type { Page } from '@/services/lists/Pager';

export const ApprovalStatusEnum = { Current: 'current', History: 'history' } as const;
export type InboxMode = ValueOf<typeof ApprovalStatusEnum>;

/** One of the three kinds of waiting nodes, or the decided ones. */
export type InboxSegment = InboxKind | 'history';

export const PageSize = 50;

export interface WaitingRow {
  mode: 'current';
  key: string;
  item: ApprovalListItem;
}

export interface DecidedRow {
  mode: 'history';
  key: string;
  item: ApprovalHistoryItem;
}

export type InboxRow = WaitingRow | DecidedRow;

export interface InboxQuery {
  segment: InboxSegment;
  /** The filter fields and the order. */
  fields: ListQuery;
}

export function readInboxQuery(
  segment: InboxSegment,
  filter: FilterResult,
  columns: readonly FilterColumn[],
  storedSort: unknown,
): InboxQuery {
  const fields = getFilterRequestFields(filter, columns);
  const sort = filter[SORT_CODE]?.selected?.[0] ?? storedSort;
  if (segment === 'history' || !sort || sort === ApprovalListSortBy.Default) return { segment, fields };
  const order = sort === ApprovalListSortBy.OpenDateAsc ? 'asc' : 'desc';
  return { segment, fields: { ...fields, sorts: [{ order, field: 'open_date', alias: 'fwp' }] } };
}

export function requestBody({ segment, fields }: InboxQuery, page_num: number, page_size: number): ListQuery {
  return { ...fields, page_size, page_num, type: segment === 'history' ? 'P' : segment };
}

/** A node stands in the list once for each approver for whom the user acts. */
export function waitingRow(item: ApprovalListItem): WaitingRow {
  return { mode: 'current', key: `${item.id ?? -999}_${item.user_id ?? -1}`, item };
}

function decidedRow(item: ApprovalHistoryItem): DecidedRow {
  return { mode: 'history', key: `${item.path_id}-${item.approve_date}`, item };
}

/** A decision without its node or its time could not be told from others. */
export function isListed({ mode, item }: InboxRow): boolean {
  return mode === 'current' || (isPresent(item.path_id) && isPresent(item.approve_date));
}

async function fetchWaiting(query: InboxQuery, page: number, size: number) {
  const { rows, total } = pageOf(await fetchPagingApproveList(requestBody(query, page, size)), page);
  return { rows: rows.map(waitingRow), total };
}

export async function fetchInboxPage(query: InboxQuery, page: number): Promise<Page<InboxRow>> {
  if (query.segment !== 'history') return fetchWaiting(query, page, PageSize);
  return { rows: (await fetchHistoryApproveList(requestBody(query, page, PageSize))).map(decidedRow) };
}

export async function fetchWaitingCount(query: InboxQuery): Promise<number> {
  return totalOf(await fetchPagingApproveList(requestBody(query, 1, 1)));
}

/** The whole kind in one answer. */
export async function fetchAllWaiting(query: InboxQuery) {
  return fetchWaiting(query, 1, (await fetchWaitingCount(query)) || PageSize);
}
