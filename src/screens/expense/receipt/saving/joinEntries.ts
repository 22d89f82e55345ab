import type { ReceiptRecord } from '@contract/expense';
import { asRecord, asRecords } from '@/common/json';
import { joinedWith } from '@/common/lists';
import type { ReceiptView } from '../editor/editor';
import { ITEMS } from '../form/readColumns';
import { initialValue } from '../form/values';

/** Each is right only together with the others. */
const FIGURES = ['amount', 'currency', 'tax_amount', ITEMS];

const filesOf = (receipt: ReceiptRecord) => asRecords(receipt.invoice_attachments);
const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);

/** The editor as if it had been opened on `now`, with what has been entered in it. */
export function joinEntries({ params, draft, config, base }: ReceiptView, now: ReceiptRecord): ReceiptView {
  const { receipt: opened = {} } = params;
  const valueIn = (receipt: ReceiptRecord, name: string) =>
    initialValue({ params: { ...params, receipt }, base }, name);
  const values = Object.entries(draft.receipt_obj);
  const entered = values.flatMap(([name, value]) => (isSame(value, valueIn(opened, name)) ? [] : [name]));
  const own = FIGURES.some((name) => entered.includes(name)) ? [...entered, ...FIGURES] : entered;
  const isInvoiceEntered = !isSame(draft.invoice_input, asRecord(opened.invoice_input));
  return {
    params: { ...params, receipt: now },
    draft: {
      ...draft,
      receipt_obj: Object.fromEntries(
        values.map(([name, value]) => [name, own.includes(name) ? value : valueIn(now, name)]),
      ),
      invoice_input: isInvoiceEntered ? draft.invoice_input : asRecord(now.invoice_input),
      invoice_attachments: joinedWith(filesOf(now), draft.invoice_attachments, filesOf(opened), 'attachment_url'),
    },
    config,
    base,
  };
}
