/**
 * The client as it ships, in a browser, beside a hand-written list: the time from a key, a tap or a scroll to its
 * painted result, in claims of 5, 50 and 500 lines.
 */
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { chromium, type Browser, type Page } from '@playwright/test';
import { App } from '../journeys/support/App';
import { Server } from '../journeys/support/Server';
import { findBrowser } from '../scripts/lib/browser';
import { buildHost } from '../scripts/lib/buildHost';
import { builtFiles, openSite } from '../scripts/lib/site';
import { startServer } from '../server';
import { plainList } from './typing/plainList';
import { playRound, STEPS, type Times } from './typing/steps';

const SIZES = [5, 50, 500];
const ROUNDS = 9;
/** They pay for compiling the code, and for what the client loads once. */
const UNMEASURED_ROUNDS = 2;

/** A page that shows the list of documents, and the way back there from the claim. */
interface Contender {
  size: number;
  page: Page;
  leave(): Promise<void>;
  rounds: Times[];
}

const cleanUps: (() => unknown)[] = [];

async function newPage(browser: Browser): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  page.on('pageerror', (error) => console.error(error));
  // The compiler wraps named functions in this helper, also those that are sent into the page.
  await page.addInitScript('window.__name = (named) => named');
  return page;
}

async function openClient(browser: Browser, folder: string, size: number): Promise<Contender> {
  const demo = await startServer();
  const site = await openSite({ demoUrl: demo.url, port: 0, files: () => builtFiles(folder) });
  cleanUps.push(demo.close, site.close);
  const app = new App(await newPage(browser), new Server(site.url));
  await app.open({ situation: `claimOf${size}Lines`, platform: 'ios' });
  await app.id('HOME_static_document').click();
  async function leave() {
    await app.id('GLOBAL_BACK').click();
    await app.answerAlert('Confirm');
    await app.idle();
  }
  return { size, page: app.page, leave, rounds: [] };
}

async function openPlainList(browser: Browser, size: number): Promise<Contender> {
  const page = await newPage(browser);
  await page.goto(`data:text/html,${encodeURIComponent(plainList(size))}`);
  return { size, page, leave: () => page.getByTestId('GLOBAL_BACK').click(), rounds: [] };
}

function medianOf({ rounds }: Contender, step: keyof Times): number {
  const times = rounds.map((round) => round[step]).sort((one, other) => one - other);
  return times[Math.floor(times.length / 2)] ?? NaN;
}

function report(pairs: { client: Contender; plain: Contender }[]): void {
  const rows = STEPS.map((step) => {
    const times = pairs.map(
      ({ client, plain }) => [client.size, medianOf(client, step), medianOf(plain, step)] as const,
    );
    const cells = times.map(([size, client, plain]) => [`${size} lines`, `${client.toFixed(1)} / ${plain.toFixed(1)}`]);
    const growth = (times.at(-1)?.[1] ?? NaN) / (times[0]?.[1] ?? NaN);
    return [step, { ...Object.fromEntries(cells), 'client, 500 / 5': `${growth.toFixed(1)}×` }];
  });
  console.log(`Client / hand-written list: milliseconds until painted, the median of ${ROUNDS} rounds`);
  console.table(Object.fromEntries(rows));
  console.log('Five cards are all drawn already, so for scrolling compare 500 lines with 50.');
}

try {
  mkdirSync('build', { recursive: true });
  const folder = mkdtempSync(resolve('build/bench-'));
  cleanUps.push(() => rmSync(folder, { recursive: true, force: true }));
  await buildHost(folder, 'production');

  // Waiting for the display's next frame would round every figure up to a sixtieth of a second.
  const args = ['--disable-frame-rate-limit', '--disable-gpu-vsync'];
  const browser = await chromium.launch({ executablePath: await findBrowser(), args });
  cleanUps.push(() => browser.close());

  const pairs = [];
  for (const size of SIZES)
    pairs.push({ client: await openClient(browser, folder, size), plain: await openPlainList(browser, size) });

  // All take turns in every round, so that whatever else the machine does slows them alike.
  for (let round = 0; round < UNMEASURED_ROUNDS + ROUNDS; round++) {
    for (const { size, page, leave, rounds } of pairs.flatMap(({ client, plain }) => [client, plain])) {
      const times = await playRound(page, size, round);
      if (round >= UNMEASURED_ROUNDS) rounds.push(times);
      await leave();
    }
  }
  report(pairs);
} finally {
  for (const cleanUp of cleanUps.toReversed()) await cleanUp();
}
