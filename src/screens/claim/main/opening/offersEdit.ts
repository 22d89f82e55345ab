import type { ClaimModification } from '@contract/engine';
import { isLinePath, LINE_ORIGINS, valueAt } from '@/common/claim/linePaths';
import { isColumnShown } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { asNumber, memberOf } from '@/common/json';
import { isHeaderColumnEditable, keepsStoredAttachments } from '../facts/columnRights';
import { getLineBlockByPath } from '../facts/document';
import { isClaimLineCanManualAdd } from '../facts/imports';
import { isBlockOpen } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/**
 * Whether the user could make the edit here: in a column that is open to them, or by adding or removing a line. In a draft
 * the screen lets people choose a line's type and records without a column.
 */
export function offersEdit(view: ClaimView, { path, value }: ClaimModification): boolean {
  const [lines = '', place, name = ''] = path.split('/');
  const column = findColumn(view.config, path);
  if (column && !LINE_ORIGINS.includes(name)) {
    const isProtected = column.column_type === 'attachments' && keepsStoredAttachments(view);
    return isColumnShown(column) && isHeaderColumnEditable(view, column) && !isProtected;
  }
  if (!isLinePath(lines) || lines === 'time_line' || !place || (name && !LINE_ORIGINS.includes(name))) return false;
  const typeId = name === 'type_id' ? value : memberOf(valueAt(view.claim, `${lines}/${place}`) ?? value, 'type_id');
  const block = getLineBlockByPath(view, lines, asNumber(typeId));
  return isBlockOpen(view, block) && (place !== '__NEXT__' || lines !== 'claim_line' || isClaimLineCanManualAdd(view));
}
