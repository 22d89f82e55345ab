import { expect } from '@playwright/test';
import { TYPE } from '../../server/company/documentTypes';
import type { App, OpenOptions } from './App';
import type { Server } from './Server';

export const description = (app: App) => app.id('COLUMN_textarea_description');
export const amount = (app: App) => app.id('COLUMN_amount_receipt_amount');

/** From the home screen. */
export async function startClaim(app: App, typeId: number = TYPE.dailyClaim): Promise<void> {
  await app.id('HOME.New').click();
  await app.id(`HEADER_TYPE_${typeId}`).click();
}

/** Opens the first of the user's pending documents: from the home screen, or from a fresh start. */
export async function openFirstDocument(app: App, options?: OpenOptions): Promise<void> {
  if (options) await app.open(options);
  await app.id('HOME_static_document').click();
  await app.id('MyDocument_0').click();
}

export async function startLine(app: App, typeId: number): Promise<void> {
  await app.id('CLAIM_ACTION_add_line').click();
  await app.id(`LINE_TYPE_${typeId}`).click();
}

/** Waits for the editor too, since the claim beneath has many of the same texts and buttons. */
export async function openLine(app: App, index: number): Promise<void> {
  const card = app.id(`CLAIM_LINE_${index}`);
  await card.click();
  await expect(card).toBeHidden();
}

/** The list holds only the rows near the window, so this goes by the section's tab. */
export async function correctAmount(app: App, index: number, value: string, tab = 'Details'): Promise<void> {
  await app.showSection(tab);
  await openLine(app, index);
  await amount(app).fill(value);
  await app.id('LINE_DETAIL_done').click();
}

export async function submitClaim(app: App, confirm = 'Confirm'): Promise<void> {
  await app.id('CLAIM_submit').click();
  await app.answerAlert(confirm);
}

/** Waits until the claim screen has given way to the list of own documents. */
export async function expectBackInList(app: App): Promise<void> {
  await expect(app.tab(/Pending/)).toBeVisible({ timeout: 10_000 });
}

/** Every save and submission that the server has received. */
export async function uploads(server: Server) {
  return (await server.requests('claimheader')).filter(({ path }) => path.endsWith('/claimheader'));
}
