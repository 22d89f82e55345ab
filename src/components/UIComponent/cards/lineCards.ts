/** Claim lines as cards, and the header bands of their groups. */
import type { Maybe } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import type { CardTemplate } from '@contract/config';
import type { ExpenseRecord } from '@contract/expense';
import { getLineCrdDescriptionInfo } from '@/common/claim/lineCard';
import { getAccumulationTypeFactor } from '@/common/claim/documentTypes';
import { clamp } from '@/common/clamp';
import { listColumns } from '@/common/columns/definition';
import { getDocumentHeaderLineValidationInfo } from '@/common/columns/validation';
import { formatFiscalDate } from '@/common/dates';
import { SummarizeClaimLine } from '@/common/enums';
import { joinTexts } from '@/common/format';
import { asRecord } from '@/common/json';
import { multiplyMoney, roundAmount, sumMoney } from '@/common/money';
import { SystemTheme } from '@/common/theme';
import { t, type TextKey } from '@/i18n';
import { OTHER_RECEIPT_ICON } from '../expense/expenseTexts';
import { findLineType, type CardMasterData } from '../expense/masterData';
import { AMOUNT_COLUMNS, getCountedAmount, getLineCardAmount } from './cardAmount';
import { NO_AMOUNT, type LineContentProps } from './cardProps';
import { getExpenseCardIcon, getExpenseCardTitle } from './expenseCards';
import { getCardAmountColumn, type LineTemplates } from './templates';

export interface LineCardSetting {
  /** False once the document can only be looked at: its cards then show finance's corrections. */
  changeable: boolean;
  /** From `getLineTemplates`. */
  templates: LineTemplates;
  /** The columns of this very line. */
  columns: Maybe<ColumnSet>;
}

const NO_COLUMNS: ColumnSet = { list: [], hash: {} };

export function getClaimLineContentProps(
  line: ClaimLine,
  setting: LineCardSetting,
  master: CardMasterData,
): LineContentProps {
  if (!line.type_id && line.expenses) {
    const expense: ExpenseRecord = asRecord(line.expenses);
    return {
      title: getExpenseCardTitle(expense, master),
      iconUrl: getExpenseCardIcon(expense, master),
      crdAmount: NO_AMOUNT,
    };
  }
  const lineType = line.type_id ? findLineType(master, line.type_id) : undefined;
  if (!lineType) return { title: t('claim.InvalidLineType'), iconUrl: OTHER_RECEIPT_ICON, crdAmount: NO_AMOUNT };

  const { changeable, templates } = setting;
  const columns = setting.columns ?? NO_COLUMNS;
  return {
    title: lineType.type?.trim() ?? '',
    iconUrl: lineType.attachment_url?.trim() || OTHER_RECEIPT_ICON,
    iconColorTheme: { tintColor: lineType.tint_color, backgroundColor: lineType.background_color },
    crdAmount: getLineCardAmount(line, changeable, templates.amount, columns, master),
    crdDescription: getLineCrdDescriptionInfo(line, templates.description, columns.hash, master.displayInfo),
  };
}

/** The mark on the card of a line that its owner has to put right. */
export function getLineFaultStatus(
  line: ClaimLine,
  columns: Maybe<ColumnSet>,
  master: CardMasterData,
): LineContentProps['orderStatus'] {
  const fault = (text: TextKey) => ({ statusValue: t(text), statusColor: SystemTheme.status_identifier.failed });
  if (!line.type_id) return fault('claim.TypeNotDetermined');
  if (!findLineType(master, line.type_id)) return fault('claim.InvalidLineType');
  const { validFlag } = getDocumentHeaderLineValidationInfo(line, listColumns(columns));
  return validFlag ? undefined : fault('claim.LineModule.InvalidClaimLine');
}

export interface ItemizeProps {
  title: string;
  currency: string;
  /** How much of the expense its lines cover. */
  lineTotal: number;
  expenseAmount: number;
}

/** The header band of the lines that one expense is split over. */
export function getClaimLineItemizeProps(
  bound: ExpenseRecord | ClaimLine['expenses'],
  groupLines: readonly Maybe<ClaimLine>[],
  master: CardMasterData,
): ItemizeProps {
  const expense: ExpenseRecord = asRecord(bound);
  const counted = (amount: unknown, typeId: unknown) =>
    multiplyMoney(amount, getAccumulationTypeFactor(typeId, master.accumulationTypes));
  const shares = groupLines.map(
    (line) => line && counted(line[line['_DE:itemize_amount_column_name'] ?? ''], line.accumulation_type_id),
  );
  return {
    title: getExpenseCardTitle(expense, master),
    currency: expense.receipt_currency ?? '',
    lineTotal: sumMoney(shares),
    expenseAmount: counted(expense.receipt_amount, expense.accumulation_type_id),
  };
}

export interface SummarizeProps {
  title: string;
  currency?: string;
  totalAmount?: number;
}

/** The lines of a group may differ in their receipts' currencies, so totals are taken in the claim's. */
function summaryColumnOf(path: string): string {
  if (path.startsWith('accumulation_')) return 'accumulation_claim_amount';
  return path.startsWith('pay_') ? 'pay_claim_amount' : 'claim_amount';
}

/** The header band of the lines of one type, or of one type and day. `line` is the first of them. */
export function getClaimLineSummarizeTypeProps(
  line: ClaimLine,
  groupLines: readonly ClaimLine[],
  setting: { changeable: boolean; summarize: SummarizeClaimLine; amountTemplate: Maybe<CardTemplate> },
  master: CardMasterData,
): SummarizeProps {
  const typeName = line.type_id ? findLineType(master, line.type_id)?.type?.trim() : '';
  const day = setting.summarize === SummarizeClaimLine.DateType && formatFiscalDate(line.receipt_date);
  const title = joinTexts([typeName, day], ' ');

  const path = getCardAmountColumn(setting.amountTemplate)?.path;
  if (!path || !AMOUNT_COLUMNS.has(path)) return { title };
  const amounts = groupLines.map((member) =>
    roundAmount(getCountedAmount(member, setting.changeable, summaryColumnOf(path), master)),
  );
  return { title, currency: line.claim_currency ?? '', totalAmount: sumMoney(amounts) };
}

/** The width of the coverage bar in per cent: a small share stays visible, and only a whole one looks whole. */
export function coverageBarWidth(percent: number): number {
  if (percent <= 0) return 0;
  return percent >= 100 ? 100 : clamp(percent, 10, 90);
}
