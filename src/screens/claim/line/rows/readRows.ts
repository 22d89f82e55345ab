/** The body of the editor as plain data, from top to bottom. */
import type { ColumnDefinition } from '@contract/columns';
import { listColumns } from '@/common/columns/definition';
import { t } from '@/i18n';
import { isColumnListed } from '../facts/line';
import { getLinkedLine, isLinkAvailable } from '../facts/links';
import { isLineChangable } from '../facts/rights';
import { getLineCheckResults } from '../facts/ruleResults';
import type { LineView } from '../screen/types';
import { hasDimensionGroups, readBudgetRows } from './readBudgetRows';
import { readLedgerRows } from './readLedgerRows';
import { columnRow, type LineRow } from './row';

/**
 * The order of the spreads is the order on screen, and a part that does not apply contributes an
 * empty list. The ledger rows come last, after a receipts row that had to be added.
 */
export function generateLineContent(view: LineView): LineRow[] {
  const typeRows: LineRow[] = view.path === 'claim_line' ? [{ kind: 'line_type', key: 'line_type_cell' }] : [];
  // Budget rows replace the plain columns here, so a row is never read by both ways.
  const columnRows = hasDimensionGroups(view) ? readBudgetRows(view) : readColumns(view).map(columnRow);
  const receipts = readExtraReceiptsColumn(view);
  // A column row's key is its column name, so this finds a receipts cell that is already among the
  // rows. Without the check two rows would share the key "receipts".
  const needsReceiptsRow = receipts && !columnRows.some(({ key }) => key === 'receipts');
  return [
    ...readDescription(view),
    ...typeRows,
    ...readLink(view),
    ...columnRows,
    ...(needsReceiptsRow ? [columnRow(receipts)] : []),
    ...readLedgerRows(view),
  ];
}

function readDescription(view: LineView): LineRow[] {
  const results = getLineCheckResults(view);
  if (results.length === 0) return [];
  // A result without a value adds no text. A message "Limit" with the value "50" becomes the line
  // "Limit: 50".
  const lines = results.flatMap(({ message, stringifiedValue }) =>
    stringifiedValue ? [`${message}: ${stringifiedValue}`] : [],
  );
  return [{ kind: 'description', key: 'line_description', text: lines.join('\n') }];
}

/**
 * A linked line wins over the offer to link one, so at most one of the two rows appears.
 */
function readLink(view: LineView): LineRow[] {
  const linked = getLinkedLine(view);
  if (linked) return [{ kind: 'link_line', key: `link_line_${view.line.link_line_id}`, linked }];
  return isLineChangable(view) && isLinkAvailable(view) ? [{ kind: 'link_action', key: 'link_line_action' }] : [];
}

function readColumns({ columns, line, params }: LineView): ColumnDefinition[] {
  // The batch fills this column anew for each selected value, so its template does not show it.
  // Outside a batch the name is undefined and matches no column.
  const batchColumn = params.BatchAddFlag ? params.custom_application_column_name : undefined;
  const isUntypedExpense = !line.type_id && Boolean(line.expense_id);
  return listColumns(columns).filter((column) => {
    const name = column.application_column_name;
    if (name === 'type_id' || name === batchColumn) return false;
    // A line without a type still shows its receipts column while it holds an expense, even where
    // the column would not be listed.
    return isColumnListed(column) || (name === 'receipts' && isUntypedExpense);
  });
}

/** A bound expense stays in sight where the line's type has no column for it. */
function readExtraReceiptsColumn({ line, columns, store }: LineView): ColumnDefinition | undefined {
  if (!line.expense_id) return undefined;
  // The type's own column decides first. If it is switched off, it is returned so that the expense
  // can still be seen; if not, it is left to the ordinary rows.
  if (columns.list.includes('receipts')) {
    return columns.hash['receipts']?.enabled_flag === 'N' ? columns.hash['receipts'] : undefined;
  }
  const global = store.globalConfigReducer.global_line_columns.find(
    ({ application_column_name }) => application_column_name === 'receipts',
  );
  // A typed line without a global column gets no row. Only an untyped one falls through to the
  // read-only column built below.
  if (global || line.type_id) return global;
  return {
    type_id: 0,
    header_type_id: 0,
    application_column_name: 'receipts',
    column_type: 'receipt',
    end_user_column_name: t('ColumnType.Receipts.EndUserColumnName'),
    enabled_flag: 'Y',
    read_only: 'Y',
  };
}
