/*
 * Makes room below a scroll view for the keyboard and scrolls the focused input into what stays
 * visible. A keyboard event or a resize measures the list and sets `bottomInset`; `reveal` then
 * measures again and scrolls by what the input lacks. The keyboard's metrics, the scroll offset
 * and the single timer live in refs, so only `bottomInset` causes a render. The caller has to
 * spread `listProps` on the scroll view, apply `bottomInset` and call `onInputFocus`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Dimensions, Keyboard, Platform, TextInput, type KeyboardMetrics, type ScrollView } from 'react-native';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

const CLEARANCE = 16;
/** Where an input goes in the list's height while the keyboard's top is unknown. */
const RESTING_PLACE = 0.75;
const AFTER_LAYOUT = 80;
const AFTER_KEYBOARD = 280;

const follows = Platform.OS === 'android';

function topOf(keyboard: KeyboardMetrics | undefined): number | undefined {
  if (!keyboard) return undefined;
  // A `screenY` of 0 doesn't count as a place. The top then follows from the height: a screen of
  // 800 and a keyboard of 300 give 500.
  if (keyboard.screenY > 0) return keyboard.screenY;
  return keyboard.height > 0 ? Dimensions.get('screen').height - keyboard.height : undefined;
}

/** Keeps the focused input of a scroll view above Android's keyboard; other systems see to that themselves. */
export function useKeyboardFollowing() {
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);
  const keyboard = useRef<KeyboardMetrics>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [bottomInset, setBottomInset] = useState(0);

  const measureList = (then: (top: number, height: number) => void) =>
    list.current?.getNativeScrollRef()?.measureInWindow((_x, top, _width, height) => then(top, height));

  // A list from 100 to 700 with the keyboard's top at 500 gets 200 + 16 = 216. Without an overlap
  // the clearance alone remains; without a known top, nothing does.
  function makeRoom() {
    const keyboardTop = topOf(keyboard.current);
    if (keyboardTop === undefined) return setBottomInset(0);
    measureList((top, height) => setBottomInset(Math.round(Math.max(0, top + height - keyboardTop)) + CLEARANCE));
  }

  function reveal() {
    measureList((top, height) => {
      const keyboardTop = topOf(keyboard.current);
      // For a list from 100 to 700 and a keyboard at 500 the limit is 484, so an input ending at
      // 510 scrolls the list on by 26. With the keyboard's top unknown the limit is 550.
      const limit =
        keyboardTop === undefined ? top + height * RESTING_PLACE : Math.min(top + height, keyboardTop) - CLEARANCE;
      TextInput.State.currentlyFocusedInput()?.measureInWindow((_x, inputTop, _width, inputHeight) => {
        const excess = inputTop + inputHeight - limit;
        if (excess > 1) list.current?.scrollTo({ y: offset.current + excess, animated: true });
      });
    });
  }

  function revealAfter(delay: number) {
    // At most one reveal is pending: a newer request replaces it, which puts off the scrolling
    // until the layouts have come to rest.
    clearTimeout(timer.current);
    timer.current = setTimeout(reveal, delay);
  }

  const onKeyboard = useEffectEvent((metrics: KeyboardMetrics | undefined) => {
    keyboard.current = metrics;
    makeRoom();
    if (!metrics) return;
    requestAnimationFrame(reveal);
    revealAfter(AFTER_LAYOUT);
  });

  /** The list grows with the room made in it, over several layouts. Before the last, it can't scroll far enough. */
  function onResize() {
    makeRoom();
    if (keyboard.current) revealAfter(AFTER_LAYOUT);
  }

  useEffect(() => {
    if (!follows) return;
    // The keyboard may be up already when the list mounts, and no event would tell of it.
    keyboard.current = Keyboard.metrics();
    const shown = Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => onKeyboard(endCoordinates));
    const hidden = Keyboard.addListener('keyboardDidHide', () => onKeyboard(undefined));
    return () => {
      shown.remove();
      hidden.remove();
      clearTimeout(timer.current);
    };
  }, []);

  return {
    bottomInset,
    onInputFocus: () => follows && revealAfter(keyboard.current ? AFTER_LAYOUT : AFTER_KEYBOARD),
    listProps: {
      ref: list,
      scrollEventThrottle: 16,
      onLayout: onResize,
      onContentSizeChange: onResize,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
  };
}
