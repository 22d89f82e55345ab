/*
 * Plays whole visits to the home screen and the screens behind it through the app driver, while
 * the server fixture injects faults and reports the requests that reached it. A test opens the app
 * in a named situation and then walks on from wherever the previous step left it, so its steps
 * can't be reordered. A fault is set just before the tap or scan that should meet it, and a count
 * of 1 lets the repeated attempt go through. What the server received is compared as well, because
 * the screen alone can't prove what was sent.
 */
import type { App } from './support/App';
import { ball } from './support/assistant';
import { expect, test } from './support/fixture';

// The invoicing test reads the clipboard back inside the page, which the browser may refuse
// without these permissions.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

/**
 * Waits for Edit before tapping, since that button shows the full list is open. The home screen
 * has tiles with ids of the same form, so an earlier tap could land there.
 */
async function openFromAll(app: App, key: string) {
  await app.id('HOME_static_more').click();
  await expect(app.button('Edit')).toBeVisible();
  await app.id(`HOME_${key}`).click();
}

test('a first start asks for consent, in a language of its own; the next reminds of the password', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'firstStart', platform: 'android' });
  const policy = app.page.frameLocator('iframe');
  await expect(policy.getByRole('heading')).toHaveText('Privacy Policy');
  await app.back();
  await expect(app.id('GLOBAL_BACK')).toBeHidden();
  // toBeHidden passes at once for something that merely hasn't been drawn yet, so the check for
  // the ball means something only after the app has come to rest. The ball must appear later, once
  // consent is given.
  await app.idle();
  await expect(ball(app)).toBeHidden();

  await expect(app.button('Back')).toBeDisabled();
  await policy.getByText('System permissions').click();
  await app.button('Back').click();
  // A telephone number is handed to the system instead of loading in the frame, so the policy's
  // heading must still be there afterwards.
  await policy.getByText('400 000 0000').click();
  await expect(app.toast).toHaveText('Opens tel:4000000000');
  await expect(policy.getByRole('heading')).toHaveText('Privacy Policy');

  const boxes = app.page.getByRole('checkbox');
  // The third box stays open for now, so that the agree button can be seen disabled with two
  // ticked, even after the change of language.
  await boxes.nth(0).click();
  await boxes.nth(1).click();
  await app.id('PrivacyPolicy.language').click();
  await expect(policy.getByRole('heading')).toHaveText('隐私政策');
  await app.id('Segmented_second').click();
  await expect(policy.getByRole('heading')).toHaveText('第三方信息共享清单');
  await expect(app.id('PrivacyPolicy.agree')).toHaveText('同意');
  await expect(app.id('PrivacyPolicy.agree')).toBeDisabled();
  await boxes.nth(2).click();

  await server.fault({ kind: 'refused', path: 'privacyPolicyAgree', count: 1, message: 'Not now' });
  await app.id('PrivacyPolicy.agree').click();
  await app.answerAlert('Cancel', 'Not now');
  await app.id('PrivacyPolicy.agree').click();
  // Only the policy has changed its language so far. This alert asks, in Chinese, whether the
  // system language should become Chinese too; the answer is no, so the texts after the restart
  // are English again.
  await app.answerAlert('否', '是否将系统语言切换为中文');
  await expect(ball(app)).toBeVisible();
  // Index 1 is the second attempt, since the refused one was recorded at index 0.
  expect((await server.requests('privacyPolicyAgree'))[1]?.body).toEqual({ agree_flag: 'Y', user_name: 'alice' });

  await app.restart();
  await app.answerAlert('Cancel', 'password');
  await expect(app.text('New hotel limit')).toBeVisible();
});

