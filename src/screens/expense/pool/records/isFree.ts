import type { ExpenseRecord } from '@contract/expense';
import { sameId } from '@/common/json';
import { store } from '@/store';

/** Whether the user has a record, and no document but `documentId` uses it. */
export function isFree({ document_id, created_by }: ExpenseRecord, documentId?: number): boolean {
  const { user_id } = store.getState().baseDataReducer.user_data;
  return (!document_id || sameId(document_id, documentId)) && (!created_by || sameId(created_by, user_id));
}
