import type { ReactNode } from 'react';
import { observable } from './observable';

export interface Layer {
  id: number;
  content: ReactNode;
  /** What the back key and a tap beside the layer do. */
  dismiss(): void;
}

/** The alerts, pickers and viewers that are open, the topmost last. */
export const layers = observable<Layer[]>([]);

let lastId = 0;

export function present(draw: (close: () => void) => ReactNode, onDismiss = (close: () => void) => close()): void {
  const id = ++lastId;
  const close = () => layers.set(layers.get().filter((layer) => layer.id !== id));
  layers.set([...layers.get(), { id, content: draw(close), dismiss: () => onDismiss(close) }]);
}
