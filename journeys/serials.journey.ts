/*
 * Follows bank serials from the list into their possible ends: returned to the cashier,
 * transferred to a colleague, or claimed in a new or an open claim. Both journeys start from the
 * same situation and find a serial by its position, so the amounts seen in one also explain the
 * other. The steps build on each other, because a serial that has been dealt with leaves the list.
 */
import { expect, test } from './support/fixture';

/**
 * Position 5 gives TransSerial_71000050417_select, whose digits are the trans_serial_num sent
 * below. The part selects what is clicked: the selection box, the area that opens the details, or
 * with an empty part the card itself.
 */
const card = (position: number, part = '_select') => `TransSerial_${7_100_000 + position}0417${part}`;

test('serials are returned, transferred and claimed into a new claim', async ({ app, server }) => {
  // Expects the comment dialog to be open already.
  const comment = async (text: string) => {
    await app.page.getByRole('dialog').getByRole('textbox').fill(text);
    await app.button('Submit').click();
  };
  await app.open({ situation: 'serials' });
  await app.text('Trans Serial').click();
  await expect(app.button('Claim')).toBeDisabled();
  await app.id(card(3, '_click')).click();
  await expect(app.text('Bank Bill')).toBeVisible();
  await app.text('Historical operations').click();
  await expect(app.text('Not mine.')).toBeVisible();
  await app.back();

  for (const position of [2, 1, 4]) await app.id(card(position)).click();
  await expect(app.text('CNY 150.5, USD 20')).toBeVisible();
  // Adding serial 5 to the three chosen ones makes the claim invalid. Clicking 2, 1 and 4 once
  // more then deselects them, which leaves 5 alone for the return.
  await app.id(card(5)).click();
  await app.button('Claim').click();
  await app.answerAlert('Cancel', 'Invalid Trans Serial Account');
  for (const position of [2, 1, 4]) await app.id(card(position)).click();

  await server.fault({ kind: 'refused', path: 'transSerial/return', message: 'The books are closed.' });
  await app.button('Return to Cashier').click();
  await comment('Not ours');
  await app.answerAlert('Cancel', 'The books are closed.');
  await app.button('Return to Cashier').click();
  // Nothing is typed this time: the comment from the refused attempt must still be there, as the
  // body shows.
  await app.button('Submit').click();
  await expect(app.id(card(5))).toBeHidden();
  expect(await server.lastBody('transSerial/return')).toEqual([
    {
      type: 'pending',
      operation_type: 'return',
      serial_id: expect.any(Number),
      trans_serial_num: '71000050417',
      comments: 'Not ours',
    },
  ]);

  await app.id(card(4)).click();
  await app.button('Transfer').click();
  await app.button('Pick Receiver').click();
  await app.page.getByText('David').first().click();
  await app.id('PickerBottomAction_confirm').click();
  await expect(app.id('Workflow_User_remove_1004')).toBeVisible();
  await app.button('Done').click();
  // The server carries out the transfer but its answer is lost. The client can only say that it
  // may have been received, and must still drop the serial from the list.
  await server.fault({ kind: 'answerLost', path: 'transSerial/transfer' });
  await comment('Yours');
  await app.answerAlert('Cancel', 'may have received it');
  await expect(app.id(card(4))).toBeHidden();
  expect((await server.requests('transSerial/transfer'))[0]?.body).toMatchObject([
    { type: 'delivering', operation_type: 'transfer', comments: 'Yours', user_list: [1004] },
  ]);
  await app.button('Cancel').click();

  await app.id(card(1)).click();
  await app.button('Claim').click();
  await app.text('Bank Claim').click();
  await app.page.getByPlaceholder('What is it for?').fill('Deposit');
  await app.button('Save').click();
  // Expects exactly one saved claim, with the 100 of serial 1.
  await expect.poll(() => server.requests('v1/claimheader')).toMatchObject([{ body: { total_amount: 100 } }]);
  // The back key does not wait, so saving has to be finished first.
  await app.idle();
  await app.back();
  await app.answerAlert('Confirm');
  await expect(app.id(card(2))).toBeVisible();
  await expect(app.id(card(1))).toBeHidden();
  await app.text('Delivered').click();
  await app.id(card(1, '')).click();
  await app.page.getByRole('button', { name: /Link document number/ }).click();
  // Screens underneath stay in the page, so only the visible field counts.
  await expect(app.page.getByPlaceholder('What is it for?').filter({ visible: true })).toHaveValue('Deposit');
});

test('serials go into the open claim and into a line, each only once', async ({ app, server }) => {
  await app.open({ situation: 'serials' });
  await app.text('Bank Claim').click();
  await app.id('ClaimHeaderList_add_new').click();
  await app.id('CLAIM_ACTION_import_expense').click();
  for (const position of [1, 2]) await app.id(card(position)).click();
  // Selecting cards must not load the list again: there is one request, for the first page.
  expect(await server.bodies('transSerial/byUser/v1')).toEqual([
    { type: 'delivering', page_size: 10, page_num: 1, branch_id: [201] },
  ]);
  await app.button('Claim').click();

  await app.id('CLAIM_ACTION_add_line').click();
  await app.id('LINE_TYPE_80').click();
  await app.page.getByRole('button', { name: /Bank Transaction/ }).click();
  // Serial 1 is already in the claim and cannot be taken twice.
  await expect(app.id(card(1))).toBeDisabled();
  // The line takes one serial. The later choice replaces 4, and the second click on 3 does not
  // undo it.
  for (const position of [4, 3, 3]) await app.id(card(position)).click();
  await app.button('Import').click();
  await app.id('LINE_DETAIL_done').click();
  await app.page.getByPlaceholder('What is it for?').fill('Bank items');
  await app.button('Save').click();
  // Serials 1 and 2 bring 100 and 50.5. The third amount is not the USD 20 of serial 4, so it
  // comes from 3.
  const claim_line = [100, 50.5, 1234.5].map((receipt_amount) => ({ receipt_amount, serial_id: expect.any(Number) }));
  await expect.poll(() => server.requests('v1/claimheader')).toMatchObject([{ body: { claim_line } }]);
});
