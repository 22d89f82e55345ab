/*
 * Drives the filter bar of the gallery, and the pickers and long lists behind such filters, as a
 * user's finger would. openBar hands each test a locator for the numbered report and a press
 * helper; a choice counts as applied once the number goes from 1 to 2, so a step that must not
 * report yet shows up as a wrong number. The keyboard tests set the window size first, and then
 * compare a control's lower edge with the window height less 280.
 */
import type { Locator } from '@playwright/test';
import type { App } from './support/App';
import { expect, test } from './support/fixture';

/** The gallery's first bar, and what it last reported. */
async function openBar(app: App, platform: 'ios' | 'android' = 'ios') {
  await app.openGallery('filters', { lang: 'en_US', platform });
  const report = app
    .id('gallery.specimen')
    .first()
    .getByText(/^Report/);
  // Fixes the starting count: after this wait, "Report 2" means that exactly one more report was
  // made.
  await expect(report).toContainText('Report 1');
  return { report, press: (name: string) => app.text(name).first().click() };
}

/**
 * Measured from the top of the window, so it can be compared directly with the window height less
 * the keyboard.
 */
const bottomEdgeOf = (control: Locator) => control.evaluate((node) => node.getBoundingClientRect().bottom);

test('a chip applies at once, and keeps its choice through a search, which lists it first', async ({ app }) => {
  const { report, press } = await openBar(app);
  await press('Document Type');
  await press('Travel Claim');
  await app.id('SearchBarInput').fill('Supplier');
  // Shows that the search has narrowed the list before the next press.
  await expect(app.text('Expense Claim')).toBeHidden();
  await press('Supplier Invoice');
  await expect(app.button('Travel Claim')).toBeVisible();
  await app.id('SearchBarInput').fill('');
  // The search is empty again, so the whole list is back and the two chosen types have moved to
  // its first two places.
  for (const place of [0, 1]) await expect(app.page.getByRole('checkbox').nth(place)).toBeChecked();
  await app.id('PickerBottomAction_confirm').click();
  // The s flag lets the dot run over the line breaks of the indented JSON. The brackets admit two
  // ids, no more and no fewer.
  await expect(report).toContainText(/Report 2.*"header_type_id": \[\s*\d+,\s*\d+\s*\]/s);
  await expect(app.text('Document Type (2)')).toBeVisible();
});

test('advanced conditions wait for Done', async ({ app }) => {
  // Set before the page opens. It is noon on 10 May at +08:00, so 3 May lies in the current month.
  await app.page.clock.setSystemTime('2024-05-10T04:00Z');
  const { report, press } = await openBar(app);
  await press('Filter');
  await app.id('FILTER_creation_date_end').click();
  await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
  await app.id('Calendar_day_2024-05-03').click();
  await app.id('FILTER_comments').fill('taxi');
  // The report holds plain "taxi", so neither the emoji nor the space before it may get through.
  await app.id('FILTER_comments').fill('taxi 🚕');
  // Not a number, so no lower amount appears among the reported fields, and the bar counts three
  // conditions rather than four.
  await app.id('FILTER_amount_min').fill('lots');
  await app.id('FILTER_amount_max').fill('80.5');
  await app.id('FILTER_done').click();

  // An end date takes in its whole day, up to the last millisecond at +08:00. The order of the
  // keys matters, because the report is compared as text.
  const fields = { creation_date_to: Date.parse('2024-05-03T23:59:59.999+08:00'), comments: 'taxi', amount_to: 80.5 };
  await expect(report).toHaveText(`Report 2: ${JSON.stringify(fields, null, 2)}`);
  await expect(app.text('Filter (3)')).toBeVisible();
});

test('an order that could not be saved stays chosen, and is reported once when it is', async ({ app, server }) => {
  const { report, press } = await openBar(app);
  await press('Sort');
  await press('By date ascended');
  // Only the first save fails, so the second press of Done can succeed.
  await server.fault({ kind: 'serverError', path: 'profile', count: 1 });
  await app.id('FILTER_sort_done').click();
  await app.alert.getByRole('button').first().click();

  // Nothing is chosen anew before this press: the order must have outlived the failure. "Report 2"
  // then shows that the failed try reported nothing.
  await app.id('FILTER_sort_done').click();
  await app.idle();
  await expect(report).toHaveText('Report 2: { "sort": "date_asc" }');
});

test("the focused amount is brought above Android's keyboard", async ({ app }) => {
  await app.page.setViewportSize({ width: 390, height: 700 });
  const { press } = await openBar(app, 'android');
  await press('Filter');
  const input = app.id('FILTER_amount_max');
  await input.focus();
  await app.setKeyboard(true);
  // The limit is 420. Polled, because the field may still be moving when the keyboard is up.
  await expect.poll(() => bottomEdgeOf(input)).toBeLessThan(700 - 280);
});

for (const platform of ['android', 'ios'] as const) {
  test(`an inline picker keeps its rows and its button above the keyboard on ${platform}`, async ({ app }) => {
    await app.page.setViewportSize({ width: 390, height: 740 });
    await app.open({ platform });
    await app.id('HOME_static_document').click();
    await app.text('Document Type').click();
    const search = app.id('SearchBarInput');
    await search.focus();
    await app.setKeyboard(true);
    await expect.poll(() => bottomEdgeOf(app.id('PickerBottomAction_confirm'))).toBeLessThan(740 - 280);
    await expect(app.page.getByRole('checkbox').nth(2)).toBeInViewport({ ratio: 1 });

    // Only Android hides the keyboard from a field that is still in use.
    await app.setKeyboard(false);
    if (platform === 'android') await expect(search).not.toBeFocused();
  });
}

test('thousands of held values are drawn as they are scrolled to', async ({ app }) => {
  await app.openGallery('kit', { lang: 'en_US' });
  await app.text('Select All').click();
  await app.text('Employee 60').waitFor();
  // A count of zero means that the row is not in the page at all, which is more than being out of
  // sight.
  await expect(app.text('Employee 100')).toHaveCount(0);
  await app.text('Employee 60').scrollIntoViewIfNeeded();
  await app.text('Employee 100').click();
  // Pressing a held value drops it. Its neighbour stays, so the list was not emptied or drawn
  // afresh from the start.
  await expect(app.text('Employee 100')).toHaveCount(0);
  await expect(app.text('Employee 101')).toBeVisible();
});
