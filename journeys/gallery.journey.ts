import { readdirSync } from 'node:fs';
import { expect, test } from './support/fixture';

const pages = readdirSync(new URL('../host/gallery/pages', import.meta.url))
  .filter((file) => file.endsWith('.tsx'))
  .map((file) => file.replace(/\.tsx$/, ''));

for (const page of pages) {
  test(`the gallery draws ${page} on both platforms`, async ({ app }) => {
    for (const settings of [
      { platform: 'android', lang: 'en_US' },
      { platform: 'ios', lang: 'zh_CN' },
    ] as const) {
      await app.openGallery(page, settings);
      await expect(app.id('gallery.specimen').first()).toBeVisible();
      await app.idle();
    }
  });
}
