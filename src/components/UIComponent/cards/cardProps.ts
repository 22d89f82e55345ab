/** What the frame and the body of a line card are drawn from. */
import type { ReactNode } from 'react';
import type { Maybe } from '@contract/base';
import type { ValueOf } from '@/common/enums';
import type { IconName } from '@/common/icons';
import type { OrderStatusProps } from '../expense/orderCard';

/** How a card sits in its group. Grouped cards have no gap between them, so a group reads as one block. */
export const LineContainerBorderMarginEnum = {
  Full: 'full',
  Header: 'header',
  Body: 'body',
  Footer: 'footer',
  Parent: 'parent',
  Child: 'child',
} as const;
export type LineContainerBorderMarginEnum = ValueOf<typeof LineContainerBorderMarginEnum>;

/** A chip at the bottom of a card. */
export interface LineCardAction {
  name: string;
  /** "secondary" puts the chip into the upper row. */
  type?: 'primary' | 'secondary';
  onPress?: () => unknown;
  /** False draws a secondary action as plain text. */
  editable?: boolean;
  /** The theme's positive action colours when missing. */
  theme?: { primary: string; secondary: string };
  testID?: string;
}

export interface LineCardIconAction {
  onPress?: () => unknown;
  iconUrl: IconName;
  /** What a screen reader says for the icon; "Delete" when missing. */
  label?: string;
  testID?: string;
}

interface Selection {
  selected?: boolean;
  onPressSelect?: () => unknown;
  selectDisable?: boolean;
  /** What a screen reader calls the select box. */
  selectLabel?: string;
}

export interface LineCardHeader extends Selection {
  element: ReactNode;
  onPress?: () => unknown;
  testID?: string;
}

export interface LineContainerProps extends Selection {
  borderMarginStyle: LineContainerBorderMarginEnum;
  showSeparator: boolean;
  /** The last card of a parent and its children. */
  lastFlag?: boolean;
  contentBackgroundColor?: string;
  onPress?: () => unknown;
  testID?: string;
  /** The icon button at the right edge. */
  action?: LineCardIconAction;
  extraInfo?: string;
  /** Wins over `extraInfo` unless it is empty. */
  extraInfoArray?: readonly string[];
  extraActions?: readonly LineCardAction[];
  /** Puts a select box before the content, and one before the header band. */
  selectable?: boolean;
  header?: LineCardHeader;
}

export const ClaimLineAmountTypeEnum = {
  AmountCurrency: 'amount_currency',
  LineColumn: 'line_column',
  Null: 'null',
} as const;
export type ClaimLineAmountTypeEnum = ValueOf<typeof ClaimLineAmountTypeEnum>;

export type CardAmountInfo =
  | { amountType: 'amount_currency'; amountCurrency: { amount: string; currency: string; extraInfo?: string } }
  | { amountType: 'line_column'; baseDisplay: { label?: string; value: string } }
  | { amountType: 'null' };

export const NO_AMOUNT: CardAmountInfo = { amountType: ClaimLineAmountTypeEnum.Null };

export interface LineContentProps {
  title: string;
  titleColor?: string;
  /** The name of one of the host's pictures. */
  iconUrl?: string;
  iconColorTheme?: { tintColor?: Maybe<string>; backgroundColor?: Maybe<string> };
  /** The number of receipts that an expense bundles. */
  groupCount?: number;
  orderStatus?: OrderStatusProps;
  crdAmount: CardAmountInfo;
  crdDescription?: string;
  /** The description holds amounts, so it is never cut short. */
  wholeDescription?: boolean;
  errorMessage?: string;
  tagInfo?: string;
  countInfo?: readonly { type: string; typeUrl: IconName; count?: number }[];
}

/** Tells a card from its neighbours in a few words. */
export function summaryOf({ title, crdAmount }: LineContentProps): string {
  return crdAmount.amountType === 'amount_currency' ? `${title}, ${crdAmount.amountCurrency.amount}` : title;
}

export function getClaimLineDefaultContontainProps(): LineContainerProps {
  return { borderMarginStyle: LineContainerBorderMarginEnum.Full, showSeparator: false };
}

export function getClaimLineDefaultGroupedContontainProps(childFlag: boolean, lastFlag: boolean): LineContainerProps {
  const { Child, Parent } = LineContainerBorderMarginEnum;
  return { borderMarginStyle: childFlag ? Child : Parent, showSeparator: false, lastFlag };
}
