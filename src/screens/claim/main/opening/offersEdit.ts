import type { ClaimModification } from '@contract/engine';
import { isLinePath, valueAt } from '@/common/claim/linePaths';
import { isColumnShown } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { asNumber, memberOf } from '@/common/json';
import { isHeaderColumnEditable, keepsStoredAttachments } from '../facts/columnRights';
import { getLineBlockByPath } from '../facts/document';
import { isClaimLineCanManualAdd } from '../facts/imports';
import { isBlockOpen } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/** A line's type, and the records that it is made from. In a draft the screen lets people choose them, without a column. */
const ORIGINS = ['type_id', 'expense_id', 'serial_id', 'trip_record_id'];

/** Whether the user could make the edit here: in a column that is open to them, or by adding or removing a line. */
export function offersEdit(view: ClaimView, { path, value }: ClaimModification): boolean {
  const [lines = '', place, name = ''] = path.split('/');
  const column = findColumn(view.config, path);
  if (column && !ORIGINS.includes(name)) {
    const isProtected = column.column_type === 'attachments' && keepsStoredAttachments(view);
    return isColumnShown(column) && isHeaderColumnEditable(view, column) && !isProtected;
  }
  if (!isLinePath(lines) || lines === 'time_line' || !place || (name && !ORIGINS.includes(name))) return false;
  const typeId = name === 'type_id' ? value : memberOf(valueAt(view.claim, `${lines}/${place}`) ?? value, 'type_id');
  const block = getLineBlockByPath(view, lines, asNumber(typeId));
  return isBlockOpen(view, block) && (place !== '__NEXT__' || lines !== 'claim_line' || isClaimLineCanManualAdd(view));
}
