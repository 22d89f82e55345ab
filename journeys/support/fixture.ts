import { test as base, expect } from '@playwright/test';
import { builtFiles, openSite } from '../../scripts/lib/site';
import { startServer } from '../../server';
import { App } from './App';
import { watchProblems } from './problems';
import { Server } from './Server';

export { expect };
export type { App, Server };

export const test = base.extend<{ server: Server; app: App }>({
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern.
  async server({}, provide) {
    const folder = process.env['JOURNEYS_SITE'];
    if (!folder) throw new Error('Run the journeys with "npm run test:journeys".');
    const demo = await startServer();
    const site = await openSite({ demoUrl: demo.url, port: 0, files: () => builtFiles(folder) });
    await provide(new Server(site.url));
    await site.close();
    await demo.close();
  },

  async app({ page, server }, provide) {
    const problems = watchProblems(page);
    await provide(new App(page, server));
    expect([...new Set(problems)], 'Problems in the browser').toEqual([]);
  },
});
