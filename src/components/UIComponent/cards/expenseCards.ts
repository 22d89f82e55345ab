/** Expenses, receipts and card transactions as line cards. */
import type { Maybe } from '@contract/base';
import type { ExpenseRecord } from '@contract/expense';
import type { TransactionFlowRecord, TransactionUser } from '@contract/transactions';
import { joinTexts } from '@/common/format';
import { asRecords } from '@/common/json';
import { formatNameAndNumber, type UserCache } from '@/common/users';
import { t, type TextKey } from '@/i18n';
import { generateBindingCountSummary } from '../expense/bindings';
import { ALWAYS_SHOWN } from '../expense/expenseCard';
import {
  bundledReceiptCount,
  forwardingLine,
  getExpenseCrdDescription,
  getExpenseExceptionInfo,
  getExpenseIconImage,
  getExpenseTitle,
  isManual,
  labelledUser,
} from '../expense/expenseTexts';
import { findExpenseOrigin, type CardMasterData } from '../expense/masterData';
import { getAmountCurrency } from './cardAmount';
import {
  getClaimLineDefaultContontainProps,
  NO_AMOUNT,
  type LineContainerProps,
  type LineContentProps,
} from './cardProps';

/**
 * Source and receipt type are looked up together from the master data. The icon below uses the
 * same lookup, so title and picture describe the same origin.
 */
export function getExpenseCardTitle(expense: ExpenseRecord, master: CardMasterData): string {
  const { source, receiptType } = findExpenseOrigin(master, expense);
  return getExpenseTitle(expense, source, receiptType);
}

export function getExpenseCardIcon(expense: ExpenseRecord, master: CardMasterData): string {
  const { source, receiptType } = findExpenseOrigin(master, expense);
  return getExpenseIconImage(expense, source, receiptType);
}

/** `amountPath` is "receipt_amount" for an expense, and "amount" for a single receipt shown as one. */
export function getExpenseContentProps(
  expense: ExpenseRecord,
  amountPath: 'receipt_amount' | 'amount',
  master: CardMasterData,
): LineContentProps {
  // While this state lasts the amount is withheld altogether, so that no 0 appears for a receipt
  // that hasn't been read yet.
  const beingRecognised = expense.invoice_status === 'R';
  const tags = asRecords(expense.group_id_list).map((group) => group.name);
  // The amount is asked for as unchangeable, so a correction by finance wins over the entered
  // value. Zero receipts and an empty tag text become undefined, which makes the card leave them
  // out.
  return {
    title: getExpenseCardTitle(expense, master),
    iconUrl: getExpenseCardIcon(expense, master),
    crdAmount: beingRecognised
      ? NO_AMOUNT
      : getAmountCurrency(expense, false, amountPath, { accumulation_type_id: ALWAYS_SHOWN }, master),
    crdDescription: getExpenseCrdDescription(expense, master.displayInfo),
    errorMessage: getExpenseExceptionInfo(expense),
    groupCount: bundledReceiptCount(expense) || undefined,
    tagInfo: joinTexts(tags, ', ') || undefined,
  };
}

/**
 * Names the charged user first, then the forwarding. The charged user is given only for an expense
 * that wasn't entered by hand and has a numeric user id.
 */
function userLine(expense: ExpenseRecord, users: UserCache, currentUserId: number): string {
  const charged =
    !isManual(expense) &&
    typeof expense.charge_user === 'number' &&
    labelledUser('claim.User:', users, expense.charge_user);
  return joinTexts([charged, forwardingLine(expense, users, currentUserId)], ', ');
}

/** Without a current user, the card says nothing about people. */
export function getExpenseContainerProps(
  expense: ExpenseRecord,
  users?: UserCache,
  currentUserId?: Maybe<number>,
): LineContainerProps {
  // People come before counts, each on a line of its own, as in "To: Ana (E2)\nThird party order:
  // 3". A part that is false or empty leaves no blank line, and with nothing to say `extraInfo`
  // stays undefined.
  const lines = [
    typeof currentUserId === 'number' && userLine(expense, users, currentUserId),
    generateBindingCountSummary(expense.order_count, expense.transaction_flow_count),
  ];
  return { ...getClaimLineDefaultContontainProps(), extraInfo: joinTexts(lines, '\n') || undefined };
}

/** `documentInfo` names the document that uses the transaction. */
export function getTransactionFlowContainerProps(
  flow: TransactionFlowRecord,
  currentUserId: Maybe<number>,
  documentInfo = '',
): LineContainerProps {
  const frame = getClaimLineDefaultContontainProps();
  // Without a current user even `documentInfo` is dropped, and the plain frame is returned.
  if (typeof currentUserId !== 'number') return frame;
  // Gives an empty string for a missing id, for the current user, and for a user without a full
  // name. The `||` below relies on that to move on to the next candidate.
  const otherUser = (label: TextKey, userId: unknown, user: TransactionUser | undefined) =>
    typeof userId === 'number' && userId !== currentUserId && user?.full_name
      ? t(label) + formatNameAndNumber(user)
      : '';
  // The submitter wins over the holder in `user_id`. If user 1 looks at a transaction submitted by
  // user 2, it reads "From: Ana"; "To:" is tried only if that gives nothing.
  const forwarding =
    otherUser('claim.From:', flow.submit_user, flow.submit_user_vo) ||
    otherUser('claim.To:', flow.user_id, flow.user_vo);
  const lines = [documentInfo, forwarding].filter(Boolean);
  // The array is added only when it has lines, with the document ahead of the people.
  return lines.length > 0 ? { ...frame, extraInfoArray: lines } : frame;
}
