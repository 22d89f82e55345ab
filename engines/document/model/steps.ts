import { DocumentError } from '../DocumentError';
import type { Scope } from '../formula/compile';

/** Works out some fields of a record from others. */
export interface Step {
  reads: readonly string[];
  writes: readonly string[];
  /** Writes into `scope.record`. `before` is the record before the edit; missing when there was none. */
  run(scope: Scope, before: Scope['record'] | undefined): void;
}

/** Puts every step behind the steps whose fields it reads. */
export function inDependencyOrder(steps: readonly Step[]): Step[] {
  const writers = new Map(steps.flatMap((step) => step.writes.map((field) => [field, step] as const)));
  const ordered = new Set<Step>();
  const waiting = new Set<Step>();

  function place(step: Step): void {
    if (ordered.has(step)) return;
    if (waiting.has(step)) throw new DocumentError(`The formula of "${step.writes[0]}" depends on itself`);
    waiting.add(step);
    for (const field of step.reads) {
      const writer = writers.get(field);
      if (writer) place(writer);
    }
    ordered.add(step);
  }

  steps.forEach(place);
  return [...ordered];
}
