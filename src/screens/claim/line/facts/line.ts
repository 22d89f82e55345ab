/** The line's type, block and columns. */
import type { ColumnDefinition } from '@contract/columns';
import type { LineType } from '@contract/config';
import type { ConfiguredBlock } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { ClaimHeaderHidden } from '@/common/claim/documentTypes';
import { isColumnEnabled, isColumnShown } from '@/common/columns/definition';
import { isRecord, isYes, sameId } from '@/common/json';
import { getCompanySettings, getLineBlockByPath } from '../../main/facts/document';
import type { LineView } from '../screen/types';

/** The line's type as the list of all types has it. */
export function getLineType({ store, line }: LineView): LineType | undefined {
  return store.globalConfigReducer.global_line_types.find(({ type_id }) => sameId(type_id, line.type_id ?? 0));
}

/** A line type as the open document's type has it. */
export function getAssignedLineType({ store }: LineView, typeId: unknown): LineType | undefined {
  return store.claimHeaderReducer.claim_header_line_types.find(({ type_id }) => sameId(type_id, typeId));
}

export function getLineBlock(view: LineView): ConfiguredBlock | undefined {
  return getLineBlockByPath(view, view.path, view.line.type_id);
}

/** Whether the column has a place in the form. */
export function isColumnListed({ hidden_flag, application_column_name }: ColumnDefinition): boolean {
  return !isYes(hidden_flag) && !ClaimHeaderHidden.includes(application_column_name);
}

/** The column through which an expense is bound, if it is enabled. */
export function getReceiptsColumn({ columns }: LineView): ColumnDefinition | undefined {
  return isColumnEnabled(columns.hash['receipts']) ? columns.hash['receipts'] : undefined;
}

export function getLineExpense({ line }: LineView): ExpenseRecord | undefined {
  return filledRecord<ExpenseRecord>(line.expenses);
}

/** A line carries an empty record as often as none. */
export function filledRecord<Filled extends object>(value: unknown): Filled | undefined {
  return isRecord(value) && Object.keys(value).length > 0 ? (value as Filled) : undefined;
}

/** The user to whom the value pickers are scoped. */
export function getChargeUser({ columns, line, claim }: LineView): unknown {
  return isColumnShown(columns.hash['charge_user']) ? line.charge_user : claim.charge_user;
}

export function mayMergeExpenses(view: LineView): boolean {
  return isYes(getCompanySettings(view).enable_merge_expense_in_document_editing);
}
