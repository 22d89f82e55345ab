import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ignoreFailure } from '@/common/promises';
import { fetchPagingErrorExpense, fetchPagingUserExpense } from '@/services/api/expenses';
import type { LoadKind } from '@/services/lists/Pager';
import type { PoolParams } from '../pool';
import { purchaseField } from './readQuery';

const REPOLL_MS = 5000;

export interface RecognitionCounts {
  looping: number;
  verifying: number;
  /** The server's whole error list, which holds the other two kinds too. */
  failed: number;
}

async function fetchCounts(params: PoolParams): Promise<RecognitionCounts> {
  const count = async (fetchList: typeof fetchPagingUserExpense, fields: object) => {
    const answer = await fetchList({ page_num: 1, page_size: 1, ...fields, ...purchaseField(params) });
    return answer.data?.data?.total_count ?? 0;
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
  const [{ counts, polls }, setState] = useState({ counts: { looping: 0, verifying: 0, failed: 0 }, polls: false });
  const latest = useRef(0);

  const poll = useEffectEvent(reread);
  useEffect(() => {
    if (!polls) return undefined;
    const timer = setTimeout(() => poll(), REPOLL_MS);
    return () => clearTimeout(timer);
  }, [counts, polls]);

  async function countAfter(load: LoadKind) {
    const asked = ++latest.current;
    const fresh = await fetchCounts(params).catch(ignoreFailure);
    if (!fresh || asked !== latest.current) return;
    // A further page doesn't bring what was recognised meanwhile, so a poll that was due stays due.
    setState((before) => ({ counts: fresh, polls: fresh.looping > 0 || (load === 'more' && before.polls) }));
  }

  return { counts, countAfter };
}
