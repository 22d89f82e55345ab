import { sameId } from '@/common/json';
import type { SelectionValue } from '../columns/filterColumn';

/** Lists give ids as numbers and pickers give them as texts, so they are compared as texts. */
export function holds(selection: readonly SelectionValue[], value: unknown): boolean {
  return selection.some((held) => sameId(held, value));
}

/** The selection without the value when it holds it, else with the value at its end. */
export function toggled(selection: readonly SelectionValue[], value: SelectionValue): SelectionValue[] {
  return holds(selection, value) ? selection.filter((held) => !sameId(held, value)) : [...selection, value];
}
