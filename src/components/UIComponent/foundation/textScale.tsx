/** Texts grow with the phone's text size, and what holds them grows too. These are for where it can't. */
import { createContext, type ReactNode } from 'react';
import { PixelRatio, type ViewStyle } from 'react-native';

/** How far a text grows in a bar, or in a grid of fixed cells. */
export const BAR_TEXT_SCALE = 1.25;

export const TextCap = createContext<number | undefined>(undefined);

/** Every `Text` inside stops growing at `BAR_TEXT_SCALE`. */
export function CappedText({ children }: { children: ReactNode }) {
  return <TextCap value={BAR_TEXT_SCALE}>{children}</TextCap>;
}

/** How much larger than usual the phone draws a text that grows up to `cap`. */
export const textScale = (cap = Infinity) => Math.min(PixelRatio.getFontScale(), cap);

/** The text is so large that what usually stands side by side needs a line each. */
export const isTextLarge = () => textScale() > BAR_TEXT_SCALE;

const WRAPPING: ViewStyle = { flexWrap: 'wrap', rowGap: 0 };

/** For a row of texts: at a large size, one that doesn't fit beside the other goes under it. See `flexible`. */
export const wrapsWhenLarge = () => isTextLarge() && WRAPPING;

/** Takes the rest of a row, like `flex: 1`, but counts with its own width where the row wraps. */
export const flexible = { flexGrow: 1, flexShrink: 1 } as const;
