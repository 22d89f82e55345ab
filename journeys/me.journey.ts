/*
 * Covers what is reached from the Me tab: profile, password, feedback, connected services, points,
 * credit, account and the withdrawal of consent. Each test opens the app in a situation of its own
 * and mostly goes on through one long visit, so later steps rely on the page the earlier ones left
 * behind. Faults with a count of 1 or 2 are used up by the first attempts, and the repeat that
 * follows then succeeds. What was sent is read back from the recorded requests.
 */
import { expect, test } from './support/fixture';

// The test of the connected services reads the clipboard inside the page, which the browser
// refuses without these permissions.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

test('the profile keeps what was changed through a late record and a refusal, and is locked by the company', async ({
  app,
  server,
}) => {
  await app.open();
  await app.id('HOME.AboutMe').click();
  await app.idle();
  // The gender is picked while the user record has not been answered. The saved body below still
  // has to contain it, so the record must not overwrite it when it comes.
  await server.fault({ kind: 'noAnswer', path: 'findCurrentUser', count: 1 });
  await app.id('Alice Chen').click();
  await app.id('Gender').click();
  await app.button('Female').click();
  await server.clearFaults();
  await app.id('Workplace').click();
  await app.text('Beijing').first().click();
  await expect(app.id('Workplace_value')).toHaveText('Beijing');
  await app.id('Phone_select_nation').click();
  await app.text('Japan(+81)').click();
  await app.button('Change picture').click();
  await app.button('Taxi receipt').click();
  await expect(app.sheet).toBeHidden();
  await app.id('Phone_value').fill('9012345678');
  await app.back();
  // Cancel stays on the page, and what was entered has to be there still for the save.
  await app.answerAlert('Cancel', 'unsaved changes');

  await server.fault({ kind: 'refused', path: 'updateCurrentUser', count: 1, message: 'Not now' });
  await app.button('Save').click();
  await app.answerAlert('Cancel', 'Not now');
  await app.button('Save').click();
  await app.answerAlert('Confirm');
  // Index 1 is the second request, as the first was refused. Saving again without retyping shows
  // that the refusal cost no input.
  const saved = (await server.requests('updateCurrentUser'))[1]?.body;
  // toEqual allows no further fields, so the body holds just what was changed. The city was picked
  // by name but is sent as a number.
  expect(saved).toEqual({
    mobile: '9012345678',
    gender: 'F',
    base_city: expect.any(Number),
    attachment_url: expect.any(String),
    country_calling_code: '81',
  });
  await app.idle();
  // The nesting is one call with one argument, which is an array of one record. The value is
  // compared as text, so the order of its keys counts too.
  expect(await app.hostCalls('updateDatabase')).toContainEqual([[{ type: 'user_data', value: JSON.stringify(saved) }]]);
  await app.restart();
  await app.id('HOME.AboutMe').click();
  await app.id('Alice Chen').click();
  await expect(app.id('Phone_value')).toHaveValue('9012345678');
  // What is set already may be picked again.
  await app.id('Gender').click();
  await app.button('Female').click();
  await expect(app.button('Male')).toBeHidden();
  // Picking the same value again is no change, so this time going back must not bring up the alert
  // about unsaved changes.
  await app.back();
  await expect(app.id('feedback')).toBeVisible();

  await app.open({ situation: 'profileLocked' });
  await app.id('HOME.AboutMe').click();
  await app.id('Alice Chen').click();
  // Compared as text and not as an input's value, because a locked profile shows the number
  // without a field to edit it.
  await expect(app.id('Phone_value')).toHaveText('13800001001');
  await expect(app.id('Gender')).toBeHidden();
  await expect(app.id('BankAccount')).toBeVisible();
});

test('the reminder leads to a new password, which no list of requests shows', async ({ app, server }) => {
  await app.open({ situation: 'passwordExpiresSoon' });
  await app.answerAlert('Confirm', 'password');
  // Nine characters, one short of the required ten.
  await app.id('MePassword_new').fill('Tide-48-a');
  await expect(app.text('be at least 10 characters long')).toBeVisible();
  // The button is checked before each of the three entries, so it has to stay disabled until the
  // last is filled. They all get the same text, which makes the old and the new password equal and
  // leads to the refusal below.
  for (const input of ['old', 'new', 'repeat']) {
    await expect(app.button('Done')).toBeDisabled();
    await app.id(`MePassword_${input}`).fill('Tide-lamp-48-Oak');
  }
  await expect(app.id('MePassword_score')).toHaveText('Great');
  await app.button('Done').click();
  await app.answerAlert('Cancel', 'must differ');
  await app.id('MePassword_old').fill('before');
  await app.button('Done').click();
  await app.answerAlert('Done', 'Password has been changed');
  await expect(app.text('All Applications')).toBeVisible();
  // Index 1 is the accepted request; the first was the one with equal passwords. The record shows
  // asterisks in place of both.
  expect((await server.requests('changePassword'))[1]?.body).toEqual({ old_password: '***', new_password: '***' });

  await app.restart();
  await expect(app.text('New hotel limit')).toBeVisible();
});

