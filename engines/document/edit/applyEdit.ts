/** The grammar of edit paths. */
import type { LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { linePathNamed } from '../model/lineArrays';
import { isBlank, isRecord, recordsOf } from '../values';
import { apportionEvenly, calculateTransferredTax } from './allocation';
import { amountsToRatios, ratiosToAmounts } from './budget';
import { readInput } from './input';
import { linkLedgers, setChangedLedger } from './ledgers';
import { appendRecord, deleteLine, setLineField } from './lineEdits';
import { identify } from './lineIdentity';
import { addLinkedHeader, addLinkedLines, removeLinkedHeader, setLinkedHeader, setLinkedHeaderId } from './links';
import { setHeaderValue } from './periods';

/** The paths that mean more than "set this header field". */
const COMMANDS = new Map<string, (draft: Draft, value: unknown) => void>([
  ['link_header_id', setLinkedHeaderId],
  ['link_header', setLinkedHeader],
  ['link_header_list/__NEXT__', addLinkedHeader],
  ['link_line/__NEXT__', addLinkedLines],
  ['_link_ledger_id', setChangedLedger],
  ['_DE:calculate_trans_tax_amounts', calculateTransferredTax],
  ['_DE:budget_line_ratio_to_amount', ratiosToAmounts],
  ['_DE:budget_line_amount_to_ratio', amountsToRatios],
  ['__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__', apportionEvenly],
  ['__VIRTUAL__/__LINK_LEDGER_HEADER__', linkLedgers],
]);

const POSITION = /^\d+$/;

const unknownPath = (path: string) => new DocumentError(`"${path}" is no path of this document`);

/**
 * For three lines __NEXT__ is 3 and __LAST__ is 2; for none, __LAST__ is -1. A number is not held
 * against the length.
 */
function indexOf(segment: string, length: number): number | undefined {
  if (segment === '__NEXT__') return length;
  if (segment === '__LAST__') return length - 1;
  return POSITION.test(segment) ? Number(segment) : undefined;
}

function editLines(draft: Draft, lines: LinePath, segments: string[], { path, value }: ClaimModification): void {
  const [, place, field] = segments;
  if (place === undefined) {
    return draft.replaceLines(
      lines,
      recordsOf(value).map((line) => identify({ ...line })),
    );
  }
  const { length } = draft.lines(lines);
  const index = indexOf(place, length);
  // An empty field, as in claim_line/0/, is refused here rather than taken as no field, which with
  // a blank value would delete the line.
  if (index === undefined || segments.length > 3 || field === '') throw unknownPath(path);
  // A field may be set past the end, which starts a line, but not at -1. Deleting has no such
  // check here. A whole record can be appended but cannot replace a line that exists.
  if (field !== undefined) {
    if (index < 0) throw unknownPath(path);
    setLineField(draft, lines, index, field, value);
  } else if (isBlank(value)) deleteLine(draft, lines, index);
  else if (isRecord(value) && index >= length) appendRecord(draft, lines, value);
  else throw unknownPath(path);
}

function editHeader(draft: Draft, segments: string[], { path, value }: ClaimModification): void {
  const [name = '', position = ''] = segments;
  // A blank value removes a linked header by its position. Any other value falls through to the
  // refusal of longer paths below.
  if (name === 'link_header_list' && segments.length === 2 && POSITION.test(position) && isBlank(value)) {
    return removeLinkedHeader(draft, Number(position));
  }
  if (segments.length > 1 || name === '' || name.startsWith('_DE:')) throw unknownPath(path);
  // Sending the type that the document already has is no error.
  if (name === 'header_type_id' && value !== draft.claim.header_type_id) {
    throw new DocumentError('A document keeps its type');
  }
  setHeaderValue(draft, name, readInput(draft.model.header, name, value, draft.model.say));
}

/**
 * Line arrays are tried first, then commands by their whole path, so link_header_list/__NEXT__ is
 * caught before editHeader, which would refuse it for having two segments.
 */
export function applyEdit(draft: Draft, edit: ClaimModification): void {
  const segments = edit.path.split('/');
  const lines = linePathNamed(segments[0]);
  // Line edits return before the deriveHeader below, so code that needs a header amount after them
  // has to derive it first, as budgetBasis does.
  if (lines) return editLines(draft, lines, segments, edit);
  const command = COMMANDS.get(edit.path);
  if (command) command(draft, edit.value);
  else editHeader(draft, segments, edit);
  draft.deriveHeader();
}
