/*
 * Browser journeys through the ledger screens that check both what the user sees and what the
 * server was sent. A test opens the app in a named situation, acts through element ids and visible
 * texts, and then reads recorded request bodies with calls such as `server.bodies`,
 * `server.lastBody` or `uploads`. Each test is one continuous session, so a step relies on the
 * screen and the data that the steps before it left behind. A fault has to be registered before
 * the action whose request it is meant to hit.
 */
import { TYPE } from '../server/company/documentTypes';
import { LEDGER } from '../server/company/ledgers';
import { LEDGER_TYPE } from '../server/company/ledgerTypes';
import { LINE } from '../server/company/lineTypes';
import type { App } from './support/App';
import { amount, description, openLine, startClaim, startLine, submitClaim, uploads } from './support/claim';
import { expect, test } from './support/fixture';

const LIST = 'paymentLedgerForUser';
const SUBMISSION = 'workflow/approver/submit';

/**
 * The default opens the ledger whose list request carries ledger_config_id 61, as the first test
 * checks.
 */
const openLedger = (app: App, id: number = LEDGER.payment) => app.id(`HOME_standardLedger-${id}`).click();
/**
 * Gives a locator and not a click, so callers can both assert on it and press it. The index is a
 * position in the list as currently shown, so after filtering the same index can mean another
 * ledger.
 */
const header = (app: App, index: number) => app.id(`Ledger_header_${index}`);
/**
 * `row` is the middle part of the id, such as 'header_0' for a whole ledger or 'LINE_0' for one of
 * its lines, and its upper and lower case matter.
 */
const pick = (app: App, row: string) => app.id(`Ledger_${row}_select`).click();

test('a contract is read in its ledger, paid from there, and set complete', async ({ app, server }) => {
  await app.open({ situation: 'ledgers' });
  await openLedger(app);
  await expect(header(app, 0)).toContainText('2,400.27');
  // An exact comparison with an array of one: opening the ledger sends a single list request, with
  // no further fields. Waiting for the header first ensures that the request has been recorded by
  // now.
  expect(await server.bodies(LIST)).toEqual([
    {
      page_size: 20,
      page_num: 1,
      type_id: 61,
      ledger_config_id: 61,
      type: 'header',
      status: 'incomplete',
      ledger_share: 'N',
    },
  ]);
  await header(app, 0).click();
  await expect(app.text(/^Paper Crane/)).toBeVisible();
  await expect(app.id('Ledger_LINE_0')).toContainText(/Paid 300.03.*Remaining payables 600.07/);
  await app.back();
  await expect(header(app, 0)).toBeVisible();

  await app.text('Contract Instalment').click();
  await pick(app, 'LINE_0');
  await app.id('Ledger.update_paid_amount').click();
  await description(app).fill('Rest of the proofs');
  // No amount is typed before this. The 600.07 expected in the upload is what remained payable on
  // the picked line, filled in by the app.
  await submitClaim(app);
  // The payment counts as pending at once: 600.07 was payable and 600.07 is now claimed, which
  // leaves 0.
  await expect(app.id('Ledger_LINE_0_click')).toContainText(/Paid\(pending\) 600.07\s+Remaining payables 0/);
  // `toMatchObject` ignores additional fields, but an array must still have the same length, so
  // this also proves that the claim has exactly one line.
  expect((await uploads(server)).at(-1)?.body).toMatchObject({
    header_type_id: TYPE.contractPayment,
    supplier_id: 2001,
    claim_line: [{ receipt_amount: 600.07, link_ledger_lines: [{ ledger_config_id: 61, change_flag: 'U' }] }],
  });

  await app.id('Ledger.history').click();
  // A locator is looked up anew at each use, so this one still works after the screens opened from
  // the record have been left again.
  const record = app.id('Ledger_history_0');
  await expect(record).toContainText(/Update \(Pending\).*Alice/);
  await record.getByText('View Related Lines').click();
  await expect(app.text('600.07').first()).toBeVisible();
  await app.back();
  await record.getByText('View All Fields').click();
  await expect(app.text('Proofs')).toBeVisible();
  // `toBeHidden` also passes while nothing has loaded yet. Waiting for 'Proofs' first makes the
  // absence meaningful.
  await expect(app.text('Left to Pay')).toBeHidden();
  await app.back();
  await app.id('Ledger_history_2').getByText('View Document').click();
  await expect(app.text('Catalogue printing').first()).toBeVisible();
  await expect(app.tab('Details')).toBeVisible();
  await app.back();
  await expect(record).toBeVisible();
  await app.back();

  await app.id('Ledger.select_all').click();
  // The first attempt is refused, and the selection of two lines must survive that, because the
  // second attempt below presses the status button without selecting anything again.
  await server.fault({ kind: 'refused', path: 'updateStatus' });
  await app.id('Ledger.status').click();
  await app.answerAlert('Confirm', 'Confirm to set as complete?');
  await app.alert.getByRole('button').last().click();
  await expect(app.text('Selected 2')).toBeVisible();
  await app.id('Ledger.status').click();
  await app.answerAlert('Confirm');
  // Lines set to complete drop out of this list, which asks for incomplete ones, so nothing is
  // left to show.
  await expect(app.text('No More Ledger')).toBeVisible();
  // Two ids, one for each line counted in 'Selected 2'. Their values depend on the data, so only
  // their type is checked.
  expect(await server.lastBody('updateStatus')).toEqual({
    ledger_type: 'line',
    ledger_config_id: 61,
    status: 'complete',
    ids: [expect.any(Number), expect.any(Number)],
  });

  await app.id('NavigationSwitchControl_Ledger').click();
  await app.id('shared').click();
  await expect(app.id('Ledger_LINE_0_click')).toContainText('2400');
  // Checked after a shared line has appeared, so the missing button belongs to the loaded shared
  // view and not to a screen still being built.
  await expect(app.id('Ledger.create')).toBeHidden();
});

