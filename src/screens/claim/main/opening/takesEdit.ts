import type { DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification } from '@contract/engine';
import { isColumnEnabled } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asNumber, memberOf } from '@/common/json';
import { isHeaderColumnEditable, keepsStoredAttachments } from '../facts/columnRights';
import { getLineBlockByPath, getMiscValidLineTypes } from '../facts/document';
import { SERVER_IDS } from '../facts/identity';
import { isClaimLineCanManualAdd } from '../facts/imports';
import { isLinePath, ORIGINS } from '../facts/merge';
import { isBlockOpen, isClaimChangable } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/** The header's links to other documents and ledgers have no column. */
const LINKS = ['link_header_id', 'link_header', 'link_header_list', 'link_line', '_link_ledger_id'];
const COMMAND = /^(_DE:|__VIRTUAL__\/)/;

/** What makes a line that very one. Its kind follows from its type. */
const LINE_IDENTITY = [...SERVER_IDS, 'header_id', 'document_id', 'internal_type'];

function takesValue(view: ClaimView, column: ColumnDefinition): boolean {
  if (column.column_type === 'attachments' && keepsStoredAttachments(view)) return false;
  return isColumnEnabled(column) && isHeaderColumnEditable(view, column);
}

function takesNewLine(view: ClaimView, path: LinePath, typeId: number | undefined): boolean {
  if (path !== 'claim_line') return isBlockOpen(view, getLineBlockByPath(view, path, typeId));
  const isAdvance = getMiscValidLineTypes(view, 'advance_line').some((id) => id === typeId);
  return isClaimChangable(view) && (isAdvance || isClaimLineCanManualAdd(view));
}

/** Whether a line may be removed, or bound to something else. */
function takesOtherLine(view: ClaimView, path: LinePath, { type_id }: DocumentLine): boolean {
  if (!isClaimChangable(view)) return false;
  return path === 'claim_line' || isBlockOpen(view, getLineBlockByPath(view, path, asNumber(type_id)));
}

/** Whether the screen offers the user this edit, so that the assistant may make it for them. */
export function takesEdit(view: ClaimView, { path, value }: ClaimModification): boolean {
  const [part = '', place, name = ''] = path.split('/');
  // A line's type has a column too, which only shows it.
  const column = ORIGINS.includes(name) ? undefined : findColumn(view.config, path);
  if (column) return takesValue(view, column);
  if (!isLinePath(part) || !place) {
    const isOpen = LINKS.includes(part) || isValidColumnObjectSource(path) || COMMAND.test(path);
    return isOpen && isClaimChangable(view);
  }
  // Time lines follow from the header's dates.
  if (part === 'time_line' || LINE_IDENTITY.includes(name)) return false;
  const lines: readonly DocumentLine[] = view.claim[part] ?? [];
  const line = place === '__LAST__' ? lines.at(-1) : lines[Number(place)];
  if (line) return takesOtherLine(view, part, line);
  return takesNewLine(view, part, asNumber(name === 'type_id' ? value : memberOf(value, 'type_id')));
}
