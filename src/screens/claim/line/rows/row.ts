import type { LedgerConfig, LedgerLineLink } from '@contract/api/ledgers';
import type { ColumnDefinition } from '@contract/columns';
import type { BudgetView } from '@/services/budgets';
import type { LinkedLine } from '../screen/source';
import type { LinePartProps } from '../screen/types';

/** A budget's figures can be looked up by the dimensions of a group. */
export type BudgetLookup = Pick<BudgetView, 'view' | 'dimensions'>;

export type LineRow = { key: string } & (
  | { kind: 'description'; text: string }
  | { kind: 'line_type' }
  | { kind: 'link_line'; linked: LinkedLine }
  | { kind: 'link_action' }
  | { kind: 'section_header'; title: string; budget?: BudgetLookup }
  | { kind: 'column_cell'; column: ColumnDefinition }
  | { kind: 'ledger'; config: LedgerConfig; isChangeLedger: boolean; link?: LedgerLineLink }
);

export interface RowProps<Kind extends LineRow['kind']> extends LinePartProps {
  row: Extract<LineRow, { kind: Kind }>;
  /** The row's place in the list, which some test ids carry. */
  position: number;
}

export function columnRow(column: ColumnDefinition): LineRow {
  return { kind: 'column_cell', key: column.application_column_name, column };
}
