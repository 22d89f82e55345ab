import type { Id, Maybe } from '@contract/base';
import { sameId } from '@/common/json';
import type { PickerSelectedEntry } from '@/components/UIComponent/kit/PickerBottomAction';
import { parseIds } from '@/services/lists/pickerSources';

/** The ids that a department or user picker holds on opening: one id, ids joined by ",", or a list. */
export function readHeldIds(selected: unknown, multiple = false): number[] {
  if (Array.isArray(selected)) return parseIds(selected);
  if (typeof selected === 'string') return parseIds(multiple ? selected.split(',') : [selected]);
  return selected ? parseIds([selected]) : [];
}

export function isListed(ids: Maybe<readonly unknown[]>, id: unknown): boolean {
  return ids?.some((listed) => sameId(listed, id)) ?? false;
}

/** The choice that a single press makes: the value, or nothing if it was the one held. */
export function pressedChoice(held: readonly Id[], pressed: Id) {
  return { values: isListed(held, pressed) ? [] : [pressed], pressed };
}

/** The bar's entries. A value without a name is still being looked up. */
export function heldEntries(
  ids: readonly Id[],
  nameOf: (id: Id) => string | undefined,
  locked: Maybe<readonly unknown[]>,
): PickerSelectedEntry<Id>[] {
  return ids.map((value) => {
    const display = nameOf(value);
    return { value, display: display ?? '', hidden: display === undefined, editable: !isListed(locked, value) };
  });
}
