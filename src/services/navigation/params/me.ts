/** The Me tab and the screens behind it. */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ReturnTo } from '../declared';
import type { Refresh } from '../results';
import type { EngineEditParams, EngineEditType } from './picker';

declare module '../declared' {
  interface Takes {
    BankAccountDetail: EngineEditParams & {
      Root?: ReturnTo;
      edit_type?: EngineEditType;
      account_id?: unknown;
      scope?: Maybe<UnknownRecord>;
      source?: string;
      application_column_name?: string;
      EditDisableFlag?: boolean;
      customized_account_columns?: unknown;
      customized_account_auto_recognition?: unknown;
    };
  }

  interface Receives {
    MeInfo: Refresh & { selected?: unknown };
    MeAddDelegation: { user_id?: Id | null };
  }
}
