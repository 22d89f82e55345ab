import { useEffect, useEffectEvent, useRef } from 'react';
import { totalOf } from '@/services/api/answers';
import { fetchPagingErrorExpense, fetchPagingUserExpense } from '@/services/api/expenses';
import { _NetworkError_, isRefusal, isSignInExpired } from '@/services/failures';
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
  const latest = useRef({ counts: NONE, mayBeRecognising: false });
  const { data, reload: count } = useLoad({
    async load() {
      const before = latest.current;
      const counts = await fetchCounts(params).catch((failure: unknown) => {
        // This ends the polls until the list is loaded again. A count that was merely lost is due with the next poll.
        if (isRefusal(failure) || isSignInExpired(failure)) throw failure;
      });
      latest.current = { counts: counts ?? before.counts, mayBeRecognising: counts?.looping !== 0 };
      // The last one may have been recognised between the list's answer and this one, so the list is read once more.
      return { counts: latest.current.counts, polls: latest.current.mayBeRecognising || before.mayBeRecognising };
    },
    onDemand: true,
    onFailure: (failure) => isSignInExpired(failure) && _NetworkError_(failure),
  });

  const poll = useEffectEvent(reread);
  useEffect(() => {
    if (!data?.polls) return undefined;
    const timer = setTimeout(() => poll(), REPOLL_MS);
    return () => clearTimeout(timer);
  }, [data]);

  return { counts: data?.counts ?? NONE, count };
}
