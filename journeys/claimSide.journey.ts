/*
 * Covers what surrounds a claim's own data: repayment of advances, deliveries, printing, mailing,
 * copying, sharing, project staff and summaries of lines. The small helpers open an approved
 * claim, choose from its menu, enter a delivery number or pick whom to share with. The tests join
 * them into longer stories in which later steps build on earlier ones, so the steps cannot be
 * reordered freely. Outcomes are checked both on the page and in the request bodies that the test
 * server recorded.
 */
import { TYPE } from '../server/company/documentTypes';
import { LEDGER } from '../server/company/ledgers';
import { DEPARTMENT, POSITION } from '../server/company/organisation';
import { USER } from '../server/company/people';
import { App } from './support/App';
import { description, openFirstDocument, uploads } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox } from './support/inbox';

/**
 * Needs the home page on screen. Segment All is chosen before the first document is opened, and
 * the wait for the menu button makes sure that the claim is there before a caller uses it.
 */
async function openApproved(app: App): Promise<void> {
  await app.id('HOME_static_document').click();
  await app.id('Segment_item_All').click();
  await app.id('MyDocument_0').click();
  await expect(app.id('CLAIM_mail_480')).toBeVisible();
}

async function chooseInMenu(app: App, entry: string): Promise<void> {
  await app.id('CLAIM_mail_480').click();
  await app.text(entry).click();
}

/**
 * The argument offered is what the field must hold when the sheet opens: empty by default, or the
 * number from an attempt that failed and is offered again. The button differs because a draft
 * takes the number with Done and an approved claim with Submit.
 */
async function typeDelivery(app: App, number: string, button: string, offered = ''): Promise<void> {
  await app.id('CLAIM_ACTION_delivery_text_code').click();
  await expect(app.sheet.getByRole('textbox')).toHaveValue(offered);
  await app.sheet.getByRole('textbox').fill(number);
  await app.sheet.getByRole('button', { name: button }).click();
}

/**
 * The edit button for this kind has to be on the page already, so on a claim not yet shared the
 * caller first chooses the specific type. Only the first match is clicked, as the same entry may
 * be listed more than once.
 */
async function pickFor(app: App, kind: string, testId: string): Promise<void> {
  await app.id(`SHARE_edit_${kind}`).click();
  await app.id(testId).first().click();
  await app.id('PickerBottomAction_confirm').click();
}

test('advances are repaid to the cent, also after a failed import, and are what the save sends', async ({
  app,
  server,
}) => {
  await openFirstDocument(app, { situation: 'openAdvances' });
  await app.showSection('Repayment');
  await app.id('CLAIM_ACTION_add_advance').click();
  await expect(app.id('CLAIM_repayment_0')).toContainText(
    /Total Advance Amount: 500.1.*Amount to be offset \(CNY\)400.1/s,
  );
  // The whole body is compared, so a filter or a sort order sent without being chosen would fail
  // here.
  expect(await server.lastBody('request_advance')).toEqual({
    page_size: 20,
    page_num: 1,
    current_header_type_id: TYPE.dailyClaim,
  });

  // Picked out of order on purpose of the sums: they must not depend on the sequence. Totals are
  // kept per currency, 500.1 + 200.2 = 700.3 in CNY, and 400.1 + 200.2 = 600.3 still to be offset.
  for (const index of [2, 0, 1]) await app.id(`CLAIM_repayment_${index}_select`).click();
  await expect(app.text('Total Advance Amount: CNY 700.3; USD 50')).toBeVisible();
  await expect(app.text('Amount to be offset: CNY 600.3; USD 50')).toBeVisible();
  // A second click takes the advance in USD out again, which leaves the two in CNY for the import.
  await app.id('CLAIM_repayment_2_select').click();
  await server.fault({ kind: 'refused', path: 'claimheader/new', message: 'Not now' });
  await app.id('CLAIM_repayment_import').click();
  // After the refusal the list stays open with its selection, so the same button can simply be
  // pressed again.
  await app.answerAlert('Cancel', 'Not now');
  await app.id('CLAIM_repayment_import').click();
  await expect(app.id('CLAIM_repayment_import')).toBeHidden();

  await app.id('CLAIM_ACTION_add_advance').click();
  // An advance that is already in the claim can't be selected a second time.
  await expect(app.id('CLAIM_repayment_0_select')).toBeDisabled();
  await app.text('Sort').click();
  await app.text('By due date descended').click();
  await app.button('Done').click();
  await expect(app.id('CLAIM_repayment_0')).toContainText('Total Advance Amount: 39');
  expect(await server.lastBody('request_advance')).toMatchObject({ order_by: [{ due_date: 'desc' }] });
  // A search without a match shows the empty text, and going back leaves the claim as the import
  // made it.
  await app.id('FILTER_search').fill('nothing');
  await expect(app.text('No Available Data')).toBeVisible();
  await app.back();

  await app.id('CLAIM_save').click();
  await expect.poll(() => uploads(server)).toHaveLength(1);
  const repayment = { link_header_internal_type: 'petty_cash', link_line_id: expect.any(Number) };
  // The repayments are sent as lines beside the expense, and the amount to pay is what remains:
  // 900 - 400.1 - 200.2 = 299.7.
  expect((await uploads(server))[0]?.body).toMatchObject({
    total_pay_amount: 299.7,
    claim_line: [
      { receipt_amount: 900 },
      { ...repayment, receipt_amount: 400.1 },
      { ...repayment, receipt_amount: 200.2 },
    ],
  });
});

