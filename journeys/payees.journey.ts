/*
 * Enters bank accounts and certificates in the places where the app accepts them: the user's own
 * profile, a guest, and the header and lines of a claim. The same form fields turn up in each,
 * which is why a few small helpers serve the tests. The profile is sent with its complete lists,
 * so much of the checking is about the list being current and in the right order before it goes
 * out. Guests gather their accounts and documents on the screen and are sent in one request.
 */
import { TYPE } from '../server/company/documentTypes';
import { LINE } from '../server/company/lineTypes';
import type { App } from './support/App';
import { amount, description, startClaim, startLine, submitClaim, uploads } from './support/claim';
import { expect, test } from './support/fixture';

/**
 * Starts from the home screen and needs the user to be Alice Chen, whose name is the test id of
 * the profile entry.
 */
async function openOwnList(app: App, row: 'BankAccount' | 'Certificate') {
  await app.id('HOME.AboutMe').click();
  await app.id('Alice Chen').click();
  await app.id(row).click();
}

const accountNumber = (app: App) => app.id('COLUMN_serial_num_account_number');

async function pickBank(app: App) {
  await app.id('COLUMN_bank_name_bank_name').click();
  await app.id('cell_bank_picker_82').click();
}

/** As on a phone, where a tap on a button leaves the focus in the input. */
const tap = (app: App, testId: string) => app.id(testId).dispatchEvent('click');

test('a new bank account is entered, made the default, and is the next claim’s', async ({ app, server }) => {
  await app.open();
  await startClaim(app);
  const payInto = app.id('COLUMN_user_account_user_account_id_value');
  // The starting point for the comparison at the end, where the new default account has to appear
  // in its place.
  await expect(payInto).toContainText('1001');
  await app.back();
  await app.answerAlert('Confirm');
  await openOwnList(app, 'BankAccount');
  await app.id('BankAccount_add').click();
  await app.id('BankAccount_save').click();
  await app.answerAlert('Cancel', 'Required fields cannot be empty');

  await app.id('COLUMN_bank_name_bank_name').click();
  // Lower case finds the bank with HRB in its name, and the other bank has to drop out of the
  // results.
  await app.id('SearchBarInput').fill('hrb');
  await expect(app.id('cell_bank_picker_82')).toBeHidden();
  await app.text('Harbour Bank (HRB)').click();
  await app.id('COLUMN_bank_branch_bank_branch').click();
  await app.id('cell_bank_picker_81001').hover();
  // Further branches come in as the list is scrolled, so scrolling is repeated until a later one
  // appears.
  await expect(async () => {
    await app.page.mouse.wheel(0, 3000);
    await expect(app.id('cell_bank_picker_81130')).toBeVisible({ timeout: 500 });
  }).toPass();
  await app.id('SearchBarInput').fill('No. 101');
  await app.text('Hangzhou Branch No. 101').click();
  // The province was not entered; it comes with the branch and is part of the saved account.
  await expect(app.text('Zhejiang')).toBeVisible();
  await app.id('COLUMN_currency_currency_code').click();
  await app.id('currency-|-USD').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('COLUMN_lov:payment type_payment_type').click();
  await app.text('Cheque').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('COLUMN_exp_account_type_account_type').click();
  await app.id('exp_account_type-|-exp_private_account').click();

  // The save itself gets through, but the user record cannot be read afterwards, so the page
  // offers a retry in place of a current list.
  await server.fault({ kind: 'disconnected', path: 'findCurrentUser', count: -1 });
  // The space and the hyphen are dropped: 620012345678 is what has to be sent.
  await accountNumber(app).fill('6200 1234-5678');
  await tap(app, 'BankAccount_save');
  await expect(app.id('LIST_retry')).toBeVisible();
  const entered = {
    account_name: 'Alice Chen',
    account_number: '620012345678',
    bank_name: 'Harbour Bank',
    bank_branch: 'Hangzhou Branch No. 101',
    state: 'Zhejiang',
    currency_code: ['USD'],
    payment_type: ['cheque'],
    account_type: 'exp_private_account',
    primary_flag: 'N',
    enabled_flag: 'Y',
  };
  // The three existing accounts go along with the new one, as the list is sent whole.
  expect(await server.lastBody('updateCurrentUser')).toMatchObject({ bank_accounts: [{}, {}, {}, entered] });

  // The list on the screen lacks the new account, and must not be sent.
  await app.id('MeBankAccount_31001_ENABLE').click();
  // Nothing was sent, since the list has to be read first and that failed. A message that the
  // server may have received something would be wrong, and the number of updates stays at 1.
  await expect(app.alert).not.toContainText('may have received');
  await app.answerAlert('Cancel', 'Network is not available');
  expect(await server.requests('updateCurrentUser')).toHaveLength(1);
  await server.clearFaults();
  await app.id('MeBankAccount_31001_ENABLE').click();
  // With the connection back, the same press first gets the current list and then enables the
  // account, which also ends the need for a retry.
  await expect(app.id('MeBankAccount_31001_DISABLE')).toBeVisible();
  await expect(app.id('LIST_retry')).toBeHidden();

  await app.id('MeBankAccount_21001').click();
  await app.id('BankAccount_delete').click();
  await app.answerAlert('Delete');
  await expect(app.text(/\*5678$/)).toBeVisible();
  await expect(app.id('MeBankAccount_21001')).toBeHidden();
  await app.button('Set as Default').click();
  // The former default account now offers to become the default, so the mark has moved to the new
  // one.
  await expect(app.id('MeBankAccount_11001_SET_DEFAULT')).toBeVisible();

  await app.back();
  // Waits for the profile page, so that the second step back does not fall on the page still being
  // left.
  await app.id('Certificate').waitFor();
  await app.back();
  await startClaim(app);
  await expect(payInto).toContainText('5678');
});

