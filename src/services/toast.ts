import { Listeners } from '@/common/Listeners';

const DURATIONS = { short: 2000, long: 3500 };

export type ToastLength = keyof typeof DURATIONS;

const listeners = new Listeners();
let shown: string | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

function show(text: string | undefined): void {
  clearTimeout(timer);
  shown = text;
  listeners.notify();
}

/** For the kit's `Toast`, which draws it. */
export const toast = { subscribe: listeners.subscribe, text: () => shown, hide: () => show(undefined) };

/** A remark in the middle of the screen that goes by itself, or at a tap. */
export function showToast(text: string, length: ToastLength = 'short'): void {
  show(text);
  timer = setTimeout(toast.hide, DURATIONS[length]);
}
