/*
 * Settles which browser executable the journeys run on, trying the sources in order and stopping
 * at the first that gives a path. Where none does, it ends in a SetupError that tells the user
 * what to do.
 */
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { SetupError } from './SetupError';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe'];
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** The browser for the journeys: CHROME_PATH, else an installed one, else the one packaged for Linux. */
export async function findBrowser(): Promise<string> {
  const { CHROME_PATH, PATH = '' } = process.env;
  if (CHROME_PATH) {
    // A wrong CHROME_PATH is an error, not a reason to search on, so the journeys can't quietly
    // run on another browser.
    if (existsSync(CHROME_PATH)) return CHROME_PATH;
    throw new SetupError(`There is no browser at ${CHROME_PATH}: correct CHROME_PATH or unset it.`);
  }

  // The folder's place in PATH outranks the order of the names.
  const onPath = PATH.split(delimiter).flatMap((folder) => NAMES.map((name) => join(folder, name)));
  const installed = [...onPath, ...USUAL_PLACES].find((path) => existsSync(path));
  if (installed) return installed;

  if (process.platform === 'linux' && process.arch === 'x64') {
    // Imported only here, so other systems never load it.
    const { default: packaged } = await import('@sparticuz/chromium');
    return packaged.executablePath();
  }
  throw new SetupError('The journeys need a browser: install Chrome or Chromium, or set CHROME_PATH to one.');
}
