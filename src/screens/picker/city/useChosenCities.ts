/*
 * Keeps the city records a picker has chosen, including ones it was opened with as bare ids.
 * Records that are complete count as chosen at once, and ids without one are loaded and merged in
 * later. `heldState` tells the picker when that merge is finished.
 */
import { useState } from 'react';
import type { CityRecord } from '@contract/api/lookups';
import type { CityValue } from '@contract/claim';
import { uniqueBy } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { getWebConfigByIds } from '@/services/engine';
import { cityName } from '@/services/lists/pickerSources';
import { useLoad } from '@/services/loading/useLoad';
import type { CityPickerParams } from '@/services/navigation/params/picker';
import { isListed, readHeldIds } from '../selection';

const isComplete = (city: CityValue): city is CityRecord => Boolean(city.city_id && cityName(city));

/** Until the records of the held ids are "ready", a choice of several cities would lack them. */
export function useChosenCities({ selected, records = [], MultiFlag }: CityPickerParams) {
  const [chosen, setChosen] = useState<readonly CityRecord[]>(() => records.filter(isComplete));
  // Fixed on opening: with ids 1 and 2 held and a complete record for 1 only, just 2 is left to
  // load. Later choices don't change it; only `reset` empties it, which makes `heldState` "ready".
  const [heldIds, setHeldIds] = useState(() => {
    const known = chosen.map(({ city_id }) => city_id);
    return readHeldIds(selected, true).filter((id) => !isListed(known, id));
  });
  const held = useLoad({
    query: heldIds,
    enabled: heldIds.length > 0,
    load: (ids) => getWebConfigByIds<CityRecord>('city', ids),
    // The update is a function because the user may have chosen cities during the load, and a
    // plain list would drop them.
    onLoaded: (cities) => setChosen((meanwhile) => uniqueBy([...cities, ...meanwhile], ({ city_id }) => city_id)),
    // A single choice replaces the held city anyway.
    onFailure: MultiFlag ? undefined : ignoreFailure,
  });

  function reset() {
    setChosen([]);
    setHeldIds([]);
  }

  return { chosen, setChosen, heldState: heldIds.length > 0 ? held.status : 'ready', retry: held.reload, reset };
}
