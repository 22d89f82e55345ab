/*
 * Draws a ball that follows the finger and tells a tap from a drag. Two places are kept: the rest
 * state, where the ball belongs, and the animated position, where it is drawn. A touch moves only
 * the position; letting go sets a new rest, and an effect springs the position to it. The rules
 * for edges and docking come from settle and undock.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Animated, StyleSheet, useWindowDimensions, type GestureResponderEvent } from 'react-native';
import { DownloadedPicture, Icon, ink, radius } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { settle, undock, type Point, type Rest } from './docking';

/**
 * A finger is rarely quite still, so up to 5 units of movement along either axis still count as a
 * tap.
 */
const tapSlop = 5;
const tapMs = 300;

interface AssistantBallProps {
  initialPosition: Point;
  ballSize: number;
  /** The company's own picture, by its name in the host's attachment folder. */
  logo?: string;
  onBallPress: () => void;
  /** Told where a drag has left the ball. */
  onDragEnd?: (position: Point) => void;
  /** A hidden ball keeps its place. */
  ref?: Ref<{ show(): void; hide(): void }>;
}

/** The draggable way into the assistant. Dropped at an edge it docks there, faint and half hidden. */
export function AssistantBall({ initialPosition, ballSize, logo, onBallPress, onDragEnd, ref }: AssistantBallProps) {
  const room = { ...useWindowDimensions(), ballSize };
  const { theme } = useTheme();
  const [left, setRest] = useState<Rest>({ ...initialPosition, docked: false });
  // A phone that is folded or turned has less room than when the ball was left there.
  const rest = settle(left, room);
  // Created once and then changed in place, so that following the finger needs no render.
  const [position] = useState(() => new Animated.ValueXY(initialPosition));
  // Kept in a ref because a touch changes it without anything having to be drawn.
  const touch = useRef({ pageX: 0, pageY: 0, since: 0, moved: false });
  const [hidden, setHidden] = useState(false);
  // The icon stays until the picture has loaded, so a picture that never arrives leaves no empty
  // ball.
  const [hasLogo, setHasLogo] = useState(false);
  useImperativeHandle(ref, () => ({ show: () => setHidden(false), hide: () => setHidden(true) }), []);

  // left is a dependency although it isn't read. A docked ball dragged to x 5 settles at the same
  // edge with the same numbers, and only the new object makes the effect run and bring it back
  // from under the finger.
  useEffect(() => {
    Animated.spring(position, { toValue: { x: rest.x, y: rest.y }, friction: 7, useNativeDriver: false }).start();
  }, [position, left, rest.x, rest.y]);

  function grab({ nativeEvent: { pageX, pageY, timestamp } }: GestureResponderEvent) {
    touch.current = { pageX, pageY, since: timestamp, moved: false };
  }

  // Adds the whole way since the grab to the resting place, not step to step: resting at 300,
  // grabbed at 320 and now at 290, the ball is at 270.
  function follow({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): Point {
    const dx = pageX - touch.current.pageX;
    const dy = pageY - touch.current.pageY;
    // Never reset during a touch, so a finger that returns to its start has still dragged.
    if (Math.max(Math.abs(dx), Math.abs(dy)) > tapSlop) touch.current.moved = true;
    const point = { x: rest.x + dx, y: rest.y + dy };
    position.setValue(point);
    return point;
  }

  function drop(place: Rest) {
    setRest(place);
    onDragEnd?.({ x: place.x, y: place.y });
  }

  function release(event: GestureResponderEvent) {
    const point = follow(event);
    // A tap must be both still and short; holding the ball for 400 ms without moving ends as a
    // drop.
    const tapped = !touch.current.moved && event.nativeEvent.timestamp - touch.current.since < tapMs;
    if (!tapped) return drop(settle(point, room));
    // The first tap on a docked ball only brings it out, and it takes another one to open the
    // assistant.
    if (rest.docked) return setRest(undock(point, room));
    // Rests where the tap left it, as the finger may have shifted it by a few units.
    setRest({ ...point, docked: false });
    onBallPress();
  }

  if (hidden) return null;
  const size = { width: ballSize, height: ballSize };
  // The accessibility action calls onBallPress directly, so it opens the assistant even while the
  // ball is docked.
  return (
    <Animated.View
      accessible
      role="button"
      accessibilityActions={[{ name: 'activate' }]}
      onAccessibilityAction={onBallPress}
      accessibilityLabel={t('Assistant.open')}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={follow}
      onResponderRelease={release}
      // The phone may take the touch away, for instance for its own back gesture.
      onResponderTerminate={(event) => drop(settle(follow(event), room))}
      style={[
        styles.ball,
        size,
        { backgroundColor: theme.primary, opacity: rest.docked ? 0.3 : 1, transform: position.getTranslateTransform() },
      ]}
    >
      {!(logo && hasLogo) && <Icon name="AiIconPelPel" size={ballSize / 2} color={ink.inverse} />}
      {!!logo && <DownloadedPicture name={logo} onLoad={() => setHasLogo(true)} style={StyleSheet.absoluteFill} />}
    </Animated.View>
  );
}

/**
 * Anchored at the top left corner, so that the translation equals the ball's coordinates in the
 * window.
 */
const styles = StyleSheet.create({
  ball: {
    position: 'absolute',
    left: 0,
    top: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.round,
  },
});
