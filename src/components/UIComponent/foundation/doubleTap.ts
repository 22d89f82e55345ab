import type { GestureResponderEvent } from 'react-native';

type Press = Pick<GestureResponderEvent, 'currentTarget'> & {
  nativeEvent: Pick<GestureResponderEvent['nativeEvent'], 'pageX' | 'pageY'> & {
    timestamp?: number;
    /** A browser writes it so, and counts the clicks that follow each other at one place. */
    timeStamp?: number;
    detail?: number;
  };
};

const QUICK_MS = 250;
const SAME_PLACE = 24;

const timeOf = ({ nativeEvent: { timestamp, timeStamp = NaN } }: Press) => timestamp ?? timeStamp;

function isSecondTap(first: Press, next: Press): boolean {
  const [from, to] = [first.nativeEvent, next.nativeEvent];
  const isNear = Math.hypot(to.pageX - from.pageX, to.pageY - from.pageY) < SAME_PLACE;
  const isCounted = to.detail === undefined || to.detail > 1;
  return isNear && isCounted && timeOf(next) - timeOf(first) < QUICK_MS;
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
