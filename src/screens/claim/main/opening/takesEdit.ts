/*
 * Judges one path and value against the claim and its configuration, and changes neither. An edit
 * that has a column is settled by the rights to that column, with an extra check for attachments
 * that must be kept. An edit without one must set nothing but names that are open without a
 * column; then the claim as a whole decides for the header, and the type of the line for a line.
 */
import type { Attachment, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification } from '@contract/engine';
import { BACKING, isLinePath, valueAt } from '@/common/claim/linePaths';
import { isColumnEnabled } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asNumber, asRecord, asRecords, sameId, sameValue } from '@/common/json';
import { isHeaderColumnEditable, keepsStoredAttachments } from '../facts/columnRights';
import { getLineBlockByPath, getMiscValidLineTypes } from '../facts/document';
import { isClaimLineCanManualAdd } from '../facts/imports';
import { isBlockOpen, isClaimChangable } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/** What ties a document or a line to others has no column or, like a line's type, one that only shows it. */
const LINKS = ['link_header_id', 'link_header', 'link_header_list', 'link_line', '_link_ledger_id'];
const TIES = ['type_id', ...BACKING, 'line_date', ...LINKS, 'expenses', 'receipts', 'item_index'];

/**
 * The pattern takes whatever begins with `_DE:`, such as `_DE:id`, but `__VIRTUAL__` only as the
 * whole name.
 */
const isOpenWithoutColumn = (name: string) =>
  TIES.includes(name) || isValidColumnObjectSource(name) || /^(_DE:|__VIRTUAL__$)/.test(name);

/**
 * Files without an id are not stored yet and may go. Each stored one must turn up again with the
 * same id, address and type, in any position; with nothing stored the answer is yes.
 */
function keepsStored(before: unknown, after: unknown): boolean {
  const stored = asRecords<Attachment>(before).filter(({ attachment_id }) => attachment_id);
  const given = asRecords<Attachment>(after);
  return stored.every((file) =>
    given.some(
      (other) =>
        sameId(file.attachment_id, other.attachment_id) &&
        file.attachment_url === other.attachment_url &&
        sameValue(file.attachment_type_id, other.attachment_type_id),
    ),
  );
}

function takesValue(view: ClaimView, column: ColumnDefinition, { path, value }: ClaimModification): boolean {
  const isProtected = column.column_type === 'attachments' && keepsStoredAttachments(view);
  if (isProtected && !keepsStored(valueAt(view.claim, path), value)) return false;
  return isColumnEnabled(column) && isHeaderColumnEditable(view, column);
}

/** Whether a line of that type may be added or removed, or bound to something else. */
function takesLine(view: ClaimView, path: LinePath, typeId: number | undefined, isNew: boolean): boolean {
  if (path !== 'claim_line') return isBlockOpen(view, getLineBlockByPath(view, path, typeId));
  // A new advance line is let in even where claim lines cannot be added by hand. For a line that
  // exists, a changeable claim is enough.
  const isAdvance = getMiscValidLineTypes(view, 'advance_line').some((id) => id === typeId);
  return isClaimChangable(view) && (!isNew || isAdvance || isClaimLineCanManualAdd(view));
}

/** Whether the screen offers the user this edit, so that the assistant may make it for them. */
export function takesEdit(view: ClaimView, edit: ClaimModification): boolean {
  const { path, value } = edit;
  const [part = '', place, name] = path.split('/');
  // A line's type may have a read-only column, which would refuse each change of type. Without the
  // column it is judged as a tie, by `takesLine`.
  const column = name === 'type_id' ? undefined : findColumn(view.config, path);
  if (column) return takesValue(view, column, edit);
  // A whole list, such as `claim_line` without a place, ends here too and is refused, as its name
  // is not among the open ones.
  if (!isLinePath(part) || !place) return isOpenWithoutColumn(part) && isClaimChangable(view);

  // A single field is judged like an object with one member. Removing a line gives null, which
  // leaves no fields to object to, so `takesLine` alone decides.
  const fields = name ? { [name]: value } : asRecord(value);
  // Time lines follow from the header's dates.
  if (part === 'time_line' || !Object.keys(fields).every(isOpenWithoutColumn)) return false;
  const line = valueAt(view.claim, `${part}/${place}`) as DocumentLine | undefined;
  // The type being set goes before the one the line has: turning a line of type 51 into 52 is
  // judged by the block for 52.
  return takesLine(view, part, asNumber(fields['type_id'] ?? line?.type_id), !line);
}
