/** What the card of a claim line says. */
import type { Maybe } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import { getLineCountInfo } from '@/common/claim/lineBadges';
import { listColumns } from '@/common/columns/definition';
import { isDisplayColum } from '@/common/columns/types';
import { getNumberFormat, joinWords } from '@/common/format';
import { asNumber, asRecords, asText } from '@/common/json';
import { SystemTheme } from '@/common/theme';
import type { LineContentProps } from '@/components/UIComponent/cards/cardProps';
import { getClaimLineContentProps, getLineFaultStatus } from '@/components/UIComponent/cards/lineCards';
import {
  CardDescriptionGrammar,
  getCardAmountColumn,
  getOpenLineTemplates,
  type LineTemplates,
} from '@/components/UIComponent/cards/templates';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import type { OrderStatusProps } from '@/components/UIComponent/expense/orderCard';
import { t, type TextKey } from '@/i18n';
import type { CodedValue } from '@/services/document/lookups';
import { isBookable } from '../../facts/booking';
import { getExpHeaderType, getHeaderType, getLineDocumentColumnsByPath } from '../../facts/document';
import { isClaimChangable, isClaimEditable, isOwner } from '../../facts/rights';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { readBadgeSources } from './readBadges';
import type { ClaimLineRow } from './readRows';

/**
 * The templates depend on the line only through its type, so lines of one type share them.
 */
function getTemplates(view: ClaimView, { type_id }: ClaimLine) {
  return getOpenLineTemplates(getHeaderType(view), getExpHeaderType(view), type_id);
}

/** Hundreds of lines share a few templates. */
const namesByTemplates = new Map<string, string[]>();

/**
 * Parses a pair of templates once and keeps the names of the fields they use, the amount's first.
 * The map is never emptied and grows with each distinct pair. The same array is handed out every
 * time, so callers must not change it.
 */
function namesIn({ amount, description }: LineTemplates): string[] {
  // Both texts form the key, because lines may share an amount template and differ in their
  // description.
  const key = `${amount}\n${description}`;
  const names = namesByTemplates.get(key) ?? [
    getCardAmountColumn(amount)?.path ?? '',
    ...new CardDescriptionGrammar(description).getDepends(),
  ];
  namesByTemplates.set(key, names);
  return names;
}

/** The coded values that the line's templates name. */
export function readCardValues(view: ClaimView, line: ClaimLine, index: number): CodedValue[] {
  // Columns are looked up by the line's place in `claim_line`, so `index` must not be its position
  // in the sorted list.
  const { hash } = getLineDocumentColumnsByPath(view, 'claim_line', index);
  return namesIn(getTemplates(view, line)).flatMap((name) => {
    const [column, value] = [hash[name], line[name]];
    // A name without a column, an empty value or a column of another kind gives an empty array,
    // which `flatMap` drops.
    return column && value && isDisplayColum(column.column_type) ? { column, value } : [];
  });
}

/** All that a card is drawn from besides its row. Each member stays the same for as long as the card does. */
export function readCardSources(screen: ClaimScreen, { line, index }: ClaimLineRow) {
  return {
    ...getTemplates(screen, line),
    ...readBadgeSources(screen, 'claim_line', line),
    columns: getLineDocumentColumnsByPath(screen, 'claim_line', index),
    master: selectCardMasterData(screen.store),
    owner: isOwner(screen),
    changeable: isClaimChangable(screen),
    editable: isClaimEditable(screen),
    bookable: isBookable(screen, line),
  };
}

/**
 * Derived from the function, so that a source added there is known to the readers of the card
 * without a second declaration.
 */
export type CardSources = ReturnType<typeof readCardSources>;

/**
 * The first case that applies wins: an ordered line shows 'Ordered' even if its type is missing.
 * Faults come last, and only on an editable claim, where the owner can still correct them.
 */
