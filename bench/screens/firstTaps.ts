/** A first tap runs code that has never run. While one task lasts, the page answers to nothing. */
import type { App } from '../../journeys/support/App';
import { comeToRest, slowDown, type Stage } from './Stage';
import { scrollToCard } from './steps';
import { median } from './times';

/**
 * A tap is the first only once per page, so each start opens a new client; an odd number gives the
 * median a true middle value.
 */
const STARTS = 3;

/** The browser reports only tasks of 50 ms and more. */
async function longestBlock(app: App, tapped: string, shown: string): Promise<number> {
  // The handle keeps pointing at the live array in the page, to which the observer goes on adding;
  // a plain evaluate would copy it before the tap. The initial 0 makes the result 0, not
  // -Infinity, when no long task is reported.
  const tasks = await app.page.evaluateHandle(() => {
    const durations = [0];
    const observer = new PerformanceObserver((list) => durations.push(...list.getEntries().map((it) => it.duration)));
    observer.observe({ type: 'longtask' });
    return durations;
  });
  await app.id(tapped).click();
  await app.id(shown).waitFor();
  await app.idle();
  await comeToRest(app.page);
  return Math.max(...(await tasks.jsonValue()));
}

async function playStart(stage: Stage, slowness: number) {
  const app = await stage.openClient({ situation: 'claimOf500Lines' });
  // Slowed only once the home page is at rest, so loading the client runs at full speed.
  await slowDown(app.page, slowness);
  const list = await longestBlock(app, 'HOME_static_document', 'MyDocument_0');
  const claim = await longestBlock(app, 'MyDocument_0', 'COLUMN_textarea_description');
  await scrollToCard(app.page);
  // Drawing caused by the scroll has to end here, or it could count towards the next tap.
  await comeToRest(app.page);
  const line = await longestBlock(app, 'CLAIM_LINE_1', 'COLUMN_amount_receipt_amount');
  await stage.clear();
  return { list, claim, line };
}

export async function reportFirstTaps(stage: Stage, slowness: number): Promise<void> {
  const starts: Awaited<ReturnType<typeof playStart>>[] = [];
  while (starts.length < STARTS) starts.push(await playStart(stage, slowness));
  console.log(`\nThe longest block after a first tap, ${slowness} times slowed: the median of ${STARTS} starts`);
  console.table({
    'open the documents': { ms: median(starts.map(({ list }) => list)) },
    'open the claim of 500 lines': { ms: median(starts.map(({ claim }) => claim)) },
    'open a line': { ms: median(starts.map(({ line }) => line)) },
  });
}
