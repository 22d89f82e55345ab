/**
 * Where lists and documents enter. What comes out of these readers has the shape that its type promises; an answer
 * that holds something else in place of what was asked for is a failed read, never an empty one.
 */
import type { ClaimHeader } from '@contract/claim';
import type { HttpAnswer, PagedReply, ServerReply } from '@contract/server';
import { asNumber, asRecords, isPresent, isRecord, parseJson } from '@/common/json';
import { t } from '@/i18n';

/** Lists of records that only inform. Where one can't be read, the record that holds it can do without. */
const SIDE_LISTS = new Set([
  'agent_info',
  'allApps',
  'banner',
  'company_bulletin',
  'deliveries',
  'detail_list',
  'group_id_list',
  'myApps',
  'operation_record_list',
  'position_user',
  'share',
  'val_rule_approve_item_vo_list',
  'workflow',
  'workflow_history',
]);

/** What people have entered in a document. Shown without one of these, it would also be saved or approved without. */
const CONTENT_LISTS = [
  'claim_line',
  'time_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'budget_transfer_line',
  'budget_breakdown_line',
];

export const unreadable = () => new Error(t('MSG.ServerError'));

const isMissing = (value: unknown) => !isPresent(value) || value === '';

function mend(value: unknown): unknown {
  if (Array.isArray(value)) return (value.some(isRecord) ? value.filter(isPresent) : value).map(mend);
  if (!isRecord(value)) return value;
  const record = { ...value };
  for (const name in record) {
    const member = record[name];
    // A null stays, since a document goes back to the server as it came.
    if (!isPresent(member)) continue;
    if (SIDE_LISTS.has(name)) record[name] = mend(asRecords(member));
    else if (typeof member === 'object') record[name] = mend(member);
  }
  return record;
}

/** The answer without null records in its lists, and with a list wherever one of the side lists stands. */
export function mended<Body>(answer: HttpAnswer<Body>): HttpAnswer<Body> {
  return { ...answer, data: mend(answer.data) as Body };
}

/** A server may leave out a list that is empty, or send it as JSON text. */
export function listIn<Item>(value: readonly Item[] | string | null | undefined): Item[] {
  if (isMissing(value)) return [];
  const list = typeof value === 'string' ? parseJson(value) : value;
  if (!Array.isArray(list)) throw unreadable();
  return list.filter(isPresent).map(mend) as Item[];
}

function recordsIn<Item extends object>(value: readonly Item[] | null | undefined): Item[] {
  return listIn(value).filter(isRecord);
}

function payloadOf<Data>(answer: HttpAnswer<ServerReply<Data> | undefined>): Data | undefined {
  const reply = answer.data;
  if (!reply || !isRecord(reply)) throw unreadable();
  return reply.data;
}

/** The records of a body that is itself the list. */
export function bodyList<Item extends object>(answer: HttpAnswer<Item[] | undefined>): Item[] {
  return recordsIn(answer.data);
}

/** The records of a reply whose `data` is the list. */
export function payloadList<Item extends object>(answer: HttpAnswer<ServerReply<Item[]> | undefined>): Item[] {
  return recordsIn(payloadOf(answer));
}

/** The record that is a reply's `data`; an empty one where the server has none. */
export function payloadRecord<Item extends object>(
  answer: HttpAnswer<ServerReply<Item | null> | undefined>,
): Partial<Item> {
  const record = payloadOf(answer);
  if (isMissing(record)) return {};
  if (!isRecord(record)) throw unreadable();
  return mend(record) as Item;
}

export function totalOf(answer: HttpAnswer<PagedReply<unknown>>): number {
  const page = payloadOf(answer);
  if (!isRecord(page)) throw unreadable();
  return asNumber(page.total_count) ?? 0;
}

/** One page of a list; `number` counts from 1. A first page can't lack its rows while it counts some. */
export function pageOf<Row extends object>(answer: HttpAnswer<PagedReply<Row>>, number = 1) {
  const total = totalOf(answer);
  const listed = answer.data.data?.page_info;
  if (number === 1 && total > 0 && isMissing(listed)) throw unreadable();
  return { rows: recordsIn<Row>(listed), total };
}

/** All that a look-up has found, in one page, which a server that has found nothing may leave out. */
export function foundIn<Row extends object>(answer: HttpAnswer<PagedReply<Row>>): Row[] {
  return isMissing(payloadOf(answer)) ? [] : pageOf(answer).rows;
}

/** The engine would make a blank draft of anything that is no document. */
export function readClaim(body: ClaimHeader | undefined): ClaimHeader {
  if (!isRecord(body) || Object.keys(body).length === 0) throw unreadable();
  const claim = mend(body) as ClaimHeader;
  // Receipts and expenses hold theirs as JSON text, in which form a receipt is also saved.
  if (isPresent(claim.val_rule_result)) claim.val_rule_result = asRecords(claim.val_rule_result);
  for (const name of CONTENT_LISTS) {
    if (isPresent(claim[name])) claim[name] = recordsIn(claim[name] as object[]);
  }
  return claim;
}

export function claimOf(answer: HttpAnswer<ClaimHeader | undefined>): ClaimHeader {
  return readClaim(answer.data);
}
