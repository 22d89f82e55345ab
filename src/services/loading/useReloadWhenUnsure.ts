import { useEffect, useEffectEvent, useRef } from 'react';
import { showFailureOf } from '../failures';
import { useNavigator, useOnFocus } from '../navigation';
import { countUnanswered, onUnanswered } from '../sending/unanswered';

/**
 * Loads a screen afresh after a request that may have been carried out though no answer came, or that was refused
 * because others were quicker: at once if the screen itself has sent the request, else when the user comes back to it.
 */
export function useReloadWhenUnsure(reload: () => unknown): void {
  const navigator = useNavigator();
  const known = useRef(countUnanswered());
  function catchUp() {
    const unanswered = countUnanswered();
    if (known.current === unanswered) return;
    known.current = unanswered;
    showFailureOf(reload());
  }
  useOnFocus(catchUp);
  const onNote = useEffectEvent(() => {
    if (navigator.isFocused()) catchUp();
  });
  useEffect(() => onUnanswered(() => onNote()), []);
}
