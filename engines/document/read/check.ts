/** Finds what keeps a document from being submitted. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentRuleResult } from '@contract/rules';
import { sum } from '../decimal';
import type { DocumentState } from '../Draft';
import type { Scope } from '../formula/compile';
import { holds } from '../formula/functions';
import { placesOf } from '../model/columns';
import type { DocumentModel } from '../model/DocumentModel';
import { LINE_ARRAYS, LINE_PATHS } from '../model/lineArrays';
import { isAdvanceType } from '../model/misc';
import type { Part } from '../model/Part';
import { groupBy, isBlank, isRecord, numberOf, readNumber, textOf } from '../values';

/**
 * The level of a fault that brings none of its own; only the checks of a part may set another.
 */
const BLOCKING = 1;
/** Never drawn among the header's fields, so nobody could fill them in there. */
const UNDRAWN_COLUMNS = ['allocation', 'cost_element_id', 'note_approve', 'note_reject', 'project_json'];

type Fault = Pick<DocumentRuleResult, 'message' | 'column_type'> & {
  level?: number;
  value?: unknown;
  isLocal?: boolean;
};

/** `isLocal`: the phone's own checks find it too, and offer a better way to mend it than "Go to Edit". */
export type Finding = DocumentRuleResult & { isLocal?: boolean };

/** Columns of these types show a record that another field binds. */
const BOUND_BY: Record<string, string | undefined> = {
  receipt: 'expense_id',
  trans_serial: 'serial_id',
  trip_record: 'trip_record_id',
};

/**
 * Gives the value as the required check should see it, with null for what doesn't count as filled
 * in. A bound column counts by the id of its record. A column with a `source` is read from that
 * nested record, and is undefined when there is none. A checkbox counts only when it is 'Y', so a
 * required one has to be ticked.
 */
function valueOf(record: UnknownRecord, column: ColumnDefinition): unknown {
  const idField = BOUND_BY[column.column_type];
  if (idField) return record[idField] || null;
  const holder = column.source ? record[column.source] : record;
  const value = isRecord(holder) ? holder[column.application_column_name] : undefined;
  // Half a period, "start,", is none.
  const isHalf = column.column_type === 'pair_date' && textOf(value).split(',').filter(Boolean).length < 2;
  return isHalf || (column.column_type === 'checkbox' && value !== 'Y') ? null : value;
}

function matches(pattern: string, value: unknown): boolean {
  try {
    // The pattern isn't anchored here: `\d{3}` also accepts "a1234" unless it brings its own ^ and
    // $.
    return new RegExp(pattern).test(textOf(value));
  } catch {
    // A broken pattern is the company's fault, and no reason to hold up a claim.
    return true;
  }
}

/**
 * Gives at most one fault for each column, and none for a column that is disabled, hidden or
 * read-only, since the user couldn't mend it.
 */
function columnFault(model: DocumentModel, record: UnknownRecord, column: ColumnDefinition): Fault | undefined {
  const { application_column_name: name, end_user_column_name: label = name, column_type, validation } = column;
  const isEntered = column.enabled_flag === 'Y' && column.hidden_flag !== 'Y' && column.read_only !== 'Y';
  if (!isEntered || UNDRAWN_COLUMNS.includes(name)) return undefined;
  const value = valueOf(record, column);
  // A blank value ends the check here, so an optional field left empty is never held against its
  // pattern.
  if (isBlank(value)) {
    return column.required_flag === 'Y'
      ? { column_type, message: `${label} ${model.say('required')}`, isLocal: true }
      : undefined;
  }
  // A column with decimal places must hold a readable number, whether or not it has a pattern.
  // This fault isn't marked local, while a failed pattern is.
  const isNoNumber = placesOf(column) !== undefined && readNumber(value) === undefined;
  if (!isNoNumber && (!validation || matches(validation, value))) return undefined;
  return { column_type, message: `${label} ${model.say('invalid')}`, value, isLocal: !isNoNumber };
}

/**
 * Serves the header and every kind of line. The faults come in a fixed order: columns, period,
 * then the checks of the part. Without columns the last two still run.
 */
function recordFaults(model: DocumentModel, part: Part, scope: Scope, columns: ColumnSet | undefined): Fault[] {
  const { record } = scope;
  const faults = Object.values(columns?.hash ?? {}).flatMap((column) => columnFault(model, record, column) ?? []);
  // An end equal to the start passes; only an earlier one is a fault.
  if (record.end_datetime && numberOf(record.end_datetime) < numberOf(record.start_datetime)) {
    faults.push({ message: model.say('endBeforeStart') });
  }
  // A check describes the fault, not the good state: its message is raised when the test holds.
  for (const { test, message, level, column } of part.checks) {
    if (holds(test(scope))) faults.push({ message, level, value: column && record[column] });
  }
  return faults;
}

function claimLineFaults(model: DocumentModel, line: ClaimLine): Fault[] {
  const faults: Fault[] = [];
  if (!model.lineType(line.type_id)) faults.push({ message: model.say('lineType') });
  if (numberOf(line.exchange_rate) <= 0) faults.push({ message: model.say('noRate'), value: line.receipt_currency });
  // A credit note gets its sign from its accumulation type; a negative line would hide part of the total.
  if (numberOf(line.receipt_amount) < 0 && numberOf(line.expenses?.receipt_amount) >= 0) {
    faults.push({ message: model.say('belowZero'), value: line.receipt_amount });
  }
  // A repayment must be in the currency of its advance, any other line in that of its expense.
  // When neither is known there is nothing to compare, and the line passes.
  const owedIn = model.isRepayment(line) ? line['_DE:advanced_currency'] : line.expenses?.receipt_currency;
  if (owedIn && owedIn !== line.receipt_currency) {
    faults.push({
      message: model.say('otherCurrency'),
      value: line.receipt_currency,
      isLocal: !model.isRepayment(line),
    });
  }
  // Compared without signs, so that negative amounts work too: a tax of -13 on -100 passes, and
  // -13 on -10 doesn't.
  if (Math.abs(numberOf(line.tax_amount)) > Math.abs(numberOf(line.receipt_amount))) {
    faults.push({ message: model.say('taxAboveAmount'), value: line.tax_amount });
  }
  return faults;
}