test('a new contract has its approvers picked, and shows as submitted although the answer was lost', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'ledgers' });
  await openLedger(app, LEDGER.lease);
  await app.id('Ledger.create').click();
  await app.option('Vehicle Lease').click();
  await description(app).fill('Second van');
  await app.id('COLUMN_supplier_supplier_id').click();
  await app.text('Riverside Hotel (S2002)').click();
  await startLine(app, LINE.instalment);
  await amount(app).fill('1234.5');
  await app.id('LINE_DETAIL_done').click();
  await submitClaim(app);

  // The submission takes effect although its reply gets lost. That is why the first alert says
  // only that the server may have received it, and why sending it again is answered with 'has been
  // changed meanwhile'.
  await server.fault({ kind: 'answerLost', path: SUBMISSION });
  await app.id('WORKFLOW_submit').click();
  await app.answerAlert('Cancel', 'may have received it');
  await app.id('WORKFLOW_submit').click();
  await app.answerAlert('Cancel', 'has been changed meanwhile');
  await app.back();
  // The withdraw button is the proof that the claim now shows as submitted, despite two attempts
  // that each ended in an alert.
  await expect(app.id('CLAIM_withdraw')).toBeVisible();
  await app.back();
  await expect(header(app, 1)).toBeVisible();
  // One request from opening the ledger and one more after the contract was submitted. It is
  // polled because the second may still be on its way when the list is already visible.
  await expect.poll(() => server.bodies('leaseContractLedger')).toHaveLength(2);
});

test('a payment imports a whole ledger, and a line is pointed at another ledger line', async ({ app, server }) => {
  await app.page.setViewportSize({ width: 390, height: 1400 });
  await app.open({ situation: 'ledgers' });
  await startClaim(app, LEDGER_TYPE.leasePayment);
  await description(app).fill('Rent');
  await app.id('CLAIM_ACTION_import_expense').click();
  await app.button('Lease Ledger').click();
  // A whole ledger can be imported only once one is selected, so the button has to change state
  // between this line and the click below.
  await expect(app.id('Ledger.import_header')).toBeDisabled();
  await pick(app, 'header_0');
  await app.id('Ledger.import_header').click();

  // Line indexes start at 0, so this is the second of the three lines that the import created.
  await openLine(app, 1);
  await amount(app).fill('799.99');
  await app.text(/Ledger Number/).click();
  await expect(app.text('February')).toBeVisible();
  await app.back();
  // The existing link has to go before another ledger line can be chosen. The typed 799.99 must
  // outlast the exchange, as the upload at the end confirms.
  await app.button('remove').click();
  await app.text('Ledger Line').click();
  await pick(app, 'LINE_3');
  await app.id('Ledger.import_line').click();
  await expect(app.text(/Remaining payables 2900/)).toBeVisible();
  await app.id('LINE_DETAIL_done').click();

  await submitClaim(app);
  await expect(app.id('HOME.New')).toBeVisible();
  const paying = (receipt_amount: number) => ({
    receipt_amount,
    link_ledger_lines: [{ ledger_config_id: 62, change_flag: 'U' }],
  });
  // Order and length both count: the import gave three lines of 800, and only the middle one was
  // lowered, to 799.99.
  expect((await uploads(server)).at(-1)?.body).toMatchObject({
    claim_line: [paying(800), paying(799.99), paying(800)],
  });
});

