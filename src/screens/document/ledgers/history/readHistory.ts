/** What the history of a ledger shows. */
import type { LedgerHistoryRecord } from '@contract/api/ledgers';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentEngineResult } from '@contract/engine';
import { ClaimHeaderHidden } from '@/common/claim/documentTypes';
import { listColumns } from '@/common/columns/definition';
import { asList, asNumber, asText, isYes, sameId } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { getFndUserFullName, type UserCache } from '@/common/users';
import { findText, t } from '@/i18n';
import { isEnabled } from '../setup';

/** They tell how the ledger stands, and not what a change did. */
const EXCLUDED = [
  'pay_amount',
  'pending_amount',
  'remaining_amount',
  'status',
  'creation_date',
  'last_update_date',
  'complete_datetime',
];

/**
 * The creator arrives as text, so "12" becomes 12. Text that isn't a number finds no user, and the
 * name stays blank.
 */
export const operatorOf = ({ created_by }: LedgerHistoryRecord) => asNumber(created_by);

/** Which document did what, by whom, and why. */
export function readSummary(record: LedgerHistoryRecord, users: UserCache) {
  // The change type is read from the history data, not from the record's own change_type. A code
  // without a translation gives a blank operation, not the raw code.
  const operation = findText(`Ledger.UpdateHistory.changeType.${asText(record.history_data?.['change_type'])}`);
  return [
    { name: 'document_num', label: t('Ledger.UpdateHistory.documentNum'), text: asText(record.document_num) },
    { name: 'operation', label: t('Ledger.UpdateHistory.operation'), text: operation ?? '' },
    {
      name: 'operator',
      label: t('Ledger.UpdateHistory.operator'),
      text: getFndUserFullName(users, operatorOf(record)),
    },
    ...(record.comments
      ? [{ name: 'comments', label: t('Ledger.UpdateHistory.comments'), text: record.comments }]
      : []),
  ];
}

/**
 * Shared by ledger columns and document line columns, so a name added to EXCLUDED disappears from
 * both.
 */
export function readShownColumns(columns: readonly ColumnDefinition[]): ColumnDefinition[] {
  const shown = columns.filter((column) => isEnabled(column) && !EXCLUDED.includes(column.application_column_name));
  // Sequence numbers are compared as numbers, so "6" comes before "10". Zero is a real position
  // here, and columns without a number go last.
  return sortedBy(shown, ({ sequence_num }) => asNumber(sequence_num) ?? Number.MAX_SAFE_INTEGER);
}

export function readLineColumns(columns: ColumnSet | undefined): ColumnDefinition[] {
  // Document lines drop two more kinds of column: those flagged hidden and those whose names are
  // in ClaimHeaderHidden. A line without a column set gets no columns.
  return readShownColumns(columns ? listColumns(columns) : []).filter(
    ({ hidden_flag, application_column_name: name }) => !isYes(hidden_flag) && !ClaimHeaderHidden.includes(name),
  );
}

/** The document's lines that the change concerns, in its order, each with its columns. */
export function readRelatedLines(
  { claim, config }: Pick<DocumentEngineResult, 'claim' | 'config'>,
  record: LedgerHistoryRecord,
) {
  const ids = asList(record.document_line_ids);
  // The index is kept through the filter because the configuration is ordered like the full claim.
  // If the lines at 1 and 3 match, their columns are at 1 and 3, not 0 and 1.
  const related = [...(claim.claim_line ?? []).entries()].filter(([, line]) =>
    ids.some((id) => sameId(id, line.line_id)),
  );
  // Both arrays have the same length and order, and the detail screen pairs them by index. A
  // missing configuration therefore becomes an empty set and isn't skipped.
  return {
    line_data: related.map(([, line]) => line),
    line_column_configs: related.map(
      ([index]): ColumnSet => config.claim_line?.[index]?.columns ?? { list: [], hash: {} },
    ),
  };
}
