/*
 * Picks one city or, with MultiFlag, several, from a grid of hot cities or a paged text search.
 * Both views send their presses through press: a single choice is handed back at once, while
 * several gather in chosen until the done button is used. Either way choose builds the result and
 * returns it. The hot cities live in the store and are fetched if it has none, and again after a
 * favourite was saved.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CityRecord } from '@contract/api/lookups';
import { asText, isYes, sameId } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { updateHotCityFrequentUse } from '@/services/api/lookups';
import { clearWebConfigData, searchWebConfig } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { cityName } from '@/services/lists/pickerSources';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useFinishing, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { NothingFound, PickerFrame } from '../PickerFrame';
import { returnChoice } from '../result/actWayBack';
import { useFavouriteMarks } from '../useFavouriteMarks';
import { WithFavourite } from '../WithFavourite';
import { ChosenCities } from './ChosenCities';
import { refreshHotCities } from './hotCities';
import { HotCityGrid } from './HotCityGrid';
import { useChosenCities } from './useChosenCities';

/**
 * The list and the request share this number, so that both mean the same by a page.
 */
const PAGE_SIZE = 100;

const idOf = ({ city_id }: CityRecord) => city_id;

export function CityPicker({ params }: ScreenProps<'CityPicker'>) {
  const { MultiFlag } = params;
  const required = isYes(params.requiredFlag);
  const { navigator, disabled, finish } = useFinishing();
  const { chosen, setChosen, heldState, retry, reset } = useChosenCities(params);
  const favourites = useFavouriteMarks();

  const hot = useAppSelector((state) => state.baseDataReducer.hot_city_list);
  // The list stays in the store for the rest of the run.
  const hotLoad = useLoad({ load: refreshHotCities, enabled: hot.length === 0, busy: t('HUD.Processing') });

  const [text, setText] = useState('');
  // Text of mere spaces is no search: the list stays off and the hot cities remain in view.
  const searching = text.trim() !== '';
  const list = usePagedList({
    query: text,
    enabled: searching,
    idOf,
    pageSize: PAGE_SIZE,
    busyFor: ['more'],
    async fetchPage(query, page) {
      // Cached cities would carry old favourite flags.
      clearWebConfigData('city');
      return { rows: await searchWebConfig<CityRecord>('city', query, PAGE_SIZE, page, params.scope ?? {}) };
    },
  });

  // Compares ids and not objects, because the same city is a separate record in the hot list, in a
  // search result and among the chosen.
  const isChosen = (city: CityRecord) => chosen.some((held) => sameId(held.city_id, city.city_id));

  // Takes an empty array too, which hands back a choice without values and with an empty display
  // text. The values and the display keep the order of the records.
  function choose(records: readonly CityRecord[]) {
    const choice = {
      records,
      values: records.map(idOf),
      display: records.map(cityName).join(', '),
      condition_hash: {},
    };
    return finish(() => returnChoice(navigator, 'city', params, choice));
  }

  function remove(city: CityRecord) {
    const left = chosen.filter((held) => !sameId(held.city_id, city.city_id));
    // Taking away the last city of an optional single choice closes the picker with nothing
    // chosen. If the field is required, or several may be chosen, only chosen changes and the
    // screen stays open.
    if (MultiFlag || required || left.length > 0) setChosen(left);
    else showFailureOf(choose([]));
  }

  function press(city: CityRecord) {
    // Tested before the mode, so a second press on a city takes it away in either mode. With a
    // single choice, pressing another city replaces the held one without removing it first.
    if (isChosen(city)) remove(city);
    else if (MultiFlag) setChosen([...chosen, city]);
    else showFailureOf(choose([city]));
  }

  async function flipFavourite({ city_id, frequent_use_flag }: CityRecord) {
    // The flag passed in is the one the row was fetched with; the callback receives the flag to
    // save.
    const saved = await favourites.flip(city_id, frequent_use_flag, (flag) => updateHotCityFrequentUse(city_id, flag));
    // The grid reads the store, which knows nothing of the flip until it is refreshed. A failure
    // here is passed over, since the favourite itself is already saved.
    if (saved) await refreshHotCities().catch(ignoreFailure);
  }

  // Stays disabled until the held cities are ready, because handing back earlier could lose them.
  // A required field also needs at least one city.
  const done = {
    title: t('button.done'),
    disable: heldState !== 'ready' || (required && chosen.length === 0),
    onPress: () => choose(chosen),
  };
  // If there are no hot cities, rows that the list still holds stay on view after the field is
  // cleared, so the page is not left blank. If there are some, the grid takes over again.
  const showsList = searching || (hot.length === 0 && list.rows.length > 0);
  // The tick and the star are worked out here and travel in the row data, so they follow chosen
  // and favourites without another fetch.
  const rows = list.rows.map((city) => ({
    city,
    selected: isChosen(city),
    marked: favourites.isMarked(city.city_id, city.frequent_use_flag),
  }));

  // The grid stays mounted during a search and is only told to hide. Under several choices, a
  // failed load of the held cities puts a retry in the place of done; reset is blocked only while
  // they load.
  return (
    <PickerFrame title={params.title ?? t('CityPicker.DefaultTitle')}>
      <SearchBarView placeholder={t('City.SearchHint')} onChangeText={setText} />
      <View style={styles.fill}>
        <HotCityGrid cities={hot} hidden={searching} isChosen={isChosen} onPress={press} />
        {hot.length === 0 && !showsList && <Loaded load={hotLoad} placeholder={null} />}
        {showsList && (
          <PagedList
            list={list}
            data={rows}
            keyExtractor={({ city }) => String(city.city_id)}
            onEndReachedThreshold={0.1}
            empty={<NothingFound />}
            renderItem={({ item: { city, selected, marked } }) => (
              <WithFavourite {...{ marked, disabled }} id={city.city_id} onPress={() => flipFavourite(city)}>
                <PickerRow
                  {...{ selected, disabled }}
                  title={cityName(city)}
                  description={asText(city.description)}
                  inline
                  mark="check"
                  testID={`city_${city.city_id}`}
                  onPress={() => press(city)}
                />
              </WithFavourite>
            )}
          />
        )}
      </View>
      {chosen.length > 0 && <ChosenCities cities={chosen} onRemove={remove} />}
      {MultiFlag && (
        <ClaimActionButton
          actions={[
            { title: t('button.reset'), look: 'secondary', disable: heldState === 'loading', onPress: reset },
            heldState === 'failed' ? { title: t('List.retry'), onPress: retry } : done,
          ]}
        />
      )}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
