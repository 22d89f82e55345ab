/** Bank accounts, identity certificates, and the outside persons who have both. */
import type { EpochMs, Flag, Maybe } from '../base';

/** An account of the user, of an external person, or one that was entered in a document's column. */
export interface BankAccountRecord {
  /** Only the user's own accounts have one. */
  account_id?: Maybe<number>;
  /** Only those of a document's column have one. */
  id?: Maybe<number>;
  user_id?: number;
  account_name?: Maybe<string>;
  account_number?: Maybe<string>;
  currency_code?: Maybe<string[]>;
  /** Codes of the value list "payment type". */
  payment_type?: Maybe<string[]>;
  /** "exp_public_account" or "exp_private_account". */
  account_type?: Maybe<string>;
  /** A `nationality_code`. */
  country?: Maybe<string>;
  bank_name?: Maybe<string>;
  bank_branch?: Maybe<string>;
  bank_code?: Maybe<string>;
  bank_swift_id?: Maybe<string>;
  bank_address?: Maybe<string>;
  state?: Maybe<string>;
  city?: Maybe<string>;
  /** An attachment address. */
  bank_card_photo?: Maybe<string>;
  primary_flag?: Flag;
  enabled_flag?: Flag;
}

export interface RecognisedCard extends BankAccountRecord {
  card_number?: Maybe<string>;
}

export interface BankRecord {
  bank_hq_id: number;
  bank_name: string;
  bank_abbreviation?: Maybe<string>;
}

export interface SubBranchRecord extends Pick<BankAccountRecord, 'bank_branch' | 'bank_code' | 'city' | 'state'> {
  bank_id: number;
}

export interface Country {
  nationality_code: string;
  nationality_name?: string;
}

export interface Certificate {
  card_id?: Maybe<number>;
  user_id?: number;
  /** A code of the value list "User Card". */
  card_type?: Maybe<string>;
  card_no?: Maybe<string>;
  /** The start of the day on which it expires. */
  time_limit?: Maybe<EpochMs>;
  primary_flag?: Flag;
}

export interface ExternalPersonLevel {
  level_id?: number;
  level?: string;
  level_name?: string;
  enabled_flag?: Flag;
}

export interface ExternalPersonRecord {
  type_id?: number;
  full_name?: string;
  surname?: string;
  given_name?: string;
  email_address?: string;
  mobile?: string;
  gender?: string;
  birthday?: Maybe<EpochMs>;
  level_id?: number;
  description?: string;
  external_person_accounts?: BankAccountRecord[];
  external_person_cards?: Certificate[];
}
