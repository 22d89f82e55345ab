import { BAR_TEXT_SCALE, font, Text, textScale, type TextProps } from '../foundation';

/** A word's width as a multiple of the text's size, a little generous: "m", "w" and the capital are wide. */
const widthOf = (word: string) => 0.55 * word.length + 0.3 * (word.match(/[mw]/gi)?.length ?? 0) + 0.2;

const LINE_HEIGHT = 1.25;

/** The caption of a tile that can't widen. It is only as large as leaves its longest word whole within `room`. */
export function TileText({ room, size = 'body', ...text }: TextProps & { room: number; children?: string }) {
  const words = text.children?.match(/[A-Za-zÀ-ÿ]+/g) ?? [];
  const widest = Math.max(1, ...words.map(widthOf));
  const fontSize = Math.min(font[size].fontSize * textScale(BAR_TEXT_SCALE), room / widest);
  return (
    <Text {...text} maxFontSizeMultiplier={1} style={[{ fontSize, lineHeight: LINE_HEIGHT * fontSize }, text.style]} />
  );
}
