import { useContext } from 'react';
import { StyleSheet, Text as PlainText, type TextProps as PlainTextProps, type TextStyle } from 'react-native';
import { Colors } from '@/common/theme';
import { readable } from './readable';
import { testId } from './testId';
import { TextCap, textScale } from './textScale';
import { font, ink } from './tokens';

const weights = { regular: '400', medium: '500', bold: '600' } as const;

/** The pale of what is disabled, and the blue of a host that has no theme. */
const KEPT_COLORS = new Set<string>([ink.faint, Colors.DefaultNavigation]);

export interface TextProps extends PlainTextProps {
  size?: keyof typeof font;
  weight?: keyof typeof weights;
  /** Darkened where it is too pale to be read on `ground`. */
  color?: string;
  /** What the text stands on, unless that is the page, a card or a pale tint. */
  ground?: string;
  align?: TextStyle['textAlign'];
}

const looks = new Map<string, TextStyle>();

/** A style that is made once is also worked out once, however many texts have it. */
function lookOf(size: keyof typeof font, weight: keyof typeof weights, color: string, textAlign: TextProps['align']) {
  const key = `${size} ${weight} ${color} ${textAlign}`;
  const look =
    looks.get(key) ??
    StyleSheet.create({ look: { ...font[size], color, fontWeight: weights[weight], textAlign } }).look;
  looks.set(key, look);
  return look;
}

export function Text(props: TextProps) {
  const barCap = useContext(TextCap);
  const { size = 'body', weight = 'regular', color = ink.strong, ground, align, style, testID, ...rest } = props;
  const { numberOfLines: lines, maxFontSizeMultiplier: cap = barCap, adjustsFontSizeToFit } = rest;
  const shade = KEPT_COLORS.has(color) ? color : readable(color, ground);
  return (
    <PlainText
      {...rest}
      {...testId(testID)}
      maxFontSizeMultiplier={cap}
      numberOfLines={lines && !cap && !adjustsFontSizeToFit ? linesAtTextScale(lines) : lines}
      style={[lookOf(size, weight, shade, align), style]}
    />
  );
}

/** A larger text is both longer and left less room by its neighbours; it gets the lines to say as much as before. */
const linesAtTextScale = (lines: number) => Math.ceil(lines * Math.max(textScale(), 1) ** 2);
