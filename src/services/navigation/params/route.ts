/** The editors of a document's route. */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { Position } from '@/services/host/location';
import type { ReturnTo } from '../declared';
import type { ClaimScreenName } from '../names';
import type { ApproverReason } from '../results';

interface SubmitRouteParams {
  Root: ReturnTo;
  workflow?: Maybe<readonly WorkflowPath[]>;
  position?: Position;
}

declare module '../declared' {
  interface Takes {
    WorkflowEdit: SubmitRouteParams;
    WorkflowMultiLineEdit: SubmitRouteParams;
    WorkflowApprover: {
      EditType: 'claim_approver' | 'approval_approver' | 'forward' | 'fallback';
      Root: ReturnTo;
      /** The claim screen that opened the editor. */
      Path?: ClaimScreenName;
      title?: string;
      claim?: ClaimHeader;
      scope?: UnknownRecord;
      workflow?: Maybe<readonly WorkflowPath[]>;
      path_id?: Maybe<number>;
      user_id?: Maybe<number>;
      header_id?: Maybe<number>;
      header_type_id?: Maybe<number>;
      require_reason?: string;
      fallback_type?: Maybe<string>;
    };
    WorkflowNodePicker: {
      Root: ReturnTo;
      application_column_name: 'reminder';
      header_id?: Maybe<number>;
      header_type_id?: number;
      reminder_time?: unknown;
    };
  }

  interface Receives {
    WorkflowEdit: ApproverReason & { user_id?: Id | null };
    WorkflowApprover: ApproverReason;
  }
}
