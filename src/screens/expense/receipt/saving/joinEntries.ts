import { asRecord, asRecords } from '@/common/json';
import { joinedWith } from '@/common/lists';
import { t } from '@/i18n';
import { refusal } from '@/services/failures';
import type { HeldReceipt } from '../../holders';
import type { ReceiptDraft, ReceiptView } from '../editor/editor';
import { isStandardCode } from '../editor/readType';
import { CURRENCY, ITEMS, namesOfScene, SCENE } from '../form/readColumns';
import { initialValue } from '../form/values';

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

/**
 * The editor as if it had been opened on `now`, with what has been entered in it. Nobody knows whether the drafts in
 * `unanswered` were saved, so what takes back one of their values has been entered too.
 */
export function joinEntries(
  view: ReceiptView,
  now: HeldReceipt,
  unanswered: readonly ReceiptDraft[] = [],
): ReceiptView {
  const { params, draft, base } = view;
  requireKnownType(view, now.receipt.invoice_type, unanswered);

  const valueIn = (source: ReceiptView['params'], name: string) =>
    initialValue({ params: source, base }, name) ?? (name === CURRENCY ? draft.proposedCurrency : undefined);
  const values = Object.entries(draft.receipt_obj);
  const isUntouched = ([name, value]: [string, unknown]) =>
    isSame(value, valueIn(params, name)) && unanswered.every(({ receipt_obj }) => isSame(value, receipt_obj[name]));
  const entered = values.filter((entry) => !isUntouched(entry)).map(([name]) => name);
  const hasAnyOf = (names: readonly string[]) => names.some((name) => entered.includes(name));
  if (hasAnyOf(FIGURES)) entered.push(...FIGURES);
  if (hasAnyOf(namesOfScene(view, 'all'))) entered.push(SCENE);

  const inputs = [asRecord(params.receipt?.invoice_input), ...unanswered.map(({ invoice_input }) => invoice_input)];
  const isInvoiceEntered = !inputs.every((input) => isSame(draft.invoice_input, input));
  return {
    ...view,
    params: { ...params, ...now, receipt: { ...params.receipt, ...now.receipt } },
    draft: {
      ...draft,
      receipt_obj: Object.fromEntries(
        values.map(([name, value]) => [name, entered.includes(name) ? value : valueIn({ ...params, ...now }, name)]),
      ),
      invoice_input: isInvoiceEntered ? draft.invoice_input : asRecord(now.receipt.invoice_input),
      invoice_attachments: joinFiles(view, now, unanswered),
    },
  };
}
