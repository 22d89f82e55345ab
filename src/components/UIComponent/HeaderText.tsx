import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, Text, type TextProps } from './foundation';

/** A line of a screen's own header title. The header can't grow, so a long one shrinks. */
export function HeaderText(props: TextProps) {
  const { tint, background } = useTheme().navigation;
  return (
    <Text
      color={tint}
      ground={background}
      numberOfLines={1}
      adjustsFontSizeToFit
      maxFontSizeMultiplier={BAR_TEXT_SCALE}
      {...props}
    />
  );
}
