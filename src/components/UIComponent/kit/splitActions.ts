const ROOM = 3;

/** A row has room for three actions. With more, the third place goes to "More", which offers the rest. */
export function splitActions<Action>(actions: readonly Action[]) {
  const kept = actions.length > ROOM ? ROOM - 1 : ROOM;
  return { shown: actions.slice(0, kept), more: actions.slice(kept) };
}
