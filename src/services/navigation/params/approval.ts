import type { ApprovalDecision } from '@contract/api/approval';
import type { WorkflowStatus } from '@contract/workflow';
import type { SortConfigSection } from '../../preferences';
import type { RuleResult } from '@contract/rules';
import type { AuditOperationRecord } from '@contract/api/approval';
import type { Flag, Id, Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { TimelineRow } from '@/common/workflow/timeline';
import type { Receiver, ReturnTo } from '../declared';
import type {
  ApproverReason,
  AuditAnswer,
  FilterAnswer,
  FilterBarResults,
  PreferenceRefresh,
  ProfileRefresh,
  Refresh,
  SelectionAnswer,
} from '../results';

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
  /** "Y": the box starts ticked. */
  close_child?: Flag;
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
  selected?: readonly Id[];
  type?: string;
  application_column_name?: string;
}

interface BatchDecisions {
  BatchFlag?: boolean;
  BatchParams?: { workflows: ApprovalDecision[] };
}

interface AuditRefresh {
  RefreshAiApprovalFlag?: boolean;
}

type AuditMode =
  /** `Path` is a more exact target than `Root`. */
  | { LineFlag?: false; rule_event?: string; Root?: Receiver<AuditAnswer>; Path?: Receiver<AuditAnswer> }
  /** Only the results of the line `lineId` in `r_LinePath` are shown. */
  | { LineFlag: true; rule_event?: undefined; Root?: ReturnTo; Path?: undefined };

type NoteMode =
  /** The comment goes back to the inbox, which sends the decisions. */
  | { BatchActionFlag: true; AddApproverFlag?: false; Root?: Receiver<BatchDecisions> }
  /** The comment goes back to a route editor, as the reason for added approvers. */
  | { AddApproverFlag: true; BatchActionFlag?: false; Root?: Receiver<ApproverReason> }
  /** The decision is sent from here. */
  | { BatchActionFlag?: false; AddApproverFlag?: false; Root?: ReturnTo };

/** Without one of the three mode flags, the decision is on the open document. */
export interface ApprovalNoteParams {
  extraInfo?: ApprovalNoteInfo;
  /** Where the audit results return to; this screen when missing. */
  Path?: Receiver<AuditAnswer>;
  NegativeActionFlag?: boolean;
  /** The document `headerId` isn't open; it is fetched by its node. */
  QuickApproveFlag?: boolean;
  headerId?: number;
  /** With `ruleRoleEnabled`: the only rules that the audit results show. */
  validRuleIds?: readonly number[];
  ruleRoleEnabled?: boolean;
}

declare module '../declared' {
  interface Takes {
    ApprovalNote: ApprovalNoteParams & NoteMode;
    UserInterfaceSetting: { Root?: Receiver<ProfileRefresh>; title?: string; sections?: readonly SortConfigSection[] };
    /** Values of `PreferenceSettingEnum`. */
    PreferenceSetting: { Root?: Receiver<PreferenceRefresh>; preferenceSettingList?: readonly string[] };

    ClaimAiApproval: AuditMode & {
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
      /** Only the results of `validRuleIds` are shown. */
      ruleRoleEnabled?: boolean;
      validRuleIds?: Maybe<readonly number[]>;
      r_LinePath?: string;
      lineId?: Maybe<number>;
    };
    ApprovalAiNote: {
      Root?: Receiver<AuditRefresh>;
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
    ApprovalOperationRecord: { records?: readonly AuditOperationRecord[] };
    WorkflowAddQuery: {
      Root?: Receiver<Refresh>;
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

  interface Receives {
    ApprovalList: FilterBarResults & BatchDecisions & { ApprovalRefreshFlag?: boolean };
    ApprovalNote: AuditAnswer;
    ClaimAiApproval: FilterAnswer & AuditRefresh;
    WorkflowAddQuery: SelectionAnswer;
  }
}
