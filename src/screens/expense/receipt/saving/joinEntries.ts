import type { Maybe, UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ReceiptAttachment } from '@contract/expense';
import { isEmptyColumnValue, joinTexts } from '@/common/format';
import { asRecord, asRecords, sameContent } from '@/common/json';
import { joinedWith } from '@/common/lists';
import { getReceiptColumnValueDisplay } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { store } from '@/store';
import type { HeldReceipt } from '../../holders';
import type { ReceiptDraft, ReceiptView } from '../editor/editor';
import { currentType, isStandard, offeredType } from '../editor/readType';
import { columnsShown, CURRENCY, nameOf, readLayout, RED_LETTER, SCENE } from '../form/readColumns';
import { initialValue, InvoiceInputFields, readInitialValues } from '../form/values';

const TYPE = 'invoice_type';
const COMMENTS = 'comments';

const namesOf = (columns: readonly ColumnDefinition[]) => columns.map(nameOf);

/** Whether it is a credit note is told by its kind, not by a flag. */
const readHeld = (view: ReceiptView, name: string) =>
  name === RED_LETTER ? initialValue(view, name) : view.params.receipt?.[name];

/** What the editor holds when it opens on its receipt, before anything is entered. */
function readOpened(view: ReceiptView, readUnseen: (view: ReceiptView, name: string) => unknown): ReceiptDraft {
  const { receipt = {} } = view.params;
  const { receipt_obj, proposedCurrency } = view.draft;
  const invoice_type = receipt.invoice_type || view.draft.invoice_type;
  const draft = { ...view.draft, invoice_type, invoice_input: asRecord(receipt.invoice_input), receipt_obj: {} };
  // A server may hold more than the type shows.
  const unseen = Object.fromEntries(Object.keys(receipt_obj).map((name) => [name, readUnseen(view, name)]));
  const values = { ...unseen, ...readInitialValues({ ...view, draft }) };
  return { ...draft, receipt_obj: { ...values, [CURRENCY]: receipt.currency || proposedCurrency } };
}

function joinFiles({ params, draft }: ReceiptView, now: HeldReceipt, unanswered: readonly ReceiptDraft[]) {
  const urlsIn = (state: ReceiptDraft) => state.invoice_attachments.map(({ attachment_url }) => attachment_url);
  const tried = unanswered.flatMap(urlsIn);
  const files = asRecords<ReceiptAttachment>(now.receipt.invoice_attachments);
  const kept = files.filter(({ attachment_url: url }) => !tried.includes(url) || urlsIn(draft).includes(url));
  return joinedWith(kept, draft.invoice_attachments, asRecords(params.receipt?.invoice_attachments), 'attachment_url');
}

/** Every receipt but an invoice can be a credit note, whether its type shows the box or not. */
const placesIn = (view: ReceiptView) => [...namesOf(columnsShown(view)), ...(isStandard(view) ? [] : [RED_LETTER])];

/** What is right only together. The type and the scene stand with the columns that theirs has no place for. */
function readGroups(view: ReceiptView, placesThere: readonly string[]): (readonly string[])[] {
  const missing = (columns: ColumnDefinition[]) => namesOf(columns).filter((name) => !placesThere.includes(name));
  return [
    ['amount', CURRENCY, 'tax_amount'],
    InvoiceInputFields,
    [TYPE, ...missing(columnsShown(view))],
    [SCENE, ...missing(readLayout(view).nested)],
  ];
}

const namesInvoice = ({ invoice_input: { No } }: ReceiptDraft, { invoice_input }: ReceiptDraft) =>
  !!No && sameContent(No, invoice_input.No);

const describe = (title: Maybe<string>, value: Maybe<string>) => joinTexts([title, value], ': ');

function describeColumn(column: ColumnDefinition, values: UnknownRecord): string {
  const texts = store.getState().claimHeaderReducer.global_display_info;
  return describe(
    column.end_user_column_name,
    getReceiptColumnValueDisplay(values[nameOf(column)], column, texts, true),
  );
}

/**
 * The editor as if it had been opened on `now`, with what was entered here entered again; what `now` would show without
 * that; and what others have saved and this undoes, each title with what stands there by now. Nobody knows whether the
 * drafts in `unanswered` were saved, so what takes back one of their values has been entered too.
 */
export function joinEntries(
  view: ReceiptView,
  now: HeldReceipt,
  unanswered: readonly ReceiptDraft[] = [],
): { joined: ReceiptView; there: ReceiptView; undone: string[] } {
  const params = { ...view.params, ...now };
  const there = { ...view, params, draft: readOpened({ ...view, params }, readHeld) };
  // A type that was only looked at leaves its defaults in the editor, and nobody has entered them.
  const before = readOpened(view, initialValue);
  const part = isStandard(view) ? 'invoice_input' : 'receipt_obj';
  const valuesIn = (draft: ReceiptDraft): UnknownRecord => ({
    ...before.receipt_obj,
    ...draft.receipt_obj,
    ...draft[part],
    [TYPE]: offeredType(view, draft.invoice_type),
  });
  const [own, theirs, opened] = [valuesIn(view.draft), valuesIn(there.draft), valuesIn(before)];
  const known: UnknownRecord[] = [opened, ...unanswered.map(valuesIn)];
  // The tax office has filled in an invoice that was sent from here. Others can have changed only the comments since.
  if (isStandard(there) && unanswered.some((draft) => namesInvoice(draft, there.draft)))
    known.push({ ...theirs, [COMMENTS]: opened[COMMENTS] });

  const placesThere = placesIn(there);
  const groups = readGroups({ ...view, params }, placesThere);
  const groupOf = (name: string) => groups.find((group) => group.includes(name)) ?? [name];
  const isEntered = (name: string) =>
    groupOf(name).some((member) => known.some((values) => !sameContent(values[member], own[member])));
  // What is empty only because its type or its scene has gone was changed by nobody.
  const asTheirType = readInitialValues({ ...there, params: view.params });
  const isNews = (name: string) =>
    [own, asTheirType, ...known].every((values) => !sameContent(values[name], theirs[name])) &&
    (placesThere.includes(name) || !isEmptyColumnValue(theirs[name]));
  // What was entered for the one type can't be mixed with what was entered for the other. A credit note has any type.
  const isRetyped = isEntered(TYPE) && ![own, opened].some((values) => values[TYPE] === theirs[TYPE]);
  const isOwn = (name: string) => (isRetyped && name !== RED_LETTER) || isEntered(name) || !groupOf(name).some(isNews);

  const names = Object.keys({ ...there.draft[part], ...view.draft[part] });
  const draft = {
    ...there.draft,
    [part]: Object.fromEntries(names.map((name) => [name, (isOwn(name) ? own : theirs)[name]])),
    invoice_type: (isOwn(TYPE) ? view : there).draft.invoice_type,
    invoice_attachments: joinFiles(view, now, unanswered),
  };
  const joined = { ...view, params, draft };

  // A receipt that becomes an invoice gets the tax office's values in place of all that it held but its comments.
  const isReplaced = isStandard(joined) && !isStandard(there);
  const isUndone = (name: string) => isNews(name) && (isReplaced ? name !== COMMENTS : isOwn(name));
  const columns = columnsShown(isReplaced ? there : joined).filter((column) => isUndone(nameOf(column)));
  const undone = columns.map((column) => describeColumn(column, theirs));
  const type = describe(t('ReceiptDetail.InvoiceType'), currentType(there)?.type_meaning);
  return { joined, there, undone: isUndone(TYPE) ? [type, ...undone] : undone };
}
