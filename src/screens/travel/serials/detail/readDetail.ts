/** A serial's columns and its history, as texts. */
import type { Maybe } from '@contract/base';
import type { FndUser } from '@contract/people';
import type { TransSerialLogEntry, TransSerialRecord } from '@contract/travel';
import { formatDatetimeLocal, formatFiscalDate } from '@/common/dates';
import { getNumberFormat, joinTexts, withLabel } from '@/common/format';
import { asRecords, asText, isPresent, sameId } from '@/common/json';
import { unique } from '@/common/lists';
import {
  getColumnType,
  TransSerialDetailColumnTypes,
  TransSerialDetailReceiptRelatedColumnTypes,
} from '@/components/UIComponent/travel/transSerial';
import { findText, t } from '@/i18n';

/**
 * One entry of a list of values: the code is what the rules below compare, the meaning is what the
 * user reads.
 */
interface ListValue {
  value_code?: string;
  value_meaning?: string;
}

/** A serial with the records that its codes stand for. */
export interface SerialDetail {
  /**
   * The only part that is always there. The others are undefined when the serial has no such id or
   * the lookup found nothing, and their columns then come out blank.
   */
  serial: TransSerialRecord;
  transFlag?: ListValue;
  transType?: ListValue;
  supplier?: { supplier_name?: string };
  customer?: { customer_name?: string };
  branch?: { department_name?: string; department_code?: string };
}

/**
 * Compared strictly with value_code, which is text: a number 1 would not match.
 */
const TRANSFER = '01';
const BILLS: readonly unknown[] = ['03', '04'];

/**
 * Empty or missing text passes through as it is, so no bare "()" appears; "A1" becomes "(A1)".
 */
const bracketed = (text: Maybe<string>) => text && `(${text})`;

/**
 * Decides by column name, and the first matching rule wins. As long as transType is unknown, payer
 * and the receipt-related columns are hidden, since no code matches.
 */
function isShown(name: string, { serial, transType }: SerialDetail): boolean {
  if (name === 'payer') return transType?.value_code === TRANSFER;
  if (name === 'delivery_date' || name === 'link_docs') return serial.status === 'delivered';
  // An attachments value that is no list, a text for instance, stays an ordinary row.
  if (name === 'attachments') return Boolean(serial.attachments) && !Array.isArray(serial.attachments);
  return !TransSerialDetailReceiptRelatedColumnTypes.includes(name) || BILLS.includes(transType?.value_code);
}

function valueOf(name: string, { serial, transFlag, transType, supplier, customer, branch }: SerialDetail) {
  // The column's type, not its name, picks the case. In the date, amount and default cases a falsy
  // value gives an empty text, so a numeric amount of 0 is left blank and not shown as a formatted
  // zero.
  const value = serial[name];
  switch (getColumnType(name)) {
    case 'Date':
      return value ? formatFiscalDate(Number(value)) : '';
    case 'Amount':
      return value ? getNumberFormat(value, 2) : '';
    case 'trans_method_id':
      return transType?.value_meaning;
    case 'rec_pay_id':
      return transFlag?.value_meaning;
    case 'supplier_id':
      return supplier?.supplier_name;
    case 'customer_id':
      return customer?.customer_name;
    case 'branch_id':
      return joinTexts([branch?.department_name, bracketed(branch?.department_code)], ' ');
    case 'link_docs':
      return asRecords(serial.link_docs)[0]?.document_num;
    default:
      return asText(value || '');
  }
}

/** A list of attachments is no row: it has a view of its own. */
export function readDetailRows(detail: SerialDetail) {
  // A column without a translation keeps its row with an empty label, and a missing value becomes
  // an empty text, so the row always gets two strings.
  return TransSerialDetailColumnTypes.filter((name) => isShown(name, detail)).map((name) => ({
    name,
    label: findText(`TransSerialDetail.${name}`) ?? '',
    value: valueOf(name, detail) ?? '',
  }));
}

const receiversOf = (entry: TransSerialLogEntry) => asRecords(entry.delivery_user).map(({ user_id }) => user_id);

export function userIdsOf(history: readonly TransSerialLogEntry[]): number[] {
  // Receivers and operators of all entries go into one list without repeats or absent ids, so a
  // user who appears in several entries is asked for once.
  return unique(history.flatMap((entry) => [...receiversOf(entry), entry.operation_user]).filter(isPresent));
}

export function readHistoryEntry(entry: TransSerialLogEntry, users: readonly FndUser[]) {
  // Builds "department/name (number)" from the loaded users. An id that is not among them gives a
  // user of undefined and no part of the text.
  function nameOf(id: unknown): string {
    const user = users.find(({ user_id }) => sameId(user_id, id));
    return joinTexts([joinTexts([user?.department_name, user?.full_name], '/'), bracketed(user?.employee_number)], ' ');
  }
  const operator = nameOf(entry.operation_user);
  const receivers = receiversOf(entry).map(nameOf);
  // An operation without a translation shows its raw code. The flatMap over lines drops what is
  // false, empty or missing, so an entry with neither receivers nor comment has at most its
  // operator line.
  return {
    number: asText(entry.sequence_num),
    operation: findText(`TransSerialOperationState.${entry.operation}`) ?? entry.operation,
    time: formatDatetimeLocal(entry.operation_date),
    lines: [
      operator && withLabel(t('TransSerialDetail.Operator'), operator),
      receivers.length > 0 && withLabel(t('TransSerialDetail.Deliverer'), joinTexts(receivers, '  ')),
      entry.comment,
    ].flatMap((line) => line || []),
  };
}
