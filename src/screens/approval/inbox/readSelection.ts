/*
 * Works out which loaded rows can be decided together, which of them are ticked, and the summary
 * text. Ticks are plain row keys held by the caller and matched against the current rows at each
 * call.
 */
import { joinWords } from '@/common/format';
import { t } from '@/i18n';
import type { InboxRow, WaitingRow } from './inboxRows';
import { isBatchable, type InboxRules } from './readCard';

export interface Selection {
  selectable: WaitingRow[];
  /** In the order of ticking. Rows that have left the list, or can't be decided in a batch, are not among them. */
  selected: WaitingRow[];
  pageSelected: boolean;
  fullySelected: boolean;
  summary: string;
}

export function selectableRows(rows: readonly InboxRow[], rules: InboxRules): WaitingRow[] {
  return rows.filter((row) => row.mode === 'current').filter(({ item }) => isBatchable(item, rules));
}

export function readSelection(
  { rows, total }: { rows: readonly InboxRow[]; total: number },
  ticked: ReadonlySet<string>,
  rules: InboxRules,
): Selection {
  const selectable = selectableRows(rows, rules);
  const byKey = new Map(selectable.map((row) => [row.key, row]));
  // A Set keeps the order of insertion; a key without a selectable row adds nothing.
  const selected = [...ticked].flatMap((key) => byKey.get(key) ?? []);
  // Without the first check, a list with nothing selectable would count as selected, since 0
  // equals 0.
  const pageSelected = selected.length > 0 && selected.length === selectable.length;
  const invalidCount = rows.length - selectable.length;
  const counts = t('Approval.hint.selectSummary', { selectedCount: selected.length, totalCount: rows.length });
  // With 50 of 120 rows loaded and all 48 selectable ones ticked, the page is selected but not
  // fully, and the summary mentions 2 invalid rows.
  return {
    selectable,
    selected,
    pageSelected,
    fullySelected: pageSelected && rows.length === total,
    summary: invalidCount > 0 ? joinWords(counts, t('Approval.hint.notBatchable', { invalidCount })) : counts,
  };
}
