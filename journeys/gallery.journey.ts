/*
 * Lists the folder of gallery pages while the tests are being collected and makes one test for
 * each .tsx file, so a new page is covered without being named here.
 */
import { readdirSync } from 'node:fs';
import { expect, test } from './support/fixture';

const pages = readdirSync(new URL('../host/gallery/pages', import.meta.url))
  .filter((file) => file.endsWith('.tsx'))
  .map((file) => file.replace(/\.tsx$/, ''));

// On Android, and in English, other journeys use them.
for (const page of pages) {
  test(`the gallery draws ${page} on an iPhone in Chinese`, async ({ app }) => {
    await app.openGallery(page, { platform: 'ios', lang: 'zh_CN' });
    await expect(app.id('gallery.specimen').first()).toBeVisible();
    await app.idle();
  });
}
