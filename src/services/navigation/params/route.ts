/** The editors of a document's route. */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { Position } from '@/services/host/location';
import type { Receiver, ReturnTo } from '../declared';
import type { ApproverReason, Refresh, SelectionAnswer } from '../results';

interface SubmitRouteParams {
  Root?: ReturnTo;
  workflow?: Maybe<readonly WorkflowPath[]>;
  position?: Position;
}

/** The node at which the user acts, on the route as the opener holds it. */
interface OwnNodeParams {
  path_id?: Maybe<number>;
  /** Who acts; not the node's user when that is a deputy. */
  user_id?: Maybe<number>;
  workflow?: Maybe<readonly WorkflowPath[]>;
  Root?: ReturnTo;
  /** Where to return to while the user stays an approver of the node. */
  Path?: ReturnTo;
}

interface PickedNode extends Pick<SelectionAnswer, 'application_column_name'> {
  selected_path_id?: number;
  selected_display?: string;
}

declare module '../declared' {
  interface Takes {
    WorkflowEdit: SubmitRouteParams;
    WorkflowMultiLineEdit: SubmitRouteParams;
    WorkflowManager: OwnNodeParams;
    WorkflowApprover: OwnNodeParams & {
      EditType: 'claim_approver' | 'approval_approver' | 'forward' | 'fallback';
      title?: string;
      claim?: ClaimHeader;
      scope?: UnknownRecord;
      header_id?: Maybe<number>;
      header_type_id?: Maybe<number>;
      require_reason?: string;
      fallback_type?: Maybe<string>;
    };
    WorkflowNodePicker: { header_id?: Maybe<number>; header_type_id?: Maybe<number> } & (
      | { application_column_name: 'reminder'; Root?: ReturnTo; /** In hours. */ reminder_time?: Maybe<number> }
      | { application_column_name: 'fallback'; Root?: Receiver<PickedNode>; path_id?: Maybe<number>; selected?: number }
    );
  }

  interface Receives {
    WorkflowEdit: ApproverReason & { user_id?: Id | null };
    WorkflowMultiLineEdit: ApproverReason;
    WorkflowApprover: SelectionAnswer & PickedNode;
    WorkflowManager: Refresh;
  }
}
