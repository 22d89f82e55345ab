/** The icon and the texts that describe an expense, wherever it is shown. */
import type { Maybe } from '@contract/base';
import type { DisplayTexts } from '@contract/columns';
import type { ExpenseRecord, ExpenseSource, ReceiptType } from '@contract/expense';
import type { HostPictureName } from '@contract/host';
import { getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDate } from '@/common/dates';
import { isEmptyColumnValue, joinTexts, withLabel } from '@/common/format';
import { asRecords, asText } from '@/common/json';
import { getFndUserFullNameNumber, type UserCache } from '@/common/users';
import { findText, t, type TextKey } from '@/i18n';

export const OTHER_RECEIPT_ICON: HostPictureName = 'rec_others';
const NO_DATE = '----/--/--';
/**
 * For these invoice types a line card prefers the journey's start over the receipt date.
 */
const TRAVEL_TICKET_TYPES = ['22', '23'];

/**
 * Used for a source whose configuration has no icon_url of its own.
 */
const PLATFORM_ICONS = new Map<string, HostPictureName>([
  ['wechat', 'wechat'],
  ['alipay', 'alipay'],
  ['didi', 'didi'],
  ['ctrip', 'ctrip'],
  ['yibo', 'booking_yibo'],
  ['hx', 'hx'],
  ['meiya_flight', 'meiya'],
  ['meiya_hotel', 'meiya'],
]);

/** While an expense is in one of these states, the state is its title. */
const STATUS_TITLES = new Map<string | undefined, TextKey>([
  ['R', 'Expense.InRecognizing'],
  ['U', 'Expense.RecognitionError'],
  ['C', 'Expense.VerificationPending'],
  ['F', 'Expense.VerificationError'],
]);

export function isManual(expense: ExpenseRecord): boolean {
  return expense.source === 'manual';
}

/**
 * The first icon found wins: the platform's, the receipt type's, the caller's fallback, then the
 * general one. A manual expense skips the platform step.
 */
export function getExpenseIconImage(
  expense: Maybe<ExpenseRecord>,
  source: Maybe<ExpenseSource>,
  receiptType: Maybe<ReceiptType>,
  fallback?: Maybe<string>,
): string {
  if (!expense) return OTHER_RECEIPT_ICON;
  // This may be false, undefined or '', so the next line chains with || rather than ??.
  const platformIcon = !isManual(expense) && (source?.icon_url || PLATFORM_ICONS.get(expense.source ?? ''));
  return platformIcon || receiptType?.icon_url || fallback || OTHER_RECEIPT_ICON;
}

export function getExpenseTitle(
  expense: Maybe<ExpenseRecord>,
  source: Maybe<ExpenseSource>,
  receiptType: Maybe<ReceiptType>,
  fallback?: Maybe<string>,
): string {
  if (!expense) return '';
  // An expense without a status, or with one that is not in the table, falls through to the
  // ordinary titles.
  const statusTitle = STATUS_TITLES.get(expense.invoice_status);
  if (statusTitle) return t(statusTitle);
  // A manual expense with no receipt type takes the fallback: with line type "Taxi" its title is
  // "Taxi". A source of 'didi' named "Rides" gives "Rides" even when a line type is known.
  const titles = [receiptType?.type_meaning, isManual(expense) ? undefined : source?.source_meaning, fallback];
  // Blank titles are passed over too, which ?? alone would not do.
  return titles.find((title) => !isEmptyColumnValue(title)) ?? '';
}

type Dated = Pick<ExpenseRecord, 'receipt_date' | 'start_datetime' | 'end_datetime' | 'creation_date'>;

function isTime(time: unknown): boolean {
  // Zero, negative numbers and dates given as text do not count as times.
  return typeof time === 'number' && time > 0;
}

function dateLine({ receipt_date, start_datetime, end_datetime, creation_date }: Dated): string {
  // The first usable time wins in the order listed, so the creation date serves only when the
  // other three are unusable.
  return formatFiscalDate([receipt_date, start_datetime, end_datetime, creation_date].find(isTime)) || NO_DATE;
}

function placeLine(expense: ExpenseRecord, displayInfo: DisplayTexts, beforeShop: string): string {
  // A city id without a display text yields undefined, which joinTexts drops. City 8 with no text
  // and the shop "Inn" give just "Inn", without a separator.
  const cities = [expense.destination_city, expense.destination_city_to].map((id) =>
    id ? displayInfo[getDisplayKey('city', id)] : '',
  );
  return joinTexts([joinTexts(cities, ' - '), expense.shop_name], beforeShop);
}

