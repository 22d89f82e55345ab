export const WINDOW = { x: 0, y: 0, width: 390, height: 844 };

export const nothing = () => {};

/** An object with the given members, whose every other method does nothing. */
export function lenient(members: object = {}, other: unknown = nothing): object {
  return new Proxy(members, { get: (_, name) => (name in members ? Reflect.get(members, name) : other) });
}
