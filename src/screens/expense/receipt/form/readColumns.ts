/** The entry columns of a receipt, and where each is drawn. */
import type { ColumnDefinition } from '@contract/columns';
import { asList, asRecord, asText, isYes } from '@/common/json';
import { isCreditNote } from '@/components/UIComponent/expense/receipts';
import { BLOCKCHAIN_INVOICE_TYPE } from '@/components/UIComponent/expense/receiptTypes';
import { generateSpecialVatColumns, generateVatColumns } from '@/components/UIComponent/expense/vatInvoice';
import { t } from '@/i18n';
import type { ReceiptView } from '../editor/editor';
import { currentType, isStandard } from '../editor/readType';

export const ATTACHMENTS = 'invoice_attachments';
export const CURRENCY = 'currency';
export const SCENE = 'consume_scene';
export const FLIGHTS = 'flight_detail';
export const ITEMS = 'Items';
export const RED_LETTER = 'red_letter_flag';

/** The column types whose pickers are the host's. */
export const HOST_PICKED_TYPES = ['external_uri', 'route', 'address'];

/** The types that can be marked as credit notes. */
const RED_LETTER_TYPES = ['74', '66', '99', '98', '63', '50', '49'];

export const nameOf = (column: ColumnDefinition) => column.application_column_name;
export const named = (name: string) => (column: ColumnDefinition) => nameOf(column) === name;

/** Receipt types name a column's list apart from its type; everywhere else the type carries it. */
function withListName(column: ColumnDefinition): ColumnDefinition {
  const { column_type: type, lov_name, external_lov_name } = column;
  const list = type === 'external_lov' ? external_lov_name : (type === 'lov' || type === 'dic') && lov_name;
  return list ? { ...column, column_type: `${type}:${list}` } : column;
}

function withRedLetter(columns: ColumnDefinition[]): ColumnDefinition[] {
  const position = columns.findIndex(named(CURRENCY)) + 1 || columns.length;
  return columns.toSpliced(position, 0, {
    application_column_name: RED_LETTER,
    column_type: 'checkbox',
    required_flag: 'N',
    end_user_column_name: t('ReceiptDetail.redInvoice'),
  });
}

/** Also of a type that can't be marked: a credit note stays one, and a box unticked by mistake can be ticked again. */
function hasMark({ draft, params: { receipt = {}, expenses }, base }: ReceiptView): boolean {
  const isMarked = isYes(draft.receipt_obj[RED_LETTER]) || isCreditNote(receipt, expenses, base.accumulation_type);
  return isMarked || RED_LETTER_TYPES.includes(draft.invoice_type);
}

function configuredColumns(view: ReceiptView): ColumnDefinition[] {
  const type = currentType(view);
  const own = (type?.columns ?? []).map(withListName);
  const ordered = [...own.filter((column) => nameOf(column) !== FLIGHTS), ...own.filter(named(FLIGHTS))];
  // Nothing unseen may turn the amount's sign.
  const columns = hasMark(view) ? withRedLetter(ordered) : ordered;
  const items = { application_column_name: ITEMS, column_type: ITEMS, end_user_column_name: t('ReceiptItems.title') };
  return isYes(type?.show_items_flag) ? [...columns, items] : columns;
}

export function generateColumns(view: ReceiptView): ColumnDefinition[] {
  const { invoice_type, invoice_input } = view.draft;
  if (!isStandard(view)) return configuredColumns(view);
  return invoice_type === BLOCKCHAIN_INVOICE_TYPE
    ? generateSpecialVatColumns(invoice_type)
    : generateVatColumns(asText(invoice_input.Code), asText(invoice_input.No));
}

/** The names of the columns that belong to a scene; of "all", those that belong to any. */
export function namesOfScene({ config }: ReceiptView, scene: unknown): string[] {
  return asList<string>(asRecord(config.receipt_consume_scene)[asText(scene)]);
}

/** `nested` stands under the scene's own column, which is among `main`. */
export function readLayout(view: ReceiptView): { main: ColumnDefinition[]; nested: ColumnDefinition[] } {
  const columns = generateColumns(view);
  if (!columns.some(named(SCENE))) return { main: columns, nested: [] };
  const ofAnyScene = namesOfScene(view, 'all');
  const ofThisScene = namesOfScene(view, view.draft.receipt_obj[SCENE]);
  return {
    main: columns.filter((column) => !ofAnyScene.includes(nameOf(column))),
    nested: columns.filter((column) => ofThisScene.includes(nameOf(column))),
  };
}

/** All that is on the screen, from top to bottom. */
export function columnsShown(view: ReceiptView): ColumnDefinition[] {
  const { main, nested } = readLayout(view);
  return main.flatMap((column) => (nameOf(column) === SCENE ? [column, ...nested] : column));
}