test('favourites are chosen, dragged into order, and are so at the next start', async ({ app, server }) => {
  await app.open();
  await app.id('HOME_static_more').click();
  await app.button('Edit').click();
  await app.button('Remove Travel Claim').click();
  await app.id('HOME_invoiceScan').click();
  // A chosen tile moves from the list to the favourites, where its id begins with FAVORITE_
  // instead of HOME_.
  await expect(app.id('HOME_invoiceScan')).toBeHidden();
  await app.page.getByRole('radio', { name: '2' }).click();

  const [dragged, first] = [app.id('FAVORITE_invoiceScan'), app.id('FAVORITE_expHeaderType-11')];
  // Both places are measured before the drag, because the held tile changes its size. The target
  // is the spot where the first favourite stands now.
  const [from, to] = [await dragged.boundingBox(), await first.boundingBox()];
  await dragged.hover();
  await app.page.mouse.down();
  // The held tile grows once it is picked up. Moving the mouse before that could come too early to
  // count as a drag.
  await expect.poll(async () => (await dragged.boundingBox())?.width).toBeGreaterThan(from?.width ?? 0);
  await app.page.mouse.move((to?.x ?? 0) + 40, (to?.y ?? 0) + 50, { steps: 5 });
  await app.page.mouse.up();

  await server.fault({ kind: 'refused', path: 'profile', method: 'POST', count: 1, message: 'Not now' });
  await app.button('Done').click();
  await app.answerAlert('Cancel', 'Not now');
  const writes = async () => (await server.requests('profile')).filter(({ method }) => method === 'PUT');
  // The refused POST must keep the PUT from being sent, or the number of lines would be stored
  // although saving the favourites had failed.
  expect(await writes()).toEqual([]);
  await app.button('Done').click();
  await expect(app.button('Edit')).toBeVisible();
  expect((await writes()).map(({ body }) => body)).toContainEqual([
    { profile_code: 'user_interface', value: '{"mobile_home_app_paging_line_num":2}' },
  ]);

  await app.restart({ platform: 'ios' });
  const tiles = app.page.locator('[data-testid^="HOME_"]');
  // The dragged tile now stands before the one it was dropped on, and the removed Travel Claim has
  // no tile at all.
  await expect(tiles.nth(0)).toHaveText('Scan Invoice');
  await expect(tiles.nth(1)).toHaveText('Expense Claim');
  await expect(app.id('HOME_expHeaderType-12')).toHaveCount(0);
});

test('the search leads to the invoicing titles, which remember the open one and copy it', async ({ app }) => {
  await app.open();
  await app.id('HOME_static_more').click();
  await app.idle();
  await app.button('Search').click();
  // Spaces around the text and capitals must not matter: " INVOICING " still finds "Invoicing
  // Info".
  await app.id('SearchBarInput').fill(' INVOICING ');
  await app.button('Invoicing Info').click();
  await expect(app.text('91310000DEMO00001X')).toBeVisible();
  await app.button('Beijing Branch (B207)').click();
  await app.id('GLOBAL_BACK').click();

  // This time the screen is reached by its tile, not by the search. The copied number ends in 2X,
  // not in the 1X shown at the first visit, so the branch chosen then is still the open one.
  await app.id('HOME_invoiceInfo').click();
  await app.button('Copy Invoicing Info').click();
  await expect(app.text('Info is copied to clipboard')).toBeVisible();
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toContain('\nTax Number: 91110000DEMO00002X\n');
  await app.id('GLOBAL_BACK').click();

  await expect(app.button('Edit')).toBeVisible();
  // Edit was seen just before, so its disappearance can be put down to this notification, which
  // closes the full list.
  await app.emit('NativeNotification', { type: 'refresh', key: { expense: {} } });
  await expect(app.button('Edit')).toBeHidden();
});

test('bulletins open from their list, and a refusal is told', async ({ app, server }) => {
  await app.open({ situation: 'bulletins' });
  await app.button(/^\(1\/2\)/).click();
  // The address is requested when a bulletin is tapped. After the refusal the list must still be
  // there, as the same button is tapped again.
  await server.fault({ kind: 'refused', path: 'external/url', count: 1, message: 'Taken down' });
  await app.button(/^Travel policy.*Last updated: /).click();
  await app.answerAlert('Cancel', 'Taken down');
  await app.button(/^Travel policy.*Last updated: /).click();
  await expect(app.page.frameLocator('iframe').getByRole('heading')).toHaveText('Travel policy');
});

