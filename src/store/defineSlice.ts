import type { Maybe } from '@contract/base';

export type StoreAction<Data = unknown> = { type: string; data: Data };

/** The fields that change, or nothing to leave the slice as it is. */
type Effect<State, Data> = (data: Data, state: State) => Partial<State> | undefined;

/**
 * One slice of the store. An action is declared once, with its effect, and its creator comes back.
 * Data is stored as it is given and never copied, frozen or walked: it may be a document of
 * thousands of lines or a live engine handle.
 */
export function defineSlice<State extends object>(initial: State) {
  const effects = new Map<string, Effect<State, never>>();

  function on<Data>(type: string, effect: Effect<State, Data>): (data: Data) => StoreAction<Data> {
    effects.set(type, effect);
    return (data) => ({ type, data });
  }

  /** An action whose data becomes the field; missing data puts the initial value back. */
  function sets<Field extends keyof State>(type: string, field: Field) {
    return on<Maybe<State[Field]>>(type, (data) => {
      const change: Partial<State> = {};
      change[field] = data ?? initial[field];
      return change;
    });
  }

  function reducer(state: State = initial, action: { type: string; data?: unknown }): State {
    // Only the creator above makes actions of this type, so the data is what the effect declared.
    const change = effects.get(action.type)?.(action.data as never, state);
    return change ? { ...state, ...change } : state;
  }

  return { on, sets, reducer };
}
