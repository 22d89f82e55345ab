/*
 * Plays the part of a phone's on-screen keyboard. `setKeyboard` changes the state, publishes the
 * height as a style property and emits the events that `Keyboard.addListener` delivers.
 * `isVisible` changes at once, whereas `metrics` waits for the Did event, which on iOS comes only
 * after the slide.
 */
import { DeviceEventEmitter, Keyboard as BrowserKeyboard } from 'react-native-web';
import { settings } from '../phone/session';
import { emit } from './events';

const KEYBOARD_HEIGHT = 280;

/** An iPhone's keyboard takes its time, and only its end counts as shown or hidden. */
const IPHONE_SLIDE_MS = 250;

let shown = false;
let slide: ReturnType<typeof setTimeout> | undefined;
let metrics: ReturnType<typeof metricsOf> | undefined;

/**
 * In a window 800 high, a keyboard of 280 gives a `screenY` of 520; a height of 0 gives 800, the
 * bottom edge.
 */
const metricsOf = (height: number) => ({ screenX: 0, screenY: innerHeight - height, width: innerWidth, height });

export function setKeyboard(visible: boolean): void {
  if (visible === shown) return;
  shown = visible;
  const height = visible ? KEYBOARD_HEIGHT : 0;
  document.documentElement.style.setProperty('--keyboard', `${height}px`);
  // Android's lists keep the input in use in sight when they get shorter.
  if (visible && settings.platform === 'android') document.activeElement?.scrollIntoView({ block: 'nearest' });

  const event = { duration: 0, easing: 'keyboard', endCoordinates: metricsOf(height) };
  const change = visible ? 'Show' : 'Hide';
  const end = () => {
    // Set before the event goes out, because listeners may read `metrics()` while they handle it.
    metrics = visible ? event.endCoordinates : undefined;
    DeviceEventEmitter.emit(`keyboardDid${change}`, event);
  };
  // Turning round in mid-slide cancels the earlier end, so no `keyboardDidShow` arrives while the
  // keyboard is hiding.
  clearTimeout(slide);
  if (settings.platform === 'ios') {
    DeviceEventEmitter.emit(`keyboardWill${change}`, event);
    slide = setTimeout(end, IPHONE_SLIDE_MS);
  } else end();
  if (settings.platform === 'android') emit('KeyboardVisibilityChange', { visibility: visible });
}

export const Keyboard = {
  isVisible: () => shown,
  metrics: () => metrics,
  addListener: (name: string, listener: (event: unknown) => void) => DeviceEventEmitter.addListener(name, listener),
  dismiss() {
    BrowserKeyboard.dismiss();
    setKeyboard(false);
  },
};
