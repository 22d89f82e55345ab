/*
 * Checks the list functions that keep one default account, the title on an account's card, and how
 * the editor reads columns and answers. listOf builds accounts from letters with ids counting from
 * 1, so a whole list before and after a change fits into two short strings.
 */
import { describe, expect, it } from 'vitest';
import type { BankAccountRecord } from '@contract/api/accounts';
import type { CompanyInterface } from '@contract/api/profile';
import type { BankAccountParams } from '@/services/navigation/params/accounts';
import { ownAccountCard, withAccount, withDefault, withSwitched } from './accounts';
import { changesOf } from './editor/readAnswer';
import { isComplete, readColumns } from './editor/readColumns';

/** One letter an account: D the default, e enabled, x switched off, X switched off and still marked as the default. */
const listOf = (letters: string) =>
  [...letters].map((letter, index): BankAccountRecord => ({
    account_id: index + 1,
    primary_flag: 'DX'.includes(letter) ? 'Y' : 'N',
    enabled_flag: 'De'.includes(letter) ? 'Y' : 'N',
  }));

describe('the default account', () => {
  // In 'eDe' the default is switched off and the first enabled account inherits the mark; in 'xD'
  // nobody is left to inherit it. In 'ex' switching on the second account also fills the missing
  // default, which falls to the first.
  it.each([
    ['eDe', 1, 'Dxe'],
    ['xD', 1, 'xx'],
    ['ex', 1, 'De'],
    ['Dx', 1, 'De'],
  ])('in %s, switching %d gives %s', (before, index, after) => {
    expect(withSwitched(listOf(before), listOf(before)[index]!)).toEqual(listOf(after));
  });

  it('is switched on by being chosen', () => {
    // The id is enough: withDefault looks the account up by it and takes the other fields from the
    // list.
    expect(withDefault(listOf('Dx'), { account_id: 2 })).toEqual(listOf('eD'));
  });

  // In 'Xx' the mark sits on an account out of use, so the new one takes it. Of the two defaults
  // in 'eDD' the first keeps the mark and the second loses it.
  it.each([
    ['', 'D'],
    ['Xx', 'xxD'],
    ['eD', 'eDe'],
    ['eDD', 'eDee'],
  ])('in %s, a new account gives %s', (before, after) => {
    const entered: BankAccountRecord = { account_number: '1', bank_code: null, primary_flag: 'N', enabled_flag: 'Y' };
    const saved = withAccount(listOf(before), entered);
    // The entered account has no id, so the list is numbered afresh to match what listOf gives.
    const numbered = saved.map((account, index) => ({ ...account, account_id: index + 1 }));
    expect(numbered).toMatchObject(listOf(after));
    // The answer to the first sending was lost.
    expect(withAccount(numbered, entered)).toHaveLength(saved.length);
    // The same number at another bank is a different account, so the list grows by one.
    expect(withAccount(numbered, { ...entered, bank_code: '2' })).toHaveLength(saved.length + 1);
    // A twin that has been switched off since does not count as a repeat either.
    const switchedOff = withSwitched(numbered, numbered.at(-1)!);
    expect(withAccount(switchedOff, entered)).toHaveLength(saved.length + 1);
  });
});

// Six letters fit and a seventh brings the dots. The eleven stars do not depend on the number's
// length, and a number of three digits is shown whole after them.
it.each([
  ['Sixsix', '123', 'Sixsix ***********123'],
  ['Sevense', '6200123456', 'Sevens... ***********3456'],
])('the card of %s shows no more than the last four digits', (account_name, account_number, title) => {
  expect(ownAccountCard({ account_name, account_number }).title).toBe(title);
});

describe('the editor', () => {
  const setting = (application_column_name: string, more: object) => ({ application_column_name, ...more });

  it('takes the company’s labels and rules, but always asks for the number', () => {
    // The settings come as JSON text here and as a plain list at the end of this test; both forms
    // must be read.
    const customized_account_columns = JSON.stringify([
      setting('account_number', { end_user_column_name: 'IBAN', required_flag: 'N' }),
      setting('bank_name', { hidden_flag: 'Y' }),
      setting('account_name', { required_flag: 'N' }),
      setting('currency_code', { required_flag: 'Y' }),
      setting('unknown', { required_flag: 'Y' }),
    ]);
    const columns = readColumns({ customized_account_columns }, {});
    expect(columns).toHaveLength(13);
    expect(columns[2]?.end_user_column_name).toBe('IBAN');
    // An empty currency list passes although the company requires the column, while an empty
    // number fails although the company does not.
    expect(isComplete({ account_number: '1', currency_code: [] }, columns)).toBe(true);
    expect(isComplete({ account_number: '', currency_code: [] }, columns)).toBe(false);
    expect(readColumns({ customized_account_columns: [setting('city', { hidden_flag: 'Y' })] }, {})).toHaveLength(14);
  });

  // A new account of the user's own fixes nothing and an existing one fixes its number. With
  // edit_type 'line' and bank selection 'Y', the bank code, state and city are fixed instead.
  it.each<[BankAccountParams, CompanyInterface, string[]]>([
    [{ edit_type: 'me_account' }, { enable_bank_and_branch_select: 'B' }, []],
    [{ edit_type: 'me_account', account_id: 1 }, {}, ['account_number']],
    [{ edit_type: 'line', account_id: 1 }, { enable_bank_and_branch_select: 'Y' }, ['bank_code', 'state', 'city']],
  ])('opened with %j in %j fixes %j', (params, company, fixed) => {
    const columns = readColumns(params, company).filter(({ read_only }) => read_only === 'Y');
    expect(columns.map(({ application_column_name }) => application_column_name)).toEqual(fixed);
  });

  it('drops the sub-branch with the bank only where the two belong together', () => {
    // The second argument of changesOf says whether bank and sub-branch belong together: false
    // changes the bank name alone, true also sets the branch, code, city and state to null.
    const answer = { selectBankFlag: true, selected_bank_name: 'Other' };
    expect(changesOf(answer, false)).toEqual({ bank_name: 'Other' });
    expect(changesOf(answer, true)).toMatchObject({ bank_branch: null, bank_code: null, city: null, state: null });
  });
});
