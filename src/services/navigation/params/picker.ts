import type { Flag, Id, Maybe, UnknownRecord } from '@contract/base';
import type { CityValue, ClaimHeader, LinePath } from '@contract/claim';
import type { Receiver, ReturnTo } from '../declared';
import type {
  ApproverReason,
  ColumnAnswer,
  ColumnPlace,
  CreatedValue,
  FilterAnswer,
  SelectionAnswer,
} from '../results';

/** The picker writes the choice into the document itself. */
export type EngineEditType = 'line' | 'new_header' | 'version_header';

/** These name the one screen that the choice goes to. */
type NamedEditType =
  'line_batch' | 'me_workplace' | 'add_agent' | 'transfer' | 'receipt_giving' | 'transaction_flow_giving';

type MoreAnswerers = 'answerer_add_in_existed_question';

/** How the choice returns, and so what `Root` must be able to receive. */
export type PickerMode =
  /** The plain way, for every new opener: as `new_value` in `ModifyParams`, beside all of `InitParams`. */
  | { EditType: 'document_modify'; edit_type?: undefined; Root?: Receiver<ColumnAnswer> }
  | { EditType?: undefined; edit_type: 'filter'; Root?: Receiver<FilterAnswer> }
  | { EditType?: undefined; edit_type: 'submit_approver'; Root?: Receiver<ApproverReason> }
  /** The user picker sends the open query to those who are picked. */
  | { EditType?: undefined; edit_type: MoreAnswerers; application_column_name: MoreAnswerers; Root: ReturnTo }
  | {
      EditType?: undefined;
      edit_type?: 'user_card' | 'answerer_add' | 'approve' | 'copy' | EngineEditType | NamedEditType;
      Root?: Receiver<SelectionAnswer>;
    };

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

/** What every value picker is told. */
export interface ValuePickerParams extends EngineEditParams {
  title?: Maybe<string>;
  /** Narrows what can be picked. */
  scope?: Maybe<UnknownRecord>;
  /** The values held on opening: a list, or for departments and users also one id or ids joined by ",". */
  selected?: unknown;
  /** Several values, confirmed on a bar; otherwise one press chooses. */
  MultiFlag?: boolean;
  InitParams?: ColumnPlace;
  /** A single `new_value` comes as a list too. */
  ForceArrayFlag?: boolean;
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
  /** The held cities themselves, if the opener has them. Others are looked up by their ids. */
  records?: readonly CityValue[];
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

declare module '../declared' {
  interface Takes {
    AbstractLongWebConfigPicker: ValueListParams & PickerMode;
    LongWebConfigPicker: ValueListParams & PickerMode;
    CityPicker: CityPickerParams & PickerMode;
    DepartmentPicker: DepartmentPickerParams & PickerMode;
    UserPicker: UserPickerParams & PickerMode;
    CustomBatchPicker: EngineEditParams & {
      Root?: ReturnTo;
      title?: Maybe<string>;
      scope?: Maybe<UnknownRecord>;
      type?: string;
      application_column_name?: string;
      customTypeId?: Id;
      header_type_id?: number;
      allow_creation_external_person?: unknown;
      FilterEnabledFlag?: boolean;
      /** Ticked on opening, the latest first. */
      selected?: readonly Id[];
      UneditableItems?: readonly Id[];
    };
    ExternalPerson: {
      Root: Receiver<CreatedValue>;
      type_id?: number;
      edit_type?: PickerMode['EditType' | 'edit_type'];
      line_index?: number;
    };
  }

  interface Receives {
    AbstractLongWebConfigPicker: CreatedValue;
    LongWebConfigPicker: CreatedValue;
    CustomBatchPicker: CreatedValue & FilterAnswer;
    UserPicker: FilterAnswer;
  }
}
