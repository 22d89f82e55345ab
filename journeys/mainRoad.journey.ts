/*
 * Follows claims from entry through saving, submitting, withdrawing and approving, including rule
 * warnings, locks, lost answers and a missing location. The helpers from support/claim do the
 * typing and pressing, while the server fixture injects faults and keeps the requests. Most checks
 * therefore come in pairs: what the screen shows, and what uploads says was sent. The order of
 * uploads matters, because the expected arrays are compared entry by entry and in length.
 */
import { LINE } from '../server/company/lineTypes';
import {
  amount,
  correctAmount,
  description,
  expectBackInList,
  openFirstDocument,
  startClaim,
  startLine,
  submitClaim,
  uploads,
} from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox, sendComment } from './support/inbox';

/**
 * Each entry joins the phone's settings to the words the app shows under them, since several
 * buttons below are found by their text. Language and platform change together, which gives two
 * runs and not four.
 */
const LANGUAGES = [
  {
    phone: { lang: 'en_US', platform: 'ios' },
    subject: 'Visit to the harbour',
    words: {
      confirm: 'Confirm',
      done: 'Done',
      attach: 'Attach Image',
      receipt: 'Taxi receipt',
      saved: 'Saved Successfully',
      details: 'Details',
    },
  },
  {
    phone: { lang: 'zh_CN', platform: 'android' },
    subject: '拜访港口客户',
    words: {
      confirm: '确认',
      done: '完成',
      attach: '添加图片',
      receipt: '出租车票',
      saved: '保存成功',
      details: '费用明细',
    },
  },
] as const;

// The language in the title keeps the two titles apart; Playwright does not accept the same title
// twice in a file.
for (const { phone, subject, words } of LANGUAGES) {
  test(`from the home screen to a submitted claim and back again (${phone.lang})`, async ({ app, server }) => {
    // Triples the time limit, as this journey is much longer than the others.
    test.slow();
    // Tabs are picked by position, counted from 0, because their names change with the language.
    const segment = (position: number) => app.page.getByRole('tab').nth(position);
    await app.open({ user: 'ivy', ...phone });
    await startClaim(app);
    await description(app).fill(subject);

    await startLine(app, LINE.taxi);
    await amount(app).fill('45.1');
    await app.button(words.attach).click();
    await app.button(words.receipt).click();
    await app.button(words.done).click();
    await app.id('LINE_DETAIL_done').click();
    await startLine(app, LINE.meal);
    await amount(app).fill('120.2');
    await app.id('LINE_DETAIL_done').click();
    await app.id('CLAIM_save').click();
    await expect(app.hud).toHaveText(words.saved);

    await app.restart();
    await app.id('HOME_static_document').click();
    await expect(app.id('MyDocument_0')).toContainText(subject);
    // 45.10 for the taxi and 120.20 for the meal make 165.30.
    await expect(app.id('MyDocument_0')).toContainText('165.30');
    await app.id('MyDocument_0').click();
    // Index 1 is the second line, the meal. Its new amount brings the total to 45.10 + 102.20 =
    // 147.30, which the list has to show after submitting.
    await correctAmount(app, 1, '102.2', words.details);
    await submitClaim(app, words.confirm);

    await expect(app.id('CLAIM_submit')).toBeHidden();
    await segment(1).click();
    await expect(app.id('MyDocument_0')).toContainText('147.30');
    await app.id('MyDocument_0').click();
    await app.id('CLAIM_withdraw').click();
    await app.answerAlert(words.confirm);
    await expect(app.id('CLAIM_withdraw')).toBeHidden();
    await segment(0).click();
    await app.id('MyDocument_0').click();
    await expect(description(app)).toHaveValue(subject);

    // An empty object matches whatever the attachment holds, but the array around it still demands
    // exactly one attachment on the taxi line.
    const claim_line = [{ receipt_amount: 45.1, attachments: [{}] }, { receipt_amount: 102.2 }];
    // Two entries mean one request for the save and one for the submission; the correction in
    // between must not cause an upload of its own.
    expect(await uploads(server)).toMatchObject([
      { method: 'POST', body: { status: 'incomplete' } },
      { method: 'PUT', body: { status: 'submitted', claim_line } },
    ]);
  });
}

