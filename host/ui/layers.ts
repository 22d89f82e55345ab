import type { ReactNode } from 'react';
import { observable } from './observable';

export interface Layer {
  id: number;
  /** Given to a layer that must not be open twice. */
  name?: string;
  content: ReactNode;
  /** What the back key and a tap beside the layer do. */
  dismiss(): void;
}

/** The alerts, pickers and viewers that are open, the topmost last. */
export const layers = observable<Layer[]>([]);

let lastId = 0;

type Draw = (close: () => void) => ReactNode;

export function present(draw: Draw, onDismiss = (close: () => void) => close(), name?: string): void {
  const id = ++lastId;
  const close = () => layers.set(layers.get().filter((layer) => layer.id !== id));
  layers.set([...layers.get(), { id, name, content: draw(close), dismiss: () => onDismiss(close) }]);
}

export function presentOnce(name: string, draw: Draw): void {
  if (!layers.get().some((layer) => layer.name === name)) present(draw, undefined, name);
}
