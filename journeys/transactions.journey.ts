/*
 * Drives the app through card transactions, their binding to expenses, and tags, and compares what
 * the screen shows with what reached the server. A test opens one situation and then runs as a
 * single chain, so a step relies on the data left by the steps before it. A fault is set ahead of
 * the action it should hit and spoils one request. Recorded requests pile up during a test, which
 * is why a second try is read at index 1.
 */
import { expect, test } from './support/fixture';

const FLOWS = 'consumptionFlow/transactionFlow';

test('card transactions are searched, marked, forwarded and withdrawn', async ({ app, server }) => {
  // Locators are looked up again at each use, so these two mean the first and second box of
  // whichever tab or search result is on screen then.
  const firstBox = app.page.getByRole('checkbox').first();
  const secondBox = app.page.getByRole('checkbox').nth(1);
  const show = async (tab: string) => {
    await app.id('NavigationSwitchControl').click();
    await app.id(tab).click();
  };
  await app.open({ situation: 'cardTransactions' });
  await app.text('Card Transactions').click();
  await expect(app.id('EXPENSE.forward')).toBeDisabled();
  // Ticked before the search, to show that a selection outlives the list it was made in.
  await secondBox.click();
  await app.id('FILTER_search').fill('corner');
  await expect(app.text('Hudson Deli')).toBeHidden();
  await expect(app.text('From: David Zhang (E1004)')).toBeVisible();
  // The whole list is compared, so a query too many fails as well.
  expect(await server.bodies(`${FLOWS}/query`)).toEqual([
    { page_size: 20, page_num: 1, tab_name: 'transaction-flow-unused' },
    { page_size: 20, page_num: 1, tab_name: 'transaction-flow-unused', merchant_name: 'corner' },
  ]);

  await firstBox.click();
  await expect(app.text('Selected: 2')).toBeVisible();
  // The boxes aren't ticked again after the refusal, so the second try works only if the selection
  // survived.
  await server.fault({ kind: 'refused', path: `${FLOWS}/invalid`, message: 'The bill is closed.' });
  await app.id('TRANSACTION.invalid_2').click();
  await app.answerAlert('Confirm', 'Confirm to obsolete');
  await app.answerAlert('Cancel', 'The bill is closed.');
  await app.id('TRANSACTION.invalid_2').click();
  await app.answerAlert('Confirm');
  await expect(app.text('No unused transaction flow')).toBeVisible();
  // One id comes from the tick made before the search, the other from the tick made after it.
  const alsoOfTheEarlierSearch = [expect.any(Number), expect.any(Number)];
  expect((await server.requests(`${FLOWS}/invalid`))[1]?.body).toEqual({
    flow_id_list: alsoOfTheEarlierSearch,
    status: 2,
  });

  await show('obsoleted');
  await expect(app.text('Cinema')).toBeVisible();
  await firstBox.click();
  await secondBox.click();
  await app.id('TRANSACTION.invalid_0').click();
  await app.answerAlert('Confirm', 'Confirm to cancel obsolete');
  await expect(app.text('Corner Café')).toBeHidden();

  await show('pending');
  await firstBox.click();
  await app.id('EXPENSE.forward').click();
  await app.id('user_1002').click();
  await app.answerAlert('Forward', 'Confirm to forward');
  // Looking for a transaction that stays comes first: a missing one would also be missing from a
  // list still loading.
  await expect(app.text('Hudson Deli')).toBeVisible();
  await expect(app.text('Golden Bowl Restaurant')).toBeHidden();
  await show('giving');
  await expect(app.page.getByText(/^To: Bob/)).toBeVisible();
  await app.id('TransactionFlow.withdraw.0').click();
  await app.answerAlert('Confirm', 'Confirm to withdraw');
  await expect(app.text('Golden Bowl Restaurant')).toBeHidden();

  await show('used');
  await expect(app.page.getByText(/^EXP\d+ \| In Approval$/).first()).toBeVisible();
  await app.text('Florist').click();
  await expect(app.text('Holder English name')).toBeVisible();
  await app.back();
  await app.id('TransactionFlow.binding.0').click();
  await expect(app.text('Count: 1, transaction summary: CNY 180.00')).toBeVisible();
  await expect(app.id('TRANSACTION.bind')).toBeHidden();
});

