import { useRef, useState } from 'react';
import { useNavigator } from './hooks';

/**
 * A screen finishes once: further presses are dropped while its result is on its way and while it slides out.
 * If it is still open afterwards, it can be used again.
 */
export function useFinishing() {
  const navigator = useNavigator();
  const running = useRef(false);
  const [disabled, setDisabled] = useState(false);

  async function finish(work: () => Promise<unknown>) {
    if (running.current || !navigator.isFocused()) return;
    running.current = true;
    setDisabled(true);
    try {
      await work();
    } finally {
      running.current = false;
      setDisabled(false);
    }
  }

  return { navigator, disabled, finish };
}
