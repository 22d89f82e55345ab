/** Texts grow with the phone's text size, and what holds them grows too. These are for where it can't. */
import { createContext, type ReactNode } from 'react';
import { PixelRatio } from 'react-native';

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
