/*
 * Follows a claim's header from being started or loaded to being left: typed text, pickers, dates,
 * images, leave balances and attachments. The tests begin with startClaim for a given document
 * type or with an existing claim from the list, and check that input outlives the sheets opened
 * over it and that failures lead back to a usable page.
 */
import { TYPE } from '../server/company/documentTypes';
import { startClaim } from './support/claim';
import { expect, test } from './support/fixture';

test('what is being typed survives a picker, the calendar and a file, and leaving asks first', async ({ app }) => {
  await app.page.clock.setSystemTime('2024-05-10T04:00Z');
  await app.open();
  await startClaim(app, TYPE.travelClaim);
  // The locator is looked up anew at each use, so it still finds the field after the sheets have
  // closed and the section has been shown again.
  const description = app.page.getByRole('textbox').first();
  await description.fill('Fair in Beijing');

  await app.id('COLUMN_project_project_id').click();
  await app.text(/Spring Trade Fair/).click();
  await expect(app.id('COLUMN_project_project_id_value')).toContainText('Spring Trade Fair');
  await app.id('COLUMN_pair_date_start_end_datetime').click();
  await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
  // The two taps set the start and the end of one range, which Done then writes into a single
  // field.
  await app.id('Calendar_day_2024-05-06').click();
  await app.id('Calendar_day_2024-05-08').click();
  await app.button('Done').click();
  await expect(app.id('COLUMN_pair_date_start_end_datetime_value')).toHaveText(/2024-05-06.+2024-05-08/);

  await app.button('Attach Image').click();
  await app.button('Taxi receipt').click();
  await app.button('Done').click();
  await expect(app.text('Image (1)')).toBeVisible();

  await app.back();
  // The first attempt to leave is cancelled, and the typed text must still be there. The second is
  // confirmed and closes the claim.
  await app.answerAlert('Cancel', 'All unsaved changes will lost');
  await app.showSection('Document');
  await expect(description).toHaveValue('Fair in Beijing');
  await app.id('GLOBAL_BACK').click();
  await app.answerAlert('Confirm', 'Confirm to return');
  await expect(app.tab('Document')).toBeHidden();
});

test('a leave request shows what is left of each kind of leave', async ({ app }) => {
  await app.open();
  await startClaim(app, TYPE.leaveRequest);
  await app.text(/^Kind of Leave/).click();
  await expect(app.text('Expiry date').first()).toBeVisible();
  // The pattern leaves out the year, so the test holds in whichever year it runs.
  await expect(app.text(/-12-31 23:59/).first()).toBeVisible();
  await app.button('Close').click();
  await expect(app.text('Vacation allowance')).toBeHidden();
});

test('a claim that cannot be loaded says so, and returns to its list', async ({ app, server }) => {
  await app.open({ situation: 'claimOf5Lines' });
  await app.text('Documents').click();
  // With a count of 1 the fault is used up by the first opening, so the second click on the same
  // entry loads the claim.
  await server.fault({ kind: 'serverError', path: 'claimheader/new', count: 1 });
  await app.id('MyDocument_0').click();
  await expect(app.alert).toBeVisible();
  // The page must stop looking busy while the alert is still open.
  await expect(app.busy).toBeHidden();
  await app.answerAlert('Confirm');
  await app.id('MyDocument_0').click();
  await expect(app.page.getByRole('textbox').first()).toHaveValue('Claim of 5 lines');
});

test('a new attachment gets its category by itself', async ({ app }) => {
  await app.open();
  await startClaim(app, TYPE.contractPayment);
  await app.text('File (0)').click();
  await app.button('Pick File').click();
  const file = { name: 'itinerary.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  await app.sheet.locator('input[type=file]').setInputFiles(file);
  await app.sheet.getByRole('button', { name: 'Done' }).click();
  // The capital letter matters: the file is called itinerary.pdf, which the pattern does not
  // match, so what is found is the category.
  await expect(app.text(/Itinerary/)).toBeVisible();

  // The files are downloaded again, which leaves the tab open.
  await app.id('CLAIM_save').click();
  await app.idle();
  await expect(app.text(/Itinerary/)).toBeVisible();
});
