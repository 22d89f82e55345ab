/** The popup behind a column's information mark: the expense standard, then the column's hint. */
import type { WebConfigItem } from '@contract/config';
import { getClassListName } from '@/common/columns/types';
import { joinTexts } from '@/common/format';
import { asList, asRecords } from '@/common/json';
import { unique } from '@/common/lists';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchStandardDescription } from '@/services/api/documents';
import { settle } from '@/services/document/editing';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { isLineEditable } from '../facts/rights';
import { stringifyLineAlone } from '../form/lineForm';
import type { LineView } from '../screen/types';
import { readAllowedClasses, readPriceStandard } from './readStandards';

export async function showExtraInfo(view: LineView, columnName: string): Promise<void> {
  const column = view.columns.hash[columnName];
  if (!column) return;
  try {
    // Edits under way finish before the standard is read. When `view` is the live screen object,
    // its members then give the values after the wait.
    await settle();
    const standard = await (columnName === 'price' ? describePrice(view) : describeClasses(view, columnName));
    // The separator comes only after a standard: ['Standard', 'Per night'] and the hint 'Ask
    // first' give four entries, while a hint alone gives one.
    const info = [...standard, ...(standard.length > 0 ? ['\n'] : []), ...(column.hint ? [column.hint] : [])];
    if (info.length > 0)
      _ShowNativePicker_('', 'pop_info', 'pop_info', { title: column.end_user_column_name ?? '', info });
    else _HandleError_(t('MSG.NoAvailableData'));
  } catch (failure) {
    _NetworkError_(failure);
  }
}

/** While the line can still change, the server has the last word on its standard. It may repeat what is known. */
async function describePrice(view: LineView): Promise<string[]> {
  const known = readPriceStandard(view.line);
  // A line that can no longer change is described from its stored standard, without a request.
  if (!isLineEditable(view)) return known;
  const { data } = await withBusy(fetchStandardDescription(stringifyLineAlone(view)));
  // The known texts come first and those that the server repeats are dropped: ['A', 'B'] and ['B',
  // 'C'] give ['A', 'B', 'C']. Any other status falls back to what is known.
  return data?.status_code === 0 ? unique([...known, ...asList(data.description)]) : known;
}

async function describeClasses({ line }: LineView, columnName: string): Promise<string[]> {
  const codes = readAllowedClasses(line, columnName);
  const list = getClassListName(columnName);
  // With no class list or no allowed codes there is no standard to show, and no request is made;
  // the caller is left with the hint or the "no data" message.
  if (!list || codes.length === 0) return [];
  const classes = asRecords<WebConfigItem>(await withBusy(getWebConfigByIds(`lov:${list}`, codes)));
  const meanings = classes.map(({ value_meaning }) => value_meaning);
  // The heading is one entry and all class names together are the second.
  return [t('claim.ExpenseStandard'), joinTexts(meanings, ', ')];
}
