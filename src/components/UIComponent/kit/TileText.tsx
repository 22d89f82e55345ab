import { BAR_TEXT_SCALE, font, Text, textScale, type TextProps } from '../foundation';

/** A word's width as a multiple of the text's size, a little generous: "m", "w" and the capital are wide. */
const widthOf = (word: string) => 0.55 * word.length + 0.3 * (word.match(/[mw]/gi)?.length ?? 0) + 0.2;

const LINE_HEIGHT = 1.25;

/** Chinese and Japanese names may break anywhere, and end in words like "申请单". */
const WITHOUT_SPACES = /^[\u3040-\u9fff]+$/;
const LAST_WORD = 3;

/** The width that keeps the last word of such a name on one line, where the room would break it. */
function widthOfLines(name: string, fontSize: number, room: number): number | undefined {
  const excess = name.length - Math.floor(room / fontSize);
  const breaksLastWord = excess > 0 && excess < LAST_WORD && WITHOUT_SPACES.test(name);
  return breaksLastWord ? (name.length - LAST_WORD + 0.5) * fontSize : undefined;
}

/** The caption of a tile that can't widen. It is only as large as leaves its longest word whole within `room`. */
export function TileText({ room, size = 'body', children = '', ...text }: TextProps & { room: number; children?: string }) {
  const words = children.match(/[A-Za-zÀ-ÿ]+/g) ?? [];
  const widest = Math.max(1, ...words.map(widthOf));
  const fontSize = Math.min(font[size].fontSize * textScale(BAR_TEXT_SCALE), room / widest);
  const maxWidth = widthOfLines(children, fontSize, room);
  return (
    <Text
      {...text}
      maxFontSizeMultiplier={1}
      style={[{ fontSize, lineHeight: LINE_HEIGHT * fontSize, maxWidth }, text.style]}
    >
      {children}
    </Text>
  );
}
