/** The persons and accounts that people enter while they write a document, and how the lists show them. */
import type { BankAccountRecord } from '@contract/api/accounts';
import { people } from '../company/people';
import { mayRead } from '../documents/entered';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { recordsOf, textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { ownRecordOf } from './profile';
import type { CustomizedAccount } from './stored';

/**
 * The only check is on the name: one of nothing but spaces counts as missing. The other fields are
 * kept as they were sent, and the new id is returned so that the client can refer to the person.
 */
export function addExternalPerson({ state }: Caller, body: Fields): number {
  if (!textOf(body['full_name']).trim()) throw badRequest('The person needs a full name.', '请填写姓名。');
  const id = state.newId('other');
  // The new id stands after the spread, so it replaces an id that the client has sent.
  const accounts = recordsOf(body['external_person_accounts']).map((sent) => ({ ...sent, id: state.newId('other') }));
  state.externalPersons.push({ ...body, id, external_person_accounts: accounts });
  return id;
}

/** Never changed afterwards: what was approved stays what is paid. */
export function addCustomizedAccount({ state, userId }: Caller, body: Fields): number {
  if (!textOf(body['account_number'])) throw badRequest('The account number is missing.', '请填写账号。');
  const id = state.newId('other');
  // For the same reason `id` and `created_by` come last: the body can't set whose account it is.
  state.customizedAccounts.push({ ...body, id, created_by: userId });
  return id;
}

/**
 * A caller gets no error for accounts that they may not read; these are just absent from the list.
 */
export const readableAccounts = (caller: Caller): CustomizedAccount[] =>
  caller.state.customizedAccounts.filter((account) => mayRead(caller, account));

/**
 * Only the end of the number gets out: 12345678 is listed as "**** 5678".
 */
const listed = ({ account_name, account_number, bank_name, enabled_flag }: BankAccountRecord) => ({
  account_name,
  account_number: `**** ${textOf(account_number).slice(-4)}`,
  description: bank_name,
  enabled_flag,
});

/** By value type: the records that come on top of the company's fixed ones. */
export const enteredRecords = new Map(
  Object.entries<(caller: Caller) => object[]>({
    // `people.en` serves for the ids alone. The account names come from `ownRecordOf`, which also
    // supplies people whose record was never stored.
    user_account: (caller) =>
      people.en.flatMap(({ user_id }) => {
        const { bank_accounts, deletedAccounts } = ownRecordOf(caller, user_id);
        // Deleted accounts stay in the list, with the flag "N" that `deleteAccount` gave them, so
        // that a document that names one can still show it.
        return [...bank_accounts, ...deletedAccounts].map((account) => {
          const { account_id, primary_flag } = account;
          return { ...listed(account), account_id, primary_flag, user_id };
        });
      }),
    customized_account: (caller) => readableAccounts(caller).map((account) => ({ ...listed(account), id: account.id })),
    external_person: ({ state }) =>
      state.externalPersons.map(({ id, full_name, type_id, description }) => ({
        id,
        full_name,
        type_id,
        description,
        enabled_flag: 'Y',
      })),
    // The accounts of all external persons in one flat list; a person without any adds nothing.
    external_person_account: ({ state }) =>
      state.externalPersons
        .flatMap(({ external_person_accounts = [] }) => external_person_accounts)
        .map((account) => ({ ...listed(account), id: account.id })),
  }),
);
