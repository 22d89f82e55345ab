import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import type { TypedNumber } from '@/common/typedNumber';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import { useBlurWithKeyboard } from '@/services/host/useBlurWithKeyboard';
import { TextDraft } from '@/services/TextDraft';

const asTyped = (typed: string): TypedNumber => ({ value: typed, blurFlag: false });

/**
 * Ties an input to a `TextDraft`. `stored` is the owner's value as the input would show it, and `read` says what a typed
 * text stands for once the editing has ended.
 */
export function useTextDraft(stored: string, handOver: (text: string) => unknown, read = asTyped) {
  const [typed, setTyped] = useState<string>();
  const [draft] = useState(() => new TextDraft(setTyped));
  const input = useRef<TextInput>(null);

  useLayoutEffect(() =>
    draft.deliverTo((text) => {
      const { value, blurFlag } = read(text);
      // The input still showed these decimals, which may have been meant as thousands.
      if (blurFlag) showFailureOf(notice({ title: t('Input.readAs', { typed: text, value }) }));
      return handOver(value);
    }),
  );
  useLayoutEffect(() => draft.follow(stored), [draft, stored]);
  useEffect(() => () => draft.leave(), [draft]);
  useBlurWithKeyboard(input);

  const focusProps = { onFocus: () => draft.focus(), onBlur: () => draft.blur() };
  return { text: typed ?? stored, isTyped: typed !== undefined, draft, input, focusProps };
}
