/*
 * Lists the banks and hands the chosen one back to the account editor. The full list is loaded
 * once; typing only filters what is already on the phone, by name or abbreviation. Choosing a row
 * and clearing the choice take the same way back, and both close the matter with one hand-back.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { BankRecord } from '@contract/api/accounts';
import { joinTexts } from '@/common/format';
import { matchesSearch } from '@/common/search';
import { surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { t } from '@/i18n';
import { fetchBankList } from '@/services/api/accounts';
import { _NetworkError_ } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { BankFrame, BankRow } from './parts';

const matches = ({ bank_name, bank_abbreviation }: BankRecord, search: string) =>
  matchesSearch(search, [bank_name, bank_abbreviation]);

/** All banks come at once, and are searched on the phone. */
export function BankPicker({ params: { selected_bank_hq_id, selected_bank_name } }: ScreenProps<'BankPicker'>) {
  const navigator = useNavigator();
  const [search, setSearch] = useState('');
  const load = useLoad({
    load: fetchBankList,
    busy: true,
    // Without the list there is nothing to choose from, so the failure is given a way back to the
    // editor.
    onFailure: (failure) => _NetworkError_(failure, () => navigator.goBack()),
  });
  // A name decides alone, because it is what the account stores. If no bank bears it, nothing is
  // ticked, even when an id was passed. The id counts only when there is no name.
  const tickedId = selected_bank_name
    ? load.data?.find(({ bank_name }) => bank_name === selected_bank_name)?.bank_hq_id
    : selected_bank_hq_id;

  // Called without a bank, it still sets the flag and hands back null for both id and name, which
  // tells the editor to empty the bank instead of leaving it alone.
  const choose = (bank?: BankRecord) =>
    navigator.handBack('BankAccountDetail', {
      selectBankFlag: true,
      selected_bank_hq_id: bank?.bank_hq_id ?? null,
      selected_bank_name: bank?.bank_name ?? null,
    });

  return (
    <BankFrame clearId="Bank_clear" onClear={() => choose()} onSearch={setSearch}>
      <Loaded load={load} placeholder={null}>
        {(banks) => (
          <FlatList
            data={banks.filter((bank) => matches(bank, search))}
            keyExtractor={({ bank_hq_id }) => String(bank_hq_id)}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.list}
            renderItem={({ item }) => (
              <BankRow
                id={item.bank_hq_id}
                title={joinTexts([item.bank_name, item.bank_abbreviation && `(${item.bank_abbreviation})`], ' ')}
                selected={item.bank_hq_id === tickedId}
                onPress={() => choose(item)}
              />
            )}
            ListEmptyComponent={
              <NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor={surface.page} />
            }
          />
        )}
      </Loaded>
    </BankFrame>
  );
}

/**
 * Lets short content fill the height of the list, so the notice for an empty list has the whole
 * area.
 */
const styles = StyleSheet.create({ list: { flexGrow: 1 } });
