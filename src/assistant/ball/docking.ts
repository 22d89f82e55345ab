import { clamp } from '@/common/clamp';

export interface Point {
  x: number;
  y: number;
}

export interface Rest extends Point {
  /** Half hidden at the left or right edge. */
  docked: boolean;
}

interface Room {
  width: number;
  height: number;
  ballSize: number;
}

const dockWithin = 12;
const undockedMargin = 20;
const topMargin = 32;
const bottomMargin = 64;

/** Where a ball that is let go comes to rest. */
export function settle({ x, y }: Point, { width, height, ballSize }: Room): Rest {
  const within = clamp(y, topMargin, height - ballSize - bottomMargin);
  if (x < dockWithin) return { x: -ballSize / 2, y: within, docked: true };
  if (x > width - dockWithin - ballSize) return { x: width - ballSize / 2, y: within, docked: true };
  return { x, y: within, docked: false };
}

export function undock({ x, y }: Point, { width, ballSize }: Room): Rest {
  return { x: x < width / 2 ? undockedMargin : width - ballSize - undockedMargin, y, docked: false };
}
