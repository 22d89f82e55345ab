import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useTestId } from './testId';
import { ink } from './tokens';

export interface InputProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** Whatever can be typed into. Unless it has a label of its own, a screen reader calls it by its placeholder. */
export function Input({ testID, accessibilityLabel, placeholderTextColor = ink.muted, style, ...rest }: InputProps) {
  const { maxLength, value = '' } = rest;
  return (
    <TextInput
      {...rest}
      // Android would cut a stored text that is longer, without a word.
      maxLength={maxLength && Math.max(maxLength, value.length)}
      placeholderTextColor={placeholderTextColor}
      accessibilityLabel={accessibilityLabel ?? rest.placeholder}
      {...useTestId(testID)}
      style={[styles.unframed, style]}
    />
  );
}

/** A browser frames the input in use. */
const styles = StyleSheet.create({ unframed: { outlineWidth: 0, outlineStyle: 'solid' } });
