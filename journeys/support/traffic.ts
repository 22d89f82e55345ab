import type { Page, Request } from '@playwright/test';

/** Long enough for a tap or an answer to lead to the next request. */
const QUIET_MS = 200;

/** Gives a function that tells whether the page has had no request under way for a moment after `since`. */
export function watchTraffic(page: Page): (since: number) => boolean {
  const underWay = new Set<Request>();
  let lastChange = Date.now();

  function end(request: Request) {
    underWay.delete(request);
    lastChange = Date.now();
  }

  page.on('request', (request) => {
    // A page that is left tells nothing more of its requests.
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) underWay.clear();
    underWay.add(request);
  });
  page.on('requestfinished', end).on('requestfailed', end);
  return (since) => underWay.size === 0 && Date.now() - Math.max(lastChange, since) > QUIET_MS;
}
