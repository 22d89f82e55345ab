/*
 * Drives the day, day-and-time and month sheets of the calendar gallery in a browser. The tests
 * open the gallery, pass openSheet the label of a button, act on the sheet, and read the outcome
 * from the printed answer or from the confirm button.
 */
import type { App } from './support/App';
import { expect, test } from './support/fixture';

async function openSheet(app: App, request: string) {
  await app.button(request).click();
  // The taps that follow need a sheet that has stopped being busy.
  await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
}

test('a day is picked with one tap, and the back key leaves it alone', async ({ app }) => {
  await app.page.clock.setSystemTime('2024-05-10T04:00Z');
  await app.openGallery('calendar', { lang: 'en_US', platform: 'android' });
  await openSheet(app, 'Day');
  await app.id('Date_NextYear').click();
  await app.id('Date_PreviousMonth').click();
  await app.id('Calendar_day_2025-04-30').click();
  // From May 2024 the two taps lead to April 2025. The answer is midnight at +08:00, so 16:00Z on
  // 29 April, in milliseconds.
  const answer = app.text(`Answer: ${Date.parse('2025-04-30T00:00+08:00')}`);
  await expect(answer).toBeVisible();

  await openSheet(app, 'Day');
  await expect(app.text('Apr 2025')).toBeVisible();
  await app.back();
  await expect(answer).toBeVisible();
});

test('a preset day beyond the bounds cannot be confirmed', async ({ app }) => {
  await app.page.clock.setSystemTime('2024-05-20T04:00Z');
  await app.openGallery('calendar', { lang: 'en_US' });
  await openSheet(app, 'Day and time, until last week');
  await expect(app.id('Datetime_Confirm')).toBeDisabled();
  // 10 May lies before the bound, so picking it lifts the block that the preset day caused.
  await app.id('Calendar_day_2024-05-10').click();
  await expect(app.id('Datetime_Confirm')).toBeEnabled();
});

test('the wheels start at the stored month and answer what is in sight', async ({ app }) => {
  await app.openGallery('calendar', { lang: 'en_US', platform: 'ios' });
  await openSheet(app, 'Month');
  const month = app.id('MonthString_Selecet_Month');
  await month.hover();
  await app.page.mouse.wheel(0, 95);
  await expect(month).toHaveAttribute('aria-valuetext', '09');
  await app.id('MonthString_Confirm').click();
  await expect(app.text('Answer: "2023-09"')).toBeVisible();
});
