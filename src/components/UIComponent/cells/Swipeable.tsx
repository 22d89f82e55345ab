import { useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { clamp } from '@/common/clamp';

const STARTS_AFTER = 10;
const OPENS_AFTER = 40;
/** How many seconds of a flick's speed count as way. */
const FLICK = 0.05;
const SLIDE_MS = 160;

export interface SwipeableHandle {
  close(): void;
  /** From the start of a swipe until the row has closed again. */
  moved: boolean;
}

interface SwipeableProps {
  ref: Ref<SwipeableHandle>;
  enabled: boolean;
  /** What lies under the row's right end. */
  actions: ReactNode;
  onWillOpen(): void;
  children: ReactNode;
}

/**
 * A row that follows the finger to the left, and rests open or closed. A tap on an open row closes it. The gesture
 * library's own such row needs an animation library, which would be a seventh of the bundle.
 */
export function Swipeable({ ref, enabled, actions, onWillOpen, children }: SwipeableProps) {
  const [offset] = useState(() => new Animated.Value(0));
  const [moved, setMoved] = useState(false);
  const place = useRef({ rest: 0, width: OPENS_AFTER });

  function slideTo(rest: number) {
    place.current.rest = rest;
    const slide = Animated.timing(offset, { toValue: rest, duration: SLIDE_MS, useNativeDriver: false });
    slide.start(({ finished }) => finished && setMoved(rest !== 0));
  }
  const close = () => slideTo(0);
  useImperativeHandle(ref, () => ({ close, moved }));

  const pan = usePanGesture({
    enabled,
    activeOffsetX: [-STARTS_AFTER, STARTS_AFTER],
    onActivate: () => setMoved(true),
    onUpdate({ translationX }) {
      const { rest, width } = place.current;
      offset.setValue(clamp(rest + translationX, -width, 0));
    },
    onDeactivate({ translationX, velocityX }) {
      const { rest, width } = place.current;
      const way = translationX + velocityX * FLICK;
      const opens = rest === 0 ? way < -OPENS_AFTER : way < OPENS_AFTER;
      if (opens) onWillOpen();
      slideTo(opens ? -width : 0);
    },
  });

  function measure(width: number) {
    place.current.width = width;
    // A quick flick can be over before the actions have been laid out.
    if (place.current.rest !== 0) slideTo(-width);
  }

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View style={styles.frame}>
        {moved && (
          <View style={styles.actions} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
            {actions}
          </View>
        )}
        <Animated.View style={{ transform: [{ translateX: offset }] }}>
          {children}
          {moved && <Pressable accessible={false} tabIndex={-1} onPress={close} style={StyleSheet.absoluteFill} />}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  actions: { position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row' },
});
