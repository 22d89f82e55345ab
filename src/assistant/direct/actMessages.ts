/** What the chat page asks of the direct sheet. */
import { PermissionsAndroid, Platform } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import type { NativeNotificationEvent } from '@contract/host';
import { asNumber, asRecord, asText, valueOnPath } from '@/common/json';
import type { WebViewMessageEvent } from '@/components/UIComponent/web/webViewTypes';
import { toolKindOf } from '@/services/applications/keys';
import { openApplication, openPageOf } from '@/services/applications/openApplication';
import { store } from '@/store';
import { runTool } from '../tools/runTool';
import type { DirectSheet } from './DirectSheet';

/**
 * What a handler returns is awaited by takeMessage, so a handler may give back a promise, or a
 * falsy value when the message names nothing to act on.
 */
type Handler = (sheet: DirectSheet, message: UnknownRecord) => unknown;

/** Closes the sheet, and opens what the application key names, if anything. */
async function leaveFor(sheet: DirectSheet, key_value: string, title?: string): Promise<void> {
  const kind = toolKindOf(key_value);
  // The sheet is asked first, so it hides even when the key has no kind. A refusal, after closing
  // or on a second tap, opens nothing.
  if (sheet.leaveFor(key_value) && kind) await openApplication(sheet.navigation.navigator, { key_value, title }, kind);
}

function startClaim(sheet: DirectSheet, headerTypeId: number): void {
  // This text is no application key. It only lets the sheet tell a second tap from another wish:
  // types 12 and 13 tapped within a second both open, 12 tapped twice opens once.
  if (!sheet.leaveFor(`new claim ${headerTypeId}`)) return;
  sheet.navigation.navigator.push('ClaimMain', { headerTypeId, CreateNewFlag: true });
}

const LISTS = new Map([
  ['doc', 'myDocument'],
  ['approve', 'approve'],
  ['expense', 'expenseList'],
]);

function openList(sheet: DirectSheet, message: UnknownRecord) {
  // A kind that isn't in the map gives undefined, and the sheet stays visible.
  const key = LISTS.get(asText(valueOnPath(message, 'data/kind')));
  return key && leaveFor(sheet, key);
}

function runQuickCommand(sheet: DirectSheet, message: UnknownRecord) {
  const typeId = asNumber(valueOnPath(message, 'data/item/typeId'));
  // For the target claim_list and type 12 the key is expHeaderType-12. A type of 0 ends the chain
  // before the sheet is hidden.
  return valueOnPath(message, 'data/target') === 'claim_list' && typeId && leaveFor(sheet, `expHeaderType-${typeId}`);
}

async function askForCamera(sheet: DirectSheet): Promise<void> {
  // With the permission already granted, or on another platform, there is nothing to ask and the
  // sheet stays where it is.
  if (Platform.OS !== 'android' || (await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.CAMERA))) return;
  if (sheet.leaveFor('camera')) await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.CAMERA);
}

function signIn(sheet: DirectSheet): void {
  sheet.greet();
  const { token, locale, api_server } = store.getState().baseDataReducer;
  // One slash at the end is cut, so a server ending in api/ is sent as ending in api.
  sheet.deliver({ type: 'thisIsToken', token, locale, api_server: api_server.replace(/\/$/, '') });
}

function callTool(sheet: DirectSheet, { value }: UnknownRecord) {
  // A tool call counts as speaking too, so a page that never sent shareChatReady is still taken
  // for the chat.
  sheet.greet();
  const { requestId, messageId, tool_name, tool_param, title } = asRecord(value);
  // Whether the chat may open something is read once, as the call starts. If the user closes the
  // sheet while the tool runs, the two opening callbacks still stop, because each asks the sheet
  // again through its leaveFor.
  return runTool(tool_name, {
    param: tool_param,
    mayOpen: !sheet.closed,
    acknowledge: () => sheet.deliver({ type: 'functionCallAck', messageId }),
    respond: (result) => sheet.deliver({ type: 'functionCallResponse', requestId, result }),
    openApplication: (key) => leaveFor(sheet, key, asText(title) || undefined),
    startClaim: (headerTypeId) => startClaim(sheet, headerTypeId),
  });
}

const HANDLERS = new Map<unknown, Handler>([
  ['shareChatOpenUrl', openList],
  [
    'shareChatAttachMenuAction',
    (sheet, message) => valueOnPath(message, 'data/kind') === 'receipt' && leaveFor(sheet, 'invoiceRecognize'),
  ],
  ['shareChatQuickCommandSelect', runQuickCommand],
  ['shareChatPermission', askForCamera],
  ['shareChatClosePage', (sheet) => sheet.closeItself()],
  ['shareChatReady', signIn],
  ['functionCall', callTool],
]);

export async function takeMessage(
  sheet: DirectSheet,
  { url, data }: WebViewMessageEvent['nativeEvent'],
): Promise<void> {
  const message = asRecord(data);
  // The address is checked before the handler is looked up, so a message from another site gets no
  // token and runs no tool. A type without a handler is ignored.
  if (sheet.admits(url)) await HANDLERS.get(message['type'])?.(sheet, message);
}

/** These show a captured receipt themselves, and may be in the middle of picking receipts for a claim. */
const CAPTURING_SCREENS = ['TallyCraftDesk', 'PendingInvoice'];

/** These take a scanned invoice themselves. */
const SCANNING_SCREENS = ['HomeMain', 'MoreApplication', 'TallyCraftDesk', 'ReceiptDetail'];

/** A receipt that was captured from the chat shows in the pool; one that was scanned has yet to be saved. */
export function showCapturedExpense({ navigation }: DirectSheet, event: NativeNotificationEvent): void {
  const { navigator } = navigation;
  const isFor = (screens: string[]) => screens.includes(asText(navigation.focused()?.name));
  if (event.type === 'scan_qr_code' && !isFor(SCANNING_SCREENS)) {
    navigator.push('ReceiptDetail', { receipt: { invoice_input: event.key.invoice_input }, QRCodeFlag: true });
  } else if (event.type === 'refresh' && 'expense' in asRecord(event.key) && !isFor(CAPTURING_SCREENS)) {
    openPageOf(navigator, 'expenseList');
  }
}
