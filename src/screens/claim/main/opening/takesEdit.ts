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

/** Whether a line of that type may be added or removed, or bound to something else. */
function takesLine(view: ClaimView, path: LinePath, typeId: number | undefined, isNew: boolean): boolean {
  if (path !== 'claim_line') return isBlockOpen(view, getLineBlockByPath(view, path, typeId));
  const isAdvance = getMiscValidLineTypes(view, 'advance_line').some((id) => id === typeId);
  return isClaimChangable(view) && (!isNew || isAdvance || isClaimLineCanManualAdd(view));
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
  const typeId = line ? line.type_id : name === 'type_id' ? value : memberOf(value, 'type_id');
  return takesLine(view, part, asNumber(typeId), !line);
}
