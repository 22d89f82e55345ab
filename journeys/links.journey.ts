/*
 * Browser journeys that tie a claim to what came before it: requests, entries of a book, a
 * contract or several trips at once. A link can be made for the whole document or for one line,
 * and either kind can fill in fields, which the tests check on the screen and again in the last
 * upload. Pickers open on top of an unsaved claim, so several steps confirm that the claim beneath
 * is unchanged on return. Uploads are often polled, because a save can reach the server after the
 * screen has settled.
 */
import { TYPE } from '../server/company/documentTypes';
import { LINE } from '../server/company/lineTypes';
import type { App } from './support/App';
import {
  amount,
  description,
  expectBackInList,
  openLine,
  startClaim,
  startLine,
  submitClaim,
  uploads,
} from './support/claim';
import { expect, test } from './support/fixture';
import type { Server } from './support/Server';

/**
 * Undefined as long as nothing was uploaded, which lets a poll simply go on instead of throwing.
 */
const lastUpload = async (server: Server) => (await uploads(server)).at(-1)?.body;
const addPreceding = (app: App) => app.id('CLAIM_ACTION_add_link_document').click();

// Runs before each test opens the app, so the first layout already has this size.
test.beforeEach(({ app }) => app.page.setViewportSize({ width: 390, height: 2000 }));

/**
 * Takes the rows one after the other and waits until each is checked, because the app may have to
 * validate a row before it accepts it.
 */
async function pick(app: App, ...indexes: number[]) {
  for (const index of indexes) {
    await app.id(`LINK_DOCUMENT_Multi_${index}`).click();
    await expect(app.id(`LINK_DOCUMENT_Multi_${index}`)).toBeChecked();
  }
}

test('a claim and an advance follow their request, which is itself again beneath them', async ({ app, server }) => {
  await app.open({ situation: 'approvedRequests' });
  await app.id('HOME_static_document').click();
  await app.tab(/All/).click();
  await app.text('Training in Hangzhou').click();
  await app.button('Add Following').click();
  await app.id(`HEADER_TYPE_${TYPE.travelClaim}`).click();
  await description(app).fill('Hangzhou, as it was');
  await expect(app.text('Link Header/Line')).toBeVisible();

  await startLine(app, LINE.hotel);
  await app.id('COLUMN_link_line_action').click();
  await app.option('Link Line').click();
  await app.id('LinkLine.Pick.1').click();
  // Nobody typed 560: the amount comes over from the linked line of the request.
  await expect(amount(app)).toHaveValue('560');
  await app.id('LINE_DETAIL_done').click();

  // Children return to the unsaved claim, and not to the request.
  await addPreceding(app);
  // Opens the document itself instead of choosing it. Going back has to lead to the picker, and
  // choosing from there to the claim with its typed description.
  await app.id('LINK_DOCUMENT_DETAIL_0').click();
  await expect(app.id('LINK_DOCUMENT_0')).toBeHidden();
  await app.back();
  await app.id('LINK_DOCUMENT_0').click();
  await expect(description(app)).toHaveValue('Hangzhou, as it was');
  await submitClaim(app);
  await expect(app.text('Hangzhou, as it was')).toBeVisible();
  await expect(app.id('CLAIM_close')).toBeVisible();
  const claim = await lastUpload(server);
  // The trip purpose was never entered here, so it must have been copied from the request. The
  // total of 560 is that of the single hotel line.
  expect(claim).toMatchObject({
    header_type_id: TYPE.travelClaim,
    trip_purpose: 'customer',
    total_amount: 560,
    link_header_id: expect.any(Number),
    claim_line: [{ link_line_id: expect.any(Number) }],
  });

  await app.id('CLAIM_ACTION_add_linked_document').click();
  await app.id(`HEADER_TYPE_${TYPE.advanceRequest}`).click();
  // The advance starts with the description of the request and not with that of the claim,
  // although it was added after the claim was submitted.
  await expect(description(app)).toHaveValue('Training in Hangzhou');
  await app.id('CLAIM_ACTION_add_advance').click();
  await app.id(`LINE_TYPE_${LINE.advance}`).click();
  await amount(app).fill('300');
  await app.id('LINE_DETAIL_done').click();
  await submitClaim(app);
  await expect(app.text('Advance Request')).toBeVisible();

  await app.id('CLAIM_revision').click();
  // More than one description field can be in the page when screens are stacked, and filling an
  // ambiguous locator throws. `last()` settles on the final one in the document.
  await description(app).last().fill('Training, a day longer');
  await submitClaim(app, 'Submit');
  await expectBackInList(app);
  // A revision sends its changes inside new_value, unlike the first submission, whose fields lie
  // at the top of the body.
  expect(await lastUpload(server)).toMatchObject({ new_value: { description: 'Training, a day longer' } });
});

