import type { UnknownRecord } from '@contract/base';
import type { DocumentLine } from '@contract/claim';
import type { Draft } from '../Draft';
import { isBlank, pickPresent } from '../values';

/** These belong to the record they stand in, or have rules of their own. */
const NEVER_TAKEN_OVER = [
  'type_id',
  'receipts',
  'trans_serial',
  'receipt_amount',
  'receipt_currency',
  'original_amount',
  'tax_amount',
  'exchange_rate',
];

/** What `source` has to offer for the named fields of `target`: for all of them, or for the empty ones. */
export function valuesFor(
  target: UnknownRecord,
  names: readonly string[],
  source: UnknownRecord,
  overwrites: boolean,
): UnknownRecord {
  return pickPresent(source, overwrites ? names : names.filter((name) => isBlank(target[name])));
}

/** The values of another record for the columns of the same names that people fill in on a claim line. */
export function columnValuesFor(
  draft: Draft,
  line: DocumentLine,
  source: UnknownRecord,
  overwrites: boolean,
): UnknownRecord {
  const part = draft.model.partOf('claim_line', line);
  const names = part.enteredNames.filter(
    (name) => !NEVER_TAKEN_OVER.includes(name) && part.columns.get(name)?.column_type !== 'attachments',
  );
  // Other records write 0 for an id that they don't have.
  return valuesFor(
    line,
    names.filter((name) => source[name] !== 0),
    source,
    overwrites,
  );
}

/** An amount always travels with its currency. */
export function amountOf(amount: unknown, currency: unknown): UnknownRecord {
  return { receipt_amount: amount ?? null, original_amount: amount ?? null, receipt_currency: currency ?? null };
}