/** Lines that together take more than their expense record, or their advance, holds. The last of them is blamed. */
function overdrafts(model: DocumentModel, lines: readonly DocumentLine[]): Finding[] {
  // With a factor of -1 an amount of 30 counts as -30, so a credit note gives back part of what
  // the other lines take.
  const signed = (record: UnknownRecord) =>
    numberOf(record['receipt_amount']) * model.tables.accumulationFactor(record['accumulation_type_id']);
  // Groups the lines by key, leaving out those whose key is empty, and holds the signed sum of
  // each group against one limit. The limit is read from the last line of the group, so it relies
  // on lines with the same key carrying the same record. Without a limit the group passes.
  function exceeding(
    keyOf: (line: DocumentLine) => unknown,
    limitOf: (line: DocumentLine) => number | undefined,
    fault: Fault,
  ): Finding[] {
    return [...groupBy(lines.filter(keyOf), keyOf).values()].flatMap((group) => {
      const last = group.at(-1) ?? {};
      const limit = limitOf(last);
      const taken = sum(group.map(signed));
      // Over the limit in size, or on the other side of zero. With a limit of 100, both 60 + 50
      // and a sum of -10 are faults; with a limit of -50, a sum of -50 is fine.
      const isOver = limit !== undefined && (Math.abs(taken) > Math.abs(limit) || taken * limit < 0);
      return isOver ? toResult('claim_line', last, { ...fault, value: taken }) : [];
    });
  }
  return [
    ...exceeding(
      (line) => !isAdvanceType(line) && line['expense_id'],
      ({ expenses }) => (isRecord(expenses) ? signed(expenses) : undefined),
      { message: model.say('overAllocated'), isLocal: true },
    ),
    ...exceeding(
      (line) => model.isRepayment(line) && line.link_line_id,
      (line) => readNumber(line['_DE:to_return_amount']),
      { message: model.say('overRepaid') },
    ),
  ];
}

function structureFaults(model: DocumentModel, claim: ClaimHeader): Fault[] {
  const faults: Fault[] = [];
  for (const block of model.blocks) {
    // Only blocks that are required, enabled and visible can be missing lines.
    if (block.required_flag !== 'Y' || block.enabled_flag !== 'Y' || block.hidden_flag === 'Y') continue;
    // A block that no path lists by name is taken to hold claim lines.
    const path = LINE_PATHS.find((candidate) => LINE_ARRAYS[candidate].blocks.includes(block.name)) ?? 'claim_line';
    // Nobody could add the line that is missing there.
    if (path === 'budget_line' && block.read_only === 'Y') continue;
    // Compared by identity, so `blockOf` has to give back the very objects that are in
    // `model.blocks`. A missing array counts as having no line.
    if (!claim[path]?.some((line) => model.blockOf(path, line.type_id) === block)) {
      const isLocal = path === 'custom_line' || path === 'budget_line';
      faults.push({ message: `${block.title ?? model.type.type} ${model.say('linesRequired')}`, isLocal });
    }
  }
  // A link on the header, in its list or on one claim line is enough. Repayments don't count, as
  // their link leads to the advance they pay back.
  const isLinked =
    claim.link_header_id ||
    !isBlank(claim.link_header_list) ||
    claim.claim_line?.some((line) => line.link_header_id && !model.isRepayment(line));
  if (model.type.request_required_flag === 'Y' && !isLinked)
    faults.push({ message: model.say('precedingRequired'), isLocal: true });
  return faults;
}

/**
 * Faults of the header come with an empty line and so have no identifier. `isLocal` is left out
 * altogether unless it is true.
 */
function toResult(type: LinePath | 'claim', line: DocumentLine, fault: Fault): Finding {
  const { message, column_type, level = BLOCKING, value, isLocal } = fault;
  return {
    type,
    identifier: line['_DE:id'],
    column_type,
    level,
    message,
    stringifiedValue: textOf(value),
    ...(isLocal && { isLocal }),
  };
}

/**
 * Header findings come first, then those of the lines in the order of `LINE_PATHS`, then the
 * overdrafts, which need all claim lines at once. Nothing stops at the first fault, so one record
 * can give several findings.
 */
export function checkDocument(model: DocumentModel, { claim, config, sums }: DocumentState): Finding[] {
  const headerFaults = [
    ...recordFaults(model, model.header, { record: claim, claim, sums }, config.columns),
    ...structureFaults(model, claim),
  ];
  const lineResults = LINE_PATHS.flatMap((path) =>
    (claim[path] ?? []).flatMap((line: DocumentLine, index) => {
      // Skipped here rather than filtered out beforehand, because `index` must keep matching the
      // place of the line in `config[path]`.
      if (line.delete_flag === 'Y') return [];
      const faults = [
        ...(path === 'claim_line' ? claimLineFaults(model, line) : []),
        ...recordFaults(
          model,
          model.partOf(path, line),
          { record: line as UnknownRecord, claim, sums },
          config[path]?.[index]?.columns,
        ),
      ];
      return faults.map((fault) => toResult(path, line, fault));
    }),
  );
  return [
    ...headerFaults.map((fault) => toResult('claim', {}, fault)),
    ...lineResults,
    ...overdrafts(model, claim.claim_line ?? []),
  ];
}
