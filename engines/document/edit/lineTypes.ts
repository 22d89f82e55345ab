import type { UnknownRecord } from '@contract/base';
import type { ClaimLine, LinePath } from '@contract/claim';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { isAdvanceType } from '../model/misc';
import { idOf, omit } from '../values';
import { identify } from './lineIdentity';

/** They change what a line is worth, or use up a trip, so they may not linger where no column shows them. */
const HIDDEN_EFFECTS = ['accumulation_type_id', 'pay_method_id', 'tax_code_id', 'exchange_rate', 'trip_record_id'];
/** The same goes for these, unless they are facts of the line's expense. */
const EXPENSE_FIELDS = ['receipt_currency', 'tax_amount'];
const REPAYMENT_FIELDS = ['link_header_id', 'link_line_id', '_DE:offset_amount', '_DE:cash_return'];

/** Gives the empty fields of a line that is not in the document their defaults, in place. */
export function withDefaults(draft: Draft, path: LinePath, line: ClaimLine): ClaimLine {
  draft.model.partOf(path, line).fillDefaults(draft.scopeOf(line));
  return line;
}

/**
 * A copy of the claim line with another type, and that type's defaults. What was entered stays, unless the
 * new type would misread it.
 */
export function withType(draft: Draft, line: ClaimLine, typeId: unknown): ClaimLine {
  const { model } = draft;
  const type_id = idOf(typeId) ?? null;
  const lineType = model.lineType(type_id);
  if (type_id && !lineType) {
    throw new DocumentError(`${model.say('lineType')} (${type_id})`);
  }
  const former = model.partOf('claim_line', line).columns;
  const part = model.partOf('claim_line', { type_id });
  const isEnteredByHand = !line.expense_id && !line.link_line_id && !line.serial_id;
  const wasRepayment = model.isRepayment(line) && !isAdvanceType(lineType ?? {});
  function isMisread(name: string): boolean {
    const [was, is] = [former.get(name), part.columns.get(name)];
    if (name.startsWith('standard_')) return true;
    if (part.isFixed(name) && isEnteredByHand) return true;
    if (wasRepayment && REPAYMENT_FIELDS.includes(name)) return true;
    if (!was) return false;
    if (is) return is.column_type !== was.column_type;
    return HIDDEN_EFFECTS.includes(name) || (EXPENSE_FIELDS.includes(name) && !line.expense_id);
  }
  const typed: ClaimLine = { ...(idOf(line.type_id) === idOf(type_id) ? line : omit(line, isMisread)), type_id };
  typed.internal_type = lineType?.internal_type ?? null;
  return withDefaults(draft, 'claim_line', typed);
}

/** A line that is not in the document yet: the given fields, its type's defaults and an id. */
export function newLine(draft: Draft, path: LinePath, fields: UnknownRecord): ClaimLine {
  if (path !== 'claim_line' && !draft.model.blockOf(path, fields['type_id'])) {
    throw new DocumentError(`This document type has no such ${path}`);
  }
  return identify(
    path === 'claim_line' ? withType(draft, fields, fields['type_id']) : withDefaults(draft, path, { ...fields }),
  );
}

/** Appends a new line and gives its position. */
export function appendLine(draft: Draft, path: LinePath, fields: UnknownRecord): number {
  const index = draft.lines(path).length;
  draft.putLine(path, index, newLine(draft, path, fields));
  return index;
}

/** The line was not in the document when the run began. */
export function isNewLine(draft: Draft, line: ClaimLine): boolean {
  return !draft.base.claim.claim_line?.some((known) => known['_DE:id'] === line['_DE:id']);
}
