import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useTestId } from './testId';
import { ink } from './tokens';

export interface InputProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** Whatever can be typed into. Unless it has a label of its own, a screen reader calls it by its placeholder. */
export function Input({ testID, accessibilityLabel, placeholderTextColor = ink.muted, ...rest }: InputProps) {
  const { maxLength, value = '' } = rest;
  return (
    <TextInput
      {...rest}
      // Android would cut a stored text that is longer, without a word.
      maxLength={maxLength && Math.max(maxLength, value.length)}
      placeholderTextColor={placeholderTextColor}
      accessibilityLabel={accessibilityLabel ?? rest.placeholder}
      {...useTestId(testID)}
    />
  );
}