test('a missing field is named, and what is typed into it just before submitting counts', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'claimOf5Lines' });
  await description(app).fill('');
  await submitClaim(app);
  await app.answerAlert('Go to Edit', 'Description (required)');
  // Typing key by key leaves the focus in the field, so the submission has to pick up text that
  // the field has not yet been left with.
  await description(app).pressSequentially('Taxis');
  await submitClaim(app);
  await expectBackInList(app);
  // A single upload also shows that the attempt without a description never reached the server.
  expect(await uploads(server)).toMatchObject([{ body: { description: 'Taxis' } }]);
});

test('a warning can be overruled, and a failed attempt to do so is not remembered', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'warningRule' });
  await submitClaim(app);
  await app.button('Back to Edit').click();
  await expect(app.text(/^Warning: This line is CNY 1,000 or more/)).toBeVisible();

  await submitClaim(app);
  await app.button('Submit Anyway').waitFor();
  // Set after the warning has appeared, so that it hits the overruling request and not the
  // submission before it.
  await server.fault({ kind: 'serverError', method: 'PUT', path: 'v1/claimheader' });
  await app.button('Submit Anyway').click();
  await app.answerAlert('Confirm');

  await submitClaim(app);
  // The second click of the pair must not send the consent twice; the list of consents below would
  // then be longer.
  await app.button('Submit Anyway').dblclick();
  await expectBackInList(app);
  const consents = (await uploads(server)).map(({ body }) => JSON.stringify(body).includes('ignore_warning'));
  // In order: the first submission; the second, then its overruling, which fails; the third, then
  // its overruling, which succeeds. The fourth value is false because the failed consent must not
  // be carried into the next attempt.
  expect(consents).toEqual([false, false, true, false, true]);
});

test('a blocking rule leads to its line, and lets the corrected claim pass', async ({ app }) => {
  await openFirstDocument(app, { situation: 'blockingRule' });
  await submitClaim(app);
  await expect(app.text('Please fix verification issue(s)')).toBeVisible();
  // The message belongs to the exception, so it has to vanish while the warnings are shown.
  await app.text('Warning (1)').click();
  await expect(app.text('Please fix verification issue(s)')).toBeHidden();
  await app.text('Exception (1)').click();
  await app.button('View').click();
  // The thousands separator is optional here, so 7,999 and 7999 both match.
  await expect(amount(app)).toHaveValue(/7,?999/);
  await amount(app).fill('799');
  await app.id('LINE_DETAIL_done').click();
  await submitClaim(app);
  // At 799 the line no longer blocks the claim, but the warning remains and still has to be
  // overruled.
  await app.button('Submit Anyway').click();
  await expectBackInList(app);
});

test('with audit assistance, warnings are overruled on the audit screen', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'auditWarning' });
  await submitClaim(app);
  await app.button('Submit Anyway').click();
  await expectBackInList(app);
  // The first upload is the plain submission, whose content does not matter here; the consent
  // travels in the header of the second.
  expect(await uploads(server)).toMatchObject([{}, { body: { ignore_warning: 'Y' } }]);
});

test('a correction outlives another look at the audit results', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'auditWarning' });
  await submitClaim(app);
  await app.button('Back to Edit').click();
  await app.idle();
  await description(app).fill('Lunch with dealers');
  await correctAmount(app, 0, '980');
  await app.text(/Issues Need Attention/).click();
  // The busy display takes the back key for as long as the results are loading.
  await expect(app.text('Proof of Meals and Hotels')).toBeVisible();
  await app.idle();
  // The count is taken once the app is idle, so that the extra request awaited below can be put
  // down to going back. That request reads the claim again, and the corrections have to survive
  // it.
  const { length } = await server.requests('claimheader/new');
  await app.back();
  await expect.poll(() => server.requests('claimheader/new')).toHaveLength(length + 1);
  await app.idle();
  await app.id('CLAIM_save').click();
  await expect(app.hud).toHaveText('Saved Successfully');
  const corrected = { description: 'Lunch with dealers', claim_line: [{ receipt_amount: 980 }] };
  expect(await uploads(server)).toMatchObject([{}, { body: corrected }]);
});

