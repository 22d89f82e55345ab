/*
 * Keeps one query in state, and each change of it makes the paged list load through `loadValues`.
 * Typing sets a text; a created person handed back sets `created` without a text, which takes the
 * path of a first load. `awaited` remembers that person until the rows arrive, and then its row is
 * pressed.
 */
import { useRef, useState } from 'react';
import { isPresent, sameId } from '@/common/json';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import type { DescribedValue } from '@/services/lists/pickerSources';
import { usePagedList } from '@/services/lists/usePagedList';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useHandBack, useNavigator } from '@/services/navigation';
import { leaveEmptyList } from '../leaveEmptyList';
import { loadValues, type ValueList } from './source';

/** The list, loaded first without a text, and again after a person was created, whose row is then pressed. */
export function useValueSearch(
  source: ValueList,
  quiet: boolean | undefined,
  press: (entry: DescribedValue) => unknown,
) {
  const navigator = useNavigator();
  const [query, setQuery] = useState<{ text?: string; created?: unknown }>({});
  const awaited = useRef<unknown>(undefined);

  const staysOpen = quiet || (source.picker === 'valueList' && source.type === 'external_person');

  const list = usePagedList({
    query,
    idOf: ({ value }: DescribedValue) => value,
    async fetchPage({ text }) {
      const rows = await loadValues(source, text);
      // Only a load without a text may leave the picker for being empty. A search that finds
      // nothing keeps it open, so the text can be changed.
      if (text === undefined && rows.length === 0 && !staysOpen) showFailureOf(leaveEmptyList(navigator));
      return { rows };
    },
    onLoaded({ rows }, _kind, { created }) {
      // Pulling the list down asks the same again.
      if (created !== awaited.current) return;
      // Cleared before the press, so it happens once: after creating 7 both sides are 7, but on a
      // later refresh `created` is still 7 and `awaited` undefined.
      awaited.current = undefined;
      const row = rows.find(({ value }) => sameId(value, created));
      showFailureOf(row && press(row));
    },
    onFailure: (failure) => !quiet && _NetworkError_(failure),
  });

  useHandBack<'LongWebConfigPicker'>(({ RefreshFlag, created_value }) => {
    if (!RefreshFlag || !isPresent(created_value)) return;
    awaited.current = created_value;
    setQuery({ created: created_value });
  });

  useReloadWhenUnsure(list.reread);

  return { list, search: (text: string) => setQuery({ text }) };
}
