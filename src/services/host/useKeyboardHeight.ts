import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** 0 while the keyboard is hidden. Only iOS tells beforehand, and who comes in while it moves hears no more than the end. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(() => Keyboard.metrics()?.height ?? 0);
  useEffect(() => {
    const subscriptions = (['Will', 'Did'] as const).flatMap((when) => [
      Keyboard.addListener(`keyboard${when}Show`, ({ endCoordinates }) => setHeight(endCoordinates.height)),
      Keyboard.addListener(`keyboard${when}Hide`, () => setHeight(0)),
    ]);
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return height;
}
