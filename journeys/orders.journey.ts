/*
 * Walks through the order list and then the repayments, comparing what is shown with the paging,
 * filter and sort values in the requests.
 */
import { expect, test } from './support/fixture';

test('orders are paged, filtered, sorted and read', async ({ app, server }) => {
  await app.open({ situation: 'orders' });
  await app.text('My Orders').click();
  await expect(app.text('Travel Desk · Flight').first()).toBeVisible();
  await app.id('Show_order_detail_OR50003').click();
  await expect(app.page.frameLocator('iframe').getByText('Yourself')).toBeVisible();
  await app.back();
  // The wheel acts where the mouse is, so the pointer has to be over the list first.
  await app.id('Show_order_detail_OR50002').hover();
  // Scrolling to the end can load another page and move the end away. The short timeout makes a
  // failed look scroll again soon.
  await expect(async () => {
    await app.page.mouse.wheel(0, 3000);
    await expect(app.text('No more document')).toBeInViewport({ timeout: 500 });
  }).toPass();
  // Three pages, each asked for once and in order; reading an order and coming back must not load
  // the list again.
  expect(await server.bodies('myOrder')).toEqual([1, 2, 3].map((page_num) => ({ page_size: 20, page_num })));

  await app.text('Order Status').click();
  await app.text('Tickets issued/Confirmed').click();
  await app.text('Traveled/Finishied/Checked in').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.text('Sort').click();
  await app.text('By start date ascended').click();
  await app.page.getByText(/^(Save|Done|Confirm)$/).click();
  // The request follows the press with a delay, hence the polling. A new filter or order starts
  // again at page 1.
  await expect
    .poll(() => server.lastBody('myOrder'))
    .toEqual({
      page_size: 20,
      page_num: 1,
      order_statuses: ['2', '5'],
      orderBys: [{ alias: 'eo', field: 'start_date', type: 'asc' }],
    });

  await app.idle();
  await app.back();
  await app.text('Repayments').click();
  await app.text('Filter').click();
  await app.text('Repayment Status').click();
  await app.text('repaid').click();
  await app.id('FILTER_done').click();
  await expect(app.text('Repayment status: outstanding')).toBeHidden();
  await expect(app.text('Repayment status: repaid')).toBeVisible();
  expect(await server.lastBody('findByPage')).toEqual({ page_size: 20, page_num: 1, repayment_status: 2 });
});