test('a new claim picks a shared request, links a line, and takes both out again', async ({ app, server }) => {
  await app.open({ situation: 'approvedRequests' });
  await startClaim(app, TYPE.travelClaim);
  await description(app).fill('Nanjing');
  // Only the first request for the list fails, so the retry below gets through.
  await server.fault({ kind: 'serverError', path: 'document/list/link', count: 1 });
  await addPreceding(app);
  await app.answerAlert('Confirm');
  await app.id('LIST_retry').click();
  await expect(app.id('LINK_DOCUMENT_1')).toBeVisible();
  await app.id('Segmented_second').click();
  await expect(app.text('Dealer day in Nanjing')).toBeVisible();
  // An exact match: the second segment asks for shared documents by adding shared_flag 'Y', still
  // limited to travel requests.
  expect(await server.lastBody('document/list/link')).toEqual({
    page_size: 20,
    page_num: 1,
    current_header_type_id: TYPE.travelClaim,
    shared_flag: 'Y',
    header_type_id: [TYPE.travelRequest],
    submit_date_from: expect.any(Number),
  });
  await app.back();

  await startLine(app, LINE.train);
  await app.id('COLUMN_link_line_action').click();
  await app.option('Link Line').click();
  await app.id('Segmented_second').click();
  await expect(app.text('Dealer day in Nanjing')).toBeVisible();
  // Choosing for a line narrows the same list by link_type, which tells this request apart from
  // the one made for the document.
  expect(await server.lastBody('document/list/link')).toMatchObject({ link_type: ['L', 'HL'] });
  await app.id('LINK_DOCUMENT_0').click();
  await app.id('LinkLine.Pick.0').click();
  await expect(amount(app)).toHaveValue('146');
  await app.id('LINE_DETAIL_done').click();
  await app.id('CLAIM_save').click();
  // The picker for the document was left without a choice, so link_header_id can only stem from
  // the line: linking a line also links the document it belongs to.
  await expect.poll(() => lastUpload(server)).toMatchObject({ link_header_id: expect.any(Number), total_amount: 146 });
  await app.idle();

  await expect(app.text('CNY 706.00')).toBeVisible();
  await app.id('LINKED_action_1').click();
  // Taking out the linked document removes the line that was drawn from it, not just the
  // reference.
  await expect(app.id('CLAIM_LINE_0')).toBeHidden();
  await app.id('CLAIM_save').click();
  // Waits for the second save by its total of 0. Without that, the check for the missing link
  // could read the body of the first save.
  await expect.poll(() => lastUpload(server)).toMatchObject({ total_amount: 0 });
  expect(await lastUpload(server)).not.toHaveProperty('link_header_id');
});

