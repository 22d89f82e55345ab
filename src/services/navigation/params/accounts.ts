/** Bank accounts, certificates, external persons and delegations. */
import type { BankAccountRecord, Certificate, SubBranchRecord } from '@contract/api/accounts';
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ReturnTo } from '../declared';
import type { ColumnAnswer, SelectionAnswer } from '../results';
import type { EngineEditParams, EngineEditType } from './picker';

export type DelegationPermissionType = 'Approve' | 'CreateDocument' | 'FinanceAudit';

/** An entry of an external person's list, which goes back to that editor. Without an index it is a new one. */
interface PersonEntry<Entry> {
  card_obj?: Entry;
  card_index?: number;
  application_column_name?: string;
}

/**
 * `Root` may be any screen here, by name or by key, so the type doesn't check that the opener
 * receives a particular result.
 */
export interface BankAccountParams extends EngineEditParams, PersonEntry<BankAccountRecord> {
  Root?: ReturnTo;
  edit_type?: 'me_account' | 'external_person_account' | EngineEditType;
  account_id?: unknown;
  scope?: Maybe<UnknownRecord>;
  source?: string;
  EditDisableFlag?: boolean;
  /** The company's labels, and which columns are required or hidden. */
  customized_account_columns?: unknown;
  /** "Y": the number is read from the card's photo. */
  customized_account_auto_recognition?: unknown;
}

export interface CertificateParams extends PersonEntry<Certificate> {
  /**
   * Only the plain name is accepted, which means the topmost `ExternalPerson`; the form with a key
   * doesn't compile.
   */
  Root?: 'ExternalPerson';
  edit_type?: 'me_card';
  card_id?: Maybe<number>;
}

/**
 * Used in both directions: `BankAccountDetail` receives it, and `BankPicker` is opened with two of
 * its members, so renaming one of those changes both ends.
 */
export interface BankAnswer {
  selectBankFlag?: boolean;
  selected_bank_hq_id?: Maybe<number>;
  selected_bank_name?: Maybe<string>;
  selectBankBranchFlag?: boolean;
  selected_sub_branch?: Maybe<SubBranchRecord>;
}

interface ListChange {
  /**
   * Spelled with a small r, unlike the `RefreshFlag` that `handBackChange` sends, so that method
   * doesn't set this one.
   */
  refreshFlag?: boolean;
}

/**
 * Merges into the two lists that the navigator's types look names up in. A name is entered
 * separately for what it takes and what it receives.
 */
declare module '../declared' {
  interface Takes {
    BankAccountDetail: BankAccountParams;
    BankPicker: Pick<BankAnswer, 'selected_bank_hq_id' | 'selected_bank_name'>;
    SubBranchPicker: {
      /**
       * The one required member, so `SubBranchPicker` can't be opened without parameters, whereas
       * `BankPicker` can.
       */
      bank_name: string;
      selected_sub_branch_name?: Maybe<string>;
      selected_sub_branch_id?: Maybe<number>;
    };
    MeCertificateEdit: CertificateParams;
    MeAddDelegation: { type?: DelegationPermissionType; ViewOnlyFlag?: boolean; log_id?: number };
  }

  interface Receives {
    /**
     * These three entries make the lists valid targets for a `Receiver<ListChange>`.
     */
    MeBankAccount: ListChange;
    MeCertificate: ListChange;
    MeDelegation: ListChange;
    BankAccountDetail: ColumnAnswer & SelectionAnswer & BankAnswer;
    MeCertificateEdit: ColumnAnswer & SelectionAnswer;
    MeAddDelegation: ColumnAnswer & { user_id?: Id | null };
    ExternalPerson: ColumnAnswer & {
      application_column_name?: string;
      card_index?: number;
      accountInfo?: BankAccountRecord;
      current_certificate?: Certificate;
    };
  }
}