// The expense is for 100.00 CNY. Transactions and orders are each weighed against it on their own:
// two transactions of 100.00 in all sit beside an order of 86.50.
test('an expense is matched and bound to the cent, and never over bindings that were not seen', async ({
  app,
  server,
}) => {
  const autoMatch = () => app.id('TRANSACTION_FLOW.auto').click();
  await app.open({ situation: 'cardTransactions' });
  await app.id('HOME_static_expense').click();
  // Loading the bound transactions fails here. Until a retry succeeds the app can't tell what an
  // addition would be put on top of, so adding transactions is locked, while adding orders stays
  // possible.
  await server.fault({ kind: 'serverError', path: 'findOneByExpenseId' });
  await app.id('Expense.ViewLink.0').click();
  await app.alert.getByRole('button').first().click();
  await expect(app.id('TRANSACTION_FLOW.add')).toBeDisabled();
  await expect(app.id('ORDER_LIST.add')).toBeEnabled();
  await app.id('LIST_retry').click();
  await autoMatch();
  await app.answerAlert('Cancel', 'All matching flow(s) is already imported');
  await app.page
    .getByRole('button', { name: /^TransationFlow_delete/ })
    .last()
    .click();
  // One transaction of 40.00 was taken off, so 60.00 of the 100.00 stays covered.
  await expect(app.text('Remaining: 40.00')).toBeVisible();

  await app.id('TRANSACTION_FLOW.add').click();
  await app.page.getByRole('checkbox').nth(1).click();
  await app.id('TRANSACTION.import_expense').click();
  await app.answerAlert('Confirm', 'The currency of the transaction and the bill are inconsistent');
  await expect(app.text('Transaction currency: CNY')).toBeVisible();
  await autoMatch();
  // Matching replaces the list instead of adding to it, so it asks first. The odd transaction goes
  // and the matching ones come back: 60.00 + 40.00 = 100.00.
  await app.answerAlert('Confirm', 'Confirm to clear all current linking flow(s)');
  await expect(app.text('Count: 2, transaction summary: CNY 100.00')).toBeVisible();

  await app.tab(/Third party order/).click();
  await app.id('ORDER_LIST.add').click();
  await app.text('Order Status').click();
  await app.text('reserved').click();
  await app.id('FILTER_done').click();
  // Polled because the request may leave after the filter has closed.
  await expect
    .poll(async () => (await server.requests('canBindRelation')).at(-1)?.query)
    .toMatchObject({ order_status: '2', page_size: '30' });
  await app.page.getByRole('checkbox', { name: 'OR50003' }).click();
  await app.id('OrderItem.import').click();
  // 100.00 less the order's 86.50; the transactions don't count here.
  await expect(app.text('Remaining: 13.50')).toBeVisible();
  await server.fault({ kind: 'refused', path: 'bindByExpenseId', message: 'The platform is busy.' });
  await app.id('TRANSACTION.bind').click();
  await expect(app.alert).toContainText(
    'Invoice amount: 100 (CNY) Total transaction amount: 100.00 Total order amount: 86.50',
  );
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'The platform is busy.');
  await app.id('TRANSACTION.bind').click();
  await app.answerAlert('Confirm');
  await expect(app.text('TransactionFlow: 2, Third party order: 1')).toBeVisible();
  // The transactions were removed and matched again but ended as they began, so no binding of
  // theirs goes up. The orders travel in a request of their own, whose second body is the try
  // after the refusal.
  expect(await server.bodies(`${FLOWS}/binding`)).toEqual([]);
  expect((await server.bodies('bindByExpenseId'))[1]).toMatchObject([{ order_id: 'OR50003', mileage: 28.5 }]);

  await app.id('Expense.EditLink.2').click();
  await autoMatch();
  await app.answerAlert('Cancel', 'No matching transaction flow');
  await app.back();
  await app.id('Expense.EditLink.1').click();
  await autoMatch();
  await expect(app.text('Count: 1, transaction summary: CNY 339.00')).toBeVisible();
  await app.back();
  // Leaving with an unsaved match asks first; Cancel stays on the screen, so the match can still
  // be bound below.
  await app.answerAlert('Cancel', 'Confirm to return');
  await app.id('TRANSACTION.bind').click();
  await app.answerAlert('Confirm');
  await expect(app.id('Expense.ViewLink.1')).toBeVisible();
  // One body in all: neither the expense without a match nor the first expense has sent one.
  expect(await server.bodies(`${FLOWS}/binding`)).toEqual([
    { transaction_flow_id_list: [expect.any(Number)], expense_id: expect.any(Number) },
  ]);
});

