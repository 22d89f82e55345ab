/*
 * Checks in the gallery that a sheet can be reopened after the back key and reports a choice
 * exactly once.
 */
import { expect, test } from './support/fixture';

test.beforeEach(({ app }) => app.openGallery('sheets'));

test('the sheet of tiles opens again after the back key has closed it', async ({ app }) => {
  await app.button('Tiles').click();
  await expect(app.button('Withdraw')).toBeVisible();
  await app.back();
  await expect(app.button('Withdraw')).toBeHidden();

  await app.button('Tiles').click();
  await app.button('Withdraw').click();
  await expect(app.text('Sheets. Pressed: Withdraw')).toBeVisible();
});

test('a double tap on a choice counts once, and not as cancelling', async ({ app }) => {
  await app.button('Rows').click();
  // The second tap comes while the sheet is closing; it must neither choose again nor replace Copy
  // with a cancellation.
  await app.button('Copy').dblclick({ delay: 20 });
  await expect(app.button('Copy')).toBeHidden();
  await expect(app.text('Sheets. Pressed: Copy')).toBeVisible();
});