test('locked accounts can only be read; certificates are added, made the default and deleted', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'lockedAccounts' });
  await openOwnList(app, 'BankAccount');
  // The checks that follow look for things that must be absent, which would also hold on a page
  // that has not loaded yet.
  await app.idle();
  await expect(app.id('BankAccount_add')).toBeHidden();
  await expect(app.button('Disable')).toBeHidden();
  await app.id('MeBankAccount_21001').click();
  await expect(app.text('BIC')).toBeVisible();
  await expect(app.page.getByRole('textbox')).toHaveCount(0);
  await expect(app.id('BankAccount_save')).toBeHidden();
  await app.back();
  await app.id('MeBankAccount_21001').waitFor();
  await app.back();

  await app.id('Certificate').click();
  await app.id('Certificate_add').click();
  await app.id('COLUMN_card_type_card_type').click();
  await app.text('Travel Permit').click();
  await app.id('Certificate_save').click();
  await app.answerAlert('Cancel', 'Required fields cannot be empty');
  await app.id('COLUMN_card_no_card_no').fill('C 12 34');
  // Refuses the first save. The second press follows without retyping, so the form has to keep its
  // input.
  await server.fault({ kind: 'refused', path: 'updateCurrentUser', message: 'Not today' });
  await tap(app, 'Certificate_save');
  await app.answerAlert('Cancel', 'Not today');
  await app.id('Certificate_save').click();
  // The number is masked except for its first and last character, and the stars outnumber the
  // three characters they hide.
  await expect(app.text('Travel Permit C****************4')).toBeVisible();
  await app.id('MeCertificate_92_SET_DEFAULT').click();
  await app.id('MeCertificate_91_SET_DEFAULT').waitFor();
  // All three certificates are sent: the old default loses its flag, the second gets it, and the
  // new one is stored without its spaces.
  expect(await server.lastBody('updateCurrentUser')).toMatchObject({
    user_id: 1001,
    user_cards: [{ primary_flag: 'N' }, { primary_flag: 'Y' }, { card_no: 'C1234', primary_flag: 'N' }],
  });
  await app.id('MeCertificate_91').click();
  await app.id('Certificate_delete').click();
  await app.answerAlert('Delete');
  await expect(app.id('MeCertificate_92')).toBeVisible();
  await expect(app.id('MeCertificate_91')).toBeHidden();

  await app.id('MeCertificate_92').click();
  await app.id('COLUMN_card_no_card_no').fill('C 56');
  await app.id('GLOBAL_BACK').click();
  // Confirm drops the changed number and returns to the list.
  await app.answerAlert('Confirm', 'unsaved changes');
  await expect(app.id('MeCertificate_92')).toBeVisible();
});

