import type { CityRecord } from '@contract/api/lookups';
import { isYes } from '@/common/json';
import { getHotCity } from '@/services/api/lookups';
import { cityName } from '@/services/lists/pickerSources';
import { store } from '@/store';
import { updateHotCityListAction } from '@/store/actions';

export interface CityTab {
  name: 'Personal' | 'Domestic' | 'International';
  cities: CityRecord[];
}

const isDomestic = (city: CityRecord) => city.nationality_code === 'CHN';

/** The tabs that have cities. A favourite stands in its country's tab as well. */
export function readCityTabs(hot: readonly CityRecord[]): CityTab[] {
  const tabs: CityTab[] = [
    { name: 'Personal', cities: hot.filter((city) => isYes(city.frequent_use_flag)) },
    { name: 'Domestic', cities: hot.filter(isDomestic) },
    { name: 'International', cities: hot.filter((city) => !isDomestic(city)) },
  ];
  return tabs.filter(({ cities }) => cities.length > 0);
}

/** The name without the province or country that follows a full-width comma. */
export const shortCityName = (city: CityRecord) => cityName(city).split('，')[0];

export async function refreshHotCities(): Promise<void> {
  store.dispatch(updateHotCityListAction(await getHotCity()));
}
