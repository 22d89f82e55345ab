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
  const visits = useRef(0);
  const { data: hasPrincipals = false, reload } = useLoad({
    enabled,
    async load() {
      // The entries stand even when the other request fails.
      const [, delegations] = await Promise.all([fetchMeList().then(setMeList), fetchClientLog()]);
      const now = Date.now();
      return delegations.some((delegation) => mayActNow(delegation, now));
    },
    onFailure(failure) {
      if (visits.current <= 1) _NetworkError_(failure);
    },
  });
  useOnFocus(() => {
    if (++visits.current > 1) showFailureOf(reload());
  });
  return { meList, hasPrincipals };
}
