/** Links to preceding documents, and the values that are taken over from them. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { PrecedingTypeDefinition } from '@contract/documentTypes';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { idOf, isBlank, isRecord, recordsOf } from '../values';
import { appendLine, isNewLine } from './lineTypes';
import { setHeaderValue } from './periods';
import { withAdvance } from './repayments';
import { amountOf, columnValuesFor, valuesFor } from './takeOver';

/**
 * Doubles as the check that a document may be linked at all: a type that the configuration doesn't
 * list throws.
 */
function precedingTypeOf(draft: Draft, document: ClaimHeader): PrecedingTypeDefinition {
  const preceding = draft.model.type.preceding_types?.find(({ type_id }) => type_id === document.header_type_id);
  if (!preceding) throw new DocumentError(`Documents of type ${document.header_type_id} cannot be linked`);
  return preceding;
}

/** A document that comes with an edit, so that later edits of the run find it by its id. */
function handedOver(draft: Draft, value: unknown): ClaimHeader {
  const id = isRecord(value) && idOf(value['header_id']);
  if (!id) throw new DocumentError('A linked document needs its header_id');
  // From here on `draft.require` can find the document by its id without a fetch.
  draft.records.provide('claim', id, value);
  return value;
}

/**
 * Without `overwrites` the option decides, and anything but true fills only empty fields.
 */
function takeOverHeader(draft: Draft, document: ClaimHeader, overwrites = draft.model.option.linkOverride): void {
  const names = precedingTypeOf(draft, document).header_columns ?? [];
  const values = valuesFor(draft.claim, names, document, overwrites === true);
  for (const [name, value] of Object.entries(values)) setHeaderValue(draft, name, value);
}

function remember(draft: Draft, list: 'link_line' | 'link_header_array', document: ClaimHeader): void {
  const known = recordsOf(draft.claim[list]);
  // Documents are compared by `header_id`, so a second copy of a listed document is ignored and
  // the first one stays.
  if (!known.some(({ header_id }) => header_id === document.header_id)) draft.claim[list] = [...known, document];
}

export function setLinkedHeaderId(draft: Draft, value: unknown): void {
  const id = idOf(value);
  // Setting the same id again does nothing once the document is there. With only the id present,
  // the document is still looked up.
  if (id && id === draft.claim.link_header_id && draft.claim.link_header) return;
  setLinkedHeader(draft, id ? draft.require('claim', id) : null);
}

export function setLinkedHeader(draft: Draft, value: unknown): void {
  const document = isBlank(value) ? null : handedOver(draft, value);
  draft.claim.link_header = document;
  // The id is read from the document, so both fields always change together. Clearing the link
  // leaves the values that were taken over earlier.
  draft.claim.link_header_id = document?.header_id ?? null;
  if (document) takeOverHeader(draft, document);
}

const linkedHeaderIds = ({ claim }: Draft): unknown[] =>
  Array.isArray(claim.link_header_list) ? claim.link_header_list : [];

export function addLinkedHeader(draft: Draft, value: unknown): void {
  const id = idOf(value);
  if (!id) throw new DocumentError('A linked document needs its header_id');
  const document = draft.require('claim', id);
  // The duplicate check comes before the takeover, so adding a header again doesn't touch the
  // header fields.
  if (!document || linkedHeaderIds(draft).includes(id)) return;
  draft.claim.link_header_list = [...linkedHeaderIds(draft), id];
  remember(draft, 'link_header_array', document);
  takeOverHeader(draft, document);
}

export function removeLinkedHeader(draft: Draft, index: number): void {
  // Removal goes by position, and a position behind the end removes nothing.
  const kept = linkedHeaderIds(draft).filter((_, position) => position !== index);
  draft.claim.link_header_list = kept;
  // The documents are matched by id and not by position, so this list needn't run parallel to the
  // ids.
  draft.claim.link_header_array = recordsOf(draft.claim.link_header_array).filter((it) =>
    kept.includes(it['header_id']),
  );
}