test('a settlement takes lines from a request and from a book, and its supplier from a contract', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'approvedRequests' });
  await startClaim(app, TYPE.settlement);
  await description(app).fill('Showroom');
  await addPreceding(app);
  await pick(app, 0);
  await app.id('LINK_DOCUMENT_Done').click();
  await openLine(app, 0);
  await expect(app.id('claim_line_cell_1')).toContainText('99.99');
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('99.99');

  await app.button('Ordered Goods').click();
  // Holds the validation open for a second, so that the second click of the double click falls
  // into it. The row must end up checked once and not be toggled off again.
  await server.fault({ kind: 'slow', path: 'book/assignValidate', delay_ms: 1000 });
  await app.id('LINK_DOCUMENT_Multi_1').dblclick();
  await expect(app.id('LINK_DOCUMENT_Multi_1')).toBeChecked();
  await pick(app, 0);
  // This list names its paging fields `pagesize` and `page`, unlike the document list. It passes
  // the supplier and the one line already linked, so the search depends on the state of the claim.
  expect(await server.lastBody('exp_book/all')).toMatchObject({
    pagesize: 20,
    page: 1,
    status: 'pending',
    hide_linked: 'Y',
    supplier_id: [2001],
    branch_id: [expect.any(Number)],
    linked_line: [expect.any(Number)],
  });
  await app.button('Done (2)').click();
  // One line from the request and two from the book make three, the last at index 2.
  await expect(app.id('CLAIM_LINE_2')).toContainText('399.6');

  await app.button('Contract Register').click();
  await app.id('LINK_DOCUMENT_0').click();
  await app.answerAlert('Cancel', 'cannot be linked');
  await app.button(/^Filter/).click();
  await app.button('Reset').click();
  await app.button('Done').click();
  // Row 1 shows that the list without the filter has arrived. Clicking row 0 sooner could hit the
  // document that was just refused.
  await expect(app.id('LINK_DOCUMENT_1')).toBeVisible();
  await app.id('LINK_DOCUMENT_0').click();
  await expect(app.text('Riverside Hotel (S2002)')).toBeVisible();

  // A line takes a book's entry by itself too.
  await openLine(app, 2);
  await app.button('remove').click();
  await app.id('COLUMN_link_line_action').click();
  await app.option('Ordered Goods').click();
  // For a single line there is nothing to collect: tapping a row chooses it at once, so there is
  // no button to finish with.
  await expect(app.id('LINK_DOCUMENT_Done')).toBeHidden();
  await app.button(/^Filter/).click();
  await app.button('Reset').click();
  await app.button('Done').click();
  await app.id('LINK_DOCUMENT_2').click();
  await expect(app.button('remove')).toBeVisible();
  await app.id('LINE_DETAIL_done').click();
  await submitClaim(app);
  // Three lines, each with a link of its own. With 99.99 on the first, the two book entries
  // account for the other 1240.60. Supplier 2002 comes from the contract and replaces the 2001
  // used before.
  await expect
    .poll(() => lastUpload(server))
    .toMatchObject({
      supplier_id: 2002,
      total_amount: 1340.59,
      claim_line: Array.from({ length: 3 }, () => ({ link_line_id: expect.any(Number) })),
    });
  await expect(app.id('CLAIM_submit')).toBeHidden();
});

test('a report asks for its trips, picks them out of thousands up to its limit, and sums them up', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'thousandsToLink' });
  await startClaim(app, TYPE.tripReport);
  // The report cannot begin without its trips, so the picker opens from this alert and not from a
  // button on the form.
  await app.answerAlert('Pick', 'Preceding Document is Required');
  await pick(app, 0, 1, 2, 3, 4, 5, 6, 7);
  // Eight rows are the limit: the ninth is turned down with a message, and the count in "Done (8)"
  // stays as it was.
  await app.id('LINK_DOCUMENT_Multi_8').click();
  await expect(app.hud).toContainText('Data is not available');
  await app.id('LINK_DOCUMENT_DETAIL_5').hover();
  // `lastBody` is read once per round and does not wait by itself, so the scrolling is repeated
  // until the third page has been requested. The eight choices must survive the loading of more
  // rows.
  await expect(async () => {
    await app.page.mouse.wheel(0, 3000);
    expect(await server.lastBody('document/list/link')).toMatchObject({ page_num: 3 });
  }).toPass();
  await app.button('Done (8)').click();

  await expect(app.text('Travel Request * 8')).toBeVisible();
  await app.button('Show Full Data').click();
  // These ids count from 1, while rows in the picker count from 0. Removing number 3 therefore
  // frees picker row 2, whereas row 0 stays linked and disabled.
  await app.id('LINKED_action_3').click();
  await expect(app.id('LINKED_action_8')).toBeHidden();
  await addPreceding(app);
  await expect(app.id('LINK_DOCUMENT_Multi_0')).toBeDisabled();
  await expect(app.id('LINK_DOCUMENT_Multi_2')).toBeEnabled();
  await app.back();
  await app.id('CLAIM_save').click();
  // Eight trips less the one removed leave seven.
  await expect.poll(() => lastUpload(server)).toHaveProperty('link_header_list.length', 7);
});

test('each tab of the picker keeps its selection, which is handed back as one', async ({ app, server }) => {
  await app.open({ situation: 'approvedRequests' });
  await startClaim(app, TYPE.tripReport);
  await app.answerAlert('Pick');
  await pick(app, 1);
  await app.id('Segmented_second').click();
  // Waits for the content of the second tab, because row 0 exists in both tabs and an early click
  // could land in the first.
  await expect(app.text('Dealer day in Nanjing')).toBeVisible();
  await pick(app, 0);
  await app.id('Segmented_first').click();
  await expect(app.id('LINK_DOCUMENT_Multi_1')).toBeChecked();
  // The count spans both tabs: one row from the first and one from the second, handed back
  // together.
  await app.button('Done (2)').click();
  await expect(app.id('LINKED_action_2')).toBeVisible();
  await app.id('CLAIM_save').click();
  await expect.poll(() => lastUpload(server)).toHaveProperty('link_header_list.length', 2);
});
