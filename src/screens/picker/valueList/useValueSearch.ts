import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isPresent, sameId } from '@/common/json';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import type { DescribedValue } from '@/services/lists/pickerSources';
import { usePagedList } from '@/services/lists/usePagedList';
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
  const created = useRef<unknown>(undefined);

  const staysOpen = quiet || (source.picker === 'valueList' && source.type === 'external_person');

  const list = usePagedList({
    query,
    idOf: ({ value }: DescribedValue) => value,
    async fetchPage({ text }) {
      const rows = await loadValues(source, text);
      if (text === undefined && rows.length === 0 && !staysOpen) showFailureOf(leaveEmptyList(navigator));
      return { rows };
    },
    onFailure: (failure) => !quiet && _NetworkError_(failure),
  });

  useHandBack<'LongWebConfigPicker'>(({ RefreshFlag, created_value }) => {
    if (!RefreshFlag || !isPresent(created_value)) return;
    created.current = created_value;
    setQuery({ created: created_value });
  });
  const pressCreated = useEffectEvent((rows: readonly DescribedValue[]) => {
    const row = rows.find(({ value }) => sameId(value, created.current));
    created.current = undefined;
    if (row) press(row);
  });
  useEffect(() => pressCreated(list.rows), [list.rows]);

  return { list, search: (text: string) => setQuery({ text }) };
}
