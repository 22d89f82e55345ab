import type { ApprovalDecision } from '@contract/api/approval';
import type { Flag, Id, UnknownRecord } from '@contract/base';
import type { Attachment } from '@contract/claim';

/** A picker's answer for one column, with whatever the opener put into `InitParams`. */
export interface ModifyParams extends UnknownRecord {
  source?: string;
  application_column_name?: string;
  new_value?: unknown;
  extra_info?: unknown;
}

/** "What you show is out of date." */
interface Refreshes {
  RefreshFlag?: boolean;
  ProfileRefreshFlag?: boolean;
  PreferenceRefreshFlag?: boolean;
  ApprovalRefreshFlag?: boolean;
  ExpenseRefreshFlag?: boolean;
  RefreshAiApprovalFlag?: boolean;
  RefreshTripFlag?: boolean;
  /** The lists of the Me area. */
  refreshFlag?: boolean;
  /** With `RefreshFlag`, from the external-person editor. */
  created_value?: unknown;
  edit_type?: string;
  line_index?: number;
}

/** The user has agreed to the privacy policy, having read it in this language. */
interface Consent {
  fromPrivacy?: boolean;
  privacy_language?: string;
}

interface PickedValues {
  ModifyFlag?: boolean;
  ModifyParams?: ModifyParams;

  application_column_name?: string;
  selected?: unknown;
  selected_display?: unknown;
  type?: string;
  reason?: string;

  /** `selected` is meant for a filter condition. */
  refreshConditionFlag?: boolean;
  force_display?: unknown;
  condition_hash?: UnknownRecord;
  contain_child_department?: Flag;

  /** The choice for a receipt's or a batch edit's column, from whichever picker. */
  LongWebConfigPicker?: unknown;
  column?: { application_column_name?: string; column_type?: string };
  /** The one value that was pressed in a plain list. */
  BasicItemPicker?: Id;
  selected_invoice_type?: string;
  /** One picked approver or delegate. */
  user_id?: Id | null;

  AttachmentCategoryEditFlag?: boolean;
  attachments?: Attachment[];

  BatchAddNewCustomLineFlag?: boolean;
  selected_external_persons?: UnknownRecord[];
  customTypeId?: Id;
}

interface Links {
  LinkDocumentFlag?: boolean;
  LinkDocumentBookFlag?: boolean;
  LinkLineFlag?: boolean;
  LinkLedgerFlag?: boolean;
  LinkOverrideFlag?: boolean;
  link_header_id?: Id;
  link_header_ids?: Id[];
  link_line_id?: Id;
  line_header_type_id?: Id;
  linkType?: string;
  book_id?: Id;
  link_books?: UnknownRecord[];
}

interface Decisions {
  /** The warnings were confirmed on the audit results: go on with the submission. */
  AiSubmitWarningConfirmFlag?: boolean;
  /** Move on to the next document that waits. */
  SuccessiveActiveFlag?: boolean;
  BatchFlag?: boolean;
  BatchParams?: { workflows: ApprovalDecision[] };
  /** With `RefreshFlag`: the audit results have no entries left. */
  NodataFlag?: boolean;
}

/**
 * What a child returns to its opener: flags and their payloads. It travels as one route parameter, so it can't
 * overwrite a parameter of the opener's own, and flag and payload are always cleared together.
 */
export interface HandBack extends Consent, Refreshes, PickedValues, Links, Decisions {}
