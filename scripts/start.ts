// Starts the demo server and the host with live reloading. Options: --port N (0: any free one), --situation NAME.
import { readFile } from 'node:fs/promises';
import type { Server } from 'node:http';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { createServer } from 'vite';
import { startServer } from '../server';
import { listSituations } from '../server/situations';
import { SetupError } from './lib/SetupError';
import { openSite, pathOf, type HostFiles } from './lib/site';

const PAGES = ['/index.html', '/phone.html', '/gallery.html'];

/**
 * parseArgs throws on an unknown option or a missing value, and the catch turns that into a
 * message about usage. A given --port wins over the PORT variable, which wins over 5180.
 */
function readOptions() {
  try {
    return parseArgs({
      options: { port: { type: 'string', default: process.env['PORT'] ?? '5180' }, situation: { type: 'string' } },
    }).values;
  } catch {
    throw new SetupError('The options are "--port N" and "--situation NAME".');
  }
}

const values = readOptions();
const situations = listSituations().map(({ name }) => name);
if (values.situation !== undefined && !situations.includes(values.situation)) {
  throw new SetupError(`There is no situation "${values.situation}": take one of ${situations.join(', ')}.`);
}
const port = Number(values.port);
// Text that is no number becomes NaN and fails the integer test, as does 80.5. Zero passes, since
// it asks for any free port.
if (!Number.isInteger(port) || port < 0 || port > 65535) {
  throw new SetupError(`"${values.port}" is no port: give a number up to 65535, or 0 for any free one.`);
}

async function sourceFiles(server: Server): Promise<HostFiles> {
  // Vite opens no port of its own here: it works as middleware, and its reload messages use the
  // given server. The cache directory carries the port, so instances started with different ports
  // keep separate caches.
  const vite = await createServer({
    appType: 'custom',
    cacheDir: resolve(`node_modules/.vite/port-${port}`),
    server: { middlewareMode: true, hmr: { server } },
  });
  return (request, response, next) => {
    const path = pathOf(request);
    if (!PAGES.includes(path)) return vite.middlewares(request, response, next);
    // The page is read again for each request, so an edit shows on the next load. A failed read or
    // transform goes to next as an error.
    readFile(join(vite.config.root, path), 'utf8')
      .then((page) => vite.transformIndexHtml(path, page))
      .then((page) => response.writeHead(200, { 'content-type': 'text/html' }).end(page), next);
  };
}

/**
 * The demo server takes any free port and must be up first, because the site needs its address.
 * The chosen port belongs to the site.
 */
const demo = await startServer({ port: 0, situation: values.situation });
const site = await openSite({ demoUrl: demo.url, port, files: sourceFiles });

console.log(`\n  The client:   ${site.url}/\n  The gallery:  ${site.url}/gallery.html\n`);