test('a claim that the server locks cannot be touched until it has gone through', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'lockOnSubmit' });
  await submitClaim(app);
  await expect(app.text(/being checked/)).toBeVisible();
  await expect(app.id('CLAIM_save')).toBeHidden();
  // The wait for the server's check must not keep the busy display up; the claim leaves the screen
  // by itself afterwards.
  await expect(app.busy).toBeHidden();
  await expectBackInList(app);
  // One upload means the app waits for the lock to end without submitting again.
  expect(await uploads(server)).toHaveLength(1);
});

test('a claim opened while it is locked goes on to its warnings', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'lockedDraft' });
  await expect(app.text(/being checked/)).toBeVisible();
  await app.button('Submit Anyway').click();
  await expectBackInList(app);
  // The claim had been submitted before it was opened, so overruling its warning goes through
  // approver/submit and uploads nothing.
  expect(await uploads(server)).toEqual([]);
  expect(await server.requests('approver/submit')).toHaveLength(1);
});

test('a server that is gone or slow loses nothing, and gets one document', async ({ app, server }) => {
  await app.open();
  await startClaim(app);
  await server.fault({ kind: 'disconnected', method: 'POST', path: 'v1/claimheader', count: -1 });
  await description(app).pressSequentially('On a bad line');
  await app.id('CLAIM_save').click();
  await app.answerAlert('Cancel', 'Network is not available');
  await expect(app.busy).toBeHidden();
  await expect(description(app)).toHaveValue('On a bad line');

  // Counted, not assumed, so that the check at the end can skip the failed attempts however many
  // there were.
  const failed = (await uploads(server)).length;
  await server.clearFaults();
  await server.fault({ kind: 'slow', method: 'POST', path: 'v1/claimheader', delay_ms: 1000 });
  // The answer takes a second, so the second click falls into a save that is still running and
  // must not create another document.
  await app.id('CLAIM_save').dblclick();
  await expect(app.busy).toHaveText('Saving...');
  await expect(app.hud).toHaveText('Saved Successfully');
  await description(app).fill('On a better line');
  await app.id('CLAIM_save').click();
  await app.idle();
  // The second save is a PUT, which shows that the app took over the identity of the document it
  // had just created.
  expect((await uploads(server)).slice(failed)).toMatchObject([
    { method: 'POST', body: { description: 'On a bad line' } },
    { method: 'PUT', body: { description: 'On a better line' } },
  ]);
});

test('saves whose answers are lost make one document, with each line once and what was typed since', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'empty' });
  await startClaim(app);
  // The first round loses the answer to the creation, the second the answer to an update of the
  // same document. The order is fixed, because there is nothing to update before the first round
  // is through.
  for (const [method, value] of [
    ['POST', '45.1'],
    ['PUT', '20'],
  ] as const) {
    await startLine(app, LINE.taxi);
    await amount(app).fill(value);
    await app.id('LINE_DETAIL_done').click();
    await server.fault({ kind: 'answerLost', method, path: 'v1/claimheader' });
    await app.id('CLAIM_save').click();
    await app.answerAlert('Cancel', 'may have received');
    await app.idle();
    // This text is entered between the lost answer and the next save, so it is missing from what
    // the server may have received and has to go with the repeat.
    await description(app).fill(`Typed after the ${method}`);
    await app.id('CLAIM_save').click();
    await expect(app.hud).toHaveText('Saved Successfully');
    await app.idle();
  }

  await app.restart();
  await app.id('HOME_static_document').click();
  // 45.10 + 20.00 = 65.10. A line stored twice would show here, for instance as 85.10 if the
  // second were doubled.
  await expect(app.id('MyDocument_0')).toContainText(/65\.10.*Typed after the PUT/);
  await expect(app.id('MyDocument_1')).toBeHidden();
});

