import { useEffect, useEffectEvent } from 'react';
import type { DisplayTexts } from '@contract/columns';
import { fetchDisplayTexts, type CodedValue } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { useAppSelector } from '@/store';

/** The texts that codes stand for. Those of `values` (see `codedValuesOf`) are asked for whenever a code changes. */
export function useDisplayTexts(values: readonly CodedValue[]): DisplayTexts {
  const codes = JSON.stringify(values.map(({ column, value }) => [column.column_type, value]));
  const ask = useEffectEvent(() => showFailureOf(fetchDisplayTexts(values)));
  useEffect(() => ask(), [codes]);
  return useAppSelector((state) => state.claimHeaderReducer.global_display_info);
}
