import { useRef } from 'react';
import { showFailureOf } from '../failures';
import { useOnFocus } from '../navigation';
import { countUnanswered } from '../sending/unanswered';

/**
 * Loads a screen afresh when the user comes back to it after a request that may have been carried out though no answer
 * came. The screen that sent it can't say whether anything has changed.
 */
export function useReloadWhenUnsure(reload: () => unknown): void {
  const known = useRef(countUnanswered());
  useOnFocus(() => {
    const unanswered = countUnanswered();
    if (known.current === unanswered) return;
    known.current = unanswered;
    showFailureOf(reload());
  });
}
