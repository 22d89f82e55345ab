/** The screens beside the claim: settings, credentials, batch edits, sums and repayments. */
import type { Id } from '@contract/base';
import type { Receiver, ReturnTo } from '../declared';
import type { FieldAnswer, ProfileRefresh } from '../results';
import type { EngineEditParams, EngineEditType } from './picker';

declare module '../declared' {
  interface Takes {
    ClaimSetting: { Root: Receiver<ProfileRefresh> };
    CredentialDetail: EngineEditParams & {
      edit_type?: EngineEditType;
      CredentialData: unknown;
      applicationColumnName: string;
      ViewOnlyFlag?: boolean;
    };
    LineBatchPicker: {
      Root: ReturnTo;
      header_type_id?: number;
      ApproveFlag?: boolean;
      ApproveHistoryFlag?: boolean;
      validRuleIds?: readonly number[];
      ruleRoleEnabled?: boolean;
      ExpenseBindingFlag?: boolean;
      validTypeWithExpense?: readonly Id[];
    };
    PivotTableSummary: { headerId?: number; headerTypeId?: number; CacheDataFlag?: boolean; ApproveFlag?: boolean };
    RepaymentPicker: {
      RepaymentType: 'claim' | 'supplier';
      title?: string;
      HeaderTypeId?: number;
      /** The advances that the claim repays already. */
      LinkLineIds: readonly Id[];
      suppliers?: readonly number[];
    };
  }

  interface Receives {
    LineBatchEdit: FieldAnswer;
  }
}
