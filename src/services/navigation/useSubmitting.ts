import { agreesToLoseChanges } from '../alerts';
import { useBackGuard } from './hooks';
import { useFinishing } from './useFinishing';

/**
 * The way out of a screen that hands in what was entered on it. Back is held meanwhile, as the answer needs the screen to
 * land on. At other times it asks before it drops the entries. Give a function where some of them may still be in the
 * middle of being typed: it is asked on the way out.
 */
export function useSubmitting(hasEntries: boolean | (() => boolean) = false) {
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
