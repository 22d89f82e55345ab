import { joinTexts } from '@/common/format';
import { asRecord, asRecords } from '@/common/json';
import { joinedWith } from '@/common/lists';
import { getReceiptColumnValueDisplay } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { refusal } from '@/services/failures';
import { store } from '@/store';
import type { HeldReceipt } from '../../holders';
import type { ReceiptDraft, ReceiptView } from '../editor/editor';
import { isStandardCode } from '../editor/readType';
import { CURRENCY, ITEMS, nameOf, namesOfScene, readLayout, SCENE } from '../form/readColumns';
import { initialValue, valueOf } from '../form/values';

/** Each is right only together with the others. */
const FIGURES = ['amount', CURRENCY, 'tax_amount', ITEMS];

/** A number reads the same once it has been typed, and an emptied field like one that never held anything. */
const textOf = (value: unknown) => (typeof value === 'object' && value ? JSON.stringify(value) : String(value ?? ''));
const isSame = (one: unknown, other: unknown) => textOf(one) === textOf(other);

/** The values on the screen belong to its type: under another they would be lost, or undo what was saved there. */
function requireKnownType(view: ReceiptView, type: string | undefined, unanswered: readonly ReceiptDraft[]): void {
  const own = [view.params.receipt, view.draft, ...unanswered].map((state) => state?.invoice_type);
  const isMerged = isStandardCode(view, type) && isStandardCode(view, view.draft.invoice_type);
  if (type && !isMerged && !own.includes(type)) throw refusal(t('Receipt.typeChangedElsewhere'));
}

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

/** What others have saved and `own` would undo: each title with what stands there by now. */
function describeUndone(own: ReceiptView, theirs: ReceiptDraft, known: readonly ReceiptDraft[]): string {
  const { main, nested } = readLayout(own);
  const texts = store.getState().claimHeaderReducer.global_display_info;
  const undone = [...main, ...nested].flatMap((column) => {
    const valueIn = (draft: ReceiptDraft) => valueOf({ ...own, draft }, nameOf(column));
    const value = valueIn(theirs);
    if ([own.draft, ...known].some((draft) => isSame(valueIn(draft), value))) return [];
    return joinTexts([column.end_user_column_name, getReceiptColumnValueDisplay(value, column, texts, true)], ' ');
  });
  return joinTexts(undone, ', ');
}

/**
 * The editor as if it had been opened on `now`, with what has been entered in it. Nobody knows whether the drafts in
 * `unanswered` were saved, so what takes back one of their values has been entered too.
 */
export function joinEntries(
  view: ReceiptView,
  now: HeldReceipt,
  unanswered: readonly ReceiptDraft[] = [],
): { joined: ReceiptView; undone: string } {
  const { params, draft } = view;
  requireKnownType(view, now.receipt.invoice_type, unanswered);

  const known = [blankOn(view, params), ...unanswered];
  const theirs = blankOn(view, { ...params, ...now });
  const values = Object.entries(draft.receipt_obj);
  const isUntouched = ([name, value]: [string, unknown]) =>
    known.every(({ receipt_obj }) => isSame(value, receipt_obj[name]));
  const entered = values.filter((entry) => !isUntouched(entry)).map(([name]) => name);
  const hasAnyOf = (names: readonly string[]) => names.some((name) => entered.includes(name));
  if (hasAnyOf(FIGURES)) entered.push(...FIGURES);
  if (hasAnyOf(namesOfScene(view, 'all'))) entered.push(SCENE);

  const own = Object.fromEntries(values.filter(([name]) => entered.includes(name)));
  const isInvoiceEntered = !known.every(({ invoice_input }) => isSame(draft.invoice_input, invoice_input));
  const joined = {
    ...view,
    params: { ...params, ...now, receipt: { ...params.receipt, ...now.receipt } },
    draft: {
      ...draft,
      receipt_obj: { ...theirs.receipt_obj, ...own },
      invoice_input: isInvoiceEntered ? draft.invoice_input : theirs.invoice_input,
      invoice_attachments: joinFiles(view, now, unanswered),
    },
  };
  return { joined, undone: describeUndone(joined, theirs, known) };
}
