import { useState } from 'react';
import type { Id } from '@contract/base';
import { asList, isPresent, sameId } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { toggled } from '@/components/UIComponent/filter/conditions/selection';
import type { DescribedValue } from '@/services/lists/pickerSources';
import { useLoad } from '@/services/loading/useLoad';
import { lookUpValues, type ValueList } from './source';

/** The values that a value-list picker holds, and their texts, which outlive the search that showed them. */
export function useHeldValues(list: ValueList, selected: unknown, rows: readonly DescribedValue[]) {
  const [values, setValues] = useState(() => asList<Id>(selected).filter(isPresent));
  const [known, setKnown] = useState<readonly DescribedValue[]>([]);
  const remember = (entries: readonly DescribedValue[]) => setKnown((before) => [...before, ...entries]);
  const find = (value: Id) => known.find((entry) => sameId(entry.value, value));

  const unnamed = values.filter((value) => !find(value));
  useLoad({
    // Every new list of rows is another try, in case a lookup failed.
    query: rows.map(({ value }) => value),
    enabled: unnamed.length > 0,
    load: () => lookUpValues(list, unnamed),
    onLoaded: remember,
    onFailure: ignoreFailure,
  });

  function toggle(entry: DescribedValue) {
    if (!find(entry.value)) remember([entry]);
    setValues((before) => toggled(before, entry.value));
  }

  return { values, named: values.map(find).filter(isPresent), find, setValues, toggle };
}
