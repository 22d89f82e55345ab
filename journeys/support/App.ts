import { join } from 'node:path';
import { expect, type Locator, type Page } from '@playwright/test';
import type { Fault } from '@contract/demo';
import type { HostEvents } from '@contract/host';
import type { PhoneRemote } from '../../host/remote';
import { queryOf, type PhoneSettings } from '../../host/settings';
import type { Whereabouts } from '../../host/whereabouts';
import { ROUTE } from '../../server/company/landmarks';
import type { Server } from './Server';
import { watchTraffic } from './traffic';

export interface OpenOptions extends Partial<PhoneSettings> {
  /** Unless `user` is given, the person who sees the situation best is signed in. */
  situation?: string;
  /** Armed before the client starts. */
  faults?: Fault[];
}

/** Screens below the top one stay in the page, hidden from assistive technology. */
const IN_FRONT = ':not([aria-hidden="true"] *)';

/** The phone in a person's hand. Its locators find only what that person can see. */
export class App {
  /** The host's alert, its picker or viewer, its busy and result display, and its toast. */
  readonly alert: Locator;
  readonly sheet: Locator;
  readonly hud: Locator;
  readonly toast: Locator;
  /** The busy display while it blocks touches. */
  readonly busy: Locator;

  private settings: Partial<PhoneSettings> = {};
  private readonly isQuiet: (since: number) => boolean;

  constructor(
    readonly page: Page,
    private readonly server: Server,
  ) {
    this.alert = page.getByTestId('host.alert').last();
    this.sheet = page.getByTestId('host.sheet').last();
    this.hud = page.getByTestId('host.hud');
    this.toast = page.getByTestId('host.toast');
    this.busy = this.hud.and(page.locator('[data-kind="loading"]'));
    this.isQuiet = watchTraffic(page);
  }

  /** Puts the company into a situation and starts the client. */
  async open({ situation, faults, ...settings }: OpenOptions = {}): Promise<void> {
    this.settings = { user: await this.arrange(situation, faults) };
    await this.restart(settings);
  }

  /** The same in a page where a phone is running, which keeps its settings. */
  async reopen({ situation, faults, user }: OpenOptions): Promise<void> {
    // What the running client still asks belongs to the old company.
    await this.switchUser('');
    const suited = await this.arrange(situation, faults);
    await this.switchUser(user ?? suited);
  }

  /** Starts a fresh client; the company stays as it is. */
  async restart(changes: Partial<PhoneSettings> = {}): Promise<void> {
    this.settings = { ...this.settings, ...changes };
    await this.load(`phone.html${queryOf(this.settings)}`);
  }

  /** As on a phone, the client is opened again in the running process. */
  async switchUser(user: string, actingFor = ''): Promise<void> {
    this.settings = { ...this.settings, user, actingFor };
    await this.page.evaluate((changes) => window.phone?.reopen(changes), { user, actingFor });
    await this.page.waitForFunction(() => window.phone);
  }

  async openGallery(page: string, settings: Partial<PhoneSettings> = {}): Promise<void> {
    await this.load(`gallery.html${queryOf({ page, ...settings })}`);
  }

  /** By test id, on either platform. */
  id(testId: string): Locator {
    const quoted = JSON.stringify(testId);
    return this.seen(this.page.locator(`[data-testid=${quoted}], [aria-label=${quoted}]`));
  }

  /** By its whole text, or by a pattern. */
  text(text: string | RegExp): Locator {
    return this.seen(this.page.getByText(text, { exact: true }));
  }

  /** By the text on it or by its label. On Android a test id takes the label's place. */
  button(name: string | RegExp): Locator {
    const byText = this.page.getByRole('button').filter({ has: this.page.getByText(name, { exact: true }) });
    return this.seen(this.page.getByRole('button', { name, exact: true }).or(byText)).last();
  }

  /** A choice of the client's own sheet, which may be called like the button that opened it. */
  option(name: string | RegExp): Locator {
    return this.page
      .getByRole('dialog')
      .getByRole('button')
      .filter({ has: this.page.getByText(name, { exact: true }) });
  }

  /** A tab or segment, by its whole name or by a pattern. */
  tab(name: string | RegExp): Locator {
    return this.page.getByRole('tab', { name, exact: true });
  }

  /** Goes to a section of the open claim and lets the list come to rest: a click on the way would stop it there. */
  async showSection(name: string): Promise<void> {
    await this.tab(name).click();
    await this.page.evaluate(async () => {
      let stillFrames = 0;
      const moved = () => (stillFrames = 0);
      document.addEventListener('scroll', moved, true);
      while (stillFrames++ < 10) await new Promise(requestAnimationFrame);
      document.removeEventListener('scroll', moved, true);
    });
  }

  /** Presses a button of the alert, which must say `saying` if that is given. */
  async answerAlert(button: string, saying?: string | RegExp): Promise<void> {
    if (saying) await expect(this.alert).toContainText(saying);
    await this.alert.getByRole('button', { name: button, exact: true }).click();
  }

  /** Waits until no request is under way and the busy display is gone. */
  async idle(): Promise<void> {
    const start = Date.now();
    await expect
      .poll(() => this.isQuiet(start), { message: 'The client goes on talking to the server', intervals: [50] })
      .toBe(true);
    await expect(this.busy).toBeHidden();
  }

  /** Android's back key. */
  back(): Promise<void> {
    return this.page.evaluate(() => window.phone?.pressBack());
  }

  setKeyboard(visible: boolean): Promise<void> {
    return this.page.evaluate((shown) => window.phone?.setKeyboard(shown), visible);
  }

  /** Moves the phone to a stop of the demo's route. */
  moveTo(stop: string): Promise<void> {
    const position = ROUTE.find(({ name }) => name === stop);
    return this.page.evaluate((changes) => window.phone?.changeWhereabouts(changes), { position });
  }

  setFix(fix: Whereabouts['fix']): Promise<void> {
    return this.page.evaluate((changes) => window.phone?.changeWhereabouts(changes), { fix });
  }

  emit<Name extends keyof HostEvents>(name: Name, event: HostEvents[Name]): Promise<void> {
    const args = [name, event] as Parameters<PhoneRemote['emit']>;
    return this.page.evaluate((given) => window.phone?.emit(...given), args);
  }

  /** The arguments of each call that the client has made to a method of the host. */
  async hostCalls(method: string): Promise<unknown[][]> {
    const calls = await this.page.evaluate(() => window.phone?.calls ?? []);
    return calls.filter((call) => call.method === method).map((call) => call.args);
  }

  /** Saves `<name>.png` once the screen has had a moment to settle. */
  async screenshot(name: string): Promise<void> {
    await this.page.waitForTimeout(400);
    await this.page.screenshot({
      path: join(process.env['JOURNEYS_SHOTS'] ?? '', `${name}.png`),
      animations: 'disabled',
    });
  }

  /** Answers who sees the situation best. */
  private async arrange(situation?: string, faults: Fault[] = []): Promise<string> {
    const { user_name } = await this.server.reset(situation);
    for (const fault of faults) await this.server.fault(fault);
    return user_name;
  }

  private seen(locator: Locator): Locator {
    return locator.and(this.page.locator(IN_FRONT)).filter({ visible: true });
  }

  private async load(address: string): Promise<void> {
    await this.page.goto(`${this.server.origin}/${address}`);
    await this.page.waitForFunction(() => window.phone);
  }
}
