/*
 * Turns an expense and the company's master data into the props of a card. The line type and the
 * expense's origin are looked up first, because title, icon and colours are chosen from them; the
 * wording itself is left to the text helpers. The amount gets its sign from the accumulation type
 * before it is formatted. Nothing is kept between calls, so a card has to be built again when the
 * expense, the master data or the user cache changes.
 */
import type { Maybe } from '@contract/base';
import type { ExpenseRecord } from '@contract/expense';
import { getClaimLineExtraInfo } from '@/common/claim/lineCard';
import { getAccumulationTypeFactor } from '@/common/claim/documentTypes';
import { getNumberFormat } from '@/common/format';
import { isPresent } from '@/common/json';
import { multiplyMoney } from '@/common/money';
import type { UserCache } from '@/common/users';
import {
  bundledReceiptCount,
  forwardingLine,
  getExpenseDescription,
  getExpenseIconImage,
  getExpenseTitle,
  isManual,
} from './expenseTexts';
import { findExpenseOrigin, findLineType, type CardMasterData } from './masterData';

/** What `ExpenseReceiptContent` draws. */
export interface ExpenseCardProps {
  title: string;
  icon_url?: string;
  tint_color?: Maybe<string>;
  background_color?: Maybe<string>;
  /** The amount line. */
  value_info?: string;
  /** A small note above the amount. */
  extraInfo?: string;
  receipt_count?: number;
  /** Who forwarded the expense, or to whom. */
  giving_info?: string;
  description?: string;
  exception_info?: string;
  bottomActions?: readonly { title: string; value?: string; onPress: () => unknown }[];
}

export interface ExpenseItemDisplayProps extends ExpenseCardProps, Pick<ExpenseRecord, 'identification_id' | 'source'> {
  /**
   * An expense without a source counts as 'order', since only the source 'manual' makes it manual.
   */
  source_test: 'manual' | 'order';
}

/** An expense has no columns of its own, so none of its fields is ever hidden. */
export const ALWAYS_SHOWN = { application_column_name: '', column_type: '', enabled_flag: 'Y' } as const;

/** The amount as it counts towards a claim: negated when its accumulation type subtracts. */
export function signedAmount(
  amount: unknown,
  accumulationTypeId: unknown,
  { accumulationTypes }: CardMasterData,
): number {
  // Only a factor of exactly -1 flips the sign; other factors do not scale the amount. An amount
  // that is already negative turns positive: -5 with factor -1 gives 5.
  return multiplyMoney(amount, getAccumulationTypeFactor(accumulationTypeId, accumulationTypes) === -1 ? -1 : 1);
}

/**
 * Without a viewer, or with a current user id that is missing or 0, giving_info stays undefined.
 */
export function getExpenseItemDisplayProps(
  expense: ExpenseRecord,
  master: CardMasterData,
  viewer?: { currentUserId: Maybe<number>; users: UserCache },
): ExpenseItemDisplayProps {
  const { receipt_amount, pay_method_id, accumulation_type_id } = expense;
  // An expense without a type is looked up under id 0.
  const lineType = findLineType(master, expense.type_id ?? 0);
  const { source, receiptType } = findExpenseOrigin(master, expense);
  // With factor -1 an amount of 1200.5 becomes "-1,200.5", and value_info reads "CNY -1,200.5". An
  // absent amount gives '', so that value_info holds just the currency and a space.
  const amount = isPresent(receipt_amount)
    ? getNumberFormat(signedAmount(receipt_amount, accumulation_type_id, master))
    : '';
  return {
    title: getExpenseTitle(expense, source, receiptType, lineType?.type),
    icon_url: getExpenseIconImage(expense, source, receiptType, lineType?.attachment_url),
    tint_color: lineType?.tint_color,
    background_color: lineType?.background_color,
    value_info: `${expense.receipt_currency ?? ''} ${amount}`,
    extraInfo: getClaimLineExtraInfo(
      pay_method_id,
      ALWAYS_SHOWN,
      master.payMethods,
      accumulation_type_id,
      ALWAYS_SHOWN,
      master.accumulationTypes,
    ),
    description: getExpenseDescription(expense, master.displayInfo),
    receipt_count: bundledReceiptCount(expense),
    giving_info: viewer?.currentUserId ? forwardingLine(expense, viewer.users, viewer.currentUserId) : undefined,
    identification_id: expense.identification_id,
    source: expense.source,
    source_test: isManual(expense) ? 'manual' : 'order',
  };
}
