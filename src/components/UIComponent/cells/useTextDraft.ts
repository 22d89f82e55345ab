import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useBlurWithKeyboard } from '@/services/host/useBlurWithKeyboard';
import { TextDraft } from '@/services/TextDraft';

/** Ties an input to a `TextDraft`. `stored` is the owner's value as the input would show it. */
export function useTextDraft(stored: string, handOver: (text: string) => unknown) {
  const [typed, setTyped] = useState<string>();
  const [draft] = useState(() => new TextDraft(setTyped));
  const input = useRef<TextInput>(null);

  useLayoutEffect(() => draft.deliverTo(handOver));
  useLayoutEffect(() => draft.follow(stored), [draft, stored]);
  useEffect(() => () => draft.leave(), [draft]);
  useBlurWithKeyboard(input);

  const focusProps = { onFocus: () => draft.focus(), onBlur: () => draft.blur() };
  return { text: typed ?? stored, draft, input, focusProps };
}