// The binding is changed from inside a claim line, and the line has to show the changed expense on
// return, not the copy it was opened with.
test('a line gets its expense back as it is bound now', async ({ app }) => {
  await app.open({ situation: 'cardTransactions' });
  await app.id('HOME_static_document').click();
  await app.text('Stamps').click();
  await app.showSection('Details');
  await app.text('Other').click();
  await expect(app.text('TransactionFlow: 1')).toBeVisible();
  await app.button('Edit Link Info').click();
  await app.page.getByRole('button', { name: /^TransationFlow_delete/ }).click();
  await app.id('TRANSACTION.bind').click();
  await app.answerAlert('Confirm', 'Total transaction amount: 0.00');
  await expect(app.id('LINE_DETAIL_done')).toBeVisible();
  await expect(app.text('TransactionFlow: 1')).toBeHidden();
});

test('a transaction is taken off an invoice that has failed', async ({ app, server }) => {
  await app.open({ situation: 'failedInvoicePaidByCard' });
  await app.id('HOME_static_expense').click();
  await app.id('EXPENSE.pending_invoice').click();
  await app.button('View Link Detail').click();
  await app.page.getByRole('button', { name: /^TransationFlow_delete/ }).click();
  await expect(app.id('TRANSACTION_FLOW.add')).toBeHidden();
  await app.id('TRANSACTION.bind').click();
  await app.answerAlert('Confirm', 'Total transaction amount: 0.00');
  await expect(app.id('EXPENSE_add_new')).toBeVisible();
  // Removing goes up as the list that remains, here an empty one.
  expect(await server.requests(`${FLOWS}/binding`)).toMatchObject([{ body: { transaction_flow_id_list: [] } }]);
});

test('tags are added, renamed, deleted and put on an expense', async ({ app, server }) => {
  const name = async (text: string) => {
    const field = app.page.getByRole('dialog').getByRole('textbox');
    await field.fill(text);
    await app.page.getByRole('dialog').getByRole('button').last().click();
  };
  await app.open({ situation: 'cardTransactions' });
  await server.fault({ kind: 'serverError', path: 'expenseGroup/findAll' });
  await app.id('HOME_static_expense').click();
  await app.id('EXPENSE._pending-false_0_select').click();
  await app.text('Edit Group').click();
  await app.text('Home Office').click();
  await app.button('Add').click();
  await name('Trade Fair');
  await app.answerAlert('Cancel', 'There is a tag of this name already.');
  await app.button('Add').click();
  await name('x'.repeat(130));
  await app.text('x'.repeat(125)).click();

  await app.id('EXPENSE_GROUP.switch_editing').click();
  await app.button('Edit Home Office').click();
  await name('Desk');
  await expect(app.text('Desk')).toBeVisible();
  // While editing, a tap marks a tag for deletion, and the button that otherwise saves the choice
  // deletes.
  await app.text('x'.repeat(125)).click();
  await app.id('EXPENSE_GROUP.update_grouping').click();
  await app.answerAlert('Delete', 'Confirm to delete');
  await expect(app.id('EXPENSE_GROUP.update_grouping')).toBeDisabled();
  await app.id('EXPENSE_GROUP.switch_editing').click();
  await app.id('EXPENSE_GROUP.update_grouping').click();
  await expect(app.id('Expense.ViewLink.0')).toBeVisible();
  await expect(app.text('Desk')).toBeVisible();
  // The tag picked under its old name is still picked after renaming, and one id goes up, so the
  // deleted tag isn't sent along.
  expect((await server.requests('updateExpenseByGroup'))[0]?.body).toEqual([
    { expense_id: expect.any(Number), group_id: [774] },
  ]);
});
