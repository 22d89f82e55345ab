/** Movements on the company's bank accounts, which a cashier publishes to those who are to account for them. */
import type { TransSerialLogEntry, TransSerialRecord } from '@contract/travel';
import { isEmployed } from '../company/people';
import type { Asker } from '../documents/access';
import type { StoredDocument } from '../documents/document';
import { inSight } from '../expenses/evidence';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf } from '../http/search';
import { distinct } from '../lists';
import type { State, StoredSerial } from '../state';

/**
 * The id goes through `numberOf`, so callers can pass it as it came in a query or body.
 */
export const findSerial = ({ evidence }: State, id: unknown) =>
  evidence.serials.find(({ serial_id }) => serial_id === numberOf(id));

/** By serial id, the document whose line names it. */
function claimants({ documents }: State): Map<unknown, StoredDocument> {
  // A cancelled document claims nothing, so its serials are free again. If two living documents
  // name the same serial, the later one in the map wins.
  const living = [...documents.values()].filter(({ status }) => status !== 'cancelled');
  return new Map(
    living.flatMap((document) =>
      (document.content.claim_line ?? []).map((line) => [line.serial_id, document] as const),
    ),
  );
}

/**
 * Holders see a serial directly; for others `inSight` decides. An unknown id gives undefined.
 */
export function serialInSight(asker: Asker, id: unknown): StoredSerial | undefined {
  const serial = findSerial(asker.state, id);
  if (!serial || serial.holders.includes(asker.userId)) return serial;
  return inSight(asker, { ...serial, user_id: 0 }, 'serial_id', serial.serial_id);
}

function present(record: TransSerialRecord, document: StoredDocument | undefined): TransSerialRecord {
  // Status and balance are derived from the claim on each reading, not stored. A receipt of 500
  // shows a balance of 500 until a document names it, and then 0, whatever the amount on the
  // claiming line.
  if (!document) return { ...record, status: 'delivering', balance_amount: record.receipt_amount };
  const { document_id, document_num, creation_date: delivery_date } = document;
  return {
    ...record,
    status: 'delivered',
    balance_amount: 0,
    delivery_date,
    link_docs: [{ document_id, document_num }],
  };
}

export const presentSerial = ({ state, language }: Caller, { serial_id, record }: StoredSerial) =>
  present(record[language], claimants(state).get(serial_id));

/**
 * The claim is not part of the stored log. Its entry is built from the claiming document, so it
 * disappears again when that document is cancelled.
 */
export function historyOf(state: State, { serial_id, log }: StoredSerial): TransSerialLogEntry[] {
  const document = claimants(state).get(serial_id);
  const claimed = document && {
    operation: 'manual_delivery',
    operation_date: document.last_update_date,
    operation_user: document.owner,
  };
  // The claim comes last: after two stored movements it gets number 3.
  return [...log, ...(claimed ? [claimed] : [])].map((entry, index) => ({ ...entry, sequence_num: index + 1 }));
}

/**
 * These read presented rows, so `type` is compared with the derived status. `listSerials`
 * therefore has to call `present` before it filters.
 */
const FILTERS: Filters<TransSerialRecord> = {
  type: oneOf((row) => row.status),
  branch_id: oneOf((row) => row.branch_id),
  rec_pay_id: oneOf((row) => row.rec_pay_id),
  receipt_amount: between((row) => row.receipt_amount),
  receipt_date: between((row) => row.receipt_date),
  comments: like((row) => row.comments),
  remarks: like((row) => row.remarks),
  customer_account_name: like((row) => row.customer_account_name),
};

export function listSerials({ state, userId, language }: Caller, query: Fields): TransSerialRecord[] {
  const documents = claimants(state);
  const rows = state.evidence.serials.flatMap((serial) => {
    const document = documents.get(serial.serial_id);
    // Once claimed, a serial is listed for the owner of the document and no longer for its
    // holders.
    const isListed = document ? document.owner === userId : serial.holders.includes(userId);
    return isListed ? [present(serial.record[language], document)] : [];
  });
  return filtered(rows, query, FILTERS);
}

/** All of them or none. A return has no receivers. */
export function handOver({ state, userId }: Asker, entries: readonly Fields[], operation: 'return' | 'transfer'): void {
  const documents = claimants(state);
  // The first pass only checks and collects; the second writes. A refusal at any entry thus leaves
  // holders and logs as they were.
  const moves = entries.map(({ serial_id, comments, user_list }) => {
    const serial = findSerial(state, serial_id);
    // An unknown serial is refused in the same way as one that somebody else holds.
    if (!serial?.holders.includes(userId)) throw forbidden();
    if (documents.has(serial.serial_id)) throw badRequest('This serial has been claimed already.', '该流水已被认领。');
    // Colleagues named twice count once, and a `user_list` sent with a return is ignored.
    const receivers = operation === 'transfer' ? distinct(idsOf(user_list)) : [];
    if (
      operation === 'transfer' &&
      !(receivers.length > 0 && receivers.every((id) => isEmployed(id) && id !== userId))
    ) {
      throw badRequest('Please pick a colleague who works here.', '请选择其他在职的同事。');
    }
    return { serial, receivers, comment: textOf(comments) };
  });
  for (const { serial, receivers, comment } of moves) {
    // With holders 1 and 2, a transfer by 1 to 2 and 3 leaves 2 and 3. A return by the only holder
    // leaves nobody.
    serial.holders = distinct([...serial.holders.filter((id) => id !== userId), ...receivers]);
    const delivery_user = receivers.map((user_id) => ({ user_id }));
    serial.log.push({ operation, operation_date: Date.now(), operation_user: userId, delivery_user, comment });
  }
}
