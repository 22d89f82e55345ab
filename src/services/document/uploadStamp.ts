/** What tells the server who sent an upload, from where and when. */
import { Platform } from 'react-native';
import type { Id } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { SubmitApproverSequence } from '@contract/workflow';
import { store } from '@/store';
import { version } from '../engine';
import type { Position } from '../host/location';

export type UploadAction =
  'save' | 'pre_submit' | 'submit' | 'submit_ignore_warning' | 'submit_with_approver' | 'modify';

export interface UploadOrigin {
  /** The launch value "version_info". */
  versionInfo: string;
  /** The document that this one was copied from. */
  sourceDocument?: Id;
}

export const clientVersion = (versionInfo: string) => `${Platform.OS}--${versionInfo}--DE-${version()}`;

export function generateTransactionId({ versionInfo, sourceDocument }: UploadOrigin, action: UploadAction): string {
  const userId = store.getState().baseDataReducer.user_data.user_id ?? 0;
  const parts = [clientVersion(versionInfo), `uid-${userId}-${action}`, Date.now()];
  return [...parts, ...(sourceDocument ? [`source-${sourceDocument}`] : [])].join('--');
}

export function stampUpload(origin: UploadOrigin, action: UploadAction, position?: Position) {
  return {
    transaction_id: generateTransactionId(origin, action),
    timestamp: Date.now(),
    client_id: Platform.OS === 'ios' ? 'ios-client' : 'android-client',
    ...position,
  };
}

/** Submits the claim that the server holds after its check: the warnings are accepted, and the approvers named. */
export function readApproverSubmitBody(
  { document_id, header_id }: ClaimHeader,
  submit_approver_list: readonly SubmitApproverSequence[],
  { transaction_id, ...sender }: ReturnType<typeof stampUpload>,
) {
  return {
    status: 'submitted',
    document_id,
    header_id,
    transaction_id,
    submit_approver_list,
    ignore_warning: 'Y',
    ...sender,
  };
}
