/** For `catch`, where the work can be done without, or its failure has been shown already. */
export const ignoreFailure = (): undefined => undefined;

/**
 * Drops a call while one with the same first argument is under way. A phone draws an alert or the busy display a
 * moment after the tap, and a second tap in that moment must not ask, or send, again.
 */
export function oneAtATime<Owner extends object, Rest extends unknown[], Result>(
  act: (owner: Owner, ...rest: Rest) => Promise<Result>,
): (owner: Owner, ...rest: Rest) => Promise<Result | undefined> {
  const underWay = new WeakSet<Owner>();
  return async (owner, ...rest) => {
    if (underWay.has(owner)) return undefined;
    underWay.add(owner);
    return act(owner, ...rest).finally(() => underWay.delete(owner));
  };
}

/** For work that gives a plain value when everything is at hand, and a promise when something must be fetched. */
export type MaybePromise<T> = T | Promise<T>;

function isPromise<T>(value: MaybePromise<T>): value is Promise<T> {
  const canHaveMembers = typeof value === 'function' || (typeof value === 'object' && value !== null);
  return canHaveMembers && 'then' in value && typeof value.then === 'function';
}

export function forcePromise<T>(value: MaybePromise<T>): Promise<T> {
  return isPromise(value) ? value : Promise.resolve(value);
}

function asError(thrown: unknown): Error {
  return thrown instanceof Error ? thrown : new Error(String(thrown));
}

/** Calls `work` at once and turns whatever it returns or throws into a promise. */
export function safeForcePromise<T>(work: () => MaybePromise<T>): Promise<T> {
  try {
    return forcePromise(work());
  } catch (thrown) {
    return Promise.reject(asError(thrown));
  }
}

type Outcome<T> = { failed: false; value: MaybePromise<T> } | { failed: true; error: unknown };

/** A chain like a promise's that runs in the same turn for as long as no real promise enters it. */
export class DirectPromise<T> {
  private readonly outcome: Outcome<T>;

  private constructor(outcome: Outcome<T>) {
    this.outcome = outcome;
  }

  static resolve<T>(value: MaybePromise<T>): DirectPromise<T> {
    return new DirectPromise<T>({ failed: false, value });
  }

  static all<T>(values: MaybePromise<T>[]): DirectPromise<T[]> {
    const isAtHand = (value: MaybePromise<T>): value is T => !isPromise(value);
    return DirectPromise.resolve<T[]>(values.every(isAtHand) ? values : Promise.all(values));
  }

  private static attempt<T>(work: () => MaybePromise<T>): DirectPromise<T> {
    try {
      return DirectPromise.resolve(work());
    } catch (error) {
      return new DirectPromise<T>({ failed: true, error });
    }
  }

  // oxlint-disable-next-line unicorn/no-thenable -- standing in for a promise is the point of the class
  then<Next>(
    onValue: (value: T) => MaybePromise<Next>,
    onError?: (error: unknown) => MaybePromise<Next>,
  ): DirectPromise<Next> {
    const { outcome } = this;
    if (outcome.failed) {
      return onError ? DirectPromise.attempt(() => onError(outcome.error)) : new DirectPromise<Next>(outcome);
    }
    const { value } = outcome;
    return DirectPromise.attempt<Next>(() => (isPromise(value) ? value.then(onValue, onError) : onValue(value)));
  }

  catch(onError: (error: unknown) => MaybePromise<T>): DirectPromise<T> {
    const { outcome } = this;
    if (outcome.failed) return DirectPromise.attempt(() => onError(outcome.error));
    return isPromise(outcome.value) ? DirectPromise.resolve<T>(outcome.value.catch(onError)) : this;
  }

  finally(handler: () => void): DirectPromise<T> {
    const { outcome } = this;
    if (!outcome.failed && isPromise(outcome.value)) return DirectPromise.resolve<T>(outcome.value.finally(handler));
    handler();
    return this;
  }

  /** Leaves the chain: gives the plain value or the real promise, or throws what went wrong. */
  finalize(handler?: () => void): MaybePromise<T> {
    const { outcome } = handler ? this.finally(handler) : this;
    if (outcome.failed) throw asError(outcome.error);
    return outcome.value;
  }
}

/** For work that runs beside other work and is awaited after it: until then, its failure is nobody's concern. */
export function startEarly<Result>(work: Promise<Result>): Promise<Result> {
  work.catch(ignoreFailure);
  return work;
}

/** Lets the phone draw, and answer to touches, before the work goes on. */
export const nextTask = () => new Promise<void>((resolve) => setTimeout(resolve));
