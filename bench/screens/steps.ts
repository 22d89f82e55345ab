/** One round of work on a claim, the same in the client and in the plain list. */
import type { Page } from '@playwright/test';
import { timeOf } from './stopwatch';

export const STEPS = [
  'open the claim (the client asks its server)',
  'key in the header',
  'scroll to the last line',
  'open a line',
  'key in its amount',
  'hand it to the engine, show the tax',
  'done, show the card',
] as const;

/**
 * Keyed by the step texts, so a step added to the list fails to compile until a round returns a
 * time for it.
 */
export type Times = Record<(typeof STEPS)[number], number>;

const id = (testId: string) => `[data-testid="${testId}"]`;
const DESCRIPTION = id('COLUMN_textarea_description');
const CARD = id('CLAIM_LINE_1');
const AMOUNT = id('COLUMN_amount_receipt_amount');
const TAX = id('COLUMN_amount_tax_amount');

/** Runs in the page: scrolls the list that holds the cards. */
function scrollList(top: number) {
  let list = document.querySelector(
    '[data-testid^="CLAIM_LINE_"], [data-testid="COLUMN_textarea_description"]',
  )?.parentElement;
  // Climbs from a card, or from the description field, to the nearest ancestor that can scroll.
  while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
  list?.scrollTo({ top });
}

/** Brings the card of the line that is edited into sight. */
export async function scrollToCard(page: Page): Promise<void> {
  await page.evaluate(scrollList, 600);
  await page.locator(CARD).scrollIntoViewIfNeeded();
}

export async function playRound(page: Page, size: number, round: number): Promise<Times> {
  // Several screens may hold the same test id, so the last visible match is taken.
  const inSight = (selector: string) => page.locator(selector).filter({ visible: true }).last();
  // This and the next helper return functions, because the stopwatch must be listening before the
  // input happens.
  const click = (selector: string) => () => inSight(selector).click();
  const press = (key: string) => () => page.keyboard.press(key);

  const open = await timeOf(page, click(id('MyDocument_0')), { selector: DESCRIPTION });
  // Filling the field sends no keydown, so only the single key pressed next is timed.
  await inSight(DESCRIPTION).fill('Trip ');
  const headerKey = await timeOf(page, press('x'), { selector: DESCRIPTION, text: 'Trip x' });

  // The browser clamps the huge offset to the end of the list; with 50 lines the last card is
  // number 49.
  const scroll = await timeOf(page, () => page.evaluate(scrollList, 1e6), { selector: id(`CLAIM_LINE_${size - 1}`) });
  await scrollToCard(page);

  const openLine = await timeOf(page, click(CARD), { selector: AMOUNT });
  // Differs in every round: round 0 types 20 and then 7 for 207, round 1 makes 217. Otherwise the
  // tax might come out as before, and the wait for a change would time out.
  const digits = String(20 + round);
  await inSight(AMOUNT).fill(digits);
  const lineKey = await timeOf(page, press('7'), { selector: AMOUNT, text: `${digits}7` });
  // Tab leaves the field, which commits the amount.
  const handOver = await timeOf(page, press('Tab'), { selector: TAX, changes: true });
  const done = await timeOf(page, click(id('LINE_DETAIL_done')), { selector: CARD, text: `${digits}7` });

  return {
    'open the claim (the client asks its server)': open,
    'key in the header': headerKey,
    'scroll to the last line': scroll,
    'open a line': openLine,
    'key in its amount': lineKey,
    'hand it to the engine, show the tax': handOver,
    'done, show the card': done,
  };
}