/** One new claim line for each line of the document that may be linked and isn't yet. */
export function addLinkedLines(draft: Draft, value: unknown): void {
  const document = handedOver(draft, value);
  const { line_type_ids } = precedingTypeOf(draft, document);
  const { validNormalType = [] } = draft.model.misc;
  // A type must be a valid normal type, and also be named in `line_type_ids` if that list exists.
  // A missing list admits them all, an empty one none.
  const linkable = (document.claim_line ?? []).filter(
    ({ type_id }) => type_id && validNormalType.includes(type_id) && (line_type_ids?.includes(type_id) ?? true),
  );
  // Returns before the takeover, so a document without linkable lines leaves the header as it was.
  // One whose lines are all linked already passes on without this message.
  if (linkable.length === 0) return draft.report(`${document.document_num}: ${draft.model.say('nothingToLink')}`);
  takeOverHeader(draft, document);
  // Collected before the loop. If document 400 comes twice, the set holds 401 the second time and
  // the loop has nothing to append.
  const linked = new Set(draft.lines('claim_line').map((line) => line.link_line_id));
  for (const { type_id, line_id } of linkable.filter((line) => !linked.has(line.line_id))) {
    // The line needs its `link_header_id` from the start, because `withLinkedLine` looks the
    // document up by it.
    const index = appendLine(draft, 'claim_line', { type_id, link_header_id: document.header_id });
    draft.putLine('claim_line', index, withLinkedLine(draft, draft.lines('claim_line')[index] ?? {}, line_id));
  }
}

function takenFromLine(draft: Draft, line: ClaimLine, source: ClaimLine): UnknownRecord {
  // What a new line holds may be mere defaults, so the source goes before it. A line from an
  // earlier run keeps its values unless the override is on.
  const overwrites = draft.model.option.linkOverride === true || isNewLine(draft, line);
  // A line with an expense gets its amount from there and never from the source. Otherwise an
  // entered 3 on an older line stays, and an empty amount is filled.
  const takesAmount = !line.expense_id && (overwrites || isBlank(line.receipt_amount));
  return {
    ...columnValuesFor(draft, line, source, overwrites && !line.expense_id),
    ...(takesAmount && amountOf(source.receipt_amount, source.receipt_currency)),
  };
}

/** The line linked to a line of the document that its `link_header_id` names. */
export function withLinkedLine(draft: Draft, line: ClaimLine, value: unknown): ClaimLine {
  const lineId = idOf(value);
  const linked = { ...line, link_line_id: lineId ?? null };
  // Clearing the id only unlinks the line; the values taken over stay on it.
  if (!lineId) return linked;
  // Repayments branch off before the header check, since their line id refers to an advance.
  if (draft.model.isRepayment(line)) return withAdvance(draft, linked, lineId);
  if (!line.link_header_id) throw new DocumentError('A linked line needs its link_header_id first');
  const document = draft.require('claim', line.link_header_id);
  // If the document can't be had, the line keeps the new id but takes no values and lists no
  // document.
  if (!document) return linked;
  const source = document.claim_line?.find((candidate) => candidate.line_id === lineId);
  if (!source) throw new DocumentError(`${draft.model.say('recordGone')} (line ${lineId})`);
  remember(draft, 'link_line', document);
  // The taken values are spread last, so they replace those of the line. What may be taken was
  // decided on the line as it was before the link.
  return { ...linked, ...takenFromLine(draft, line, source) };
}

/** `link_line` lists a document for as long as a line links it. */
export function forgetUnlinkedDocument(draft: Draft, headerId: unknown): void {
  if (!headerId || !draft.claim.link_line) return;
  // Callers change or remove the line first; otherwise it would still count here and keep its own
  // document listed.
  if (draft.lines('claim_line').some((line) => line.link_header_id === headerId)) return;
  draft.claim.link_line = recordsOf(draft.claim.link_line).filter((document) => document['header_id'] !== headerId);
}

/** Starts a new document from its preceding one, whose values count for more than the defaults. */
export function followDocument(draft: Draft, headerId: number): void {
  const document = draft.require('claim', headerId);
  if (!document) return;
  // The draft may already hold defaults, so this takeover overwrites whatever the option says. The
  // one inside the branch below follows the option again.
  takeOverHeader(draft, document, true);
  const { link_type } = precedingTypeOf(draft, document);
  // The configured type decides the form of the link: L brings claim lines, MH an entry in the
  // list of headers, and any other value the single linked header.
  if (link_type === 'L') addLinkedLines(draft, document);
  else if (link_type === 'MH') addLinkedHeader(draft, headerId);
  else setLinkedHeader(draft, document);
}