test('a change picks its ledger and a line of it, keeps both when saved, and lets go of them', async ({
  app,
  server,
}) => {
  await app.page.setViewportSize({ width: 390, height: 1400 });
  await app.open({ situation: 'ledgers' });
  await startClaim(app, LEDGER_TYPE.contractChange);
  await description(app).fill('More copies');
  await app.id('CLAIM_ACTION_add_link_ledger').click();
  await app.button('Contract Ledger').click();
  await pick(app, 'header_0');
  // Makes the lookup of the picked ledger fail, so that the import has to recover through the
  // retry button instead of losing the choice.
  await server.fault({ kind: 'serverError', path: 'ledger/findByIds' });
  await app.id('Ledger.import_header_c').click();
  await app.alert.getByRole('button').last().click();
  await app.id('LIST_retry').click();
  await expect(app.text('2,400.27')).toBeVisible();

  await startLine(app, LINE.instalment);
  await amount(app).fill('2000');
  await app.text('Contract Instalment(Change)').click();
  await pick(app, 'LINE_1');
  // The same endpoint as for the list of ledgers, now asked for lines and narrowed to one ledger
  // by ledger_header_id.
  expect(await server.lastBody(LIST)).toMatchObject({
    type: 'line',
    ledger_header_id: expect.any(Number),
  });
  await app.id('Ledger.import_line_c').click();
  await app.id('LINE_DETAIL_done').click();
  await app.id('CLAIM_save').click();
  // Lets the save finish, so that the amount checked next is what remains after saving.
  await app.idle();
  await expect(app.text('2,400.27')).toBeVisible();

  await app.id('Claim_remove_ledger').click();
  await expect(app.id('CLAIM_ACTION_add_link_ledger')).toBeVisible();
  await app.id('CLAIM_save').click();
  // One expectation serves both the document and its line. A change is flagged 'C', where the
  // payments above are flagged 'U'.
  const link = { ledger_config_id: 61, ledger_header_id: expect.any(Number), change_flag: 'C' };
  // Two saves make two uploads. Taking them apart sooner could leave `unlinked` undefined.
  await expect.poll(() => uploads(server)).toHaveLength(2);
  const [linked, unlinked] = (await uploads(server)).map(({ body }) => body);
  expect(linked).toMatchObject({
    link_ledger_id: link,
    claim_line: [{ receipt_amount: 2000, link_ledger_lines: [link] }],
  });
  expect(unlinked).toMatchObject({ claim_line: [{ receipt_amount: 2000 }] });
  // Searching the serialized body finds the key at any depth, so it covers link_ledger_id on the
  // document as well as link_ledger_lines on its lines. Removing the ledger clears both, while the
  // amount of 2000 stays.
  expect(JSON.stringify(unlinked)).not.toContain('link_ledger');
});

test('thousands of ledgers page and filter, also without the filter’s columns and after a failure', async ({
  app,
  server,
}) => {
  // The fault is handed over while opening, so it is in place before the app can ask for its first
  // list.
  await app.open({ situation: 'ledgersOfThousands', faults: [{ kind: 'serverError', path: LIST }] });
  await openLedger(app);
  await app.alert.getByRole('button').last().click();
  await app.id('LIST_retry').click();
  // Wheel events go to whatever lies under the pointer, so the pointer has to rest on the list
  // before scrolling.
  await header(app, 0).hover();
  // Scrolls and looks in turns until row 45 exists, with no pause between rounds. At 20 rows a
  // page it lies on the third page. Amounts fall by one per row from 2,099.00 at row 0, which
  // gives 2,054.00 here.
  await expect(async () => {
    await app.page.mouse.wheel(0, 600);
    await expect(header(app, 45)).toContainText('2,054.00', { timeout: 200 });
  }).toPass({ intervals: [0] });
  // The matching ledger moves up to index 0, and the absence of index 1 shows that it is the only
  // match.
  await app.id('FILTER_search').fill('01999');
  await expect(header(app, 0)).toContainText('2,098.00');
  await expect(header(app, 1)).toBeHidden();
  await app.back();

  // Only the request for the filter's columns fails. Once the alert is dismissed the list still
  // has to appear, starting at 2,099.00 again because the earlier search text is gone.
  await server.fault({ kind: 'serverError', path: 'ledgerColumn' });
  await openLedger(app);
  await app.alert.getByRole('button').last().click();
  await expect(header(app, 0)).toContainText('2,099.00');
});
