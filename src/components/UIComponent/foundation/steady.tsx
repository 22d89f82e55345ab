import { isValidElement, memo, useLayoutEffect, useState, type ComponentType } from 'react';

type Handler = (...values: unknown[]) => unknown;
type AnyProps = Record<string, unknown>;

const isHandler = (name: string, value: unknown) => typeof value === 'function' && /^on[A-Z]/.test(name);

/** Stands in for the handlers of one component with functions that stay the same and call the latest. */
class Relay {
  private latest: AnyProps = {};
  private readonly standIns: Record<string, Handler> = {};

  follow(props: AnyProps): void {
    this.latest = props;
  }

  steadied(props: AnyProps): AnyProps {
    const steadied = { ...props };
    for (const name in props) {
      if (!isHandler(name, props[name])) continue;
      steadied[name] = this.standIns[name] ??= (...values) => (this.latest[name] as Handler | undefined)?.(...values);
    }
    return steadied;
  }
}

/** Lists and records count as the same when their members do. Dates, sets, elements and the like must be identical. */
const isData = (value: unknown): value is AnyProps =>
  Array.isArray(value) || (value instanceof Object && value.constructor === Object && !isValidElement(value));

function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  return isData(one) && isData(other) && Array.isArray(one) === Array.isArray(other) && showSame(one, other);
}

/** For `memo`, where a component's props are worked out afresh and hold no handlers. */
export function showSame(before: object, after: object): boolean {
  const [old, latest] = [before as AnyProps, after as AnyProps];
  const names = Object.keys(latest);
  return (
    names.length === Object.keys(old).length && names.every((name) => name in old && isSame(old[name], latest[name]))
  );
}

/**
 * Like `memo`, for owners that work out their props afresh each time: new handlers (`on…`) and equal lists or records
 * don't draw the component again. All that it shows must come from its props or its own hooks.
 */
export function steady<Props extends object>(Component: ComponentType<Props>): ComponentType<Props> {
  const Drawn = memo(Component as ComponentType<AnyProps>, showSame);
  return function Steady(props) {
    const [relay] = useState(() => new Relay());
    useLayoutEffect(() => relay.follow(props as AnyProps));
    return <Drawn {...relay.steadied(props as AnyProps)} />;
  };
}
