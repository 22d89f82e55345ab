import type { DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { isColumnEnabled } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asNumber, asRecord } from '@/common/json';
import { isHeaderColumnEditable, keepsStoredAttachments } from '../facts/columnRights';
import { getLineBlockByPath, getMiscValidLineTypes } from '../facts/document';
import { isClaimLineCanManualAdd } from '../facts/imports';
import { ORIGINS } from '../facts/merge';
import { isBlockOpen, isClaimChangable } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/** The header's links to other documents and ledgers have no column. */
const LINKS = ['link_header_id', 'link_header', 'link_header_list', 'link_line', '_link_ledger_id'];
const COMMAND = /^(_DE:|__VIRTUAL__\/)/;

/** What a line is made from has no column either, or, like its type, one that only shows it. */
const BINDINGS = [...ORIGINS, 'link_header_id', 'item_index'];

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
  const column = name === 'type_id' ? undefined : findColumn(view.config, path);
  if (column) return takesValue(view, column);
  if (!isLinePath(part) || !place) {
    const isOpen = LINKS.includes(part) || isValidColumnObjectSource(path) || COMMAND.test(path);
    return isOpen && isClaimChangable(view);
  }
  // Time lines follow from the header's dates. Only field by field can a line's columns tell what it takes.
  const isOpen = name ? BINDINGS.includes(name) || COMMAND.test(name) : Object.keys(asRecord(value)).length === 0;
  if (part === 'time_line' || !isOpen) return false;
  const lines: readonly DocumentLine[] = view.claim[part] ?? [];
  const line = place === '__LAST__' ? lines.at(-1) : lines[Number(place)];
  return takesLine(view, part, asNumber(name === 'type_id' ? value : line?.type_id), !line);
}
