/** The information button of a header field. */
import type { AbsenceBalance } from '@contract/api/documents';
import type { ColumnDefinition } from '@contract/columns';
import { formatDatetimeLocal } from '@/common/dates';
import { findText, t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchAllAbsenceRemaining } from '@/services/api/documents';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { getHeaderUser } from '../../facts/document';
import type { AbsenceSection } from '../../screen/state';
import type { ClaimScreen } from '../../screen/types';
import { showsLeaveBalance } from './readField';

/**
 * Null and undefined become an empty cell. A pipe inside a cell is escaped, or it would end the
 * cell early: 'A|B' and 2 give `| A\|B | 2 |`.
 */
const tableRow = (cells: readonly unknown[]) =>
  `| ${cells.map((cell) => String(cell ?? '').replaceAll('|', '\\|')).join(' | ')} |`;

function balanceSection({
  absence_id,
  absence_name = '',
  absence_unit,
  remaining = 0,
  detail_list,
}: AbsenceBalance): AbsenceSection {
  // A unit that has no text leaves the amounts bare.
  const unit = findText(`claim.TimeLine.${absence_unit}`) ?? '';
  const titles = [t('Absence.Remaining.type'), t('Absence.Remaining.remaining'), t('Absence.Remaining.end_time')];
  // The second row has to come right after the titles: it makes markdown read the text as a table,
  // and it aligns the columns left, centre and right. An end given as a number is formatted as a
  // local date and time; another value passes as it is.
  const rows = [
    titles.map((title) => `**${title}**`),
    [':--', ':-:', '--:'],
    ...(detail_list ?? []).map(({ absence_account_name, remaining: left = 0, end_datetime: end }) => [
      absence_account_name,
      `${left}${unit}`,
      typeof end === 'number' ? formatDatetimeLocal(end) : end,
    ]),
  ];
  // The table is a single item of `data`, because markdown needs its rows in one text.
  return {
    key: String(absence_id),
    title: t('Absence.Remaining.title', { absence_name, remaining, unit }),
    data: [rows.map(tableRow).join('\n')],
  };
}

/** A table for each kind of leave that is left, then the names of those that are used up. */
function readAbsenceSections(balances: readonly AbsenceBalance[]): AbsenceSection[] {
  const sections = balances.filter(({ remaining }) => (remaining ?? 0) > 0).map(balanceSection);
  // A missing amount counts as used up, just like 0.
  const usedUp = balances.filter(({ remaining }) => !remaining).map(({ absence_name }) => absence_name);
  if (usedUp.length === 0) return sections;
  return [
    ...sections,
    { key: '_no_remaining_absence', title: t('Absence.Remaining.title.no_remaining'), data: [usedUp.join(',')] },
  ];
}

async function showLeaveBalance(screen: ClaimScreen): Promise<void> {
  const { absence_id, start_datetime, end_datetime } = screen.claim;
  // Fields without a value are left out of the query: a claim with absence 3 and no dates asks
  // with `charge_user` and `absence_id` alone.
  const known = Object.entries({ absence_id, start_datetime, end_datetime }).filter(([, value]) => value);
  const query = { charge_user: getHeaderUser(screen), ...Object.fromEntries(known) };
  // A failed request goes to `_NetworkError_`, and a falsy result ends the function without a
  // second message. An empty list is a real answer and gets its own text.
  const balances = await withBusy(fetchAllAbsenceRemaining(query)).catch(_NetworkError_);
  if (!balances) return;
  if (balances.length === 0) _HandleError_(t('Absence.Remaining.no_data'));
  else screen.setState({ absence_array: readAbsenceSections(balances), showAbsence: true });
}

/**
 * The order of the branches matters, as the native pop-up is the fallback for columns with no case
 * of their own. The leave balance is not awaited: its promise goes to `showFailureOf`, so a
 * rejection there still has a handler.
 */
export function showExtraInfo(screen: ClaimScreen, column: ColumnDefinition): void {
  if (column.application_column_name === 'invoice_to_person_flag')
    _HandleError_(t('Option.headerColumns.invoice_to_person_flag.hint'));
  else if (showsLeaveBalance(screen, column)) showFailureOf(showLeaveBalance(screen));
  else
    _ShowNativePicker_('', 'pop_info', 'pop_info', { title: column.end_user_column_name, info: [column.hint ?? ''] });
}
