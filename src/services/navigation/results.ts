/** The hand-backs that several screens send or receive. Those of one screen stand with it in `params/`. */
import type { Flag, Id, UnknownRecord } from '@contract/base';
import type { Attachment } from '@contract/claim';

/** "What you show is out of date." */
export interface Refresh {
  RefreshFlag?: boolean;
}

/** The sorting or grouping in the user's profile has changed. */
export interface ProfileRefresh {
  ProfileRefreshFlag?: boolean;
}

/** The conditions that a filter bar offers have changed. */
export interface PreferenceRefresh {
  PreferenceRefreshFlag?: boolean;
}

export interface ExpenseRefresh {
  ExpenseRefreshFlag?: boolean;
}

/** Where a picked value belongs. The opener gives it to the picker as `InitParams`, and gets it back. */
export interface ColumnPlace {
  source?: string;
  application_column_name?: string;
  extra_info?: unknown;
  /** The section of the share manager. */
  data_type?: string;
}

export interface ModifyParams extends ColumnPlace {
  new_value?: unknown;
}

/** The new value of a column: the plain answer that every picker can give. */
export interface ColumnAnswer {
  ModifyFlag?: boolean;
  ModifyParams?: ModifyParams;
}

export function columnAnswer(InitParams: ColumnPlace | undefined, new_value: unknown): ColumnAnswer {
  return { ModifyFlag: true, ModifyParams: { ...InitParams, new_value } };
}

/** The new selection of a filter condition. */
export interface FilterAnswer {
  refreshConditionFlag?: boolean;
  selected?: readonly Id[];
  force_display?: string;
  condition_hash?: UnknownRecord;
  contain_child_department?: Flag;
}

/** What a bar with a filter receives: its conditions' answers, and news of its settings. */
export interface FilterBarResults extends FilterAnswer, ProfileRefresh, PreferenceRefresh {}

/** What was picked, with the `type` and column name that the picker was opened with. */
export interface SelectionAnswer {
  selected?: readonly Id[];
  type?: string;
  application_column_name?: string;
  contain_child_department?: Flag;
}

export interface AttachmentCategoryAnswer {
  AttachmentCategoryEditFlag?: boolean;
  application_column_name?: string;
  /** Those that were given another category, or none. */
  attachments?: Attachment[];
}

/** From the audit results. */
export interface AuditAnswer extends Refresh {
  /** The warnings were confirmed: go on with what they stopped. */
  AiSubmitWarningConfirmFlag?: boolean;
  /** With `RefreshFlag`: nothing has been shown. */
  NodataFlag?: boolean;
}

/** Why these approvers are added to the route. */
export interface ApproverReason extends SelectionAnswer {
  reason?: string;
}

/** The one item that was pressed in a plain list. */
export interface ItemAnswer {
  BasicItemPicker?: Id;
  application_column_name?: string;
}

/** The choice for a batch edit's column, from whichever picker. */
export interface FieldAnswer {
  LongWebConfigPicker?: unknown;
  application_column_name?: string;
}

/** From the external-person editor. */
export interface CreatedValue extends Refresh {
  created_value?: unknown;
}
