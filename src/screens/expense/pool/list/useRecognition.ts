import { useEffect, useEffectEvent, useRef, useState } from 'react';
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

/** Counts the records that cannot be used yet after each load, and polls the list until none is being recognised. */
export function useRecognition(params: PoolParams, reread: () => unknown) {
  const [polls, setPolls] = useState(false);
  const last = useRef<{ load: LoadKind; hasChanged: () => Promise<boolean> }>(undefined);
  const { data, reload } = useLoad({
    async load() {
      const counts = await fetchCounts(params);
      // What was recognised between the list's answer and the counters' is in neither.
      return { counts, isDue: counts.looping > 0 || (await last.current?.hasChanged().catch(() => true)) };
    },
    onDemand: true,
    // A further page doesn't bring what was recognised meanwhile, so a poll that was due stays due.
    onLoaded: ({ isDue }) => setPolls((wasDue) => isDue || (last.current?.load === 'more' && wasDue)),
    onFailure: () => setPolls(true),
  });
  const counts = data?.counts ?? NONE;

  const poll = useEffectEvent(reread);
  useEffect(() => {
    if (!polls) return undefined;
    const timer = setInterval(() => poll(), REPOLL_MS);
    return () => clearInterval(timer);
  }, [counts, polls]);

  /** `hasChanged` asks whether the server's list differs by now from the one that was loaded. */
  function countAfter(load: LoadKind, hasChanged: () => Promise<boolean>) {
    last.current = { load, hasChanged };
    return reload();
  }

  return { counts, countAfter };
}
