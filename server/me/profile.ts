/** What people keep about themselves: a few personal fields, their bank accounts and their certificates. */
import type { BankAccountRecord, Certificate } from '@contract/api/accounts';
import { accountOf } from '../company/accounts';
import { banks, subBranches } from '../company/banks';
import { nameOf, USER } from '../company/people';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { numberOf, recordsOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import type { Language } from '../language';
import { startOfFiscalDay } from '../values';
import type { OwnRecord, Personal } from './stored';

/**
 * Builds the record that a person starts with and stores nothing. It runs again on each read until
 * the first change, so ids and numbers are derived from the user and the index and come out the
 * same each time.
 */
function firstRecord(user_id: number, language: Language): OwnRecord {
  const account = (index: number, flags: BankAccountRecord): BankAccountRecord => {
    const { bank_name } = banks[language][index] ?? {};
    // Takes `bank_id` out of the branch, so that the account doesn't carry it.
    const { bank_id: _id, ...branch } = subBranches[language].find((known) => known.bank_name === bank_name) ?? {};
    // The order of the spreads counts: `flags` comes last and overrides the defaults. The account
    // with index 2 gets an id 20,000 above the person's first, and a number that ends in user_id +
    // 2000.
    return {
      ...branch,
      account_id: accountOf(user_id) + index * 10_000,
      user_id,
      account_name: nameOf(user_id, language),
      account_number: `999000000000${user_id + index * 1000}`,
      primary_flag: 'N',
      enabled_flag: 'Y',
      ...flags,
    };
  };
  // Ivy starts without an account, everybody else with a primary one in CNY.
  const bank_accounts = user_id === USER.ivy ? [] : [account(0, { primary_flag: 'Y', currency_code: ['CNY'] })];
  const user_cards: Certificate[] = [];
  if (user_id === USER.alice) {
    bank_accounts.push(account(1, { currency_code: ['CNY', 'USD'] }), account(2, { enabled_flag: 'N' }));
    const time_limit = startOfFiscalDay('2034-05-20');
    user_cards.push(
      { card_id: 91, user_id, card_type: 'id_card', card_no: '990101199001011234', primary_flag: 'Y' },
      { card_id: 92, user_id, card_type: 'passport', card_no: 'E00123456', time_limit, primary_flag: 'N' },
    );
  }
  return { personal: {}, bank_accounts, user_cards, deletedAccounts: [] };
}

/** Until somebody changes theirs, it is told in the reader's language. */
export function ownRecordOf({ state, language }: Pick<Caller, 'state' | 'language'>, userId: number): OwnRecord {
  // A first record that is returned here is not in the state, so altering it in place would be
  // lost. Writes have to go through `change`.
  return state.ownRecords.get(userId) ?? firstRecord(userId, language);
}

/** A delegate writes documents in a person's name, and has no say in anything else of theirs. */
export function requireInPerson({ agentId }: Pick<Caller, 'agentId'>): void {
  if (agentId !== undefined) throw forbidden();
}

/**
 * The one way by which this module writes a record. `changes` gets the held record and returns the
 * fields to replace. If it throws, nothing has been stored yet.
 */
function change(caller: Caller, changes: (held: OwnRecord) => Partial<OwnRecord>): void {
  requireInPerson(caller);
  const held = ownRecordOf(caller, caller.userId);
  // The first change stores the whole record, so the names of banks and branches then stay in the
  // language of that request.
  caller.state.ownRecords.set(caller.userId, { ...held, ...changes(held) });
}

function requireOpenAccounts({ state }: Caller): void {
  if (state.settings.companyInterface['disable_user_account_edit'] === 'Y') throw forbidden();
}

/** Entries without an id get one; an id must be one of the caller's own. */
function takeList({ state, userId }: Caller, sent: unknown, held: readonly object[], id: string, number: string) {
  // The ids are checked before the numbers, so an entry with somebody else's id gets 403 even when
  // its number is missing too.
  const entries = recordsOf(sent);
  const ownIds = recordsOf(held).map((entry) => entry[id]);
  if (entries.some((entry) => entry[id] && !ownIds.includes(entry[id]))) throw forbidden();
  const numbers = entries.map((entry) => textOf(entry[number]));
  if (numbers.includes('')) throw badRequest('The number is missing.', '号码不能为空。');
  // Comparing the sent entries with each other is enough, since they replace the held list: "1"
  // and "1" make a set of one for two numbers.
  if (new Set(numbers).size < numbers.length) throw badRequest('This number is on file already.', '该号码已存在。');
  // An entry is stored as sent, not merged with the held one of the same id, so a field that is
  // left out is gone. The owner is set last and can't be chosen by the body.
  return entries.map((entry) => ({ ...entry, [id]: entry[id] || state.newId('other'), user_id: userId }));
}

/**
 * Picks the fields that may be changed and drops the others without an error. The attachment stays
 * open even where the company has locked the rest.
 */
function takePersonal({ state }: Caller, body: Fields): Personal {
  const isLocked = state.settings.companyInterface['disable_employee_personal_info_edit_except_bank'] === 'Y';
  const open = ['attachment_url', ...(isLocked ? [] : ['mobile', 'gender', 'base_city', 'country_calling_code'])];
  return Object.fromEntries(Object.entries(body).filter(([name]) => open.includes(name)));
}

/** Takes a part of the record. A list replaces the stored one. */
export function updateUser(caller: Caller, body: Fields): void {
  const { user_id, bank_accounts, user_cards } = body;
  // Without a `user_id` the caller is meant; with one, it must be their own.
  if (user_id !== undefined && numberOf(user_id) !== caller.userId) throw forbidden();
  // An empty list is truthy, so clearing the accounts needs the same permission as changing them.
  // A list that is absent leaves the held one as it is.
  if (bank_accounts) requireOpenAccounts(caller);
  change(caller, (held) => ({
    personal: { ...held.personal, ...takePersonal(caller, body) },
    bank_accounts: bank_accounts
      ? takeList(caller, bank_accounts, held.bank_accounts, 'account_id', 'account_number')
      : held.bank_accounts,
    user_cards: user_cards ? takeList(caller, user_cards, held.user_cards, 'card_id', 'card_no') : held.user_cards,
  }));
}

/**
 * Moves the account from one list to the other, switched off and no longer primary. An id that
 * isn't among the caller's current accounts gives 404, as does deleting the same one twice.
 */
export function deleteAccount(caller: Caller, id: unknown): void {
  requireOpenAccounts(caller);
  change(caller, ({ bank_accounts, deletedAccounts }) => {
    const account = bank_accounts.find(({ account_id }) => account_id === numberOf(id));
    if (!account) throw notFound();
    return {
      bank_accounts: bank_accounts.filter((other) => other !== account),
      deletedAccounts: [...deletedAccounts, { ...account, enabled_flag: 'N', primary_flag: 'N' }],
    };
  });
}

/**
 * Unlike an account, a certificate leaves no trace in the record, and the company's lock on
 * accounts doesn't apply.
 */
export function deleteCertificate(caller: Caller, id: unknown): void {
  change(caller, ({ user_cards }) => {
    const others = user_cards.filter(({ card_id }) => card_id !== numberOf(id));
    // Nothing was filtered out, so the caller has no certificate with this id.
    if (others.length === user_cards.length) throw notFound();
    return { user_cards: others };
  });
}