test('a supplier payment is summed up, repays its own supplier, and is saved with its deliveries', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'openAdvances' });
  await app.id('HOME_static_document').click();
  await app.id('MyDocument_1').click();
  await app.showSection('Details');
  await app.id('ClaimLinePivotTableSummary').click();
  await expect(app.text('Line Count: 2')).toBeVisible();
  await expect(app.text('600.25')).toBeVisible();
  await app.text('Edit Dimension').click();
  await app.text('Department').click();
  // Choosing another dimension groups the lines afresh, so a different count appears without
  // leaving the summary.
  await expect(app.text('Line Count: 3')).toBeVisible();
  await app.back();

  await app.showSection('Supplier Repayment');
  await app.id('CLAIM_ACTION_add_supplier_advance').click();
  await app.id('CLAIM_repayment_0_select').click();
  // The list is narrowed to the claim's own supplier, so there is one advance and no second row.
  await expect(app.id('CLAIM_repayment_1')).toBeHidden();
  expect(await server.lastBody('request_supplier')).toMatchObject({ current_supplier_id: [2001] });
  await app.id('CLAIM_repayment_import').click();

  await app.showSection('Delivery');
  // A number that is turned down is not lost: the sheet offers 12 again when it is next opened.
  await typeDelivery(app, '12', 'Done');
  await app.answerAlert('Cancel', 'Please check the paper documents');
  await typeDelivery(app, 'SF1001', 'Done', '12');
  // SF1001 is entered a second time here. It must not make a second entry, since deleting the
  // first row has to remove it from the page and leave SF1002 alone.
  for (const number of ['SF1001', 'SF1002']) await typeDelivery(app, number, 'Done');
  await app.id('delivery_0_delete').click();
  await expect(app.text('SF1001')).toBeHidden();

  // The refusal shows as soon as the menu opens, before anything is chosen. The setting can still
  // be changed afterwards.
  await server.fault({ kind: 'refused', path: 'v1/profile', message: 'Not now' });
  await app.id('CLAIM_mail_480').click();
  await app.answerAlert('Cancel', 'Not now');
  await app.text('Go back after saving').click();
  await app.button('Done').click();
  await app.id('CLAIM_save').click();
  // The new setting takes effect with this very save, which returns to the list.
  await expect(app.id('MyDocument_0')).toBeVisible();
  const [written] = await server.requests('v1/profile', 'PUT');
  // The setting travels as JSON text inside the value, not as a nested object.
  expect(written?.body).toEqual([{ profile_code: 'user_interface', value: '{"edit_save":"Y"}' }]);
  expect((await uploads(server))[0]?.body).toMatchObject({
    total_pay_amount: 335.75,
    deliveries: [{ delivery_num: 'SF1002', link_type: 'OM' }],
  });
});

