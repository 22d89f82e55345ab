/*
 * Follows picked lines through changes of the working copy. Their opening indexes are turned into
 * ids once, and each new claim is searched for those ids, so lines come back with current
 * positions and columns, without deleted ones.
 */
import { useMemo, useState } from 'react';
import { shallowEqual } from 'react-redux';
import type { ColumnSet } from '@contract/columns';
import { readSlot } from '@/services/document/slots';
import { useAppSelector } from '@/store';
import { findLines, linesOf, type HeldLine } from './lines';

export interface SelectedLine extends HeldLine {
  columns: ColumnSet | undefined;
}

export function useWorkingCopy() {
  return useAppSelector((state) => readSlot('working', state), shallowEqual);
}

/** The lines that stood at these indexes when the screen opened. */
export function useSelectedLines(selected_index: readonly number[]): SelectedLine[] {
  const { claim, config } = useWorkingCopy();
  // Runs on the first render only, so later indexes are ignored.
  const [ids] = useState(() => {
    const lines = linesOf(claim);
    return selected_index.flatMap((index) => lines[index]?.id ?? []);
  });
  return useMemo(
    () => findLines(claim, ids).map((held) => ({ ...held, columns: config?.claim_line?.[held.index]?.columns })),
    [claim, config, ids],
  );
}