test('a claim that the server wants to be read again is saved at the next press, with what was entered', async ({
  app,
  server,
}) => {
  await openFirstDocument(app, { situation: 'claimOf5Lines' });
  await description(app).fill('Mine');
  await correctAmount(app, 1, '21');
  await server.fault({ kind: 'changedMeanwhile', method: 'PUT', path: 'v1/claimheader' });
  await app.id('CLAIM_save').click();
  await app.answerAlert('Cancel', 'has been changed meanwhile');
  // Gives the app time to finish whatever it reads after the refusal, before the second press.
  await app.idle();
  await app.id('CLAIM_save').click();
  await expect(app.hud).toHaveText('Saved Successfully');
  // Five entries are expected, so a line lost or doubled while merging the entered values would
  // fail here, even though just the second is checked for its amount.
  expect((await uploads(server)).at(-1)).toMatchObject({
    body: { description: 'Mine', claim_line: [{}, { receipt_amount: 21 }, {}, {}, {}] },
  });
});

test('a claim is saved, submitted and approved while none can be read', async ({ app, server }) => {
  // Limited to GET, so that saving, submitting and approving still work. It is a function because
  // clearFaults removes the fault and the second half needs it again.
  const failReading = () => server.fault({ kind: 'serverError', method: 'GET', path: 'claimheader', count: -1 });
  await openFirstDocument(app, { situation: 'claimOf5Lines' });
  await description(app).fill('Taxis');
  await failReading();
  await app.id('CLAIM_save').click();
  await expect(app.hud).toHaveText('Saved Successfully');
  await submitClaim(app);
  await expectBackInList(app);

  await server.clearFaults();
  await app.switchUser('bob');
  await openInbox(app);
  await app.text('Taxis').click();
  // The approver's page has to be complete before reading fails, as it could not be opened
  // afterwards.
  await app.id('APPROVAL_approve').waitFor();
  await failReading();
  await app.id('APPROVAL_approve').click();
  await sendComment(app, 'Fine.');
  await expect(app.id('Segment_item_approving')).toBeVisible();
});

test('a submission whose answer was lost has happened, and happens once', async ({ app, server }) => {
  // The fault is set right before submitting, and the alert is answered here, so the caller can
  // look at once at the state the app ends up in.
  async function loseSubmission(method: string) {
    await server.fault({ kind: 'answerLost', method, path: 'v1/claimheader' });
    await submitClaim(app);
    await app.answerAlert('Cancel', 'may have received');
  }
  await openFirstDocument(app, { situation: 'claimOf5Lines' });
  await loseSubmission('PUT');
  // For a claim with a known id the app can find out that the submission went through, and so
  // offers to withdraw it.
  await expect(app.id('CLAIM_withdraw')).toBeVisible();

  // Nobody knows the id of a new one.
  await app.open({ situation: 'empty' });
  await startClaim(app);
  await description(app).fill('Taxis');
  await startLine(app, LINE.taxi);
  await amount(app).fill('10');
  await app.id('LINE_DETAIL_done').click();
  await loseSubmission('POST');
  await submitClaim(app);
  // The repeat is answered with a reference to the first submission, so no second document comes
  // of it.
  await app.answerAlert('Cancel', 'Already submitted as');
});

for (const platform of ['ios', 'android'] as const) {
  test(`a company can insist on the location (${platform})`, async ({ app, server }) => {
    await openFirstDocument(app, { situation: 'locationRequired', platform, permissions: 'denied' });
    await submitClaim(app);
    await app.answerAlert('Cancel', 'Geolocation is blocked');
    // The refusal has to come before the upload, not after it.
    expect(await uploads(server)).toEqual([]);

    await openFirstDocument(app, { situation: 'locationRequired', platform });
    await submitClaim(app);
    await expectBackInList(app);
    expect(await uploads(server)).toMatchObject([{ body: { latitude: 31.2304, longitude: 121.4737 } }]);
  });
}
