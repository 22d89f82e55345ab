import type { GestureResponderEvent } from 'react-native';

type Press = Pick<GestureResponderEvent, 'currentTarget'> & {
  nativeEvent: Pick<GestureResponderEvent['nativeEvent'], 'pageX' | 'pageY' | 'timestamp'> & {
    /** A browser counts quick clicks at one place by itself. */
    detail?: number;
  };
};

const QUICK_MS = 250;
const SAME_PLACE = 24;

function isSecondTap({ nativeEvent: first }: Press, { nativeEvent: next }: Press): boolean {
  if (next.detail !== undefined) return next.detail > 1;
  const distance = Math.hypot(next.pageX - first.pageX, next.pageY - first.pageY);
  return next.timestamp - first.timestamp < QUICK_MS && distance < SAME_PLACE;
}

let last: Press | undefined;

/**
 * Whether a press is the second tap of a double tap whose first one was meant for another control. That one has closed
 * its screen or moved the list, and this one has only just come under the finger.
 */
export function isStrayTap({ currentTarget, nativeEvent }: Press): boolean {
  const press = { currentTarget, nativeEvent };
  if (last && last.currentTarget !== currentTarget && isSecondTap(last, press)) return true;
  last = press;
  return false;
}
