/** The steps of a walk. They work in every language: texts are given in English and looked up in the tables. */
import { tables, type TextKey } from '@/i18n/tables';
import type { NavigationPageType } from '@/services/navigation/names';
import type { App, OpenOptions } from '../support/App';

/** A stop: the screen that must be in front now, and is inspected. */
export interface Stop {
  screen: NavigationPageType;
  /** Tells a second stop at one screen from the first. */
  showing?: string;
}

/** A text is the test id of something to press. */
export type Step = string | Stop | ((app: App) => Promise<unknown>);

export interface Walk extends OpenOptions {
  steps: Step[];
}

export const see = (screen: NavigationPageType, showing?: string): Stop => ({ screen, showing });

/** What is `english` in English, in any language. The demo company's own texts are English in all but Chinese. */
function words(english: string): RegExp {
  const keys = (Object.keys(tables.en_US) as TextKey[]).filter((key) => tables.en_US[key] === english);
  const texts = [english, ...keys.flatMap((key) => Object.values(tables).map((table) => table[key]))];
  const patterns = texts.map((text) =>
    text
      .trim()
      .replace(/[$()*+.?[\\\]^{|}]/g, '\\$&')
      .replaceAll(' ', '\\s'),
  );
  return new RegExp(`^(${patterns.join('|')})[ \u00a0*]*$`);
}

export const text = (shown: string | RegExp) => (app: App) =>
  app
    .text(typeof shown === 'string' ? words(shown) : shown)
    .first()
    .click();

export const button = (english: string) => (app: App) => app.button(words(english)).click();

export const option = (english: string) => (app: App) => app.option(words(english)).click();

export const first = (testId: string) => (app: App) => app.id(testId).first().click();

export const tick = (app: App) => app.page.getByRole('checkbox').first().click();

/** Presses the alert's last button. */
export const agree = (app: App) => app.alert.getByRole('button').last().click();

/** Leaves a screen, or a card. */
export const back = (app: App) => app.id('GLOBAL_BACK').or(app.id('SHEET_close')).last().click();
