import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ignoreFailure } from '@/common/promises';
import { totalOf } from '@/services/api/answers';
import { fetchPagingErrorExpense, fetchPagingUserExpense } from '@/services/api/expenses';
import type { LoadKind } from '@/services/lists/Pager';
import { useLoad } from '@/services/loading/useLoad';
import type { PoolParams } from '../pool';
import { purchaseField } from './readQuery';

const REPOLL_MS = 5000;

export interface RecognitionCounts {
  looping: number;
  verifying: number;
  /** The server's whole error list, which holds the other two kinds too. */
  failed: number;
}

const NONE: RecognitionCounts = { looping: 0, verifying: 0, failed: 0 };

async function fetchCounts(params: PoolParams): Promise<RecognitionCounts> {
  const count = async (fetchList: typeof fetchPagingUserExpense, fields: object) => {
    const answer = await fetchList({ page_num: 1, page_size: 1, ...fields, ...purchaseField(params) });
    return totalOf(answer);
  };
  const [failed, verifying, looping] = await Promise.all([
    count(fetchPagingErrorExpense, { status: 'error', giving: 'false' }),
    count(fetchPagingUserExpense, { invoice_status: 'C' }),
    count(fetchPagingUserExpense, { invoice_status: 'R' }),
  ]);
  return { failed, verifying, looping };
}

/** Counts the records that cannot be used yet after each load, and polls the list while any is being recognised. */
export function useRecognition(params: PoolParams, reread: () => unknown) {
  const [polls, setPolls] = useState(false);
  const lastLoad = useRef<LoadKind>(undefined);
  const { data: counts = NONE, reload } = useLoad({
    load: () => fetchCounts(params),
    onDemand: true,
    // A further page doesn't bring what was recognised meanwhile, so a poll that was due stays due.
    onLoaded: ({ looping }) => setPolls((due) => looping > 0 || (lastLoad.current === 'more' && due)),
    onFailure: ignoreFailure,
  });

  const poll = useEffectEvent(reread);
  useEffect(() => {
    if (!polls) return undefined;
    const timer = setTimeout(() => poll(), REPOLL_MS);
    return () => clearTimeout(timer);
  }, [counts, polls]);

  function countAfter(load: LoadKind) {
    lastLoad.current = load;
    return reload();
  }

  return { counts, countAfter };
}
