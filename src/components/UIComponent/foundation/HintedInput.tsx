/*
 * Draws a text input with its placeholder as a separate text over it, shown while the value is
 * empty. The hint takes no touches, so a press on it reaches the input below.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Input, type InputProps } from './Input';
import { Text } from './Text';
import { font, ink, space, touchTarget } from './tokens';

export interface HintedInputProps extends Omit<InputProps, 'style' | 'placeholderTextColor'> {
  /**
   * Required, since the hint's visibility depends on it: an input that kept its text to itself
   * would be typed into under the hint.
   */
  value: string;
  placeholderTextColor?: string;
  textColor?: string;
  hintSize?: keyof typeof font;
  /** Of the box around both. */
  style?: StyleProp<ViewStyle>;
}

/** A line to type into. Its placeholder is a text of its own, which shrinks where the phone would cut it. */
export function HintedInput(props: HintedInputProps) {
  // `placeholder` is taken out of `input`, or the hint would be drawn twice. It still names the
  // field for screen readers, unless the caller passes an `accessibilityLabel`.
  const { placeholder, placeholderTextColor = ink.muted, textColor = ink.strong, hintSize, style, ...input } = props;
  return (
    <View style={style}>
      {!input.value && (
        <View aria-hidden pointerEvents="none" style={styles.hint}>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            maxFontSizeMultiplier={input.maxFontSizeMultiplier}
            size={hintSize}
            color={placeholderTextColor}
          >
            {placeholder}
          </Text>
        </View>
      )}
      <Input accessibilityLabel={placeholder} {...input} style={[styles.input, { color: textColor }]} />
    </View>
  );
}

/**
 * Hint and input share the same horizontal padding, so typed text starts where the hint did.
 */
const styles = StyleSheet.create({
  hint: { ...StyleSheet.absoluteFill, justifyContent: 'center', paddingHorizontal: space.sm },
  input: {
    minHeight: touchTarget,
    paddingHorizontal: space.sm,
    fontSize: font.body.fontSize,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
