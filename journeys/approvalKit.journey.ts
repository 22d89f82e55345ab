/*
 * Tries single parts of the approval screens in the app's gallery, without a document around them:
 * the answer box with its check for sensitive words, and the drawer of rule results with its drag.
 */
import { expect, test } from './support/fixture';

test('an answer gets past a warning about sensitive words, but not past a block', async ({ app }) => {
  await app.openGallery('workflow');
  const input = app.id('APPROVAL_edit_answer');
  const submit = app.id('APPROVAL_submit_answer');

  await input.fill('  ');
  await expect(submit).toBeDisabled();

  await input.fill('a bribe');
  await submit.click();
  // A blocked word leaves no way to send, whereas the milder one below offers "Submit Anyway".
  await expect(app.alert).not.toContainText('Submit Anyway');
  await app.answerAlert('Cancel');
  await expect(app.text('【bribe】')).toBeVisible();

  await input.fill('a gift');
  await submit.click();
  await app.answerAlert('Submit Anyway', '【gift】');
  await expect(app.alert).toContainText('Sent');
});

test('the drawer of rule results settles at the nearer end', async ({ app, page }) => {
  await app.openGallery('rules');
  const header = app.text('Warning (5)').last();
  const top = async () => Math.round((await header.boundingBox())?.y ?? NaN);
  await app.button('Expand All').scrollIntoViewIfNeeded();
  const lowered = await top();
  // The drawer's full way is 40 per cent of the window's height, so a height of 800 gives 320.
  const travel = await page.evaluate(() => 0.4 * window.innerHeight);

  async function dragUp(share: number) {
    await page.mouse.move(100, lowered);
    await page.mouse.down();
    await page.mouse.move(100, lowered - share * travel, { steps: 4 });
    await page.mouse.up();
  }

  // Released short of half the way, the drawer falls back; beyond half, it goes on to the top.
  await dragUp(0.3);
  await expect.poll(top).toBe(lowered);
  await dragUp(0.7);
  // A precision of -1 allows a difference of less than 5 pixels.
  await expect.poll(top).toBeCloseTo(lowered - travel, -1);
});