test('an approved claim is printed, mailed, gets its paper, and is copied without being touched', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'approvedPayment' });
  await openApproved(app);
  await chooseInMenu(app, 'View Document File');
  await app.text('List of Lines').click();
  await expect(app.sheet).toContainText('Save file');
  // The host is handed the address of the file, a number and the extension, and it must have been
  // called once.
  expect(await app.hostCalls('pressReportAttachment')).toEqual([
    [expect.stringMatching(/^http.*xls$/), expect.any(Number), '.xls'],
  ]);
  await app.back();

  await server.fault({ kind: 'refused', path: 'send_mail', message: 'Mailbox full' });
  // The first pass meets the refusal and the second succeeds, so a failed mail must leave the menu
  // usable.
  for (const outcome of [/Mail successfully failed.*Mailbox full/s, 'Mail successfully sent']) {
    await chooseInMenu(app, 'Mail Document');
    await app.answerAlert('Cancel', outcome);
  }

  await app.showSection('Delivery');
  await app.id('CLAIM_ACTION_delivery_scan_bar').click();
  await app.sheet.getByRole('textbox').fill('SF2001');
  await app.sheet.getByRole('button', { name: 'Scan' }).click();
  await expect(app.text('SF2001')).toBeVisible();
  await server.fault({ kind: 'refused', path: 'userdeliver', message: 'Try later', count: 1 });
  await typeDelivery(app, 'SF2002', 'Submit');
  await app.answerAlert('Cancel', 'Try later');
  // Lets the failed attempt come to rest, as a request still under way could otherwise meet the
  // next fault.
  await app.idle();
  await server.fault({ kind: 'refused', path: 'claimheader/new', message: 'Not now' });
  // The number is offered again after the first refusal. This time it is the request to
  // claimheader/new that is refused, yet SF2002 has to be in the list afterwards.
  await typeDelivery(app, 'SF2002', 'Submit', 'SF2002');
  await app.answerAlert('Cancel', 'Not now');
  await app.id('delivery_0_delete').click();
  await expect(app.text('SF2002')).toBeVisible();
  await expect(app.text('SF2001')).toBeHidden();

  await chooseInMenu(app, 'Copy document');
  await description(app).fill('More toner');
  await app.id('CLAIM_mail_480').click();
  await app.button('Done').click();
  await app.id('CLAIM_save').click();
  await expect.poll(() => uploads(server)).toHaveLength(1);
  const copy = (await uploads(server))[0]?.body;
  expect(copy).toMatchObject({ description: 'More toner', total_amount: 455.5, supplier_id: 2001 });
  // The copy takes over the content, such as supplier and total, but nothing that ties it to the
  // approved claim. With the old ids the save would point at that claim.
  for (const name of ['header_id', 'document_id', 'deliveries']) expect(copy).not.toHaveProperty(name);
  await app.idle();
  // Leaving the copy leads back to the approved claim, which must still have its own description
  // and delivery.
  await app.back();
  await app.answerAlert('Confirm');
  await expect(app.text('SF2002')).toBeVisible();
  await app.showSection('Document');
  await expect(app.text('Toner and paper')).toBeVisible();
});

test('a shared claim appears for the colleague, who passes it on, and goes again', async ({ app, server }) => {
  async function openShared(user: string) {
    await app.switchUser(user);
    await app.id('HOME_static_document').click();
    await app.id('Segment_item_Share').click();
    await app.idle();
  }

  await app.open({ situation: 'approvedPayment' });
  await openApproved(app);
  await app.button('Edit Share').last().click();
  await app.id('SHARE_type_specific').click();
  await pickFor(app, 'user', `user_${USER.david}`);
  await pickFor(app, 'department', `department_${DEPARTMENT.beijing}_select`);
  // A press on the chosen department includes its child departments, which is the child_include of
  // 'Y' in the request below.
  await app.id(`SHARE_edit_department_item_press_${DEPARTMENT.beijing}`).click();
  await app.id('SHARE_edit_position').click();
  await app.text('Accountant').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('SHARE_submit').click();
  await app.showSection('Share');
  await expect(app.text('Specific Department-Contain child department')).toBeVisible();
  // The shares are sent as position, department, user, although they were picked the other way
  // round. The comparison depends on that order.
  expect(await server.lastBody('update/share')).toMatchObject({
    share: [
      { share_type: 'P', share_id: POSITION.accountant },
      { share_type: 'D', share_id: DEPARTMENT.beijing, child_include: 'Y' },
      { share_type: 'U', share_id: USER.david, created_by: USER.alice },
    ],
  });

  // A second page in the same browser context, signed in as the owner. It opens the claim now and
  // is left alone, so that it holds an outdated state when it is used again below.
  const other = new App(await app.page.context().newPage(), server);
  await other.restart({ user: 'alice' });
  await openApproved(other);
  await other.showSection('Share');

  await openShared('jack');
  await app.id('MyDocument_0').click();
  await app.button('Edit Share').last().click();
  // Someone who was given the claim can pass it on but is not offered the choice to end the
  // sharing.
  await expect(app.id('SHARE_type_none')).toBeHidden();
  await pickFor(app, 'user', `user_${USER.emma}`);
  // Jack counts one user, his own addition. David, whom the owner added, is not included.
  await expect(app.text('Specific User (1)')).toBeVisible();
  await app.id('SHARE_submit').click();
  await expect(app.id('SHARE_submit')).toBeHidden();
  await openShared('emma');
  await expect(app.id('MyDocument_0')).toContainText('Toner and paper');

  // The owner's phone still shows the claim from before he passed it on.
  await other.button('Edit Share').last().click();
  // David and Emma make two. Emma was added after this page had loaded the claim, so the number
  // can't come from what it held before.
  await expect(other.text('Specific User (2)')).toBeVisible();
  await other.page.close();

  await app.switchUser('alice');
  await openApproved(app);
  await app.button('Edit Share').last().click();
  // Ending the sharing also takes the claim from Emma, who had it from Jack and not from the
  // owner.
  await app.id('SHARE_type_none').click();
  await app.id('SHARE_submit').click();
  await expect(app.id('SHARE_submit')).toBeHidden();
  await openShared('emma');
  await expect(app.id('MyDocument_0')).toBeHidden();
});

