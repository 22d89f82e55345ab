/*
 * Follows contracts and the payments made against them, as seen by the person who pays, the owner
 * who closes a contract and the approver who reads the reports. The journeys start from seeded
 * situations and drive the app by ids and visible text. Where the result is data and not a view,
 * it is read from the requests that the server has recorded.
 */
import { ATTACHMENT_TYPE } from '../server/company/accounting';
import { TYPE } from '../server/company/documentTypes';
import { USER } from '../server/company/people';
import {
  amount,
  expectBackInList,
  openFirstDocument,
  openLine,
  startClaim,
  submitClaim,
  uploads,
} from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox } from './support/inbox';

test('a payment shows its contract and ledger, has a file typed and a contact added, and is submitted', async ({
  app,
  server,
}) => {
  await app.page.setViewportSize({ width: 390, height: 2000 });
  await openFirstDocument(app, { situation: 'contractPayments' });
  await openLine(app, 0);
  await expect(app.page.getByText(/Remaining payables 1,?500/)).toBeVisible();
  await app.id('LINE_DETAIL_done').click();

  await app.button('Attach Image').click();
  const file = { name: 'signed contract.png', mimeType: 'image/png', buffer: Buffer.from('picture') };
  await app.sheet.locator('input[type=file]').last().setInputFiles(file);
  // The wait is set up before the click that causes the request. A response that came before
  // anybody listened would be missed, and the journey would hang until it timed out.
  const typed = app.page.waitForResponse(/services\/typing/);
  await app.button('Done').click();
  await typed;

  await app.id('custom_line_manager').click();
  await expect(app.page.getByText(/Bob Wang/).first()).toBeVisible();
  await submitClaim(app);
  await expectBackInList(app);
  // Only the last upload counts, so earlier saves do no harm. Arrays are matched with their
  // length: exactly one attachment and one contact must be sent.
  expect((await uploads(server)).at(-1)?.body).toMatchObject({
    total_amount: 930,
    attachments: [{ attachment_type_id: ATTACHMENT_TYPE.contract }],
    custom_line: [{ user_id: USER.bob }],
  });
});

test('the contract is read from a line of its payment, which keeps what was typed', async ({ app, server }) => {
  const details = app.tab('Details');
  await openFirstDocument(app, { situation: 'contractPayments' });
  await details.click();
  await openLine(app, 0);
  // Unchanged, this payment is submitted with 930 in the journey above. With 701 here it must be
  // saved as 931, so this line held 700 and the rest makes 230.
  await amount(app).fill('701');
  await app.text(/^CON\d+$/).click();
  await expect(app.text('Fair stand')).toBeVisible();
  await expect(app.id('CLAIM_save')).toBeHidden();
  // The same locators now act on the contract, which lies on top of the payment.
  await details.click();
  await openLine(app, 0);
  await expect(app.text('3,000.00')).toBeVisible();
  await app.back();
  await expect(details).toBeVisible();
  await app.back();

  // The two steps back must end in the payment's line, still open with its 701, or there is
  // nothing to confirm here.
  await app.id('LINE_DETAIL_done').click();
  await app.id('CLAIM_save').click();
  await expect
    .poll(() => uploads(server))
    .toMatchObject([{ body: { description: 'Second payment', total_amount: 931 } }]);
});

test('a new payment offers the account of its supplier only', async ({ app }) => {
  await app.open({ situation: 'empty' });
  await startClaim(app, TYPE.contractPayment);
  await app.id('COLUMN_supplier_supplier_id').click();
  await app.text('Riverside Hotel (S2002)').click();
  await app.text('Supplier Account').click();
  // A list of one text demands exactly one match. The pattern fits any masked account, so one of
  // another supplier would fail the check.
  await expect(app.page.getByText(/\(\*{4} \d+\)/)).toHaveText(['Riverside Hotel (**** 2002)']);
});

test('the owner closes a contract to further payments', async ({ app, server }) => {
  await app.open({ situation: 'contractPayments' });
  await app.id('HOME_static_document').click();
  await app.tab(/All/).click();
  await app.text('Fair stand').click();
  await app.tab(/Following/).click();
  await app.id('SWITCH_Close_Following_Document').click();
  await expect(app.id('CLAIM_ACTION_add_linked_document')).toBeDisabled();
  expect(await server.requests('claimheader/operation')).toMatchObject([{ body: { input: { link_close: 'Y' } } }]);
});

test('the approver reads the budget and the reports', async ({ app }) => {
  await openInbox(app, { situation: 'paymentWithReports' });
  await app.text('First payment').click();
  const report = app.page.frameLocator('iframe').locator('body');
  const reports = { Budget: '198,800.00', Compliance: 'CNY 1,000 or more', 'Supplier Report': '1,200.00' };
  for (const [title, text] of Object.entries(reports)) {
    await app.button(title).click();
    await expect(report).toContainText(text);
    await app.back();
  }
});
