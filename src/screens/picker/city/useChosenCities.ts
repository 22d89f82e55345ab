import { useState } from 'react';
import type { CityRecord } from '@contract/api/lookups';
import { uniqueBy } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { getWebConfigByIds } from '@/services/engine';
import { useLoad } from '@/services/loading/useLoad';
import { readHeldIds } from '../selection';

/** Until the records of the held ids are "ready", a choice of several cities would lack them. */
export function useChosenCities(selected: unknown, multiple = false) {
  const [heldIds, setHeldIds] = useState(() => readHeldIds(selected, true));
  const [chosen, setChosen] = useState<readonly CityRecord[]>([]);
  const held = useLoad({
    query: heldIds,
    enabled: heldIds.length > 0,
    load: (ids) => getWebConfigByIds<CityRecord>('city', ids),
    onLoaded: (cities) => setChosen((meanwhile) => uniqueBy([...cities, ...meanwhile], ({ city_id }) => city_id)),
    // A single choice replaces the held city anyway.
    onFailure: multiple ? undefined : ignoreFailure,
  });

  function reset() {
    setChosen([]);
    setHeldIds([]);
  }

  return { chosen, setChosen, heldState: heldIds.length > 0 ? held.status : 'ready', retry: held.reload, reset };
}
