import { useRef, useState } from 'react';
import { useOnFocus } from '@/services/navigation';
import type { ListedExpense, Pool } from '../pool';

export type Import = (pool: Pool, records: readonly ListedExpense[]) => Promise<boolean>;

/** One import at a time. Its buttons work again when it has failed, or when the pool shows again. */
export function useImport(pool: Pool, records: readonly ListedExpense[]) {
  const [importDisabled, setImportDisabled] = useState(false);
  // Two taps can come before the buttons are drawn anew.
  const started = useRef(false);
  const setStarted = (now: boolean) => setImportDisabled((started.current = now));

  useOnFocus(() => {
    if (!started.current) return;
    setStarted(false);
    // The claim that was made meanwhile may have used the records up.
    pool.refresh();
  });

  async function start(way: Import) {
    if (started.current || records.length === 0) return;
    setStarted(true);
    if (!(await way(pool, records))) setStarted(false);
  }

  return { importDisabled, start };
}
