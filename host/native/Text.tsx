/** A phone draws texts in the size that its owner has chosen, and shrinks those that ask for it. A browser does neither. */
import { useLayoutEffect, useRef, type ReactNode, type Ref } from 'react';
import type { TextInputProps, TextProps } from 'react-native';
import * as browser from 'react-native-web';
import { settings } from '../phone/session';

const fontScale = Number(settings.textSize) / 100;
const USUAL_SIZE = 14;
const SMALLEST_FIT = 0.5;

type Scalable = Pick<TextProps, 'style' | 'allowFontScaling' | 'maxFontSizeMultiplier'>;

function scaled<Props extends Scalable>(props: Props, defaultSize?: number): Props {
  if (fontScale === 1 || props.allowFontScaling === false) return props;
  const scale = Math.min(fontScale, props.maxFontSizeMultiplier || Infinity);
  const { fontSize = defaultSize, lineHeight } = browser.StyleSheet.flatten(props.style) ?? {};
  const sizes = { fontSize: fontSize && fontSize * scale, lineHeight: lineHeight && lineHeight * scale };
  return { ...props, style: [props.style, sizes] };
}

/** Called as a function, the browser's component adds none to the tree, whose size the benchmark measures. */
const drawing = <Props,>(component: unknown) =>
  (component as { render(props: Props, ref: Ref<unknown> | undefined): ReactNode }).render;

function useShrinking(props: TextProps) {
  const text = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const element = text.current;
    if (!element) return;
    if (props.textBreakStrategy === 'balanced') element.style.textWrap = 'balance';
    const full = browser.StyleSheet.flatten(props.style)?.fontSize ?? USUAL_SIZE;
    for (let size = full; size >= full * (props.minimumFontScale ?? SMALLEST_FIT); size -= 0.5) {
      element.style.fontSize = `${size}px`;
      if (element.scrollWidth <= element.clientWidth && element.scrollHeight <= element.clientHeight + 1) break;
    }
  });
  return text;
}

export function Text({ ref, ...given }: TextProps & { ref?: Ref<unknown> }) {
  const props = scaled(given);
  const shrinking = useShrinking(props);
  // oxlint-disable-next-line react/refs -- The ref is only handed on, as an element would hand it on.
  return drawing<TextProps>(browser.Text)(props, props.adjustsFontSizeToFit ? shrinking : ref);
}

function ScaledInput({ ref, ...props }: TextInputProps & { ref?: Ref<unknown> }) {
  return drawing<TextInputProps>(browser.TextInput)(scaled(props, USUAL_SIZE), ref);
}

const { State } = browser.TextInput;

export const TextInput = Object.assign(ScaledInput, {
  // The browser's text input knows this function only by its former name.
  State: { ...State, currentlyFocusedInput: () => State.currentlyFocusedField() },
});

export const PixelRatio = {
  get: () => browser.PixelRatio.get(),
  roundToNearestPixel: (size: number) => browser.PixelRatio.roundToNearestPixel(size),
  getFontScale: () => fontScale,
};

export const useWindowDimensions = () => ({ ...browser.useWindowDimensions(), fontScale });
