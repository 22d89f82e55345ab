/** The screens beside the claim: settings, credentials, sums, repayments and shares. */
import type { CredentialRecord } from '@contract/api/credentials';
import type { Id, UnknownRecord } from '@contract/base';
import type { ShareEntry, StaffListValue } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { Receiver, ReturnTo } from '../declared';
import type { ColumnAnswer, ColumnPlace, FilterBarResults, ItemAnswer, ProfileRefresh, Refresh } from '../results';
import type { EngineEditParams, EngineEditType } from './picker';

export type ShareDataType = 'user' | 'department' | 'position' | 'user_exclude';

interface ShareManagerParams {
  /** After a change of shares it loads afresh; a staff list comes as a `ColumnAnswer`, which only claims receive. */
  Root?: Receiver<Refresh>;
  title?: string;
  StaffListFlag?: boolean;
  StaffListData?: StaffListValue;
  InitParams?: ColumnPlace;
  ClaimShareFlag?: boolean;
  headerId?: number;
  LedgerShareFlag?: boolean;
  ledger_config_id?: number;
  ledger_header_id?: number;
  ShareItems?: readonly ShareEntry[];
  /** Shown, and sent back as they are. */
  UneditableItems?: readonly ShareEntry[];
  /** Sharing with no one is not offered. */
  SpecificOnly?: boolean;
  /** The sections; all four unless given. */
  SpecificItems?: readonly ShareDataType[];
  /** The user picker doesn't list them. */
  ExcludeUsers?: readonly number[];
}

declare module '../declared' {
  interface Takes {
    ClaimSetting: { Root: Receiver<ProfileRefresh> };
    CredentialDetail: EngineEditParams & {
      edit_type?: EngineEditType;
      CredentialData?: CredentialRecord;
      applicationColumnName: string;
      ViewOnlyFlag?: boolean;
    };
    CustomColumnInfo: { ColumnArray?: readonly ColumnDefinition[]; DataSource?: UnknownRecord };
    ShareManager: ShareManagerParams;
    PivotTableSummary: { headerId?: number; headerTypeId?: number; CacheDataFlag?: boolean; ApproveFlag?: boolean };
    RepaymentPicker: {
      Root?: ReturnTo;
      /** Without it, the claim's own kind decides. */
      RepaymentType?: 'claim' | 'supplier';
      title?: string;
      HeaderTypeId?: number;
      /** The advances that the claim repays already. */
      LinkLineIds?: readonly Id[];
      suppliers?: readonly number[];
    };
  }

  interface Receives {
    PivotTableSummary: ItemAnswer;
    RepaymentPicker: FilterBarResults;
    ShareManager: ColumnAnswer;
  }
}
