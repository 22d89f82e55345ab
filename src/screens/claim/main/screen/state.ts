import type { ApprovalReport } from '@contract/api/approval';
import type { RuleResultLevel } from '@/common/enums';
import type { LedgerRecord } from '@contract/api/ledgers';
import type { Id } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnValidationItem } from '@/common/columns/validation';
import { asNumber } from '@/common/json';
import { uuid } from '@/common/uuid';
import type { ClaimScreenName, ScreenParams } from '@/services/navigation';
import { ClaimInitialStatus, type ClaimActionItem, type ClaimLockStatus } from './enums';

export type { ClaimScreenName };
export type ClaimRouteParams = ScreenParams<ClaimScreenName>;

/** Fixed when the screen opens. */
export interface ClaimMode {
  /** The claim shown is the cached linked document under `headerId`. */
  readonly CacheDataFlag: boolean;
  readonly CreateNewFlag: boolean;
  readonly CopyInitFlag: boolean;
  readonly ShareFlag: boolean;
  readonly ApproveFlag: boolean;
  readonly ApproveHistoryFlag: boolean;
  readonly DeliveryFlag: boolean;
  readonly headerIdSignature: string;
  readonly createProps: string;
  readonly sourceDocument: Id;
  /** Marks the attachment typings that this screen started, and the claim that it creates. */
  readonly SessionUUID: string;
}

export interface AbsenceSection {
  key: string;
  title: string;
  /** Markdown texts. */
  data: string[];
}

/** What the screen draws from, or what outlives one handler. An id that is not known is 0. */
export interface ClaimState extends ClaimMode {
  // The document
  InitialStatus: ClaimInitialStatus;
  headerId: number;
  documentId: number;
  headerTypeId: number;
  /** The claim as it last came from the server. What differs from it is unsaved. */
  savedClaim: ClaimHeader;
  /** The revision copy as it was made. */
  savedRevision: ClaimHeader;
  /** The server has changed the claim since, and it could not be read again. */
  isOutdated: boolean;
  /** For the next option that is built, and that one only. */
  LinkOverrideFlag: boolean;
  /** The linked ledger header, by ledger configuration; null when it could not be loaded. */
  link_ledger_hash: Record<Id, LedgerRecord | null>;

  // The list
  /** The section that the tab bar marks; the first one until another is chosen. */
  CurrentAction: ClaimActionItem | undefined;
  /** The keys of the sections whose description or full content is shown. */
  expandSectionList: string[];

  // The header
  invalidHeaderColumns: ColumnValidationItem[];
  /** The company's own fields of a project could not be loaded. */
  lacksProjectColumns: boolean;
  /** The addresses of the attachments that the host is still downloading. */
  loadingAttachments: string[];
  /** Renewed when downloads finish, so that the attachment cells are drawn afresh. */
  attachment_session_uuid: string;
  absence_array: AbsenceSection[];
  showAbsence: boolean;

  // Saving and submitting
  /** The app's version, which is part of every transaction id. */
  versionInfo: string;
  lockStatus: ClaimLockStatus | null;
  lockMessage: string | null;
  ShowRuleDetailFlag: boolean;
  /** The level of the results for which the audit screen was opened last, if they interrupted something. */
  auditStoppedBy?: RuleResultLevel;
  RuleSegmentedStatus: string | null;
  RuleActiveSource: string;
  SubmitWarningConfirmFlag: boolean;
  /** The rule event of the last answer that carried exceptions or warnings. */
  valRuleEvent: string | null;

  // Approval
  pathId: number;
  approveUserId: number;
  /** The nodes whose detail is open. */
  showWorkflowDetail: Id[];
  delete_rich_text_flag: boolean;
  /** The approver's own choice; while it is null the stored preference applies. */
  successiveActiveFlag: boolean | null;
  /** The answers typed so far, by query node. */
  answer_note_hash: Record<Id, string>;
  bi_approve: ApprovalReport[];
  /** The rules that the approver's rule role may handle. */
  validRuleIds: number[];
  ruleRoleEnabled: boolean;
  sensitive_matched_words: string[];
  sensitive_decision: string;
}

export function initialState(params: ClaimRouteParams): ClaimState {
  return {
    CacheDataFlag: Boolean(params.CacheDataFlag || params.RelatedViewOnly),
    CreateNewFlag: Boolean(params.CreateNewFlag),
    CopyInitFlag: Boolean(params.CopyInitFlag),
    ShareFlag: Boolean(params.ShareFlag),
    ApproveFlag: Boolean(params.ApproveFlag),
    ApproveHistoryFlag: Boolean(params.ApproveHistoryFlag),
    DeliveryFlag: Boolean(params.DeliveryFlag),
    headerIdSignature: params.headerIdSignature ?? '',
    createProps: params.createProps ?? '',
    sourceDocument: params.sourceDocument ?? '',
    SessionUUID: uuid(),

    InitialStatus: ClaimInitialStatus.Pending,
    headerId: asNumber(params.headerId) ?? 0,
    documentId: asNumber(params.documentId) ?? 0,
    headerTypeId: asNumber(params.headerTypeId) ?? 0,
    savedClaim: {},
    savedRevision: {},
    isOutdated: false,
    LinkOverrideFlag: Boolean(params.LinkOverrideFlag),
    link_ledger_hash: {},

    CurrentAction: undefined,
    expandSectionList: [],

    invalidHeaderColumns: [],
    lacksProjectColumns: false,
    loadingAttachments: [],
    attachment_session_uuid: '',
    absence_array: [],
    showAbsence: false,

    versionInfo: '--missing--',
    lockStatus: null,
    lockMessage: null,
    ShowRuleDetailFlag: false,
    RuleSegmentedStatus: null,
    RuleActiveSource: 'ALL',
    SubmitWarningConfirmFlag: false,
    valRuleEvent: null,

    pathId: asNumber(params.pathId) ?? 0,
    approveUserId: asNumber(params.approveUserId) ?? 0,
    showWorkflowDetail: [],
    delete_rich_text_flag: false,
    successiveActiveFlag: null,
    answer_note_hash: {},
    bi_approve: [],
    validRuleIds: [],
    ruleRoleEnabled: false,
    sensitive_matched_words: [],
    sensitive_decision: '',
  };
}
