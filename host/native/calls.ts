/*
 * Keeps the latest 500 host calls, oldest first; `noted` wraps a module's methods to fill the
 * list.
 */
import type { HostCall } from '../remote';

const KEPT_CALLS = 500;

export const calls: HostCall[] = [];

export function noteCall(method: string, args: unknown[]): void {
  calls.push({ method, args: args.filter((arg) => typeof arg !== 'function') });
  if (calls.length > KEPT_CALLS) calls.shift();
}

/** The same module, with every call noted for the journeys. */
export function noted<Module extends object>(module: Module): Module {
  const methods = Object.entries(module).map(([name, method]) => [
    name,
    (...args: unknown[]) => {
      noteCall(name, args);
      // Called without its module, so a wrapped method can't rely on `this`.
      return method(...args);
    },
  ]);
  return Object.fromEntries(methods);
}
