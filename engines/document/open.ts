/** The three ways in which a document comes into the engine: as it is stored, as a new one, as a copy. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine, LinePath } from '@contract/claim';
import type { DocumentAuthor } from '@contract/documentTypes';
import type { ClaimInitData, ClaimModification } from '@contract/engine';
import { Draft } from './Draft';
import { applyEdit } from './edit/applyEdit';
import { expenseCard, ITEMIZE_COLUMN } from './edit/expenses';
import { appendRecord } from './edit/lineEdits';
import { identify } from './edit/lineIdentity';
import { followDocument } from './edit/links';
import { showPeriods } from './edit/periods';
import { balanceFields, repaidKindOf } from './edit/repayments';
import type { DocumentModel } from './model/DocumentModel';
import { LINE_PATHS, linePathNamed } from './model/lineArrays';
import type { Part } from './model/Part';
import { isDraft } from './model/status';
import { PENDING, type Records } from './Records';
import { isRecord, omit, pickPresent, recordsOf } from './values';

/** A draft that holds the header and no lines yet. */
function startDraft(model: DocumentModel, header: ClaimHeader, records: Records): Draft {
  // Config gets an empty array for every line path, while the claim below gets one only for the
  // paths it uses.
  const noLines = Object.fromEntries(LINE_PATHS.map((path) => [path, []]));
  // A path takes part when the stored header carries it or the document type has a block for it;
  // `claim_line` takes part in any case. The other paths stay absent from the claim instead of
  // turning up as empty arrays.
  const hadLines = LINE_PATHS.filter((path) => path === 'claim_line' || header[path] || model.blockOf(path));
  // The spread makes a new object and empties the arrays in that one only, so `openStored` can
  // still read the stored lines from the header it was given.
  const claim: ClaimHeader = { ...header, ...Object.fromEntries(hadLines.map((path) => [path, []])) };
  claim.internal_type = model.type.internal_type ?? header.internal_type;
  // Only `undefined` is filled in. A stored null stays null, even when `link_ledger_id` has a
  // value.
  if (header._link_ledger_id === undefined && header.link_ledger_id) claim._link_ledger_id = header.link_ledger_id;

  // One zero for each tally of the formulas. The same array goes into the scope that describes the
  // blocks and into the draft, so both start from the same sums.
  const sums = Array.from({ length: model.formulas.tallyCount }, () => 0);
  const config = {
    ...noLines,
    blocks: model.describeBlocks({ record: claim, claim, sums }),
    '_DE:link_header_search_scope': {
      header_type_id: (model.type.preceding_types ?? []).flatMap((it) => (it.link_source ? [] : it.type_id)),
    },
    '_DE:supplier_advance_search_scope': {},
  };
  const draft = new Draft(model, { claim, config, misc: model.misc, sums }, records);
  showPeriods(draft);
  draft.deriveHeader();
  return draft;
}

/** Fetches what an upload leaves out of a claim line. A record that is gone doesn't keep the document shut. */
function restoreRecords(draft: Draft, line: ClaimLine): void {
  // The line is changed in place. The type's `internal_type` wins over the stored one, which stays
  // when the type isn't in the tables. For a read-only document the work ends after these plain
  // fields, and no record is looked up.
  const { model, records } = draft;
  line.internal_type = model.tables.lineType(line.type_id)?.internal_type ?? line.internal_type;
  if (line.expense_id) line['_DE:itemize_amount_column_name'] = ITEMIZE_COLUMN;
  if (model.option.readOnly) return;
  // Only a numeric id other than zero is looked up, and only when the line came without
  // `expenses`; a card that is already there is kept as it was stored.
  if (typeof line.expense_id === 'number' && line.expense_id && !line.expenses) {
    const expense = records.find('expense', line.expense_id);
    if (isRecord(expense)) Object.assign(line, expenseCard(expense));
  }
  // The balance of an advance is refreshed only while the claim is a draft. In any other status
  // the line keeps the balance fields it was stored with.
  if (line.link_line_id && model.isRepayment(line) && isDraft(draft.claim)) {
    // `PENDING` stands in the place of a record and has no fields to read, so it is passed over
    // just like a missing advance, and the stored balance stays.
    const advance = records.find(repaidKindOf(draft, line), line.link_line_id);
    if (advance && advance !== PENDING) Object.assign(line, balanceFields(advance));
  }
}

/**
 * The header is derived first, in `startDraft`, and the lines then go in path by path through
 * `replaceLines`. Paths that the claim leaves out are skipped. Each line is identified and, for
 * claim lines, completed before the draft sees it, so `replaceLines` gets whole lines.
 */
export function openStored(model: DocumentModel, claim: ClaimHeader, records: Records): Draft {
  const draft = startDraft(model, claim, records);
  for (const path of LINE_PATHS.filter((name) => claim[name])) {
    const lines = recordsOf(claim[path]).map((stored) => {
      // Added after the spread, the ids would give every line a shape of its own in V8: four times slower.
      const line = identify({ '_DE:id': undefined, '_DE:index': undefined, ...stored });
      if (path === 'claim_line') restoreRecords(draft, line);
      return line;
    });
    draft.replaceLines(path, lines);
  }
  return draft;
}

/**
 * Turns the ids of a start request into ordinary edits: expenses first, then serials, then the
 * ledger links. With `expense_ids` [5, 6] and `serial_ids` [9] it gives three edits on `__NEXT__`,
 * in that order. A missing list counts as empty, and a ledger id of zero or null gives no edit.
 */
