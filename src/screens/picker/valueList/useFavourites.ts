/*
 * Offers two sources of favourites behind one interface, so that a row needs only `isMarked` and
 * `flip`. `useFlaggedFavourites` reads a flag on the record, while `useListedFavourites` compares
 * ids with a list it loads and loads again after a change. Both return undefined for types they
 * don't serve, and both save external persons through `savePerson`.
 */
import { useState } from 'react';
import type { Flag, Id, UnknownRecord } from '@contract/base';
import { asNumber, asText, sameId } from '@/common/json';
import { t } from '@/i18n';
import {
  getFrequentExternalPersons,
  updateCostCenterFrequentUse,
  updateExternalPersonFrequentUse,
  updateProjectFrequentUse,
  updateSupplierFrequentUse,
} from '@/services/api/lookups';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { isListed } from '../selection';
import { useFavouriteMarks } from '../useFavouriteMarks';
import type { ValueList } from './source';

export interface Favourites {
  isMarked(record: UnknownRecord): boolean;
  flip(record: UnknownRecord): unknown;
}

/**
 * The record is passed along because a person is saved by id and `type_id`; the other kinds get by
 * with less.
 */
type Save = (id: Id, flag: Flag, record: UnknownRecord) => Promise<unknown>;

const savePerson: Save = (id, flag, { type_id }) => updateExternalPersonFrequentUse(id, asNumber(type_id), flag);

/**
 * Also decides which types have flagged favourites: for a type without an entry the hook returns
 * undefined.
 */
const SAVES = new Map<string, Save>([
  ['external_person', savePerson],
  ['project', updateProjectFrequentUse],
  ['cost_center', updateCostCenterFrequentUse],
  ['supplier', updateSupplierFrequentUse],
]);

/**
 * Record fields are untyped: numbers stay as they are, anything else becomes text.
 */
const asId = (id: unknown): Id => (typeof id === 'number' ? id : asText(id));

/** Favourites that the records themselves flag; a press switches one at once. None for a list without any. */
export function useFlaggedFavourites({ type }: ValueList): Favourites | undefined {
  const marks = useFavouriteMarks();
  const save = SAVES.get(type);
  const idOf = (record: UnknownRecord) => asId(type === 'project' ? record['project_id'] : record['id']);
  return (
    save && {
      isMarked: (record) => marks.isMarked(idOf(record), record['frequent_use_flag']),
      flip: (record) =>
        marks.flip(idOf(record), record['frequent_use_flag'], (flag) => save(idOf(record), flag, record)),
    }
  );
}

async function fetchFavouritePersons(typeId: unknown): Promise<unknown[]> {
  return (await getFrequentExternalPersons(asNumber(typeId))).map(({ id }) => id);
}

/** Favourite external persons from the server's own list of them; a press asks first. */
export function useListedFavourites({ type, scope: { type_id } }: ValueList): Favourites | undefined {
  const navigator = useNavigator();
  const offered = type === 'external_person';
  // Without a type in the scope the list is first asked for after a press, by the type of that person.
  const [pressedType, setPressedType] = useState<unknown>();
  const typeId = pressedType ?? type_id;
  // Until the list has arrived `ids` is empty, so no person is marked.
  const { data: ids = [], reload } = useLoad({
    query: typeId,
    enabled: offered && Boolean(typeId),
    load: fetchFavouritePersons,
  });

  const isMarked = (record: UnknownRecord) => isListed(ids, record['id']);

  async function flip(record: UnknownRecord) {
    // Read once before the question, so that the title and the flag sent agree: a marked person is
    // asked about cancelling and saved with 'N'.
    const marked = isMarked(record);
    const title = t(marked ? 'HUD.ExternalPerson.CancelFrequent' : 'HUD.ExternalPerson.SetFrequent');
    const request = () => savePerson(asId(record['id']), marked ? 'N' : 'Y', record);
    if (!(await send(navigator, { ask: { title }, busy: false, request })).done) return;
    // For the type already listed the query would stay the same, so the list is reloaded by hand.
    // Another type changes the query, which loads by itself: with no type in the scope, pressing a
    // person of type 7 sets `pressedType` to 7 and enables the load.
    if (!record['type_id'] || sameId(record['type_id'], typeId)) await reload();
    else setPressedType(record['type_id']);
  }

  return offered ? { isMarked, flip } : undefined;
}