test('finance scans paper documents, looks at one, and receives or rejects them', async ({ app, server }) => {
  // One event carries a whole batch as JSON text, for example ["D1003","D1004"].
  const scan = (...numbers: string[]) =>
    app.emit('ValueChange', { value: { finance_delivery_scan: JSON.stringify(numbers) } });
  // Fills the sheet that asks for a number or a note. It first checks what the box offers, which
  // shows whether a note from a failed attempt was kept.
  async function type(text: string, offered = '') {
    await expect(app.sheet.getByRole('textbox')).toHaveValue(offered);
    await app.sheet.getByRole('textbox').fill(text);
    await app.sheet.getByRole('button', { name: 'Done' }).click();
  }
  // The clock must be in place before the app opens, so that the app's times and timers run on it
  // from the start.
  await app.page.clock.install({ time: '2026-12-01T04:00Z' });
  await app.open({ situation: 'paperDeliveries', user: 'carol' });
  await openFromAll(app, 'queryDelivery');
  await app.button('Add Manually').click();
  await type('D1001');
  await expect(app.id('Finance_delivery_0')).toContainText('860.00');
  await scan('D1001');
  await app.answerAlert('Confirm', 'Batch number is duplicate');
  await scan('D1002', 'D1001', 'X9', 'D1002');
  await app.answerAlert('Confirm', 'automatically removed');
  // Six numbers have been entered by now, one typed and five scanned, but only four queries may
  // have been sent.
  expect(await server.requests('deliverquery')).toHaveLength(4);

  await app.id('Finance_delivery_1').click();
  await expect(app.text('Office supplies').first()).toBeVisible();
  // A scan while a document is open must not add to the list beneath: three rows are selected
  // below, and D1004 is not among the numbers sent.
  await scan('D1004');
  await app.id('GLOBAL_BACK').click();

  await expect(app.id('FinanceDelivery.import')).toBeDisabled();
  await app.id('FinanceDelivery.select_all').click();
  await app.id('FinanceDelivery.import').click();
  await type('');
  await app.answerAlert('Cancel', 'No document has the number X9');
  // One unknown number fails the whole batch, and the selection stays as it was.
  await expect(app.id('FinanceDelivery.select_all')).toHaveText('Selected (3)');
  // Rows stand in the order of entry, so row 2 is X9. With row 0 unticked as well, only D1002 is
  // left to be rejected.
  await app.id('delivery_2_remove').click();
  await app.id('Finance_delivery_0_select').click();
  await app.id('FinanceDelivery.remove').click();
  await server.fault({ kind: 'refused', path: 'update/received', message: 'Not now', count: 1 });
  await type('Torn');
  await app.answerAlert('Cancel', 'Not now');
  await app.id('FinanceDelivery.remove').click();
  await server.fault({ kind: 'answerLost', path: 'update/received' });
  await app.page.clock.fastForward('30:00');
  // The note of the refused attempt is offered again, so the user needn't retype it.
  await type('Torn', 'Torn');
  await app.answerAlert('Cancel', 'may have received');
  // Although the answer was lost, the row shows that the rejection took effect. Its time lies
  // between 12:00 and 12:09 in spite of the half hour that was skipped.
  await expect(app.id('Finance_delivery_1')).toContainText(/12:0\d.*Returned/);
  await app.id('FinanceDelivery.remove').click();
  await type('Unsigned', 'Torn');
  await expect(app.id('Finance_delivery_1')).toBeHidden();
  // The refused, the lost and the successful rejection each reached the server, hence three bodies
  // for D1002. The empty note of the first request is left out.
  expect(await server.bodies('update/received')).toEqual([
    { deliveries: ['D1001', 'D1002', 'X9'].map((delivery_num) => ({ delivery_num })), delivery_status: 'received' },
    ...['Torn', 'Torn', 'Unsigned'].map((note) => ({
      deliveries: [{ delivery_num: 'D1002' }],
      delivery_status: 'rejected',
      note,
    })),
  ]);
  await scan('D1002');
  await expect(app.id('Finance_delivery_1')).toContainText('Returned');
  await expect(app.id('FinanceDelivery.import')).toBeDisabled();

  await server.fault({ kind: 'disconnected', path: 'deliverquery' });
  await scan('D1003', 'D1004');
  await expect(app.alert).toContainText('Network is not available');
  // The alert names the numbers that couldn't be looked up, and neither may leave a row behind.
  await app.answerAlert('Cancel', 'Not added: D1003, D1004');
  await expect(app.id('Finance_delivery_2')).toBeHidden();
  await app.back();
  await app.answerAlert('Cancel', 'unsaved changes');
});
