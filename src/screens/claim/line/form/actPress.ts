/** Presses on the line's columns. What a line has in common with a header is in the shared column editing. */
import type { ColumnDefinition } from '@contract/columns';
import { claimStringify } from '@/common/claim/upload';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { getFormattedColumnType } from '@/common/columns/types';
import { asText, isPresent } from '@/common/json';
import { openColumnEditor } from '@/components/columns/openColumnEditor';
import { valueIn } from '@/common/columns/values';
import { buildAddress } from '@/services/addresses';
import { settle, settleForChild } from '@/services/document/editing';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { readLaunchValue } from '@/services/launch';
import { getCompanySettings } from '../../main/facts/document';
import { editLine, fieldEdits, pathOf, setFields } from '../bridge/edit';
import { filledRecord } from '../facts/line';
import { isLineColumnEditable } from '../facts/rights';
import type { LineScreen } from '../screen/types';
import { formOf } from './lineForm';

/** What was typed last may narrow the values that the column offers, so its editor opens on the column as it is then. */
export async function pressColumn(screen: LineScreen, pressed: ColumnDefinition): Promise<void> {
  // A false answer ends the press, and no page or editor opens.
  if (!(await settleForChild(screen))) return;
  // Looked up again after the wait, because settling can change the columns. A column that is no
  // longer in the hash is opened as it was pressed.
  const column = screen.columns.hash[pressed.application_column_name] ?? pressed;
  const type = getFormattedColumnType(column.column_type);
  // Addresses and routes are edited on web pages and return here, before the shared editor. This
  // one passes no query and no map settings.
  if (type === 'address') return openMapPage(screen, column, '/webfront/address-tencent.html');
  if (type === 'route') return openRoutePage(screen, column);
  // People can be created from a custom line only; elsewhere the column goes to the editor
  // unchanged.
  const mayCreatePeople = type === 'external_person' && screen.path === 'custom_line';
  openColumnEditor(formOf(screen), mayCreatePeople ? withPersonCreation(column) : column);
}

function withPersonCreation(column: ColumnDefinition): ColumnDefinition {
  const allow_creation_external_person = getAdvanceConfigValue('allow_creation_external_person', column);
  // Copies the column and its scope, so the definition held in screen.columns, which other cells
  // read too, isn't altered. A column without a scope gets one with this single setting.
  return { ...column, scope: { ...column.scope, allow_creation_external_person } };
}

/** The page hands its value back in `ModifyParams`. */
function openMapPage(
  screen: LineScreen,
  column: ColumnDefinition,
  page: string,
  query?: object,
  mapConfig?: string,
): void {
  screen.navigator.push('WebView', {
    source: { uri: buildAddress(screen.store.baseDataReducer.base_url, page, query) },
    title: column.end_user_column_name,
    Root: screen.name,
    column_type: getFormattedColumnType(column.column_type),
    application_column_name: column.application_column_name,
    columnSource: column.source,
    mapData: valueIn(screen.line, column),
    mapConfig,
  });
}

async function openRoutePage(screen: LineScreen, column: ColumnDefinition): Promise<void> {
  // The page opens whether or not the column can be edited, and tc tells it which: 'rw' for a
  // column open to the user, 'ro' otherwise. An empty company setting is sent as 'N'.
  const query = {
    locale: await readLaunchValue('lang'),
    tc: isLineColumnEditable(screen, column) ? 'rw' : 'ro',
    disable_route_passing_point: asText(getCompanySettings(screen).disable_route_passing_point) || 'N',
    rn_flag: 'Y',
  };
  const map = filledRecord(screen.store.baseDataReducer.map_info);
  openMapPage(screen, column, '/webpages/#/pages/route/route', query, map ? JSON.stringify(map) : '');
}

/** The host works the column's value out, by the function that the company has configured. */
export async function runButtonFunction(screen: LineScreen, column: ColumnDefinition): Promise<void> {
  // An entry still under way has to reach the document first, since the claim is turned into text
  // just below and the host computes from that text.
  await settle();
  const name = column.application_column_name;
  const call = {
    button_func: column.button_func ?? '',
    claim: claimStringify(screen.claim),
    path: pathOf(screen, name),
  };
  // The answer arrives in a callback, after this function has resolved. An error is reported, an
  // answer without a value leaves the line as it is, and a value is written to the pressed column,
  // with a failed write shown to the user.
  ReactActionHandler.parseButtonFunc(call, (error, result) => {
    if (error) _NetworkError_(error);
    else if (isPresent(result?.value)) showFailureOf(setFields(screen, { [name]: result.value }));
  });
}

export async function applyReferenceRate(screen: LineScreen): Promise<void> {
  await settle();
  // The reference rate is read inside the function given to editLine, so it is the line's rate
  // when the edit runs. A rate_ref of 7.1 becomes an exchange_rate of 7.1, and a failure is
  // reported instead of being thrown at the button.
  await editLine(screen, () => fieldEdits(screen, { exchange_rate: screen.line.rate_ref })).catch(_NetworkError_);
}
