import type { RefObject } from 'react';
import type { View } from 'react-native';

/** A phone's scroll view starts at the wheel's value and comes to rest on a row by itself. */
export function useWheelScrolling(_wheel: RefObject<View | null>, _row: number, _rowHeight: number): void {}
