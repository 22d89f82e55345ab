import { expect, type Frame } from '@playwright/test';
import { tables } from '@/i18n/tables';
import type { App } from './App';

const NAME = new RegExp(
  `^(${Object.values(tables)
    .map((table) => table['Assistant.open'])
    .join('|')})$`,
);

export const ball = (app: App) => app.button(NAME);

export const chatSheet = (app: App) => app.page.getByRole('dialog', { name: NAME });

export const chatPage = (app: App) => chatSheet(app).frameLocator('iframe');

const chatFrame = (app: App) => app.page.frame({ url: /\/webfront\/chat\/share/ });

export async function tapBall(app: App): Promise<void> {
  await ball(app).waitFor();
  // A press that lasts counts as a drag, as it may on a busy machine.
  await expect(async () => {
    if (await ball(app).isVisible()) await ball(app).click({ timeout: 2000 });
    await expect(chatSheet(app)).toBeVisible({ timeout: 1000 });
  }).toPass();
}

/** Answers the chat page once it is ready. */
export async function readyChat(app: App): Promise<Frame> {
  await expect.poll(() => chatFrame(app)?.locator('nav button').count()).toBeGreaterThan(0);
  return chatFrame(app) as Frame;
}

export async function openChat(app: App): Promise<Frame> {
  await tapBall(app);
  return readyChat(app);
}

/** Types a sentence; with `answer`, waits until the chat has said that. */
export async function tell(chat: Frame, sentence: string, answer?: string | RegExp): Promise<void> {
  await chat.getByRole('textbox').fill(sentence);
  await chat.getByRole('textbox').press('Enter');
  if (answer) await expect(chat.locator('main p').last()).toContainText(answer);
}
