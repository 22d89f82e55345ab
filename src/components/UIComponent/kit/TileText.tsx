import { BAR_TEXT_SCALE, font, Text, textScale, type TextProps } from '../foundation';

const LINE_HEIGHT = 1.25;

/** Chinese and Japanese may break anywhere: a short name is kept whole, a longer one keeps a last word like "申请单". */
const WITHOUT_SPACES = /^[\u3040-\u9fff]+$/;
const SHORT_NAME = 5;
const LAST_WORD = 3;

/** A word's width as a multiple of the text's size, a little generous: "m", "w" and the capital are wide. */
const widthOf = (word: string) =>
  WITHOUT_SPACES.test(word) ? word.length + 0.35 : 0.55 * word.length + 0.3 * (word.match(/[mw]/gi)?.length ?? 0) + 0.2;

function wordsOf(name: string): string[] {
  const isWord = WITHOUT_SPACES.test(name) && name.length <= SHORT_NAME;
  return isWord ? [name] : (name.match(/[A-Za-zÀ-ÿ]+/g) ?? []);
}

/** Where the room would break the last word, a width that breaks the name before it. */
function lineWidth(name: string, fontSize: number, room: number): number {
  const excess = name.length - Math.floor(room / fontSize);
  const breaksLastWord = WITHOUT_SPACES.test(name) && excess > 0 && excess < LAST_WORD;
  return breaksLastWord ? (name.length - LAST_WORD + 0.5) * fontSize : room;
}

interface TileTextProps extends TextProps {
  room: number;
  /** Stays free on either side, unless the longest word needs it. */
  margin?: number;
  children?: string;
}

/** The caption of a tile that can't widen. It is only as large as leaves its longest word whole within `room`. */
export function TileText({ room, margin = 0, size = 'body', ...text }: TileTextProps) {
  const name = text.children ?? '';
  const widest = Math.max(1, ...wordsOf(name).map(widthOf));
  const fontSize = Math.min(font[size].fontSize * textScale(BAR_TEXT_SCALE), room / widest);
  const line = Math.max(widest * fontSize, room - 2 * margin);
  const sizes = { fontSize, lineHeight: LINE_HEIGHT * fontSize, maxWidth: lineWidth(name, fontSize, line) };
  return <Text {...text} maxFontSizeMultiplier={1} style={[sizes, text.style]} />;
}
