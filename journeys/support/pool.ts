/*
 * Finds the expense cards by their accessible labels and narrows them by text, so a journey can
 * tick one; a caller's options override the `receipts` situation.
 */
import type { App, OpenOptions } from './App';

export const recordCards = (app: App) => app.page.getByLabel(/^EXPENSE\._.*_click$/).filter({ visible: true });
export const recordCard = (app: App, saying: string | RegExp) => recordCards(app).filter({ hasText: saying });

export const pickRecord = (app: App, saying: string | RegExp) =>
  recordCard(app, saying).locator('..').getByRole('checkbox').click();

export async function openPool(app: App, options: OpenOptions = {}): Promise<void> {
  await app.open({ situation: 'receipts', ...options });
  await app.id('HOME_static_expense').click();
}
