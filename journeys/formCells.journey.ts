/*
 * Types into the cells of a form and checks what each one keeps, then presses, drags and scrolls
 * the chips, files and cards that stand beside them in the gallery. A cell cleans its text while
 * it is being typed, so the tests look both at the shown value and at the saved record, which can
 * differ.
 */
import { expect, test } from './support/fixture';

test('what is typed is cleaned, and saved even when the blur comes too late', async ({ app }) => {
  await app.openGallery('cells', { lang: 'en_US', platform: 'ios' });
  await app.id('COLUMN_amount_amount').pressSequentially('12.345');
  // No other field has been touched yet, so the cell gives up the focus by itself. Of 12.345 the
  // saved record holds 12.34.
  await expect(app.id('COLUMN_amount_amount')).not.toBeFocused();
  // Typed as a percentage and saved as a fraction: 1.1 becomes 0.011.
  await app.id('COLUMN_percentage_share').fill('1.1');
  await app.id('COLUMN_serial_num_No').pressSequentially('12-345');
  // The hyphen is dropped and the digits are shown in groups of four. The spaces are for show
  // only: "12345" is saved.
  await expect(app.id('COLUMN_serial_num_No')).toHaveValue('1234  5');
  await app.button('+/-').click();
  await app.id('COLUMN_textarea_comments').fill('Taxi');

  // A press that leaves the focus where it is, as on a phone.
  await app.button('Save').dispatchEvent('click');
  // "Taxi" is part of the record although its field had not lost the focus when Save was pressed.
  await expect(
    app.text('Saved: {"points":"-12.5","share":0.011,"amount":"12.34","No":"12345","comments":"Taxi"}'),
  ).toBeVisible();
  await expect(app.id('COLUMN_textarea_comments')).not.toBeFocused();
});

test("Android's keyboard ends the editing, and a number that is too long is refused rather than cut", async ({
  app,
}) => {
  await app.openGallery('cells', { lang: 'en_US', platform: 'android' });
  const amount = app.id('COLUMN_amount_amount');
  await app.setKeyboard(true);
  await amount.pressSequentially('1,234.5');
  await app.setKeyboard(false);
  await expect(amount).not.toBeFocused();
  // The comma only groups digits here, so it is dropped: 1,234.5 is 1234.5.
  await expect(amount).toHaveValue('1234.5');

  await amount.fill(' CNY 1 234 567.89 ');
  await expect(amount).toHaveValue('1234567.89');
  await amount.fill('12345678901234567');
  // The earlier value stays. Cutting the seventeen digits to fit would leave a different amount
  // that looks valid.
  await expect(amount).toHaveValue('1234567.89');
});

test.describe('on a phone with a decimal comma', () => {
  test.use({ locale: 'de-DE' });

  test('a comma is typed as the decimal mark', async ({ app }) => {
    // The app's language is still English, so the decimal mark has to follow the locale of the
    // browser.
    await app.openGallery('cells', { lang: 'en_US' });
    const amount = app.id('COLUMN_amount_amount');
    await amount.pressSequentially('1234,56');
    await expect(amount).toHaveValue('1234.56');
  });
});

test('chips are chosen and cleared, and a file is swiped away', async ({ app }) => {
  await app.openGallery('cells', { lang: 'en_US', platform: 'android' });
  const purposes = 'COLUMN_multi_lov:Trip Purpose_purposes';
  await app.id(`${purposes}_0_radio_click`).click();
  await app.id(`${purposes}_1_radio_click`).click();
  // A second choice must not undo the first.
  await expect(app.id(`${purposes}_0_radio_click`)).toBeChecked();
  await app.id(`${purposes}_clear`).click();
  await expect(app.id(`${purposes}_1_radio_click`)).not.toBeChecked();

  await app.text('File (2)').click();
  const file = app.text('agenda.pdf');
  // Neither drag may count as a press, although only the second moves the row.
  for (const x of [330, 10]) {
    await file.hover();
    // Read after the hover, which may have scrolled the row. The drag starts at the middle of the
    // name, goes right to 330 the first time and left to 10 the second.
    const box = await file.boundingBox();
    await app.page.mouse.down();
    await app.page.mouse.move(x, box?.y ?? 0, { steps: 12 });
    await app.page.mouse.up();
  }
  await app.id('file0_remove').click();
  await expect(app.text('File (1)')).toBeVisible();
  // Neither the drags nor the removal opened a file; the press on the other file does.
  await expect(app.text(/opened: nothing/)).toBeVisible();
  await app.text(/\.docx$/).click();
  await expect(app.text(/opened: Quarterly/)).toBeVisible();
});

test("a card's further actions stand behind More, and a far row is reached", async ({ app }) => {
  await app.openGallery('cards', { lang: 'en_US' });
  await app.id('AI_APPROVAL_MORE').click();
  await app.button('Ask').click();
  await expect(app.text(/pressed: Ask/)).toBeVisible();

  await app.button('Go to row 40.7').click();
  await app.page.getByTestId('gallery.specimen').last().scrollIntoViewIfNeeded();
  await expect(app.text('Row 40.7')).toBeInViewport();
});
