import { useState } from 'react';
import { oneAtATime } from '@/common/promises';
import { useNavigator } from './hooks';
import type { Navigator } from './navigator';

const once = oneAtATime((_screen: Navigator, work: () => Promise<unknown>) => work());

/**
 * A screen finishes once: further presses are dropped while its result is on its way and while it slides out.
 * If it is still open afterwards, it can be used again.
 */
export function useFinishing() {
  const navigator = useNavigator();
  const [disabled, setDisabled] = useState(false);

  async function finish(work: () => Promise<unknown>) {
    if (!navigator.isFocused()) return;
    await once(navigator, () => {
      setDisabled(true);
      return work().finally(() => setDisabled(false));
    });
  }

  return { navigator, disabled, finish };
}
