import { useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing, type GestureResponderEvent, type ViewProps } from 'react-native';
import { clamp } from '@/common/clamp';

const SETTLE_MS = 100;

/** A drawer that rests at offset 0 (lifted) or `maxOffset` (lowered), follows a finger and settles at the nearer end. */
export function useDrawer(maxOffset: number) {
  const [{ held, lowered }, setPlace] = useState<{ held?: number; lowered: boolean }>({ lowered: true });
  const [translation] = useState(() => new Animated.Value(0));
  const grip = useRef({ pageY: 0, offset: 0 });
  const endOffset = (isLow: boolean) => (isLow ? maxOffset : 0);
  const offset = held ?? endOffset(lowered);

  // Reset with the drawing of the new offset, or the drawer would jump back for a frame.
  useLayoutEffect(() => translation.setValue(0), [offset, translation]);

  const rest = (isLow: boolean) => setPlace({ lowered: isLow });

  function offsetUnder({ nativeEvent }: GestureResponderEvent): number {
    return clamp(grip.current.offset + nativeEvent.pageY - grip.current.pageY, 0, maxOffset);
  }

  function settle() {
    const isLow = offset >= maxOffset / 2;
    Animated.timing(translation, {
      toValue: endOffset(isLow) - offset,
      duration: SETTLE_MS,
      easing: Easing.out(Easing.quad),
      useNativeDriver: true,
    }).start(({ finished }) => finished && rest(isLow));
  }

  const dragHandlers: ViewProps = {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onResponderGrant: ({ nativeEvent }) => {
      translation.setValue(0);
      grip.current = { pageY: nativeEvent.pageY, offset };
    },
    onResponderMove: (event) => setPlace({ held: offsetUnder(event), lowered }),
    onResponderRelease: settle,
    onResponderTerminate: settle,
  };

  return { offset, translation, lowered, dragHandlers, toggle: () => rest(!lowered) };
}
