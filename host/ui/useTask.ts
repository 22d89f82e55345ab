/*
 * Tracks one piece of asynchronous work for a component: run clears the last failure, and busy
 * ends whether the work succeeds or rejects.
 */
import { useState } from 'react';

export const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : String(failure));

/** Work that a sheet waits for, and why it failed. */
export function useTask() {
  const [busy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string>();

  function run(work: () => Promise<void>): void {
    setBusy(true);
    setFailure(undefined);
    // The work must report failure by rejecting; a throw before it returns a promise would bypass
    // both handlers.
    work()
      .catch((error) => setFailure(messageOf(error)))
      .finally(() => setBusy(false));
  }

  return { busy, failure, run };
}
