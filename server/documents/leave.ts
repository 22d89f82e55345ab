/*
 * Works out leave balances: the caller's own leave requests that can no longer be edited are
 * summed for each kind of absence and taken from a yearly allowance that is the same for every
 * kind.
 */
import type { AbsenceBalance } from '@contract/api/documents';
import { absenceTypes } from '../company/accounting';
import { TYPE } from '../company/documentTypes';
import type { Caller } from '../http/call';
import { fiscalDay, startOfFiscalDay, sum } from '../values';
import { ownDocuments } from './cards';
import { isEditable } from './document';

const YEARLY_DAYS = 15;
const MINUTE_MS = 60_000;

/** What the caller has left of each kind of leave, counting requests that are still in approval. */
export function remainingLeave(caller: Caller): AbsenceBalance[] {
  const requests = ownDocuments(caller, { header_type_id: TYPE.leaveRequest }).filter(
    ({ status }) => !isEditable(status),
  );
  const nextYear = Number(fiscalDay(Date.now()).slice(0, 4)) + 1;
  // The balance runs to the last minute of the fiscal year: on a fiscal day in 2025 this is one
  // minute before 2026-01-01 begins.
  const end_datetime = startOfFiscalDay(`${nextYear}-01-01`) - MINUTE_MS;
  return absenceTypes[caller.language].map(({ id, absence_name }) => {
    const taken = requests.filter(({ content }) => content.absence_id === id).map(({ content }) => content.leave_day);
    // Requests of 3 and 2.5 days leave 9.5.
    const remaining = YEARLY_DAYS - sum(taken);
    const detail_list = [{ absence_account_name: absence_name, remaining, end_datetime }];
    return { absence_id: id, absence_name, absence_unit: 'day', remaining, detail_list };
  });
}