function routeLine(expense: ExpenseRecord): string {
  return joinTexts([expense.location_from, expense.location_to], ' - ');
}

/** The description of `ExpenseReceiptContent`. */
export function getExpenseDescription(expense: Maybe<ExpenseRecord>, displayInfo: DisplayTexts): string {
  if (!expense) return '';
  const place = placeLine(expense, displayInfo, ' - ');
  // Empty parts leave no blank line, but the date line is never empty because it falls back to the
  // placeholder.
  return joinTexts([dateLine(expense), place, routeLine(expense), expense.buyer_name, expense.comments], '\n');
}

/** The description of an expense in a line card. A travel ticket is dated by its journey, not by its issue. */
export function getExpenseCrdDescription(expense: ExpenseRecord, displayInfo: DisplayTexts): string {
  // Without a usable start time a travel ticket is dated like other expenses.
  const isDatedTicket = isTime(expense.start_datetime) && TRAVEL_TICKET_TYPES.includes(expense.invoice_type ?? '');
  const date = isDatedTicket
    ? withLabel(t('VatReceiptDetail.receipt.travel_date'), formatFiscalDate(expense.start_datetime))
    : dateLine(expense);
  return joinTexts([date, placeLine(expense, displayInfo, ' | '), routeLine(expense), expense.comments], '\n');
}

export interface RedLetterRecord extends Dated {
  reason?: string;
  status_meaning?: string;
  buyer_name?: Maybe<string>;
}

export function getRedConfirmDescription(confirmation: RedLetterRecord): string {
  const { reason = '', status_meaning, buyer_name } = confirmation;
  // Reasons other than 01 to 04 give false, and joinTexts skips it like an empty text.
  const reasonText = /^0[1-4]$/.test(reason) && findText(`RedInvoiceReason.${reason}`);
  return joinTexts([dateLine(confirmation), reasonText, status_meaning, buyer_name], '\n');
}

export function getRedInvoiceDescription(invoice: RedLetterRecord): string {
  return joinTexts([dateLine(invoice), invoice.buyer_name], '\n');
}

/**
 * Reads one field from each record of a list; records without that text add nothing.
 */
function messagesIn(listed: unknown, field: string): string {
  return joinTexts(
    asRecords(listed).map((record) => asText(record[field])),
    ', ',
  );
}

/** Only receipts that arrive as JSON text carry messages that are meant for a card. */
export function getExpenseExceptionInfo(expense: ExpenseRecord): string | undefined {
  const { val_rule_result, invoice_message, receipts } = expense;
  const ofReceipts = () => (typeof receipts === 'string' ? messagesIn(receipts, 'invoice_message') : '');
  // The first source with a message wins: rule results, then the expense's own message, then its
  // receipts. The receipts are parsed only when the first two are empty, and the final undefined
  // replaces '' so that a card sees no message at all.
  return messagesIn(val_rule_result, 'exception_message') || invoice_message || ofReceipts() || undefined;
}

/** The number for the badge of an expense that bundles receipts; 0 when there is nothing to count. */
export function bundledReceiptCount({ receipts }: ExpenseRecord): number {
  const count = asRecords(receipts).length;
  // A single receipt in JSON text gets no badge, while a ready list of one still counts as 1. Two
  // or more count the same in either form.
  return typeof receipts === 'string' && count === 1 ? 0 : count;
}

/** The label waits for the name. */
export function labelledUser(label: TextKey, users: UserCache, userId: unknown): string {
  const name = getFndUserFullNameNumber(users, userId);
  // An empty name is returned as it is, so no label stands alone while the user is not yet known.
  return name && t(label) + name;
}

/** Who forwarded the expense to the current user, or to whom that user forwarded it. */
export function forwardingLine(expense: ExpenseRecord, users: UserCache, currentUserId: number): string {
  // A missing id is not another user, so it never produces a line.
  const isOther = (userId: unknown) => typeof userId === 'number' && userId !== currentUserId;
  // The submitter is checked first. For current user 7, submit_user 9 gives the "From" line;
  // submit_user 7 with created_by 9 gives the "To" line; 7 in both gives ''.
  if (isOther(expense.submit_user)) return labelledUser('claim.From:', users, expense.submit_user);
  return isOther(expense.created_by) ? labelledUser('claim.To:', users, expense.created_by) : '';
}
