import type { ReceiptRecord } from '@contract/expense';
import { joinTexts } from '@/common/format';
import { asRecord, asRecords, sameValue } from '@/common/json';
import { joinedWith } from '@/common/lists';
import { getReceiptColumnValueDisplay } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { store } from '@/store';
import type { HeldReceipt } from '../../holders';
import type { ReceiptDraft, ReceiptView } from '../editor/editor';
import { formattedTypes, isStandardCode } from '../editor/readType';
import { CURRENCY, ITEMS, nameOf, namesOfScene, readLayout, SCENE } from '../form/readColumns';
import { initialValue, valueOf } from '../form/values';

/** Each is right only together with the others. */
const FIGURES = ['amount', CURRENCY, 'tax_amount', ITEMS];

const isSame = (one: unknown, other: unknown) => sameValue(one, other) || JSON.stringify(one) === JSON.stringify(other);

const inSameScene = (one: ReceiptDraft, other: ReceiptDraft) =>
  isSame(one.receipt_obj[SCENE], other.receipt_obj[SCENE]);

type Typed = Pick<ReceiptRecord, 'invoice_type'>;

/** The server tells the standard types apart itself. */
function isOfType(view: ReceiptView, type: string, { invoice_type }: Typed = {}): boolean {
  return invoice_type === type || (isStandardCode(view, type) && isStandardCode(view, invoice_type));
}

const describeType = (view: ReceiptView, type: string) =>
  joinTexts([t('ReceiptDetail.InvoiceType'), formattedTypes(view)[type]?.type_meaning], ': ');

function joinFiles({ params, draft }: ReceiptView, now: HeldReceipt, unanswered: readonly ReceiptDraft[]) {
  const urlsIn = (state: ReceiptDraft) => state.invoice_attachments.map(({ attachment_url }) => attachment_url);
  const tried = unanswered.flatMap(urlsIn);
  const files = asRecords<ReceiptDraft['invoice_attachments'][number]>(now.receipt.invoice_attachments);
  const kept = files.filter(({ attachment_url: url }) => !tried.includes(url) || urlsIn(draft).includes(url));
  return joinedWith(kept, draft.invoice_attachments, asRecords(params.receipt?.invoice_attachments), 'attachment_url');
}

/** The draft of an editor that was opened on `source`, with nothing entered in it. */
function blankOn({ draft, base }: ReceiptView, source: ReceiptView['params']): ReceiptDraft {
  const valueOf = (name: string) =>
    initialValue({ params: source, base }, name) ?? (name === CURRENCY ? draft.proposedCurrency : undefined);
  const receipt_obj = Object.fromEntries(Object.keys(draft.receipt_obj).map((name) => [name, valueOf(name)]));
  return { ...draft, receipt_obj, invoice_input: asRecord(source.receipt?.invoice_input) };
}

/** The columns in which something was entered, and those that have to go along. */
function namesEntered(view: ReceiptView, theirs: ReceiptDraft, known: readonly ReceiptDraft[]): string[] {
  const values = Object.entries(view.draft.receipt_obj);
  const isUntouched = ([name, value]: [string, unknown]) =>
    known.every(({ receipt_obj }) => isSame(value, receipt_obj[name]));
  const entered = values.filter((entry) => !isUntouched(entry)).map(([name]) => name);
  // Under another scene the server has kept nothing of what belongs to this one.
  const ofScene = inSameScene(view.draft, theirs) ? [] : [SCENE, ...namesOfScene(view, 'all')];
  const groups = [FIGURES, ofScene].filter((group) => group.some((name) => entered.includes(name)));
  return [...entered, ...groups.flat()];
}

/** What others have saved and `own` would undo: each title with what stands there by now. */
function describeUndone(own: ReceiptView, theirs: ReceiptDraft, known: readonly ReceiptDraft[]): string[] {
  const { main, nested } = readLayout(own);
  const texts = store.getState().claimHeaderReducer.global_display_info;
  // What belongs to a scene comes and goes with it.
  const columns = inSameScene(own.draft, theirs) ? [...main, ...nested] : main;
  return columns.flatMap((column) => {
    const valueIn = (draft: ReceiptDraft) => valueOf({ ...own, draft }, nameOf(column));
    const value = valueIn(theirs);
    if ([own.draft, ...known].some((draft) => isSame(valueIn(draft), value))) return [];
    return joinTexts([column.end_user_column_name, getReceiptColumnValueDisplay(value, column, texts, true)], ': ');
  });
}

/**
 * The editor as if it had been opened on `now`, with what has been entered in it. Nobody knows whether the drafts in
 * `unanswered` were saved, so what takes back one of their values has been entered too.
 */
export function joinEntries(
  view: ReceiptView,
  now: HeldReceipt,
  unanswered: readonly ReceiptDraft[] = [],
): { joined: ReceiptView; undone: string[] } {
  const { params, draft } = view;
  const type = now.receipt.invoice_type || draft.invoice_type;
  const isOfItsType = (state?: Typed) => isOfType(view, type, state);
  const isRetyped = ![params.receipt, draft].some(isOfItsType);

  const known = [blankOn(view, params), ...unanswered];
  const theirs = blankOn(view, { ...params, ...now });
  const blank = blankOn(view, {});
  const isBlank = (name: string) => isSame(theirs.receipt_obj[name], blank.receipt_obj[name]);
  const isCorrectedThere = ['amount', CURRENCY].some(
    (name) => !isBlank(name) && known.every(({ receipt_obj }) => !isSame(receipt_obj[name], theirs.receipt_obj[name])),
  );
  // With the type the server has dropped what belongs to it, which stands here still.
  const isDropped = (name: string) =>
    isRetyped && isBlank(name) && !(isCorrectedThere && ['tax_amount', ITEMS].includes(name));
  const entered = [...namesEntered(view, theirs, known), ...Object.keys(draft.receipt_obj).filter(isDropped)];
  const own = Object.fromEntries(Object.entries(draft.receipt_obj).filter(([name]) => entered.includes(name)));
  const isInvoiceEntered =
    (isRetyped && isSame(theirs.invoice_input, blank.invoice_input)) ||
    !known.every(({ invoice_input }) => isSame(draft.invoice_input, invoice_input));
  const joined = {
    ...view,
    params: { ...params, ...now },
    draft: {
      ...draft,
      receipt_obj: { ...theirs.receipt_obj, ...own },
      invoice_input: isInvoiceEntered ? draft.invoice_input : theirs.invoice_input,
      invoice_attachments: joinFiles(view, now, unanswered),
    },
  };
  const undone = describeUndone(joined, theirs, isRetyped ? [...known, blank] : known);
  const isNewType = isRetyped && !unanswered.some(isOfItsType);
  return { joined, undone: isNewType ? [describeType(view, type), ...undone] : undone };
}
