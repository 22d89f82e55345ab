import type { Page } from '@playwright/test';
import axe from 'axe-core';

const WCAG_22_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

interface AxeInPage {
  run(context: axe.ElementContext, options: axe.RunOptions): Promise<axe.AxeResults>;
}

/** What axe-core has against the screen in front. Hosted pages and the host's own sheets aren't the client's. */
async function askAxe(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  return page.evaluate(async (tags) => {
    const injected = (window as unknown as { axe: AxeInPage }).axe;
    const { violations } = await injected.run(
      { exclude: ['[aria-hidden="true"]', '.host'] },
      {
        runOnly: tags,
        iframes: false,
        resultTypes: ['violations'],
        // A rule for keyboards: a phone's screen reader scrolls by itself.
        rules: { 'scrollable-region-focusable': { enabled: false } },
      },
    );
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ html, any }) => {
        const element = html.replace(/ (class|style|dir|tabindex|type)="[^"]*"/g, '').slice(0, 160);
        return `${id}: ${element} ${any[0]?.message.slice(0, 125) ?? ''}`;
      }),
    );
  }, WCAG_22_AA);
}

/** Runs in the page. What harms on a phone only, where a pressable is one thing to a screen reader. */
function findPhoneFaults(): string[] {
  const inFront = (selector: string) =>
    [...document.querySelectorAll(`:is(${selector}):not([aria-hidden=true] *)`)].filter((one) => one.checkVisibility());
  const enclosed = inFront(':is([role=button], [role=link], [role=checkbox], [role=radio]) :is(input, textarea)');
  const labels = inFront('[aria-label]').map((control) => control.ariaLabel ?? '');
  const isTestId = (label: string) =>
    /^\S*_\S*$|^[A-Z]\w+\.\w+$|:\/\//.test(label) && !/^[^/]*\.[a-z]{3,4}$/.test(label);
  return [
    ...enclosed.map((input) => `Input inside a pressable: ${input.ariaLabel}`),
    ...labels.filter(isTestId).map((label) => `Read out as a test id: ${label}`),
  ];
}

export async function findAccessFaults(page: Page): Promise<string[]> {
  return [...new Set([...(await askAxe(page)), ...(await page.evaluate(findPhoneFaults))])];
}
