import type { AuditOperationRecord } from '@contract/api/approval';
import type { Flag, Maybe, UnknownRecord } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { RouteReturnParams } from './routeReturn';

/** Route parameters of the inbox, decision, audit and route screens, by screen name. */
export interface ApprovalParams {
  ClaimAiApproval: RouteReturnParams & {
    header_id?: Maybe<number>;
    /** Needed to close the document in spite of warnings. */
    document_id?: Maybe<number>;
    status?: Maybe<string>;
    ViewOnlyFlag?: boolean;
    ApproveFlag?: boolean;
    ApproveHistoryFlag?: boolean;
    /** Opened because the action in `rule_event` met warnings, or blocking results. */
    SubmitWarningFlag?: boolean;
    SubmitExceptionFlag?: boolean;
    rule_event?: string;
    /** Only the results of `validRuleIds` are shown. */
    ruleRoleEnabled?: boolean;
    validRuleIds?: Maybe<readonly number[]>;
    /** Only the results of the line `lineId` in `r_LinePath` are shown. */
    LineFlag?: boolean;
    r_LinePath?: string;
    lineId?: Maybe<number>;
  };
  ApprovalAiNote: RouteReturnParams & {
    rule_id?: Maybe<number>;
    result_id?: number;
    extraInfo?: {
      title?: string;
      input_text?: string;
      attachments?: Attachment[];
      actionTitle?: string;
      placeholder?: string;
      required_flag?: Flag;
    };
    NegativeActionFlag?: boolean;
  };
  ApprovalOperationRecord: RouteReturnParams & { records?: readonly AuditOperationRecord[] };
  WorkflowAddQuery: RouteReturnParams & {
    /** The node on which the question is raised. */
    path_id?: Maybe<number>;
    workflow?: Maybe<readonly WorkflowPath[]>;
    submitUser?: Maybe<number>;
    user_id?: Maybe<number>;
  };
  WorkflowHistory: {
    /** One timeline for each, in this order. */
    sourceIds?: readonly (number | string)[];
    /** By source id: the nodes themselves on a multi-line route, else what `generateWorkflowContentArray` made of them. */
    workflowHash?: Record<string, readonly UnknownRecord[] | undefined>;
  };
}
