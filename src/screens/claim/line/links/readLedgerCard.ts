/*
 * Turns a ledger and its configuration into the content of a card: the ledger's name as title,
 * then its number, and below that its amounts. The card has no amount of its own, since the
 * figures stand in the description.
 */
import type { LedgerConfig, LedgerRecord } from '@contract/api/ledgers';
import { joinTexts } from '@/common/format';
import { asRecords, asText, isPresent } from '@/common/json';
import { NO_AMOUNT, type LineContentProps } from '@/components/UIComponent/cards/cardProps';
import { OTHER_RECEIPT_ICON } from '@/components/UIComponent/expense/expenseTexts';
import { t, type TextKey } from '@/i18n';

export const getLedgerName = ({ ledger_setup }: LedgerConfig) => asText(ledger_setup?.link_ledger_name);

/**
 * A missing value gives false, so no label appears without its figure.
 */
const labelled = (label: TextKey, value: unknown) => isPresent(value) && `${t(label)} ${asText(value)}`;

export function readLedgerContent(config: LedgerConfig, ledger: LedgerRecord): LineContentProps {
  // The property name depends on the type: 'payment' reads payment_ledger_lines. The amounts come
  // from the first line alone.
  const [line] = asRecords(ledger[`${config.ledger_type}_ledger_lines`]);
  const amounts = [
    labelled('Ledger.paidAmount', line?.['paid_amount']),
    labelled('Ledger.pendingPaid', line?.['pending_amount']),
    labelled('Ledger.content.remaining', line?.['remaining_amount']),
  ];
  return {
    title: getLedgerName(config),
    iconUrl: OTHER_RECEIPT_ICON,
    crdAmount: NO_AMOUNT,
    crdDescription: joinTexts([labelled('Ledger.number', ledger.number), joinTexts(amounts, '  ')], '\n'),
  };
}
