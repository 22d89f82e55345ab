/** Fetches what the line needs for display. It looks at this one line, however many the document has. */
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { asList } from '@/common/json';
import { codedValuesOf } from '@/components/columns/display';
import { valueIn } from '@/components/columns/values';
import { getLedgerByIds } from '@/services/api/ledgers';
import { fetchDisplayTexts, fetchUsers, type CodedValue } from '@/services/document/lookups';
import { _NetworkError_ } from '@/services/failures';
import { getLedgerLinks, ledgerKey, type LedgerLineLink } from '../facts/ledgers';
import type { LineScreen, LineView } from '../screen/types';

const NEVER_LOOKED_UP = ['header_type_id', 'document_num'];
const EXPENSE_CARD_TYPES = { destination_city: 'city', destination_city_to: 'city', charge_user: 'user' };
const EXPENSE_USERS = ['created_by', 'submit_user', 'charge_user'];

function readShownValues({ columns, line }: LineView): CodedValue[] {
  return listColumns(columns)
    .filter((column) => isColumnShown(column) && !NEVER_LOOKED_UP.includes(column.application_column_name))
    .map((column) => ({ column, value: valueIn(line, column) }));
}

function readCodedValues(view: LineView): CodedValue[] {
  const ofExpense = Object.entries(EXPENSE_CARD_TYPES).map(([name, column_type]) => ({
    column: { column_type },
    value: view.line.expenses?.[name],
  }));
  return [...readShownValues(view), ...ofExpense].flatMap(({ column, value }) => codedValuesOf(column, value));
}

function readUserIds(view: LineView): unknown[] {
  const ofColumns = readShownValues(view).flatMap(({ column, value }) => {
    if (column.column_type === 'users') return asList(value);
    return column.column_type === 'user' ? [value] : [];
  });
  return [...ofColumns, ...EXPENSE_USERS.map((name) => view.line.expenses?.[name])];
}

export function fetchTextsAndUsers(view: LineView): void {
  void fetchUsers(readUserIds(view));
  void fetchDisplayTexts(readCodedValues(view));
}

export function fetchLedgerLines(screen: LineScreen): void {
  for (const link of getLedgerLinks(screen)) fetchLedgerLine(screen, link).catch(_NetworkError_);
}

async function fetchLedgerLine(screen: LineScreen, link: LedgerLineLink): Promise<void> {
  const { ledger_config_id, ledger_line_id } = link;
  if (!ledger_config_id || !ledger_line_id) return;
  const answer = await getLedgerByIds('line', ledger_config_id, [ledger_line_id]);
  const [ledger] = answer.data?.data?.page_info ?? [];
  if (!ledger) return;
  screen.setState({
    link_ledger_hash: { ...screen.state.link_ledger_hash, [ledgerKey(ledger_config_id, link)]: ledger },
  });
}