function editsOf({ expense_ids = [], serial_ids = [], linking_ledger_id, _link_ledger_id }: ClaimInitData) {
  const edits: ClaimModification[] = [
    ...expense_ids.map((value) => ({ path: 'claim_line/__NEXT__/expense_id', value })),
    ...serial_ids.map((value) => ({ path: 'claim_line/__NEXT__/serial_id', value })),
  ];
  if (linking_ledger_id) edits.push({ path: '__VIRTUAL__/__LINK_LEDGER_HEADER__', value: linking_ledger_id });
  if (_link_ledger_id) edits.push({ path: '_link_ledger_id', value: _link_ledger_id });
  return edits;
}

/**
 * Builds the document in layers, each laid over the one before: the author's fields, the defaults
 * of the type, the preceding document, the given header values, the given lines, and last the
 * edits for single ids. Moving a layer changes which value wins where two of them set the same
 * field.
 */
export function openNew(
  model: DocumentModel,
  init: ClaimInitData,
  author: DocumentAuthor | undefined,
  records: Records,
): Draft {
  // Without an author these are undefined, and so are the header fields taken from them.
  const { user_id, department_id, branch_id } = author ?? {};
  const header: ClaimHeader = {
    header_type_id: model.type.type_id,
    status: 'incomplete',
    created_by: user_id,
    submit_user: user_id,
    submit_department: department_id,
    charge_user: user_id,
    charge_department: department_id,
    branch_id,
  };
  const draft = startDraft(model, header, records);
  model.header.fillDefaults(draft.scopeOf(draft.claim));
  // Derived a second time, because `startDraft` did it before the defaults were filled in.
  draft.deriveHeader();
  // Set again as an edit, so that a default period gets its time lines.
  if (draft.claim.start_datetime) applyEdit(draft, { path: 'start_datetime', value: draft.claim.start_datetime });
  if (init.linking_header_id) followDocument(draft, init.linking_header_id);

  // Line arrays are left to the loop further down. `header_type_id` is skipped because the model
  // has already fixed it, and the engine's own `_DE:` fields are not taken from outside.
  const given = init.init_claim ?? {};
  for (const [path, value] of Object.entries(given)) {
    if (!linePathNamed(path) && path !== 'header_type_id' && !path.startsWith('_DE:'))
      applyEdit(draft, { path, value });
  }
  // Goes by the order of `LINE_PATHS`, not by the order of the keys in `init_claim`. The lines are
  // appended one at a time, after the header values are in place.
  for (const path of LINE_PATHS) {
    const lines = recordsOf(given[path]);
    // Given time lines take the place of those that the period has brought.
    if (path === 'time_line' && lines.length > 0) draft.replaceLines(path, []);
    for (const line of lines) appendRecord(draft, path, line);
  }
  for (const edit of editsOf(init)) applyEdit(draft, edit);
  return draft;
}

/**
 * These two lists are copied whenever the record has them, even if the column isn't among the
 * entered names or is of an uncopied type.
 */
const COPIED_HEADER_FIELDS = ['start_datetime', 'end_datetime', 'project_json', 'goods_transport_detail'];
const COPIED_LINE_FIELDS = ['type_id', 'line_date', 'receipt_amount', 'receipt_currency'];
/** Evidence and bindings, which can serve one document only. */
const UNCOPIED_TYPES = [
  'attachments',
  'receipt',
  'trans_serial',
  'trip_record',
  'ledger',
  'status',
  'invoicing_status',
];
/**
 * Excluded by field name, and after the picking, so this list beats both the entered names and the
 * fields that are otherwise copied in any case.
 */
const UNCOPIED_FIELDS = ['document_num', 'submit_date', 'first_submit_date', 'submit_user', 'exchange_rate'];

/**
 * Starts from the names that the part counts as entered, drops the fixed ones and those of an
 * uncopied column type, and adds `always`. A name without a column counts as type '' and so passes
 * the type filter.
 */
function copiedValues(part: Part, record: UnknownRecord, always: string[]): UnknownRecord {
  const entered = part.enteredNames.filter(
    (name) => !part.isFixed(name) && !UNCOPIED_TYPES.includes(part.columns.get(name)?.column_type ?? ''),
  );
  return omit(pickPresent(record, [...always, ...entered]), (name) => UNCOPIED_FIELDS.includes(name));
}

/** What people entered in a document, as the start of a new one: no ids, route, links, expenses, credit notes or repayments. */
export function copyInitData(model: DocumentModel, claim: ClaimHeader): ClaimInitData {
  // Only a line with both an expense and a negative factor counts here. A line with a negative
  // factor but no expense is still copied.
  const isCreditNote = (line: UnknownRecord) =>
    line['expense_id'] && model.tables.accumulationFactor(line['accumulation_type_id']) < 0;
  // A claim line needs a type that the model still knows, and a line of another array needs a
  // block that would hold it; without these the line is dropped from the copy.
  const isCopied = (path: LinePath, line: UnknownRecord) =>
    path === 'claim_line'
      ? model.lineType(line['type_id']) && !model.isRepayment(line) && !isCreditNote(line)
      : model.blockOf(path, line['type_id']);
  // The result has the shape of `init_claim` in `openNew`. Every line path is set, with an empty
  // array where nothing could be copied.
  const init_claim: ClaimHeader = copiedValues(model.header, claim, COPIED_HEADER_FIELDS);
  for (const path of LINE_PATHS) {
    init_claim[path] = recordsOf(claim[path])
      .filter((line) => isCopied(path, line))
      .map((line) => copiedValues(model.partOf(path, line), line, COPIED_LINE_FIELDS));
  }
  return { init_claim };
}
