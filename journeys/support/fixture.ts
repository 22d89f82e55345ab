import { test as base, expect, type Page } from '@playwright/test';
import { builtFiles, openSite } from '../../scripts/lib/site';
import { startServer } from '../../server';
import { App } from './App';
import { watchProblems } from './problems';
import { Server } from './Server';

export { expect };
export type { App, Server };

async function withServer(provide: (server: Server) => Promise<void>): Promise<void> {
  const folder = process.env['JOURNEYS_SITE'];
  if (!folder) throw new Error('Run the journeys with "npm run test:journeys".');
  const demo = await startServer();
  const site = await openSite({ demoUrl: demo.url, port: 0, files: () => builtFiles(folder) });
  await provide(new Server(site.url));
  await site.close();
  await demo.close();
}

export const test = base.extend<{ server: Server; app: App }>({
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern.
  server: ({}, provide) => withServer(provide),

  async app({ page, server }, provide) {
    const problems = watchProblems(page);
    await provide(new App(page, server));
    expect([...new Set(problems)], 'Problems in the browser').toEqual([]);
  },
});

interface RunningPhone {
  page: Page;
  server: Server;
  /** For the journeys to tell whose settings it has. */
  name?: string;
}

/** For many short journeys: all that a worker runs share a page, as opening the client again costs far less than loading it. */
export const testOnRunningPhone = test.extend<object, { runningPhone: RunningPhone }>({
  runningPhone: [
    async ({ browser }, provide, { project }) => {
      const { timezoneId } = project.use;
      const page = await browser.newPage({ timezoneId });
      await withServer((server) => provide({ page, server }));
      await page.close();
    },
    { scope: 'worker' },
  ],
  server: ({ runningPhone }, provide) => provide(runningPhone.server),
  async page({ runningPhone: { page } }, provide) {
    await provide(page);
    page.removeAllListeners();
  },
});
