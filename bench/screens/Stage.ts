import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { chromium, type Browser, type Page } from '@playwright/test';
import { App, type OpenOptions } from '../../journeys/support/App';
import { Server } from '../../journeys/support/Server';
import { findBrowser } from '../../scripts/lib/browser';
import { buildHost } from '../../scripts/lib/buildHost';
import { builtFiles, openSite } from '../../scripts/lib/site';
import { startServer } from '../../server';

/** One build of the client and one browser, with the pages and servers of the measurement that is under way. */
export class Stage {
  private readonly cleanUps: (() => unknown)[] = [];

  static async open(): Promise<Stage> {
    mkdirSync('build', { recursive: true });
    const folder = mkdtempSync(resolve('build/bench-'));
    await buildHost(folder, 'production');
    // Waiting for the display's next frame would round every figure up to a sixtieth of a second.
    const args = ['--disable-frame-rate-limit', '--disable-gpu-vsync'];
    return new Stage(folder, await chromium.launch({ executablePath: await findBrowser(), args }));
  }

  constructor(
    private readonly folder: string,
    private readonly browser: Browser,
  ) {}

  async newPage(): Promise<Page> {
    const page = await this.browser.newPage({ viewport: { width: 390, height: 844 } });
    this.cleanUps.push(() => page.close());
    page.on('pageerror', (error) => console.error(error));
    // The compiler wraps named functions in this helper, also those that are sent into the page.
    await page.addInitScript('window.__name = (named) => named');
    return page;
  }

  /** A fresh client with a server of its own, at rest on the home page. `script` runs in the page before it. */
  async openClient(options: OpenOptions, script?: () => void): Promise<App> {
    const demo = await startServer();
    const site = await openSite({ demoUrl: demo.url, port: 0, files: () => builtFiles(this.folder) });
    this.cleanUps.push(demo.close, site.close);
    const app = new App(await this.newPage(), new Server(site.url));
    if (script) await app.page.addInitScript(script);
    await app.open({ platform: 'ios', ...options });
    await app.id('HOME_static_document').waitFor();
    await app.idle();
    return app;
  }

  async clear(): Promise<void> {
    for (const cleanUp of this.cleanUps.splice(0).toReversed()) await cleanUp();
  }

  async close(): Promise<void> {
    await this.clear();
    await this.browser.close();
    rmSync(this.folder, { recursive: true, force: true });
  }
}

export async function slowDown(page: Page, rate: number): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
}

/** Lets the page draw whatever its last input or answer has led to. */
export function comeToRest(page: Page): Promise<void> {
  return page.evaluate(async () => {
    for (let turn = 0; turn < 10; turn++) {
      await new Promise(requestAnimationFrame);
      await new Promise((resume) => setTimeout(resume, 20));
    }
  });
}
