import type { ApprovalDecision } from '@contract/api/approval';
import type { WorkflowStatus } from '@contract/workflow';
import type { SortConfigSection } from '../../preferences';
import type { RuleResult } from '@contract/rules';
import type { AuditOperationRecord } from '@contract/api/approval';
import type { Flag, Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { TimelineRow } from '@/common/workflow/timeline';
import type { RouteReturnParams } from './routeReturn';

/** What an opener has prepared for one comment. */
export interface ApprovalNoteInfo {
  title?: Maybe<string>;
  /** Of both submit buttons; "Submit" when missing. */
  actionTitle?: string;
  /** The comment to start with. */
  input_text?: Maybe<string>;
  placeholder?: Maybe<string>;
  /** "Y": no decision without a comment. */
  required_flag?: Maybe<string>;
  /** The label of the box that closes the node's open queries. Without it there is no box. */
  check_box_info?: Maybe<string>;
  description?: Maybe<string>;
  /** For the banner; formatted by `formatValRuleResults`. */
  val_rule_result?: readonly RuleResult[];
  approval_status?: WorkflowStatus;
  pathId?: Maybe<number>;
  userId?: Maybe<number>;
  /** The approver for whom the user acts. */
  clientId?: Maybe<number>;
  /** The node's rich-text comment is deleted before the decision is sent. */
  deleteRichTextFlag?: boolean;
  /** The decisions of a batch. */
  workflows?: readonly ApprovalDecision[];
  /** The added approvers; these three are handed back unchanged. */
  selected?: unknown;
  type?: string;
  application_column_name?: string;
}

/** Without one of the three mode flags, the decision is on the open document. */
export interface ApprovalNoteParams {
  extraInfo?: ApprovalNoteInfo;
  NegativeActionFlag?: boolean;
  /** The document `headerId` isn't open; it is fetched by its node. */
  QuickApproveFlag?: boolean;
  headerId?: number;
  /** The comment goes back to the inbox, which sends the decisions. */
  BatchActionFlag?: boolean;
  /** The comment goes back to a route editor, as the reason for added approvers. */
  AddApproverFlag?: boolean;
  /** With `ruleRoleEnabled`: the only rules that the audit results show. */
  validRuleIds?: readonly number[];
  ruleRoleEnabled?: boolean;
}

/** Route parameters of the inbox, decision, audit and route screens, by screen name. */
export interface ApprovalParams {
  ApprovalList: {};
  ApprovalNote: ApprovalNoteParams;
  UserInterfaceSetting: { title?: string; sections?: readonly SortConfigSection[] };
  /** Values of `PreferenceSettingEnum`. */
  PreferenceSetting: { preferenceSettingList?: readonly string[] };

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
    workflowHash?: Record<string, readonly (WorkflowPath | TimelineRow)[] | undefined>;
  };
}
