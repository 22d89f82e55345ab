import { useRef, useState } from 'react';
import { useOnFocus } from '../navigation';

/**
 * One import at a time out of a list. The buttons work again when it has failed, or when the list shows again: then
 * `refresh` runs, where the import may have used records up without the list being told.
 */
export function useImport(refresh?: () => unknown) {
  const [importDisabled, setImportDisabled] = useState(false);
  // Two taps can come before the buttons are drawn anew.
  const started = useRef(false);
  const setStarted = (now: boolean) => setImportDisabled((started.current = now));

  useOnFocus(() => {
    if (!started.current) return;
    setStarted(false);
    refresh?.();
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
