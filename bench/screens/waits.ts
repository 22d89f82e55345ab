/** Counts the waits for the line: all requests are held until the client can do no more, then answered together. */
import type { Route } from '@playwright/test';
import type { App } from '../../journeys/support/App';
import { comeToRest, type Stage } from './Stage';

async function countWaits(app: App, tapped: string, shown: string) {
  const held: Route[] = [];
  // A held route stays unanswered until it is fulfilled below; everything but xhr passes straight
  // through.
  await app.page.route('**', (route) =>
    route.request().resourceType() === 'xhr' ? held.push(route) : route.continue(),
  );
  await app.id(tapped).click();

  const requests: number[] = [];
  let untilShown: number | undefined;
  for (;;) {
    await comeToRest(app.page);
    // Checked before the wave is released, so the count covers only answers already given. A 0 is
    // kept too, since ??= replaces only null and undefined.
    if (await app.id(shown).isVisible()) untilShown ??= requests.length;
    const wave = held.splice(0);
    if (wave.length === 0) break;
    requests.push(wave.length);
    // If 3 requests are held, then 1 more follows, and the element shows after the first wave, the
    // result is 1, 2 and "3 + 1".
    await Promise.all(wave.map(async (route) => route.fulfill({ response: await route.fetch() })));
  }
  return { 'until it shows': untilShown, 'until all has come': requests.length, requests: requests.join(' + ') };
}

export async function reportWaits(stage: Stage): Promise<void> {
  const approver = await stage.openClient({ situation: 'base', user: 'bob' });
  const inbox = await countWaits(approver, 'HOME_static_approve', 'Approval_0');

  const owner = await stage.openClient({ situation: 'claimOf50Lines' });
  await owner.id('HOME_static_document').click();
  // The list's own requests must be over before counting starts.
  await owner.idle();
  const claim = await countWaits(owner, 'MyDocument_0', 'COLUMN_textarea_description');

  console.log('\nWaits for the line, one after another, at the first opening');
  console.table({ inbox, 'stored claim': claim });
  await stage.clear();
}
