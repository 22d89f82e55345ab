import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Platform, type TextInput } from 'react-native';
import { subscribeToHost } from '@/services/host/nativeModules';
import { TextDraft } from './TextDraft';

/** Ties an input to a `TextDraft`. `stored` is the owner's value as the input would show it. */
export function useTextDraft(stored: string, handOver: (text: string) => unknown) {
  const [typed, setTyped] = useState<string>();
  const [draft] = useState(() => new TextDraft(setTyped));
  const [focused, setFocused] = useState(false);
  const input = useRef<TextInput>(null);

  useLayoutEffect(() => draft.deliverTo(handOver));
  useLayoutEffect(() => draft.follow(stored), [draft, stored]);
  useEffect(() => () => draft.leave(), [draft]);

  // Android's back key hides the keyboard but leaves the focus where it is.
  useEffect(() => {
    if (!focused || Platform.OS !== 'android') return undefined;
    return subscribeToHost('KeyboardVisibilityChange', ({ visibility }) => {
      if (!visibility) input.current?.blur();
    });
  }, [focused]);

  const focusProps = {
    onFocus() {
      setFocused(true);
      draft.focus();
    },
    onBlur() {
      setFocused(false);
      draft.blur();
    },
  };
  return { text: typed ?? stored, draft, input, focusProps };
}
