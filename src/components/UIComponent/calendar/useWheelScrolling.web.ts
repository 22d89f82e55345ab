import { useLayoutEffect, useState, type RefObject } from 'react';
import type { View } from 'react-native';

const AT_REST_AFTER = 120;

/** A browser's scroll view knows neither a starting offset nor offsets to rest at, so the wheel is given both here. */
export function useWheelScrolling(wheel: RefObject<View | null>, row: number, rowHeight: number): void {
  const [firstRow] = useState(row);
  useLayoutEffect(() => {
    const frame: unknown = wheel.current;
    if (!(frame instanceof HTMLElement)) return;
    const list = [...frame.querySelectorAll('div')].find((node) => getComputedStyle(node).overflowY === 'auto');
    if (!list) return;
    list.scrollTop = firstRow * rowHeight;

    let timer: ReturnType<typeof setTimeout>;
    const settle = () => list.scroll({ top: Math.round(list.scrollTop / rowHeight) * rowHeight, behavior: 'smooth' });
    const onScroll = () => {
      clearTimeout(timer);
      timer = setTimeout(settle, AT_REST_AFTER);
    };
    list.addEventListener('scroll', onScroll);
    return () => {
      clearTimeout(timer);
      list.removeEventListener('scroll', onScroll);
    };
  }, [wheel, firstRow, rowHeight]);
}
