import type { UnknownRecord } from '@contract/base';
import type { ClaimLine, DocumentLine, LinePath } from '@contract/claim';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { isBlank, isRecord, numberOf, omit } from '../values';
import { trySplitByItems } from './allocation';
import { completedFromExpense, refreshExpense, withExpense, withSerial, withTrip } from './expenses';
import { readInput, readInputs } from './input';
import { isOwnField } from './lineIdentity';
import { appendLine, newLine, withType } from './lineTypes';
import { forgetUnlinkedDocument, withLinkedLine } from './links';

type LineEdit = (draft: Draft, line: ClaimLine, value: unknown) => DocumentLine;

/** The amount claimed follows the amount spent until the user sets it apart, and never exceeds it. */
const withOriginalAmount: LineEdit = (_draft, line, original) => {
  const isInStep = isBlank(line.receipt_amount) || line.receipt_amount === line.original_amount;
  const follows = original !== null && (isInStep || numberOf(line.receipt_amount) > numberOf(original));
  return { ...line, original_amount: original, receipt_amount: follows ? original : line.receipt_amount };
};

const withReceiptAmount: LineEdit = (draft, line, entered) => {
  // The allocation input hands back an empty text for a share of 0.
  const amount = entered ?? (line.expense_id ? 0 : null);
  const edited: DocumentLine = { ...line, receipt_amount: amount };
  const showsOriginal = draft.model.partOf('claim_line', line).columns.has('original_amount');
  if (!showsOriginal) {
    if (!isBlank(line.original_amount)) edited['original_amount'] = amount;
  } else if (isBlank(line.original_amount) || (line.expense_id && numberOf(amount) > numberOf(line.original_amount))) {
    edited['original_amount'] = amount;
  }
  return edited;
};

/** The fields of a claim line whose edit reaches further than the field. */
const CLAIM_LINE_EDITS = new Map<string, LineEdit>([
  ['type_id', (draft, line, id) => completedFromExpense(draft, withType(draft, line, id))],
  ['expense_id', withExpense],
  ['serial_id', withSerial],
  ['trip_record_id', withTrip],
  ['link_line_id', withLinkedLine],
  ['original_amount', withOriginalAmount],
  ['receipt_amount', withReceiptAmount],
]);

/** Fields whose edit fetches a record, and the field in which the line then carries it. */
const CARRIED_RECORDS = { expense_id: 'expenses', serial_id: 'trans_serial', trip_record_id: 'trip_record_vo' };

function edited(draft: Draft, path: LinePath, line: DocumentLine, name: string, value: unknown): DocumentLine {
  const edit = path === 'claim_line' ? CLAIM_LINE_EDITS.get(name) : undefined;
  if (edit) return edit(draft, line, value);
  if (name === 'type_id' && path === 'custom_line') return newLine(draft, path, { ...line, type_id: value });
  const copy = { ...line };
  copy[name] = value;
  return copy;
}

/** Sets one field of the line at `index`; behind the last line, of a new one. */
export function setLineField(draft: Draft, path: LinePath, index: number, name: string, input: unknown): void {
  if (name === '_DE:try_auto_split') return trySplitByItems(draft, index);
  if (name.startsWith('_DE:') && name !== '_DE:id') throw new DocumentError(`There is no line command "${name}"`);
  if (name === 'expenses' && !isRecord(input)) return setLineField(draft, path, index, 'expense_id', null);

  const known = draft.lines(path)[index];
  const position = known ? index : draft.lines(path).length;
  const value = readInput(draft.model.partOf(path, known ?? {}), name, input, draft.model.say);
  const line = known ?? newLine(draft, path, name === 'type_id' ? { type_id: value } : {});

  // An id that a caller makes up is only a way to ask for a line: two may be made in one millisecond.
  if (name === '_DE:id' || name === 'expenses') {
    if (!known) draft.putLine(path, position, line);
    if (isRecord(input)) refreshExpense(draft, position, input);
    return;
  }
  if (known && known[name] === value && !(name in CARRIED_RECORDS)) return;
  const next = edited(draft, path, line, name, value);
  draft.putLine(path, position, next);
  if (name === 'link_header_id') forgetUnlinkedDocument(draft, line.link_header_id);
  if (name === 'receipt_currency' && next['exchange_rate'] === null)
    draft.report(`${draft.model.say('noRate')}: ${value}`);
}

/** Appends a copy of a whole line. What made the original that very line stays behind. */
export function appendRecord(draft: Draft, path: LinePath, record: UnknownRecord): void {
  const fields = readInputs(draft.model.partOf(path, record), omit(record, isOwnField), draft.model.say);
  const index = appendLine(draft, path, fields);
  if (path !== 'claim_line') return;
  for (const [idField, carried] of Object.entries(CARRIED_RECORDS)) {
    if (!fields[idField] || fields[carried]) continue;
    setLineField(draft, path, index, idField, fields[idField]);
    // What the caller has set goes before what the record brings along.
    draft.patchLine(path, index, fields);
  }
}

export function deleteLine(draft: Draft, path: LinePath, index: number): void {
  const line = draft.lines(path)[index];
  draft.removeLine(path, index);
  forgetUnlinkedDocument(draft, line?.link_header_id);
}
