import { useBackGuard, useFinishing } from '@/services/navigation';

/** The way out of a route editor. Back is held meanwhile: the answer needs the screen to land on. */
export function useSubmitting() {
  const { navigator, disabled, finish } = useFinishing();
  useBackGuard(() => undefined, disabled);
  return { navigator, finish };
}
