import { agreesToLoseChanges } from '../alerts';
import { useBackGuard } from './hooks';
import { useFinishing } from './useFinishing';

/**
 * The way out of a screen that hands in what was entered on it. Back is held meanwhile, as the answer needs the screen to
 * land on. At other times it asks before it drops the entries.
 */
export function useSubmitting(hasEntries = false) {
  const { navigator, disabled, finish } = useFinishing();
  useBackGuard(async () => {
    if (!disabled && (await agreesToLoseChanges())) navigator.goBack();
  }, disabled || hasEntries);
  return { navigator, finish };
}
