import { useRef, useState } from 'react';
import { useOnFocus } from '../navigation';

/**
 * One import at a time out of a list. The buttons work again when it has failed, or when the list shows again: then
 * `refresh` runs, since the claim that was made meanwhile may have used the records up.
 */
export function useImport(refresh: () => void) {
  const [importDisabled, setImportDisabled] = useState(false);
  // Two taps can come before the buttons are drawn anew.
  const started = useRef(false);
  const setStarted = (now: boolean) => setImportDisabled((started.current = now));

  useOnFocus(() => {
    if (!started.current) return;
    setStarted(false);
    refresh();
  });

  /** `run` answers whether it has left the list. */
  async function start(run: () => Promise<boolean>): Promise<void> {
    if (started.current) return;
    setStarted(true);
    let hasLeft = false;
    try {
      hasLeft = await run();
    } finally {
      if (!hasLeft) setStarted(false);
    }
  }

  return { importDisabled, start };
}
