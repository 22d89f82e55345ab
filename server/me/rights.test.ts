/*
 * Lets several people act in one company and checks where the rights of each end: over a person's
 * record, over delegations, and over an account that a document names. Each test opens a company
 * of its own and then needs its steps in the order given, as later answers depend on what was
 * submitted or handed over before. A refusal is recognised by the status in the error.
 */
import { describe, expect, it } from 'vitest';
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { USER } from '../company/people';
import { claimOf, meal, openCompany } from '../testing/company';

const UPDATE = 'productapi/users/updateCurrentUser';
const DELEGATE = 'productapi/agent/saveOrUpdate';

describe('a person’s record', () => {
  it('is changed by nobody else, and not by a delegate', async () => {
    const { bob, signIn } = await openCompany();
    // Emma signs in on Alice's behalf, which the delegation from Alice to her among the first ones
    // provides for.
    const delegate = await signIn('emma', 'alice');
    // The id is Alice's. Bob sends it without a `user_id`, so the request passes as one about
    // himself and is stopped only by the check of the ids.
    const stolen = [{ account_id: accountOf(USER.alice), account_number: '1' }];
    await expect(bob.body('POST', UPDATE, { user_id: USER.alice, bank_accounts: [] })).rejects.toThrow('403');
    await expect(bob.body('POST', UPDATE, { bank_accounts: stolen })).rejects.toThrow('403');
    await expect(delegate.body('POST', UPDATE, { bank_accounts: [] })).rejects.toThrow('403');
    const passedOn = { agent_id: USER.ivy, document_flag: 'Y', start_datetime: 1 };
    await expect(delegate.body('POST', DELEGATE, passedOn)).rejects.toThrow('403');
  });

  it('keeps its accounts where the company has locked them', async () => {
    const { alice } = await openCompany('lockedAccounts');
    // The list is empty on purpose: it would remove the accounts, and has to be refused like any
    // other change.
    await expect(alice.body('POST', UPDATE, { bank_accounts: [] })).rejects.toThrow('403');
  });
});

describe('a delegation', () => {
  it('hands over the approvals that it names, and no others', async () => {
    const { alice, bob, signIn } = await openCompany();
    const ivy = await signIn('ivy');
    // Submitted before anything is delegated, so the test shows that a delegation also moves
    // approvals that are waiting already.
    await alice.submit(claimOf([meal(10)]));
    const give = (typeId: number) =>
      bob.body('POST', DELEGATE, {
        agent_id: USER.ivy,
        approve_flag: 'Y',
        start_datetime: 1,
        header_type_id: [typeId],
      });
    await give(TYPE.travelClaim);
    // The pattern `[{}]` asks for exactly one entry, whatever it holds. A delegation for travel
    // claims leaves this claim with Bob.
    expect([await bob.inbox(), await ivy.inbox()]).toMatchObject([[{}], []]);
    await give(TYPE.dailyClaim);
    expect([await bob.inbox(), await ivy.inbox()]).toMatchObject([[], [{}]]);
  });

  it('is ended by its giver only, and the delegate’s sign-in with it', async () => {
    const { alice, bob, signIn } = await openCompany();
    const delegate = await signIn('emma', 'alice');
    // 71 is the `log_id` of the first delegation in `firstDelegations`, from Alice to Emma.
    const given = await alice.data('GET', 'productapi/agent/detail?id=71');
    const ended = { ...given, end_datetime: Date.now() };
    // Bob gets 404 and not 403: for him there is no such delegation.
    await expect(bob.body('POST', DELEGATE, ended)).rejects.toThrow('404');
    await alice.body('POST', DELEGATE, ended);
    await expect(delegate.documents()).rejects.toThrow('401');
  });
});

it('an account that is entered in a document is read by those who get the document', async () => {
  const { alice, bob, david } = await openCompany();
  const { id } = await alice.data('POST', 'productapi/customizedAccounts/insertOrUpdate', { account_number: '7' });
  const read = (reader: typeof bob) => reader.data('POST', 'productapi/customizedAccounts/findByIds', [id]);
  const fee = { header_type_id: TYPE.guestFee, guest_account: id };
  // David writes the id into a document of his own. This must not open Alice's account to him, or
  // guessing ids would be enough to read them.
  await david.save(claimOf([], { ...fee, charge_user: USER.david }));
  expect([await read(bob), await read(david)]).toEqual([[], []]);
  // Only now does Bob get a document by Alice that names the account, and with it the right to
  // read it.
  await alice.submit(claimOf([meal(10, { type_id: LINE.other })], fee));
  expect(await read(bob)).toMatchObject([{ account_number: '7' }]);
});