test("a ledger's line is read, and its shares change on the server at once", async ({ app, server }) => {
  await app.open({ situation: 'ledgers' });
  await app.id(`HOME_standardLedger-${LEDGER.payment}`).click();
  await app.id('Ledger_header_0').click();
  await app.id('Ledger_LINE_0').click();
  // The line opens in place of the list, and going back once must show the list of lines again.
  await expect(app.id('Ledger_LINE_0')).toBeHidden();
  await expect(app.text('600.07')).toBeVisible();
  await app.back();
  await expect(app.id('Ledger_LINE_0')).toBeVisible();
  await app.back();

  await app.id('Ledger_header_0_select').click();
  await app.id('Ledger.share').click();
  await pickFor(app, 'user', `user_${USER.emma}`);
  const remove = app.id(`SHARE_edit_user_item_delete_${USER.emma}`);
  // The entry and its request are both checked before the submit button is pressed, because here a
  // pick is written straight away.
  await expect(remove).toBeVisible();
  expect(await server.lastBody('batchInsert')).toEqual([
    { share_id: USER.emma, share_type: 'U', ledger_config_id: LEDGER.payment, ledger_header_id: expect.any(Number) },
  ]);
  // Removal works the same way, and the submit button afterwards just leads back to the ledger.
  await remove.click();
  await expect(remove).toBeHidden();
  await app.id('SHARE_submit').click();
  await expect(app.id('Ledger_header_0')).toBeVisible();
});

test("a project whose company fields can't be loaded says so, and gets them on a second try", async ({ app }) => {
  const flags = { enabled_flag: 'Y', required_flag: 'Y' };
  const level = { application_column_name: 'level', end_user_column_name: 'Level', column_type: 'text', ...flags };
  const failure = { status: 404, json: {} };
  await app.page.route(/typeandcolumn/, (route) => route.fulfill({ json: [level] }));
  // Playwright asks the route registered last first. This one answers a single time with 404 and
  // then steps aside for the one above it, so the order of the two lines decides that the failure
  // comes first.
  await app.page.route(/typeandcolumn/, (route) => route.fulfill(failure), { times: 1 });
  await app.open({ situation: 'empty' });
  await app.id('HOME.New').click();
  await app.id('SearchBarInput').fill('Project');
  await app.id(`HEADER_TYPE_${TYPE.project}`).click();
  await app.answerAlert('Cancel', /404/);
  await app.showSection('Project Info');
  // The alert has been dismissed by now, so the section itself must offer the second try, and the
  // button goes away once the fields are there.
  await app.id('LIST_retry').click();
  await expect(app.text(/^Level/)).toBeVisible();
  await expect(app.id('LIST_retry')).toBeHidden();
});

test('the staff of a project is saved with it', async ({ app, server }) => {
  await app.open({ situation: 'empty' });
  await app.id('HOME.New').click();
  await app.id('SearchBarInput').fill('Project');
  await app.id(`HEADER_TYPE_${TYPE.project}`).click();
  await app.showSection('Project Info');
  await app.id('CLAIM_ACTION_project_info_staff_list').click();
  await app.id('SHARE_type_specific').click();
  await pickFor(app, 'user', `user_${USER.david}`);
  // The staff picked so far is not yet part of the project. Cancelling the question keeps the page
  // and the selection, and only the submit hands them over.
  await app.back();
  await app.answerAlert('Cancel', 'unsaved changes');
  await app.id('SHARE_submit').click();
  await expect(app.text('David Zhang (E1004)')).toBeVisible();
  await app.id('CLAIM_save').click();
  await expect.poll(() => uploads(server)).toHaveLength(1);
  // Choosing the specific type sets staff_flag to 'Y'. The kind that was not picked is sent as an
  // empty list.
  expect((await uploads(server))[0]?.body).toMatchObject({
    project_json: { staff_list: { staff_flag: 'Y', department_list: [], user_list: [{ user_id: USER.david }] } },
  });
});

test('an approver gets the amounts by line type where the type offers no summary', async ({ app }) => {
  await openInbox(app, { user: 'bob' });
  await app.text('Visit to Blue Peak Retail').click();
  await app.showSection('Details');
  await app.id('ClaimLinePivotTableSummary').click();
  // The text must occur twice, since the amounts are split by line type and each group shown holds
  // one line.
  await expect(app.text('Line Count: 1')).toHaveCount(2);
  await expect(app.text('236.50')).toBeVisible();
  await expect(app.text(/Summary Dimension/)).toBeHidden();
});
