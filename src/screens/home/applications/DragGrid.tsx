/*
 * Lays out equal cells by absolute position and lets one be held, dragged and dropped into a new
 * place. A touch starts a timer in begin, the timer lifts the cell, move follows the finger and
 * works out the target, and end hands over the new order. During a drag the items stay untouched;
 * placeOf merely shifts the other cells on screen. The ref holds what the handlers need at once,
 * while the state drives the rendering.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { GRID_COLUMNS } from '../main/readGrid';

const LIFT_DELAY = 200;
/** A finger that moves further than this before the lift wants to scroll. */
const SCROLL_SLOP = 10;

interface DragGridProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string | undefined;
  width: number;
  height: number;
  /** The page around the grid must hold still while a cell is lifted. */
  onLift: (isLifted: boolean) => void;
  onReorder: (items: Item[]) => void;
  children: (item: Item) => ReactNode;
}

/**
 * Both are indexes into items: from stays fixed during a drag, and to is the slot the cell would
 * drop into.
 */
interface Drag {
  from: number;
  to: number;
}

/**
 * Limits a value to 0 through count - 1: with a count of 4, 5 becomes 3 and -1 becomes 0.
 */
const within = (value: number, count: number) => Math.max(0, Math.min(count - 1, value));

/** Where the cell at `index` makes room. */
function placeOf(index: number, drag: Drag | undefined): number {
  // Dragging from 1 to 3 moves cells 2 and 3 to places 1 and 2; dragging from 3 to 1 moves 1 and 2
  // to places 2 and 3. The dragged cell keeps its own index.
  if (!drag) return index;
  if (index > drag.from && index <= drag.to) return index - 1;
  return index < drag.from && index >= drag.to ? index + 1 : index;
}

/** Cells of one size, put in order by holding one and dragging it. */
export function DragGrid<Item>({ items, keyOf, width, height, onLift, onReorder, children }: DragGridProps<Item>) {
  const [drag, setDrag] = useState<Drag>();
  const [offset] = useState(() => new Animated.ValueXY());
  const touch = useRef<{ x: number; y: number; timer?: ReturnType<typeof setTimeout>; drag?: Drag }>({ x: 0, y: 0 });
  // Unmounting during a hold must stop the timer, or it would still call onLift.
  useEffect(() => () => clearTimeout(touch.current.timer), []);

  function show(next: Drag | undefined) {
    touch.current.drag = next;
    setDrag(next);
    onLift(next !== undefined);
  }

  function begin(from: number, { nativeEvent }: GestureResponderEvent) {
    offset.setValue({ x: 0, y: 0 });
    const timer = setTimeout(() => show({ from, to: from }), LIFT_DELAY);
    touch.current = { x: nativeEvent.pageX, y: nativeEvent.pageY, timer };
  }

  function move({ nativeEvent }: GestureResponderEvent) {
    const { timer, drag: held } = touch.current;
    const [x, y] = [nativeEvent.pageX - touch.current.x, nativeEvent.pageY - touch.current.y];
    // Once the timer is cleared, this touch can't lift the cell any more; a new one has to begin.
    if (!held) return Math.hypot(x, y) > SCROLL_SLOP ? clearTimeout(timer) : undefined;
    offset.setValue({ x, y });
    // If there were 4 columns of width 90, a cell from index 5 moved right by 100 would go from
    // column 1 to 2, giving index 6.
    const column = within((held.from % GRID_COLUMNS) + Math.round(x / width), GRID_COLUMNS);
    const row = within(Math.floor(held.from / GRID_COLUMNS) + Math.round(y / height), rows);
    // The last row may be partly empty, so the result is limited to an existing index.
    const to = within(row * GRID_COLUMNS + column, items.length);
    if (to !== held.to) show({ ...held, to });
  }

  function end() {
    const { timer, drag: held } = touch.current;
    clearTimeout(timer);
    if (!held) return;
    const order = [...items];
    // The inner splice runs first, so to counts in the list without the cell: A, B, C, D from 0 to
    // 2 gives B, C, A, D.
    order.splice(held.to, 0, ...order.splice(held.from, 1));
    onReorder(order);
    show(undefined);
  }

  const rows = Math.ceil(items.length / GRID_COLUMNS);
  return (
    <View style={{ height: rows * height }}>
      {items.map((item, index) => {
        const place = placeOf(index, drag);
        const box = {
          width,
          height,
          left: (place % GRID_COLUMNS) * width,
          top: Math.floor(place / GRID_COLUMNS) * height,
        };
        const lifted = index === drag?.from && {
          zIndex: 1,
          transform: [...offset.getTranslateTransform(), { scale: 1.1 }],
        };
        // While a cell is lifted, requests to give up the touch are refused, so a surrounding
        // scroll view can't take over the drag. If the touch is ended from outside anyway, end
        // runs as for a release.
        return (
          <Animated.View
            key={keyOf(item)}
            onStartShouldSetResponder={() => true}
            onResponderTerminationRequest={() => !touch.current.drag}
            onResponderGrant={(event) => begin(index, event)}
            onResponderMove={move}
            onResponderRelease={end}
            onResponderTerminate={end}
            style={[styles.cell, box, lifted]}
          >
            {children(item)}
          </Animated.View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ cell: { position: 'absolute', userSelect: 'none' } });