test('a guest and the accounts of header and line are entered with the document', async ({ app, server }) => {
  await app.open();
  await startClaim(app, TYPE.guestFee);
  await description(app).fill('A talk');
  await app.id('COLUMN_external_person_guest').click();
  // Loading the levels fails once as the guest form opens, and a level still has to be on offer
  // when the field is pressed later.
  await server.fault({ kind: 'serverError', path: 'externalPersonLevel', count: 1 });
  await app.id('create_external_person').click();
  await app.id('ExternalPerson_save').click();
  await app.answerAlert('Cancel', 'needs a full name');
  await app.id('COLUMN_gender_gender').click();
  await app.button('Female').click();
  await app.id('COLUMN_lov_level_id').click();
  await app.text(/Manager/).click();
  // The guest does not exist on the server yet, so the accounts are held by the form and named by
  // their position, starting at 0.
  await app.button('Add Bank Cards').click();
  await app.id('COLUMN_text_account_name').fill('Quinn Hart');
  await accountNumber(app).fill('6200111122223333');
  await pickBank(app);
  await app.id('BankAccount_save').click();
  await app.button('Add Bank Cards').click();
  await app.id('COLUMN_text_account_name').fill('Q. Hart');
  await accountNumber(app).fill('77');
  await pickBank(app);
  await app.id('BankAccount_save').click();
  await app.id('ExternalPersonBankAccount_1_SET_DEFAULT').click();
  // Reopens the second account, already marked as the default, and changes 77 to 78. The edit must
  // neither add a third account nor lose the mark.
  await app.id('External_Person_external_person_accounts_1').click();
  await accountNumber(app).fill('78');
  await app.id('BankAccount_save').click();
  await app.button('Add ID Documents').click();
  await app.id('COLUMN_card_type_card_type').click();
  await app.text('Passport').click();
  await app.id('COLUMN_card_no_card_no').fill('P77');
  await tap(app, 'Certificate_save');
  await expect(app.text('Passport P77')).toBeVisible();
  await app.id('COLUMN_text_full_name').fill(' Quinn Hart ');
  // The focus stays in the name field, so the name has to be taken from there, and the spaces
  // around it are removed before sending.
  await tap(app, 'ExternalPerson_save');
  await expect(app.id('COLUMN_external_person_guest_value')).toHaveText('Quinn Hart');
  // One request carries the guest with both accounts and the passport, which is the default as it
  // is the sole document.
  expect(await server.lastBody('externalPersons/v2')).toMatchObject({
    type_id: 1,
    full_name: 'Quinn Hart',
    gender: 'F',
    level_id: 2,
    external_person_accounts: [
      { account_number: '6200111122223333', primary_flag: 'N' },
      { account_number: '78', primary_flag: 'Y' },
    ],
    external_person_cards: [{ card_type: 'passport', card_no: 'P77', primary_flag: 'Y' }],
  });

  await app.id('COLUMN_customized_account_guest_account').click();
  await app.id('COLUMN_text_account_name').fill('Quinn Hart');
  await app.button('upload').click();
  await app.button('Taxi receipt').click();
  // The number is read from the picture, then replaced by hand with 4444.
  await expect(accountNumber(app)).toHaveValue(/^9990/);
  await accountNumber(app).fill('4444');
  // The second picture yields a number of the wrong shape, which must not replace the one typed
  // in.
  await server.fault({ kind: 'misshapen', path: 'bankCard/ocr', member: 'card_number' });
  await app.button('Re upload').click();
  await app.button('Hotel invoice').click();
  // Waits until the second picture has been sent and answered; saving earlier would pass without
  // the bad answer having arrived.
  await expect.poll(() => server.requests('bankCard/ocr')).toHaveLength(2);
  await app.idle();
  await app.id('BankAccount_save').click();
  const headerAccount = app.id('COLUMN_customized_account_guest_account_value');
  await expect(headerAccount).toContainText('4444');

  // The account cannot be read when it is opened, so the form has to offer a retry and not empty
  // fields that could be saved.
  await server.fault({ kind: 'serverError', path: 'findByIds' });
  await headerAccount.click();
  await app.alert.getByRole('button').first().click();
  await app.id('LIST_retry').click();
  await expect(accountNumber(app)).toHaveValue('4444');
  await app.id('BankAccount_delete').click();
  await app.answerAlert('Delete');
  // Deleting the account also has to take it out of the claim's field.
  await expect(headerAccount).not.toContainText('4444');

  await startLine(app, LINE.other);
  await amount(app).fill('80');
  await app.id('COLUMN_customized_account_other_account').click();
  await app.id('COLUMN_text_account_name').fill('Quinn');
  await accountNumber(app).fill('5555');
  await pickBank(app);
  await app.id('COLUMN_country_country').click();
  await app.text('Japan').click();
  await expect(app.id('COLUMN_country_country_value')).toHaveText('Japan');
  await app.id('BankAccount_save').click();
  await expect(app.id('COLUMN_customized_account_other_account_value')).toContainText('5555');
  // The id is null because the account is new, and the country picked by name is sent as a code.
  expect(await server.lastBody('insertOrUpdate')).toMatchObject({ id: null, country: 'JP' });
  await app.id('LINE_DETAIL_done').click();
  await submitClaim(app);
  await expect(app.id('CLAIM_submit')).toBeHidden();
  // Guest and line account are sent as numeric ids, as both were stored before the claim was
  // submitted.
  expect((await uploads(server)).at(-1)?.body).toMatchObject({
    guest: expect.any(Number),
    claim_line: [{ receipt_amount: 80, other_account: expect.any(Number) }],
  });
});