function getLineOrderStatus(line: ClaimLine, sources: CardSources): OrderStatusProps | undefined {
  const status = (text: TextKey, color: 'completed' | 'warning') => ({
    statusValue: t(text),
    statusColor: SystemTheme.status_identifier[color],
  });
  if (!sources.owner) return undefined;
  if (asText(line.order_status) === '1') return status('Booking.Ordered', 'completed');
  if (sources.bookable) return status('Booking.BookingAvailable', 'warning');
  return sources.editable ? getLineFaultStatus(line, sources.columns, sources.master) : undefined;
}

/** Amounts of an advance in another currency name it, as those beside them are in the claim's. */
function getRepaymentInfo(line: ClaimLine, changeable: boolean): string {
  // A missing amount counts as 0 and is not positive, so its part is left out.
  const isPositive = (name: string) => (asNumber(line[name]) ?? 0) > 0;
  // Equal currencies, or two that are both absent, give undefined, and the amount then stands
  // without a currency.
  const foreign = line.receipt_currency === line.claim_currency ? undefined : line.receipt_currency;
  // The returned amount is always shown, even as 0. For 50 USD on a CNY claim that is not
  // changeable, with an offset of 120.42, the text is 'Return Amount: USD 50 | Offset Amount:
  // 120.42'.
  const amounts: [label: TextKey, name: string, isShown: boolean, currency?: Maybe<string>][] = [
    ['claim.AdvancedAmount', '_DE:advanced_amount', changeable, foreign],
    ['claim.ToReturnAmount', '_DE:to_return_amount', changeable, foreign],
    ['claim.ReturnAmount', 'receipt_amount', true, foreign],
    ['claim.OffsetAmount', '_DE:offset_amount', isPositive('_DE:offset_amount')],
    ['claim.PayAmount', 'pay_amount', isPositive('pay_amount')],
  ];
  return amounts
    .filter(([, , isShown]) => isShown)
    .map(([label, name, , currency]) => `${t(label)}: ${joinWords(currency, getNumberFormat(line[name] ?? 0))}`)
    .join(' | ');
}

export function readCardContent({ line, isRepayment }: ClaimLineRow, sources: CardSources): LineContentProps {
  const { columns, ruleResults, engineResultCount, approveFlag, approveHistoryFlag } = sources;
  // The counters need the columns that hold attachments, not the attachments themselves.
  const files = listColumns(columns).filter(({ column_type }) => column_type === 'attachments');
  // The order of the spreads matters: the repayment text has to come after the general content to
  // replace its description. For other rows the spread adds nothing.
  return {
    ...getClaimLineContentProps(line, { changeable: sources.editable, templates: sources, columns }, sources.master),
    ...(isRepayment && { crdDescription: getRepaymentInfo(line, sources.changeable), wholeDescription: true }),
    orderStatus: getLineOrderStatus(line, sources),
    countInfo: getLineCountInfo(
      ruleResults,
      line,
      files,
      engineResultCount,
      'claim_line',
      approveFlag,
      approveHistoryFlag,
    ),
  };
}

/** What a line does to its ledger lines: change, update, delete or add. */
const LEDGER_FLAGS = ['C', 'U', 'D', 'N'] as const;
type LedgerFlag = (typeof LEDGER_FLAGS)[number];

/**
 * These are the flags that can be switched, which is why `getLineChangeFlag` prefers them.
 */
export const isLedgerChoice = (flag: unknown) => flag === 'C' || flag === 'D';

/**
 * Reduces the flags of all linked ledger lines to one. 'U', 'D', 'C' gives 'D', the first that can
 * be switched; 'U', 'N' gives 'U', the first of all.
 */
export function getLineChangeFlag(line: ClaimLine): LedgerFlag | undefined {
  const flags = asRecords(line.link_ledger_lines).map(({ change_flag }) => change_flag);
  const flag = flags.find(isLedgerChoice) ?? flags[0];
  // Looking the flag up among the known ones narrows its type and turns an unknown or missing flag
  // into undefined.
  return LEDGER_FLAGS.find((known) => known === flag);
}

export function getLedgerActionName(flag: LedgerFlag): string {
  return joinWords(t('claim.Ledger.Operation'), t(`claim.Ledger.Operation.${flag}`));
}
