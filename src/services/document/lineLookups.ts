/** Fetches what a line needs for display. It looks at this one line, however many the document has. */
import type { ClaimLine } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { valueIn } from '@/common/columns/values';
import { asList } from '@/common/json';
import type { StoredDocument } from '@/store';
import { showFailureOf } from '../failures';
import { codedValuesOf } from './codedValues';
import { fetchDisplayTexts, fetchUsers, type CodedValue } from './lookups';

interface ShownLine {
  line: ClaimLine;
  columns: ColumnSet | undefined;
}

/**
 * readShownValues leaves these out, so neither the text lookup nor the user lookup gets to see
 * them.
 */
const NEVER_LOOKED_UP = ['header_type_id', 'document_num'];
/**
 * The names are fields of a line's expense, the values the column type under which each is looked
 * up. They are read without a column definition, so the type has to come from here:
 * destination_city becomes { column: { column_type: 'city' }, value }.
 */
const EXPENSE_CARD_TYPES = { destination_city: 'city', destination_city_to: 'city', charge_user: 'user' };
const EXPENSE_USERS = ['created_by', 'submit_user', 'charge_user'];

function readShownValues({ columns, line }: ShownLine): CodedValue[] {
  return listColumns(columns)
    .filter((column) => isColumnShown(column) && !NEVER_LOOKED_UP.includes(column.application_column_name))
    .map((column) => ({ column, value: valueIn(line, column) }));
}

function readCodedValues(view: ShownLine): CodedValue[] {
  const ofExpense = Object.entries(EXPENSE_CARD_TYPES).map(([name, column_type]) => ({
    column: { column_type },
    value: view.line.expenses?.[name],
  }));
  return [...readShownValues(view), ...ofExpense].flatMap(({ column, value }) => codedValuesOf(column, value));
}

/**
 * A 'users' column holds a list, which is spread into its members, while a 'user' column gives one
 * value. Fields that the expense lacks come through as undefined, and fetchUsers drops them.
 */
function readUserIds(view: ShownLine): unknown[] {
  const ofColumns = readShownValues(view).flatMap(({ column, value }) => {
    if (column.column_type === 'users') return asList(value);
    return column.column_type === 'user' ? [value] : [];
  });
  return [...ofColumns, ...EXPENSE_USERS.map((name) => view.line.expenses?.[name])];
}

export function fetchLineLookups(view: ShownLine): void {
  showFailureOf(fetchUsers(readUserIds(view)));
  showFailureOf(fetchDisplayTexts(readCodedValues(view)));
}

/** For the claim lines of a working copy that none of the `served` states has. */
export function fetchWorkingLookups({ claim, config }: StoredDocument, served: readonly StoredDocument[]): void {
  // Lines are compared as objects, not by id, so one that an edit has replaced with a new object
  // is looked up again. The index below must come from the whole list: filtering first would pair
  // a line with another's columns.
  const known = new Set(served.flatMap((document) => document.claim?.claim_line ?? []));
  claim?.claim_line?.forEach((line, index) => {
    if (!known.has(line)) fetchLineLookups({ line, columns: config?.claim_line?.[index]?.columns });
  });
}
