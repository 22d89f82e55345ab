import { Text as PlainText, type TextProps as PlainTextProps, type TextStyle } from 'react-native';
import { testId } from './testId';
import { font, ink } from './tokens';

const weights = { regular: '400', medium: '500', bold: '600' } as const;

export interface TextProps extends PlainTextProps {
  size?: keyof typeof font;
  weight?: keyof typeof weights;
  color?: string;
  align?: TextStyle['textAlign'];
}

export function Text({
  size = 'body',
  weight = 'regular',
  color = ink.strong,
  align,
  style,
  testID,
  ...rest
}: TextProps) {
  return (
    <PlainText
      {...rest}
      {...testId(testID)}
      style={[font[size], { color, fontWeight: weights[weight], textAlign: align }, style]}
    />
  );
}
