/*
 * Tries the displays that the host puts over the app: the attachment picker, the text prompt, the
 * busy display, and a web view with its scripts. Each test starts on a freshly opened gallery
 * page, and what a sheet hands back is read from the answer shown there.
 */
import { expect, test } from './support/fixture';

test.beforeEach(({ app }) => app.openGallery('host'));

test('the attachment picker refuses what the company forbids and answers with the whole list', async ({ app }) => {
  const choose = (name: string, size: number) =>
    app.sheet
      .locator('input[type=file]')
      .setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.alloc(size) });

  // Both taps of a double tap can arrive before the picker is up.
  await app.button('Attachments').evaluate((button: HTMLElement) => [button.click(), button.click()]);
  await expect(app.page.getByTestId('host.sheet')).toHaveCount(1);
  await choose('large.pdf', 300_000);
  // Each refusal leaves the sheet open, so the next file is chosen in the same picker.
  await expect(app.sheet).toContainText('large.pdf is larger than');
  await choose('macro.xlsm', 10);
  await expect(app.sheet).toContainText('Allowed file types: png, pdf');

  await choose('ticket.pdf', 10);
  await expect(app.sheet).toContainText('Attached: 1');
  await app.button('Taxi receipt').click();
  await expect(app.sheet).toContainText('Attached: 2');
  await app.button('Done').click();
  // The new file and the one picked from the list come back together, in the order they were
  // attached.
  await expect(app.id('gallery.answer')).toContainText(/attachments.*ticket\.pdf.*taxi-58\.00\.png/);
});

test('a required text cannot be left empty, and the back key cancels', async ({ app }) => {
  await app.button('Text').click();
  await expect(app.button('Confirm')).toBeDisabled();
  await app.back();
  await expect(app.sheet).toBeHidden();
  // Going back gives no answer at all, not an empty text.
  await expect(app.id('gallery.answer')).toHaveText('No answer yet');

  await app.button('Text').click();
  // Goes to whatever has the focus, so the prompt must have focused its field by itself.
  await app.page.keyboard.type('SF1234');
  await app.button('Confirm').click();
  await expect(app.id('gallery.answer')).toHaveText('{"pop_text_input":{"name":"deliveries","input_text":"SF1234"}}');
});

test('the busy display holds touches off', async ({ app }) => {
  await app.page.clock.install();
  // With time standing still, the busy display cannot end before the press on Alert is made.
  await app.page.clock.pauseAt(Date.now() + 60_000);
  await app.button('Busy').click();
  await expect(app.busy).toBeVisible();
  // Without force, Playwright would wait until the button is no longer covered, and the press
  // would come too late to prove anything.
  await app.button('Alert').click({ force: true });
  await app.page.clock.resume();
  await expect(app.busy).toBeHidden();
  // The press was swallowed, not kept for later.
  await expect(app.alert).toBeHidden();
});

test('a web view injects scripts before and after its page, and carries messages both ways', async ({ app }) => {
  await expect(app.text('before, after, echo hello')).toBeVisible();
});
