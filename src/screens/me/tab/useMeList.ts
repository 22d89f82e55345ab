import { useRef, useState } from 'react';
import type { MeListItem } from '@contract/api/me';
import { fetchClientLog, fetchMeList } from '@/services/api/me';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useOnFocus } from '@/services/navigation';
import { mayActNow } from './readMeList';

/** The server's entries, and whether the user may act for anybody. Each return to the tab renews both, silently. */
export function useMeList(enabled: boolean) {
  const [meList, setMeList] = useState<MeListItem[]>([]);
  const [hasPrincipals, setHasPrincipals] = useState(false);
  const isReturn = useRef(false);
  const load = useLoad({
    enabled,
    // Each answer stands even when the other request fails. An empty one changes nothing.
    load: () =>
      Promise.all([
        fetchMeList().then((list) => list.length > 0 && setMeList(list)),
        fetchClientLog().then((delegations) => {
          const now = Date.now();
          if (delegations.length > 0) setHasPrincipals(delegations.some((delegation) => mayActNow(delegation, now)));
        }),
      ]),
    onFailure(failure) {
      if (!isReturn.current) _NetworkError_(failure);
    },
  });
  // On the first visit there is nothing to ask yet.
  useOnFocus(() => {
    isReturn.current = true;
    showFailureOf(load.reload().finally(() => (isReturn.current = false)));
  });
  return { load, meList, hasPrincipals };
}
