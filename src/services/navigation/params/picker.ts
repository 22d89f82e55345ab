import type { Flag, Id, Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';

/** The ways back that some picker knows. Any other text counts as none. */
export type PickerEditType =
  | 'filter'
  | 'line'
  | 'new_header'
  | 'version_header'
  | 'user_card'
  | 'line_batch'
  | 'receipt_edit'
  | 'submit_approver'
  | 'receipt_giving'
  | 'transaction_flow_giving'
  | 'add_agent'
  | 'transfer'
  | 'me_workplace';

/** For a picker that writes the choice into the document itself: "line", "new_header" and "version_header". */
export interface EngineEditParams {
  path?: string;
  /** What the edit runs on when the document has no live handle. */
  claim?: ClaimHeader;
  line_index?: number;
  LinePath?: LinePath;
  /** The approval node under which the document is open. */
  PathId?: number;
  ApproveFlag?: boolean;
  /** The document is open in modify mode. */
  ModifyFlag?: boolean;
}

/** What every value picker is told. `Root`, `InitParams` and `ModalFlag` are those of any screen. */
export interface ValuePickerParams extends EngineEditParams {
  title?: Maybe<string>;
  /** Narrows what can be picked. */
  scope?: Maybe<UnknownRecord>;
  /** The values held on opening: a list, or for departments and users also one id or ids joined by ",". */
  selected?: unknown;
  /** Several values, confirmed on a bar; otherwise one press chooses. */
  MultiFlag?: boolean;
  /** "document_modify": the choice returns as `new_value` in `ModifyParams`, beside all of `InitParams`. */
  EditType?: 'document_modify';
  /** A single `new_value` comes as a list too. */
  ForceArrayFlag?: boolean;
  edit_type?: PickerEditType | (string & {});
  /** The column type of the list. */
  type?: string;
  application_column_name?: string;
  column_type?: string;
}

export interface ValueListParams extends ValuePickerParams {
  /** Search the server's full list of materials, projects or a "lov:" list. */
  FullDataFlag?: boolean;
  /** A single choice can't be cleared. */
  RequiredFlag?: boolean;
  /** Shown, but neither picked nor removed. */
  UneditableItems?: readonly Id[];
}

export interface CityPickerParams extends ValuePickerParams {
  /** "Y": the choice may not become empty. */
  requiredFlag?: Maybe<string>;
}

export interface DepartmentPickerParams extends ValuePickerParams {
  contain_child_department?: Flag;
  UneditableDepartments?: readonly Id[];
}

export interface UserPickerParams extends ValuePickerParams {
  /** `{key, value}` records: each value is a formula over the open document, sent as the query field `key`. */
  Limitations?: readonly unknown[];
  /** Offers a department condition (a position condition with `ApproveFlag`) and "select all". */
  FilterEnabled?: boolean;
  contain_child_department?: Flag;
  ExcludeUsers?: readonly Maybe<Id>[];
  UneditableUsers?: readonly Maybe<Id>[];
  /** Offered among the recent users. */
  PreferedUserIds?: readonly Maybe<Id>[];
  /** Offers to fill one custom line for each picked user in the line editor. */
  CustomBatchAddFlag?: boolean;
  /** What "receipt_giving" forwards. */
  expense_ids?: number[];
  /** What "transaction_flow_giving" forwards. */
  flow_id?: number[];
  /** The open query that gets more answerers: its node, text and asker. */
  pathId?: number;
  question?: Maybe<string>;
  client_id?: Maybe<number>;
}

/** Route parameters of the value pickers, by screen name. */
export interface PickerParams {
  AbstractLongWebConfigPicker: ValueListParams;
  LongWebConfigPicker: ValueListParams;
  CityPicker: CityPickerParams;
  DepartmentPicker: DepartmentPickerParams;
  UserPicker: UserPickerParams;
}
