import type { Locator } from '@playwright/test';
import type { App } from './App';

/** Drags a row to the left, which shows its actions. */
export async function swipeOpen({ page }: App, row: Locator): Promise<void> {
  await row.hover({ position: { x: 230, y: 20 } });
  await page.mouse.down();
  await page.mouse.move(20, ((await row.boundingBox())?.y ?? 0) + 20, { steps: 10 });
  await page.mouse.up();
}
