/*
 * Checks two things that a document draws from elsewhere: budget figures shown in a sheet, and
 * orders made on a booking platform in a frame. Both tests of the platform look at the sign-on
 * requests as well as the screen, because those decide which document or line an order belongs to.
 * The requests are listed in order and include refused ones, so the indexes depend on each earlier
 * step.
 */
import { LEDGER_TYPE } from '../server/company/ledgerTypes';
import { DEPARTMENT } from '../server/company/organisation';
import { CITY } from '../server/company/places';
import {
  amount,
  description,
  expectBackInList,
  openFirstDocument,
  openLine,
  submitClaim,
  uploads,
} from './support/claim';
import { expect, test } from './support/fixture';

test('budgets are viewed from cards and lines, and move when a claim is submitted', async ({ app, server }) => {
  // Opens one of the budget buttons by its place on the screen, compares the sheet and closes it
  // with its last button. The sheet has to be gone before the next look, as it would cover the
  // buttons.
  async function view(index: number, figures: RegExp) {
    await app.text('View Budget').nth(index).click();
    await expect(app.sheet).toContainText(figures);
    await app.sheet.getByRole('button').last().click();
  }
  await app.page.setViewportSize({ width: 390, height: 1800 });
  await app.open({ situation: 'budgets' });
  await app.id('HOME_static_document').click();
  await app.text('Taxi to the fair').click();
  // The submission comes first, so that the figures viewed below already contain this claim.
  await submitClaim(app);
  await expectBackInList(app);

  await app.text('More for the fair').click();
  await view(0, /Total Budget200,000.00.*Budget Breakdown Balance195,000.00/);
  await app.id('BUDGET_TRANSFER_LINE_0').getByText('Department').first().click();
  await expect(app.id('line_view_budget_out')).toHaveCount(2);
  // The three figures belong together: 64.10 + 420.55 + 204,515.35 = 205,000.00.
  await view(1, /Occupying64.10Consumption420.55Remaining204,515.35/);
  await app.back();
  await app.id('budget_breakdown_line_0').getByText('View Budget').click();
  // The `s` flag lets the dots run across line breaks. The 5,000.00 is also what separates the
  // total from the breakdown balance above: 200,000.00 - 195,000.00.
  await expect(app.sheet).toContainText(/decomposed pool.*Decompose Amount5,000.00.*decomposition pool/s);
  await app.sheet.getByRole('button').last().click();
  await app.back();
  await app.alert.getByRole('button').last().click();

  await app.text('Give back what is left').click();
  // Giving everything back adjusts by the remaining amount seen above, with its sign turned.
  await view(0, /Adjust Amount-204,515.35/);
  // Four looks make four requests, one each and in this order. Only the last part of the path is
  // compared, and the department shows which side of the transfer was asked about.
  expect((await server.requests('glBudgetClaim')).map(({ path, body }) => [path.split('/').at(-1), body])).toEqual([
    ['detail', { department: DEPARTMENT.sales }],
    ['detail', { department: DEPARTMENT.salesEast }],
    ['detailBreakdown', { header_type_id: LEDGER_TYPE.budgetChange, department: DEPARTMENT.salesEast }],
    ['currentDetailBreakdown', { header_type_id: LEDGER_TYPE.budgetClosing, department: DEPARTMENT.salesEast }],
  ]);
});

test('a request is saved and booked for, and a line books and shows its order', async ({ app, server }) => {
  // The frame is looked up anew at each use, so this also finds the one that a later booking
  // opens.
  const platform = app.page.frameLocator('iframe');
  const signOns = () => server.bodies('sso/common');
  await app.page.setViewportSize({ width: 390, height: 1400 });
  await openFirstDocument(app, { situation: 'tripToBook', platform: 'ios' });
  await description(app).fill('Dealer days');
  await server.fault({ kind: 'refused', path: 'sso/common' });
  await app.button('Travel Desk').click();
  await app.alert.getByRole('button').last().click();
  // The sign-on was refused, yet the document has been saved: it must exist on the server before
  // an order can refer to it.
  expect(await uploads(server)).toMatchObject([{ body: { description: 'Dealer days', status: 'incomplete' } }]);
  await app.button('Travel Desk').click();
  await platform.getByRole('button', { name: 'Book', exact: true }).last().click();
  await expect(platform.getByText(/^B\d+$/)).toBeVisible();
  await platform.getByText('Back to the Document').click();
  await expect(app.id('CLAIM_LINE_1')).toContainText('Ordered');
  const [id, day] = [expect.any(Number), expect.any(Number)];
  const asked = { plat: 1, header_id: id, equipment: 'iOS', client: 'iOS' };
  // Index 0 is the refused attempt, so the successful one is the second. The comparison is exact,
  // and a stray line id would fail it.
  expect((await signOns())[1]).toEqual({
    ...asked,
    platform: 'travel_desk',
    destination: 'header',
    start_date: day,
    end_date: day,
  });

  await openLine(app, 0);
  await amount(app).fill('950');
  await server.fault({ kind: 'serverError', path: 'sso/linkOrder' });
  await app.button('Booking').click();
  await app.button('Demo Air').click();
  await app.answerAlert('Confirm', 'Demo Air');
  await platform.getByRole('button', { name: 'Book', exact: true }).click();
  await expect(platform.getByText(/^B\d+$/)).toBeVisible();
  await platform.getByText('Back to the Document').click();
  // The typed amount has to survive the trip to the platform and back.
  await expect(amount(app)).toHaveValue(/^950/);
  const places = { dep_city: CITY.shanghai, arr_city: CITY.beijing, start_date: day };
  // Signing on from a line adds its id and both cities to the fields sent for the whole document.
  expect((await signOns())[2]).toEqual({
    ...asked,
    ...places,
    line_id: id,
    platform: 'demo_air',
    destination: 'flight',
  });
  // The line has its order now, so the same button leads to that order and not to a new booking.
  await app.button('Booking').click();
  await expect(platform.getByText(/^B\d+$/)).toBeVisible();
});

test('a submitted request’s orders are queried and looked at, which never leads on to booking', async ({
  app,
  server,
}) => {
  const platform = app.page.frameLocator('iframe');
  await app.page.setViewportSize({ width: 390, height: 1400 });
  await app.open({ situation: 'tripToBook' });
  await app.id('HOME_static_document').click();
  await app.tab(/Approving/).click();
  await app.text('Fair in Beijing').click();
  await openLine(app, 1);
  await app.button('Query').click();
  await expect(platform.getByText('Flight 940.00')).toBeVisible();
  // A query must not name the document, or the platform could take it for a booking.
  expect((await server.requests('sso/common'))[0]?.body).not.toHaveProperty('header_id');
  await app.id('GLOBAL_BACK').click();
  await expect(app.button('Query')).toBeVisible();
  await app.back();

  await openLine(app, 0);
  await server.fault({ kind: 'serverError', path: 'sso/linkOrder' });
  await app.button('View Order').click();
  await app.alert.getByRole('button').last().click();
  await app.button('View Order').click();
  await expect(platform.getByText(/^B\d+$/)).toBeVisible();
  // Still the one sign-on from the query: viewing the order, even after a failed first try, did
  // not add another.
  expect(await server.requests('sso/common')).toHaveLength(1);
});
