import { BAR_TEXT_SCALE, font, Text, textScale, type TextProps } from '../foundation';

/** The width of an average letter, a little generous, as a share of the text's size. */
const LETTER_WIDTH = 0.55;
const LINE_HEIGHT = 1.25;

/** The caption of a tile that can't widen. It is only as large as leaves its longest word whole within `room`. */
export function TileText({ room, size = 'body', ...text }: TextProps & { room: number; children?: string }) {
  const words = text.children?.match(/[A-Za-zÀ-ÿ]+/g) ?? [];
  const longest = Math.max(1, ...words.map((word) => word.length));
  const fontSize = Math.min(font[size].fontSize * textScale(BAR_TEXT_SCALE), room / (longest * LETTER_WIDTH));
  return (
    <Text {...text} maxFontSizeMultiplier={1} style={[{ fontSize, lineHeight: LINE_HEIGHT * fontSize }, text.style]} />
  );
}