test('feedback, connected services, points and credit', async ({ app, server }) => {
  await app.open({ platform: 'ios' });
  await app.id('HOME.AboutMe').click();
  await app.id('feedback').click();
  await app.id('Feedback_input').fill('Faster, please');
  // The text has 14 characters, counting the comma and the space.
  await expect(app.text('14/500')).toBeVisible();
  await app.id('GLOBAL_BACK').click();
  await app.answerAlert('Cancel', 'unsaved changes');
  await app.id('Feedback_submit').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Done', 'Thanks');
  expect((await server.requests('issue'))[0]?.body).toEqual({
    issue_detail: 'Faster, please',
    client_version: expect.stringMatching(/^ios--.+--DE-.+/),
  });

  await expect(app.id('me_point')).toBeVisible();
  await app.id('me_third').click();
  await app.id('MeService_slw').click();
  // The clipboard belongs to the browser, so it is read and decoded from base64 inside the page;
  // the resulting JSON is parsed out here.
  expect(JSON.parse(await app.page.evaluate(async () => atob(await navigator.clipboard.readText())))).toMatchObject({
    userName: 'alice',
  });
  await app.id('MeService_wechat').click();
  await app.button('Authorise').click();
  // Refuses the first attempt to unbind, so the connection has to remain and the button has to
  // work a second time.
  await server.fault({ kind: 'refused', path: 'auth/cancel', count: 1, message: 'A payment is under way' });
  await app.button('Unbind').click();
  await app.answerAlert('Cancel', 'A payment is under way');
  await app.button('Unbind').click();
  await app.answerAlert('Cancel', 'Relieve completed');
  await expect(app.id('MeService_wechat')).toHaveText('Authorize');
  await app.id('GLOBAL_BACK').click();

  await app.id('me_point').click();
  await app.button('Point Rules').click();
  await expect(app.text('Each approved document earns 20 points.')).toBeVisible();
  await app.id('GLOBAL_BACK').click();
  await app.button(/Training day in Hangzhou/).click();
  await expect(app.text('Training day in Hangzhou').first()).toBeVisible();
  // The value is missing on the page of a single entry and returns with the next step back, which
  // tells the two pages apart.
  await expect(app.id('MeScore_value')).toBeHidden();
  await app.id('GLOBAL_BACK').click();
  await expect(app.id('MeScore_value')).toBeVisible();
  await app.id('GLOBAL_BACK').click();

  await app.id('me_credit').click();
  await expect(app.text('Adjusted by: Bob Wang')).toBeVisible();
  await app.id('Segmented_second').click();
  await expect(app.text('The score reached 86.')).toBeVisible();
  await app.id('GLOBAL_BACK').click();

  // Requests still under way after the return could otherwise use up the fault, which is meant for
  // the account page.
  await app.idle();
  await server.fault({ kind: 'misshapen', path: 'me/info', member: 'list', value: [] });
  await app.id('me_account').click();
  await expect(app.id('key_third_info')).toBeVisible();
  await expect(app.id('key_deauthorize')).toBeHidden();
  await app.id('GLOBAL_BACK').click();
  await app.idle();
  // The empty list received by the account page must not remove the entries of the Me tab.
  await expect(app.id('me_point')).toBeVisible();
});

test('entries of the Me tab that could not be loaded are asked for again, by a press or a return', async ({
  app,
  server,
}) => {
  // A locator looks for its element at each use, so it can be made before the app is open.
  const points = app.id('me_point');
  await app.open();
  // The first refusal meets the opening of the tab and the second the press on retry. The third
  // request, caused by leaving and returning, succeeds.
  await server.fault({ kind: 'refused', path: 'me/info', count: 2 });
  await app.id('HOME.AboutMe').click();
  await app.answerAlert('Cancel');
  await expect(points).toBeHidden();
  await app.id('LIST_retry').click();
  await app.answerAlert('Cancel');
  await app.id('HOME.Home').click();
  await app.id('HOME.AboutMe').click();
  await expect(points).toBeVisible();
  await expect(app.id('LIST_retry')).toBeHidden();
});

test('the Me tab leads to a new password, and to bulletins that the home page could not load', async ({
  app,
  server,
}) => {
  // Lasts until it is cleared, so the bulletins are missing on the home page and fail once more on
  // their own page.
  await app.open({ situation: 'bulletins', faults: [{ kind: 'disconnected', path: 'miniapi/index', count: -1 }] });
  await app.id('HOME.AboutMe').click();
  await app.id('ABOUT_ME.Setting').click();
  await app.button('Change password').click();
  await expect(app.id('MePassword_old')).toBeVisible();
  await app.back();

  await app.id('bulletin').click();
  await app.answerAlert('Cancel', 'Network is not available');
  await server.clearFaults();
  await app.id('LIST_retry').click();
  await expect(app.button(/^Travel policy/)).toBeVisible();
});

test('whoever withdraws their consent is signed out, and asked again', async ({ app, server }) => {
  await app.open({ situation: 'firstStart', user: 'bob' });
  await app.answerAlert('Confirm', 'password');
  // Confirming the reminder leads to the password page, which has to be left before the tabs can
  // be used.
  await app.id('GLOBAL_BACK').click();
  await app.id('HOME.AboutMe').click();
  await app.id('me_account').click();
  await app.id('key_privacy_policy').click();
  // The policy is a document in a frame, which locators on the page itself do not look into.
  await expect(app.page.frameLocator('iframe').getByRole('heading')).toHaveText('Privacy Policy');
  await app.id('GLOBAL_BACK').click();
  await app.id('key_deauthorize').click();
  // The button that goes through with the withdrawal is chosen by its position, the last in the
  // alert.
  await app.alert.getByRole('button').last().click();
  await app.button(/^Bob Wang/).click();
  await expect(app.id('PrivacyPolicy.agree')).toBeVisible();
  // The first recorded request is already the withdrawal, with the flag N and the user it applies
  // to.
  expect((await server.requests('privacyPolicyAgree'))[0]?.body).toEqual({ agree_flag: 'N', user_name: 'bob' });
});
