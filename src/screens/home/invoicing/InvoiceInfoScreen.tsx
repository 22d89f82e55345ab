/*
 * Shows the invoicing titles as an accordion with at most one open section, and remembers the open
 * one between visits. The outer component loads the titles together with the profile and deals
 * with failure and an empty result; the inner one gets the finished list and owns the search text
 * and the choice. The remembered id is read separately and may arrive after the titles.
 */
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import type { InvoicingTitle } from '@contract/api/expenses';
import { space, surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchInvoiceInfo } from '@/services/api/receipts';
import { _NetworkError_ } from '@/services/failures';
import { _SetUserDefault_, readUserDefault } from '@/services/host/userDefaults';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { idOf, isListed, searchTitles } from './readTitles';
import { TitleSection } from './TitleSection';

const LAST_OPENED = 'invoice_info_id';

/** What a seller must write on an invoice, for each of the company's branches. */
export function InvoiceInfoScreen() {
  const navigator = useNavigator();
  // Undefined until the stored value has been read. If it comes late, the open section moves from
  // the first to the remembered one, unless the user has chosen by then.
  const { data: rememberedId } = useLoad({ load: () => readUserDefault(LAST_OPENED) });
  const titles = useLoad({
    // Both requests run at once, but the titles are held back until the profile is there, since an
    // opened section reads it from the store. Only the titles are used from the result.
    async load() {
      // The profile tells which bank accounts go onto an invoice.
      const [all] = await Promise.all([fetchInvoiceInfo(), loadMissing(commonNeeds('profile'))]);
      return all.filter(isListed);
    },
    busy: true,
    // The user is told that there is nothing to show, and the alert is handed the way back.
    onLoaded(listed) {
      if (listed.length === 0) _HandleError_(t('Home.NoInvoiceInfo'), '', t('button.close'), navigator.goBack);
    },
    onFailure: (failure) => _NetworkError_(failure, navigator.goBack),
  });
  return (
    <ScreenFrame>
      <Loaded load={titles} placeholder={null}>
        {(listed) => <Titles titles={listed} rememberedId={rememberedId} />}
      </Loaded>
    </ScreenFrame>
  );
}

function Titles({ titles, rememberedId }: { titles: readonly InvoicingTitle[]; rememberedId?: string }) {
  const [searchText, setSearchText] = useState('');
  // Undefined means that nothing has been chosen yet, while an empty string means that the user
  // closed the open section.
  const [chosenId, setChosenId] = useState<string>();
  const ids = titles.map(idOf);
  // The remembered id counts only if it is still listed. With ids 1 and 2, a remembered 2 opens 2
  // and a remembered 9 opens 1. The operator must be ?? here, as || would reopen a section that
  // was just closed.
  const openId = chosenId ?? ids.find((id) => id === rememberedId) ?? ids[0];

  // Pressing the open section stores an empty string, which matches no listed id, so the next
  // visit opens the first title.
  function toggle(id: string) {
    const value = id === openId ? '' : id;
    setChosenId(value);
    _SetUserDefault_([{ key: LAST_OPENED, value }]);
  }

  // A single title needs no search bar. Searching does not touch the choice, so an open section
  // that was filtered away is open again when it returns.
  return (
    <>
      {titles.length > 1 && (
        <View style={{ backgroundColor: surface.card }}>
          <SearchBarView onChangeText={setSearchText} marginVertical={space.sm} />
        </View>
      )}
      <FlatList
        data={searchTitles(titles, searchText)}
        keyExtractor={idOf}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={
          <NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor={surface.page} />
        }
        renderItem={({ item }) => (
          <TitleSection title={item} isOpen={idOf(item) === openId} onPress={() => toggle(idOf(item))} />
        )}
      />
    </>
  );
}
