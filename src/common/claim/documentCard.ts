/** What a document's card says. A template only has to be set: the server has already expanded it. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { CardTemplate } from '@contract/config';
import { t } from '@/i18n';
import { isColumnEnabled } from '../columns/definition';
import { formatDatetimeLocal, formatFiscalDate } from '../dates';
import { getAmountFormat, getNumberFormat, joinTexts, withLabel } from '../format';
import { asText, isPresent } from '../json';

type Template = Maybe<CardTemplate>;

/** The amounts that the card formats itself; the server's text stands for every other. */
const OWN_AMOUNT_COLUMNS = ['total_amount', 'advance_amount'];

const BRANCH_CURRENCY_COLUMNS = [
  ...OWN_AMOUNT_COLUMNS,
  'total_claim_amount',
  'total_net_amount',
  'total_pay_amount',
  'total_tax_amount',
];

function configuredAmount(claim: ClaimHeader, template: Template): { column: string; text: string } | undefined {
  const amount = template ? claim.formula_description?.amount_obj : undefined;
  return amount ? { column: amount.amount_column ?? '', text: asText(amount.value) } : undefined;
}

function isLeave(claim: ClaimHeader): boolean {
  return claim.internal_type?.includes('leave') ?? false;
}

function leaveDays(claim: ClaimHeader): string {
  return asText(claim.leave_day) || '0';
}

function isFigure(value: unknown): boolean {
  return typeof value === 'number' || typeof value === 'string';
}

/** The amount with its currency. A given `amount` goes before the field named by `columnName`. */
export function getCrdAmountInfo(
  claim: ClaimHeader,
  template: Template,
  columnName?: Maybe<string>,
  amount?: Maybe<number | string>,
): string | undefined {
  const withCurrency = (value: unknown) => `${claim.currency_code ?? ''} ${getNumberFormat(value)}`;
  const configured = configuredAmount(claim, template);
  if (configured) {
    const value = claim[configured.column];
    return OWN_AMOUNT_COLUMNS.includes(configured.column) ? withCurrency(isFigure(value) ? value : 0) : configured.text;
  }
  if (isLeave(claim)) return leaveDays(claim);
  if (isPresent(amount)) return withCurrency(amount);

  const field = columnName || 'total_amount';
  if (!field.includes('amount')) return String(claim[field] ?? '');
  return isFigure(claim[field]) ? withCurrency(claim[field]) : undefined;
}

/** The amount without its currency. */
export function getShowCrdAmount(claim: ClaimHeader, template: Template): string {
  const configured = configuredAmount(claim, template);
  if (configured) {
    return OWN_AMOUNT_COLUMNS.includes(configured.column)
      ? getAmountFormat(claim[configured.column] ?? 0)
      : configured.text;
  }
  return isLeave(claim) ? leaveDays(claim) : getAmountFormat(claim.total_amount ?? claim.advance_amount ?? 0);
}

/** The currency that stands before `getShowCrdAmount`, if that is money at all. */
export function getShowCrdAmountPrefix(
  claim: ClaimHeader,
  template: Template,
  branchCurrency: Maybe<string>,
): string | undefined {
  const configured = configuredAmount(claim, template);
  if (configured?.column === 'total_pay_currency_amount') return claim.currency_code ?? undefined;
  const isMoney = configured
    ? BRANCH_CURRENCY_COLUMNS.includes(configured.column)
    : !isLeave(claim) && isPresent(claim.total_amount);
  return isMoney ? (branchCurrency ?? undefined) : undefined;
}

export function getCrdDescriptionInfo(
  claim: ClaimHeader,
  template: Template,
  text?: Maybe<string>,
  label?: Maybe<string>,
): string | undefined {
  const configured = (template && claim.formula_description?.description) || text;
  if (configured) return configured;
  if (!claim.description) return undefined;
  return label ? withLabel(label, claim.description) : t('claim.Description') + claim.description;
}

/** A time as its column shows it; the empty text without a time, or when the column is not in use. */
export function getColumnTimeText(time: unknown, column: Maybe<ColumnDefinition>): string {
  if (typeof time !== 'number' || !isColumnEnabled(column)) return '';
  return column?.column_type === 'datetime' ? formatDatetimeLocal(time) : formatFiscalDate(time);
}

/** The document's period: "start - end", or whichever of the two it has. */
export function getClaimHeaderDateInfo(
  claim: Pick<ClaimHeader, 'start_datetime' | 'end_datetime'>,
  startColumn: Maybe<ColumnDefinition>,
  endColumn: Maybe<ColumnDefinition>,
): string {
  return joinTexts(
    [getColumnTimeText(claim.start_datetime, startColumn), getColumnTimeText(claim.end_datetime, endColumn)],
    ' - ',
  );
}
