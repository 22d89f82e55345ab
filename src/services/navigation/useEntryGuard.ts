import { agreesToLoseChanges } from '../alerts';
import { useBackGuard } from './hooks';
import { useFinishing } from './useFinishing';

/**
 * Back asks before it drops what was entered on the screen, and is held while that is handed in, as the answer needs the
 * screen to land on. Give a function where some of it may still be in the middle of being typed: it is asked on the way
 * out.
 */
export function useEntryGuard(hasEntries: boolean | (() => boolean)) {
  const { navigator, disabled, finish } = useFinishing();
  useBackGuard(
    async () => {
      if (disabled) return;
      const isUntouched = typeof hasEntries === 'function' && !hasEntries();
      if (isUntouched || (await agreesToLoseChanges())) navigator.goBack();
    },
    disabled || Boolean(hasEntries),
  );
  return { navigator, disabled, finish };
}
