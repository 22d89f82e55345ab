import { agreesToLoseChanges } from '@/services/alerts';
import { useBackGuard, useFinishing } from '@/services/navigation';

/**
 * The way out of a route editor. Back is held meanwhile, as the answer needs the screen to land on. At other times it
 * asks before it drops what was entered.
 */
export function useSubmitting(hasEntries = false) {
  const { navigator, disabled, finish } = useFinishing();
  useBackGuard(async () => {
    if (!disabled && (await agreesToLoseChanges())) navigator.goBack();
  }, disabled || hasEntries);
  return { navigator, finish };
}
