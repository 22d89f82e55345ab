import type { ClaimModification } from '@contract/engine';
import { claimChangable, getModifyingFlag } from '@/common/claim/status';
import { isColumnChangable } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import type { OpenDocument } from '@/services/document/openDocument';
import { store } from '@/store';

/** The owner may change a draft or a claim that was sent back; an approver only the columns that are open to them. */
export function mayChange(document: OpenDocument, modifications: readonly ClaimModification[]): boolean {
  const { claim, config = {}, isEditable } = document;
  if (!isEditable) return false;
  const { user_id } = store.getState().baseDataReducer.user_data;
  if (claimChangable(claim.status) || getModifyingFlag(claim.status, claim.workflow, user_id, claim.path_status))
    return true;
  return modifications.every(({ path }) => {
    const column = findColumn(config, path);
    return column !== undefined && isColumnChangable(column);
  });
}
