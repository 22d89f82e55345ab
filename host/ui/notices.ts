import type { HudKind } from '@contract/host';
import { observable } from './observable';

/** One display: whatever comes later replaces it. A negative time keeps it until then. */
function notice<Value>() {
  const shown = observable<Value | undefined>(undefined);
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    ...shown,
    show(value: Value | undefined, seconds: number) {
      clearTimeout(timer);
      shown.set(value);
      if (seconds >= 0) timer = setTimeout(() => shown.set(undefined), seconds * 1000);
    },
  };
}

export const hud = notice<{ kind: Exclude<HudKind, 'hide'>; text: string }>();

export const toast = notice<string>();
