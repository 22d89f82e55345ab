import type { Page } from '@playwright/test';

/** Console errors that say nothing about the client on a phone. */
const HARMLESS = [
  // The browser logs every refused request; what the client makes of it is for the journey to check.
  /^Failed to load resource/,
  // A rule of HTML: a phone lets a button lie in a button.
  /cannot (be a descendant of|contain a nested)/,
  // The lists' browser version hands this on to an element, where it does nothing.
  /^React does not recognize the .*keyboardShouldPersistTaps/s,
];

/** Collects what must not happen in any journey: uncaught errors, console errors, calls of routes that don't exist. */
export function watchProblems(page: Page): string[] {
  const problems: string[] = [];
  page.on('pageerror', (error) => problems.push(`Uncaught: ${error.stack || error.message}`));
  page.on('console', (message) => {
    const text = message.text();
    if (message.type() === 'error' && !HARMLESS.some((pattern) => pattern.test(text)))
      problems.push(`Console: ${text}`);
  });
  page.on('response', async (response) => {
    if (response.status() !== 404) return;
    const body = await response.text().catch(() => '');
    if (body.includes('No such route')) problems.push(`Server: ${body}`);
  });
  return problems;
}
