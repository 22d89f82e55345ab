/*
 * Renders the loaded rows as cards, a claim header card for a ledger and a line card for a ledger
 * line. Both kinds share one frame of selection and press handlers: ticking toggles the row's id
 * in the selection of useLedgers, and pressing opens the detail screen. Lines that the open
 * document blocks are shown but can't be ticked.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { getLedgerLines } from '@/common/ledgers';
import { getLedgerItemProps } from '@/components/UIComponent/cards/ledgerCards';
import { space } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { NothingListed } from '../../list/NothingListed';
import { LedgerLineCard } from '../LedgerLineCard';
import { readBlockedLineIds, type LedgerRow } from './readList';
import type { Ledgers } from './useLedgers';

/** A shorter list shows well enough where it ends. */
const ROWS_WITHOUT_END_TEXT = 40;

export function LedgerRows({ ledgers: { list, selection, config, mode, params } }: { ledgers: Ledgers }) {
  const navigator = useNavigator();
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const { claim, data } = useAppSelector((state) => state.claimHeaderReducer.currentClaimLineIndexData);
  // Collecting the ids walks through the links of all lines of the open document, so it is
  // repeated only when one of these inputs changes and not at each tick. Unless a line is being
  // chosen the set is empty.
  const blocked = useMemo(() => readBlockedLineIds(mode, claim, data), [mode, claim, data]);

  function card({ id, level, ledger }: LedgerRow, index: number) {
    const frame = {
      selectable: true,
      selected: selection.has(id),
      onPressSelect: () => selection.toggle(id),
      onPress: () =>
        navigator.push('LedgerDetail', { ledger_config_id: params.ledger_config_id, ledger_id: id, type: level }),
    };
    // The frame is spread after the card's own props, so its selection and press handlers win over
    // props of the same name.
    if (level === 'header')
      return (
        <ClaimHeaderContainer {...getLedgerItemProps(ledger, types)} {...frame} testID={`Ledger_header_${index}`} />
      );
    // This is the same first line whose id readRow took as the row's id, so what the card shows
    // and what a tick selects belong together.
    const line = config && getLedgerLines(config, ledger)[0];
    return <LedgerLineCard {...{ ...frame, line, index }} number={ledger.number} selectDisable={blocked.has(id)} />;
  }

  return (
    <PagedList
      list={list}
      data={list.rows}
      extraData={selection}
      keyExtractor={({ level, id }) => `${level}_${id}`}
      renderItem={({ item, index }) => card(item, index)}
      contentContainerStyle={styles.content}
      endText={list.rows.length > ROWS_WITHOUT_END_TEXT ? t('claim.MyDocument.NoMoreDocument') : undefined}
      empty={<NothingListed text={t('Ledger.NoMoreData')} />}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: space.sm },
});
