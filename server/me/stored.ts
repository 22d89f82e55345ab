/** What the server keeps of people's own affairs. */
import type { BankAccountRecord, Certificate, ExternalPersonRecord } from '@contract/api/accounts';
import type { CredentialRecord } from '@contract/api/credentials';
import type { AgentLogRecord } from '@contract/api/delegations';
import type { SignedInUser } from '@contract/people';
import { USER } from '../company/people';
import { daysAgo } from '../values';

/**
 * The fields that `takePersonal` lets through, so a new one has to be added in both places.
 */
export type Personal = Pick<
  SignedInUser,
  'mobile' | 'gender' | 'base_city' | 'attachment_url' | 'country_calling_code'
>;

/**
 * Replaced as a whole on each change: the functions that write it build new lists and leave the
 * old ones untouched.
 */
export interface OwnRecord {
  /** Only what the person has changed. */
  personal: Personal;
  bank_accounts: BankAccountRecord[];
  user_cards: Certificate[];
  /** Documents may still name them. */
  deletedAccounts: BankAccountRecord[];
}

export interface Login {
  /**
   * Absent until the person sets a password. The salt is drawn anew with each change, and the hash
   * can't be checked without it.
   */
  password?: { salt: string; hash: string };
  consentDate: number | null;
  payPlatforms: Set<string>;
}

/**
 * The contract's record, with an id that is certain to be there.
 */
export type StoredPerson = ExternalPersonRecord & { id: number };

/**
 * What a record needs so that it can be found again and its author told.
 */
export interface Entered {
  id: number;
  created_by: number;
}

export type CustomizedAccount = BankAccountRecord & Entered;

export interface StoredCredential extends Entered {
  isLicence: boolean;
  fields: CredentialRecord;
}

/**
 * Narrows the contract's record: these four are present in each stored delegation, while the end
 * and the flags may be missing.
 */
export interface Delegation extends AgentLogRecord {
  log_id: number;
  /** Who gave it. */
  client_id: number;
  agent_id: number;
  start_datetime: number;
}

/** One for each person, as if entered in a document before. */
export const firstCustomizedAccounts = (): CustomizedAccount[] =>
  Object.values(USER).map((created_by) => ({
    id: 890_000 + created_by,
    created_by,
    account_name: 'Iris Vale',
    account_number: `999100000000${created_by}`,
    enabled_flag: 'Y',
  }));

/**
 * Holds delegations in different states: open-ended, still to come, running and over. A negative
 * number of days lies ahead, so the one from Alice to David starts in two days and ends in nine.
 */
export function firstDelegations(): Delegation[] {
  const { alice, david, emma, frank, henry, jack } = USER;
  const given: Omit<Delegation, 'log_id'>[] = [
    { client_id: alice, agent_id: emma, document_flag: 'Y', start_datetime: daysAgo(90) },
    { client_id: frank, agent_id: emma, approve_flag: 'Y', seft_todo: 'Y', start_datetime: daysAgo(90) },
    { client_id: alice, agent_id: david, approve_flag: 'Y', start_datetime: daysAgo(-2), end_datetime: daysAgo(-9) },
    { client_id: alice, agent_id: henry, approve_flag: 'Y', start_datetime: daysAgo(990), end_datetime: daysAgo(980) },
    { client_id: david, agent_id: alice, document_flag: 'Y', start_datetime: daysAgo(3), end_datetime: daysAgo(-7) },
    { client_id: jack, agent_id: alice, document_flag: 'Y', start_datetime: daysAgo(30), end_datetime: daysAgo(20) },
  ];
  // The ids follow the place in the list, 71 to 76. A new entry belongs at the end, or the ids of
  // those after it shift.
  return given.map((delegation, index) => ({ ...delegation, log_id: 71 + index }));
}
