/*
 * Searches one bank's sub-branches on the server, page by page, and hands the chosen record back
 * to the account editor. The typed text is the list's query, and the whole record is returned
 * because the editor takes city, state and code from it too.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SubBranchRecord } from '@contract/api/accounts';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { searchSubBranch } from '@/services/api/accounts';
import { usePagedList } from '@/services/lists/usePagedList';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { BankFrame, BankRow } from './parts';

const PAGE_SIZE = 100;

/** The sub-branches of one bank are searched on the server. */
export function SubBranchPicker({ params }: ScreenProps<'SubBranchPicker'>) {
  const { bank_name, selected_sub_branch_name, selected_sub_branch_id } = params;
  const navigator = useNavigator();
  // Starts undefined, which differs from a search text emptied again: the busy sign for a reload
  // shows only until the user first types. The server gets '' in both cases.
  const [search, setSearch] = useState<string>();
  const list = usePagedList({
    query: search,
    pageSize: PAGE_SIZE,
    busyFor: search === undefined ? ['reload', 'more'] : ['more'],
    idOf: ({ bank_id }: SubBranchRecord) => bank_id,
    fetchPage: async (text, page) => ({ rows: await searchSubBranch(page, PAGE_SIZE, bank_name, text ?? '') }),
  });
  // The first test keeps a row without a name from matching a selection without a name.
  const named = list.rows.find(({ bank_branch }) => bank_branch && bank_branch === selected_sub_branch_name);
  // Only loaded rows can be matched by name. Until the right page is there, the remembered id
  // serves instead.
  const tickedId = named?.bank_id ?? selected_sub_branch_id;

  // Null stands for clearing, and empties the sub-branch with its city, state and code.
  const choose = (selected_sub_branch: SubBranchRecord | null) =>
    navigator.handBack('BankAccountDetail', { selectBankBranchFlag: true, selected_sub_branch });

  return (
    <BankFrame clearId="Bank_branch_clear" onClear={() => choose(null)} onSearch={setSearch}>
      <PagedList
        list={list}
        data={list.rows}
        extraData={tickedId}
        keyExtractor={({ bank_id }) => String(bank_id)}
        renderItem={({ item }) => (
          <BankRow
            id={item.bank_id}
            title={item.bank_branch ?? ''}
            selected={item.bank_id === tickedId}
            onPress={() => choose(item)}
          />
        )}
        empty={
          <View style={styles.empty}>
            <NoDataBackgroundView description={t('MSG.NoAvailableData')} />
          </View>
        }
      />
    </BankFrame>
  );
}

const styles = StyleSheet.create({ empty: { minHeight: 360 } });
