import type { IconName } from '@/common/icons';
import type { MergedTheme, StatusColors } from '@/common/theme';

export interface CardAction {
  name: string;
  onPress?: () => unknown;
  /** Changes the look only: the owner of a disabled action gives it an inert handler. */
  disabled?: boolean;
  testID?: string;
  /** The theme's positive colours when absent. */
  theme?: MergedTheme['action']['positive'];
  /** Shown in the more-actions sheet. */
  icon?: IconName;
}

export interface CardAmount {
  value?: string;
  showDate?: string;
  amountPrefix?: string;
  amountSuffix?: string;
}

export interface CardDescription {
  description?: string;
  amountObj?: CardAmount;
  ledgerAmountObj?: { remainingValue?: string; payValue?: string };
}

export interface ClaimHeaderContainerProps {
  /** The name of the document type. */
  title?: string;
  documentNum?: string | null;
  /** An icon file name. */
  iconUrl?: string | null;
  iconColorTheme?: { tintColor?: string | null; backgroundColor?: string | null };
  statusInfo?: { statusValue?: string; statusColor?: StatusColors };
  formulaDescription?: CardDescription;
  /** 1 shows the warning icon. */
  exceptionLevel?: number | null;
  creator?: string;
  extraDate?: string;
  actions?: readonly CardAction[];
  testID?: string;
  onPress?: () => unknown;
  /** Shows a select box at the left, for batch selection. */
  selectable?: boolean;
  selected?: boolean;
  selectDisable?: boolean;
  selectTestID?: string;
  onPressSelect?: () => unknown;
  marginHorizontal?: number;
  /** Compact card only. */
  hideActionArea?: boolean;
  /** Compact card only: grey bars in place of the content. */
  previewFlag?: boolean;
}

export const WARNING_LEVEL = 1;

export function presentAmount(description: CardDescription | undefined): CardAmount | undefined {
  const amount = description?.amountObj;
  return amount?.value || amount?.showDate ? amount : undefined;
}
