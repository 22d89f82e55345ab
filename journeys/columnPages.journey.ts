/*
 * Fills columns whose editor is a web page shown in an iframe. The steps from an empty home screen
 * to a new line are shared; a journey then opens the column, types inside the frame, and checks
 * the value in the app outside it.
 */
import type { App } from './support/App';
import { expect, test } from './support/fixture';

async function startLine(app: App, documentType: string, lineType: string) {
  await app.open({ situation: 'empty' });
  await app.id('HOME.New').click();
  await app.text(documentType).click();
  await app.text('Details').first().click();
  await app.id('CLAIM_ACTION_add_line').click();
  await app.text(lineType).click();
}

test('the route page writes its route into the line', async ({ app }) => {
  const webPage = app.page.frameLocator('iframe');
  await startLine(app, 'Expense Claim', 'Own Car');
  await app.text('Route').click();
  await webPage.getByLabel('From').fill('Office');
  await webPage.getByLabel('To').fill('Airport');
  await webPage.getByRole('button').click();
  await expect(app.text('Office - Airport')).toBeVisible();
});

test('the address page hands its address back on every way out, and starts from it the next time', async ({ app }) => {
  // A frame locator is resolved anew at each use, so this constant also finds the field after the
  // page was closed and opened again.
  const street = app.page.frameLocator('iframe').getByLabel(/Street/);
  await startLine(app, 'Purchase Request', 'Goods');
  await app.text('Delivery Address').click();
  await street.fill('1 Harbour Road');
  await app.button('Back').click();
  await app.text('1 Harbour Road').click();
  await expect(street).toHaveValue('1 Harbour Road');
  await street.fill('2 Harbour Road');
  await app.back();
  await expect(app.text('2 Harbour Road')).toBeVisible();
});
