/** The cards of a ledger header and of a ledger line. */
import type { LedgerLine, LedgerRecord } from '@contract/api/ledgers';
import type { HeaderType, KeyedList, LineType } from '@contract/config';
import { formatDatetimeLocal } from '@/common/dates';
import { getAmountFormat, joinTexts } from '@/common/format';
import { asText, isPresent } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { OTHER_RECEIPT_ICON } from '../expense/expenseTexts';
import type { CardDescription, ClaimHeaderContainerProps } from '../kit/documentCard';
import { NO_AMOUNT, type LineContentProps } from './cardProps';

const isNumber = (value: unknown) => typeof value === 'number';

/**
 * Both the remaining and the paid amount must be numbers, or the card gets no description at all.
 * A 0 is a number and is shown.
 */
function describeAmounts(ledger: LedgerRecord): CardDescription | undefined {
  const { remaining_amount, pay_amount, pending_amount, pay_currency } = ledger;
  if (!isNumber(remaining_amount) || !isNumber(pay_amount)) return undefined;
  // The completion time is preferred, and the creation time stands in while there is none.
  const time = [ledger.complete_datetime, ledger.creation_date].find(isNumber);
  // A pending amount without its currency is left out, because the figure alone would say too
  // little.
  const pending =
    isNumber(pending_amount) &&
    pay_currency &&
    `${t('Ledger.pendingPaid')}: ${getAmountFormat(pending_amount)} ${pay_currency}`;
  return {
    description: joinTexts([isNumber(time) && formatDatetimeLocal(time), pending], ', '),
    ledgerAmountObj: { remainingValue: getAmountFormat(remaining_amount), payValue: getAmountFormat(pay_amount) },
  };
}

export function getLedgerItemProps(ledger: LedgerRecord, types: KeyedList<HeaderType>): ClaimHeaderContainerProps {
  // A ledger whose type is missing or unknown still gets a card: title and icon are left out,
  // while the number and the amounts remain.
  const type = types.hash[ledger.header_type_id ?? 0];
  return {
    ...(type && {
      title: asText(type.type),
      iconUrl: type.attachment_url,
      iconColorTheme: { tintColor: type.tint_color, backgroundColor: 'white' },
    }),
    documentNum: ledger.number,
    formulaDescription: describeAmounts(ledger),
  };
}

/**
 * Gives false for an absent value, which `joinTexts` skips, so a label never stands without its
 * value.
 */
const labelled = (label: TextKey, value: unknown) => isPresent(value) && `${t(label)} ${asText(value)}`;

/** `number` is the ledger's, for a line that is shown away from its header. */
export function getLedgerLineContentProps(
  line: LedgerLine | undefined,
  lineTypes: readonly LineType[],
  number?: string,
): LineContentProps {
  // A type without a name doesn't count as found. The title is then empty and the icon falls back
  // to the one for other receipts.
  const lineType = lineTypes.find(({ type_id, type }) => type_id === line?.type_id && type);
  const amounts = [
    labelled('Ledger.paidAmount', line?.paid_amount),
    labelled('Ledger.pendingPaid', line?.pending_amount),
    labelled('Ledger.content.remaining', line?.remaining_amount),
  ];
  // The ledger number takes the first line and the amounts share the second, two spaces apart. The
  // amounts stand in the description, so `crdAmount` stays empty.
  return {
    title: lineType?.type ?? '',
    iconUrl: lineType?.attachment_url || OTHER_RECEIPT_ICON,
    crdAmount: NO_AMOUNT,
    crdDescription: joinTexts([labelled('Ledger.number', number), joinTexts(amounts, '  ')], '\n'),
    wholeDescription: true,
  };
}
