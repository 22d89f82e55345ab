// Builds the host into a folder of this run's own and runs the journeys on it. See journeys/README.md.
import { copyFileSync, existsSync, mkdirSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { basename, dirname, join, resolve, sep } from 'node:path';
import { findBrowser } from './lib/browser';
import { buildHost } from './lib/buildHost';
import { run } from './lib/commands';

const JOURNEYS = resolve('journeys');
const calledFrom = process.env['INIT_CWD'] ?? '.';

function isScratchJourney(argument: string): boolean {
  const path = resolve(calledFrom, argument);
  return path.endsWith('.ts') && existsSync(path) && !path.startsWith(JOURNEYS + sep);
}

/** Copies a journey that lies elsewhere beside a link to journeys/support, so that its imports work as they stand. */
function adopt(file: string, folder: string): string {
  mkdirSync(folder);
  symlinkSync(join(JOURNEYS, 'support'), join(folder, 'support'), 'junction');
  copyFileSync(file, join(folder, basename(file).replace(/(\.journey)?\.ts$/, '.journey.ts')));
  return folder;
}

const args = process.argv.slice(2);
const scratchArgument = args.find(isScratchJourney);
const scratch = scratchArgument && resolve(calledFrom, scratchArgument);
const browser = await findBrowser();

mkdirSync('build/journeys', { recursive: true });
const runFolder = mkdtempSync(resolve('build/journeys/run-'));
const site = join(runFolder, 'site');
let keepFailures = false;

try {
  // The development build is the default because React reports faults there that it swallows in production.
  await buildHost(site, process.env['JOURNEYS_MODE'] ?? 'development');
  const { ok } = await run(
    'playwright',
    ['test', '--config', 'journeys/playwright.config.ts', ...args.filter((arg) => arg !== scratchArgument)],
    {
      env: {
        CHROME_PATH: browser,
        JOURNEYS_SITE: site,
        JOURNEYS_RESULTS: join(runFolder, 'results'),
        JOURNEYS_FOLDER: scratch ? adopt(scratch, join(runFolder, 'scratch')) : JOURNEYS,
        JOURNEYS_SHOTS: process.env['JOURNEYS_SHOTS'] ?? (scratch ? dirname(scratch) : resolve('build/screenshots')),
      },
    },
  );
  keepFailures = !ok;
  process.exitCode = ok ? 0 : 1;
} finally {
  rmSync(keepFailures ? site : runFolder, { recursive: true, force: true });
}
