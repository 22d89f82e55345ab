import { useEffect, type RefObject } from 'react';
import { Platform, type TextInput } from 'react-native';
import { subscribeToHost } from './nativeModules';

/** Android's back key hides the keyboard and leaves the input focused. This ends the editing along with it. */
export function useBlurWithKeyboard(input: RefObject<TextInput | null>): void {
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    return subscribeToHost('KeyboardVisibilityChange', ({ visibility }) => {
      if (!visibility && input.current?.isFocused()) input.current.blur();
    });
  }, [input]);
}
