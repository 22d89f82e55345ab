import { Text, type TextProps } from '../foundation';

/** Chinese and Japanese break anywhere. */
const BREAKS = /[\s\u3040-\u9fff]/;

/**
 * For a box that can't grow: up to two lines, in a smaller size where that isn't enough, as far as it can still be read.
 * A single word stays whole.
 */
export function FittedText({ children = '', ...text }: TextProps & { children?: string }) {
  return (
    <Text
      numberOfLines={BREAKS.test(children) ? 2 : 1}
      textBreakStrategy="balanced"
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      {...text}
    >
      {children}
    </Text>
  );
}
