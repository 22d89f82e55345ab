/*
 * Draws the card of the linked ledger in three states, told apart by the ledger value: loading,
 * failed or loaded. Only a loaded ledger fills the card and can be tapped open. Retry and removal
 * call out with the screen alone, so neither depends on the ledger having been loaded.
 */
import type { LedgerRecord } from '@contract/api/ledgers';
import { getLedgerItemProps } from '@/components/UIComponent/cards/ledgerCards';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import type { CardAction } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { useAppSelector, useTheme } from '@/store';
import { fetchLedger } from '../../bridge/lookups';
import type { CellProps } from '../../screen/types';
import { openLedger, removeLedger } from './actLedger';

export interface LedgerRow {
  kind: 'link_ledger_detail';
  key: string;
  /** Missing while it loads, null when it could not be loaded. */
  ledger?: LedgerRecord | null;
  removable: boolean;
}

export function LedgerCell({ screen, row: { ledger, removable } }: CellProps<LedgerRow>) {
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const retry: CardAction = { name: t('List.retry'), testID: 'LIST_retry', onPress: () => fetchLedger(screen) };
  const remove: CardAction = {
    name: t('button.remove'),
    theme: useTheme().action.negative,
    testID: 'Claim_remove_ledger',
    onPress: () => removeLedger(screen),
  };
  // While ledger is undefined the card has no content and no buttons. Null brings the failure text
  // and retry, plus removal if removable; a record brings removal alone, under the same condition.
  return (
    <ClaimHeaderContainer
      {...(ledger && { ...getLedgerItemProps(ledger, types), onPress: () => openLedger(screen, ledger) })}
      {...(ledger === null && { formulaDescription: { description: t('List.failed') } })}
      actions={[...(ledger === null ? [retry] : []), ...(removable && ledger !== undefined ? [remove] : [])]}
      testID="COLUMN_ledger"
    />
  );
}
