import { useEffect, useState } from 'react';
import type { CityRecord } from '@contract/api/lookups';
import { uniqueBy } from '@/common/lists';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { readHeldIds } from '../selection';

/** Until the records of the held ids are "known", a choice of several cities would lack them. */
type HeldState = 'loading' | 'failed' | 'known';

export function useChosenCities(selected: unknown, multiple = false) {
  const [heldIds] = useState(() => readHeldIds(selected, true));
  const [chosen, setChosen] = useState<readonly CityRecord[]>([]);
  const [heldState, setHeldState] = useState<HeldState>(heldIds.length > 0 ? 'loading' : 'known');

  useEffect(() => {
    if (heldState !== 'loading') return;
    getWebConfigByIds<CityRecord>('city', heldIds).then(
      (held) => {
        setChosen((meanwhile) => uniqueBy([...held, ...meanwhile], ({ city_id }) => city_id));
        setHeldState('known');
      },
      (failure) => {
        setHeldState('failed');
        // A single choice replaces the held city anyway.
        if (multiple) _NetworkError_(failure);
      },
    );
  }, [heldIds, heldState, multiple]);

  function reset() {
    setChosen([]);
    setHeldState('known');
  }

  return { chosen, setChosen, heldState, retry: () => setHeldState('loading'), reset };
}
