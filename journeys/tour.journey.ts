/*
 * Takes the client through scripted walks on several phone set-ups and inspects each stop for text
 * faults, and for accessibility faults where a screen reader is on. Each pair of phone and walk is
 * a test of its own, made from two tables. Tests in one worker share a page, and
 * `runningPhone.name` tells whether its settings still fit, so that a reopening will do. A
 * separate test compares the stops with the list of screens.
 */
import { tables, type Language } from '@/i18n/tables';
import { NavigationPageType } from '@/services/navigation/names';
import type { PhoneSettings } from '../host/settings';
import { expect, testOnRunningPhone as test, type App } from './support/fixture';
import { findAccessFaults } from './tour/accessFaults';
import type { Stop } from './tour/steps';
import { findTextFaults } from './tour/textFaults';
import { unseen, walks } from './tour/walks';

type Phone = Partial<PhoneSettings> & { lang: Language; width: number };

const PHONES: Record<string, Phone> = {
  large: { width: 390, lang: 'en_US', platform: 'ios', textSize: '200' },
  spanish: { width: 320, lang: 'es_ES', platform: 'android', screenReader: 'on' },
  japanese: { width: 320, lang: 'ja_JP', platform: 'android' },
};

/** So high that a list draws all its rows, and none needs scrolling to. */
const HEIGHT = 2400;
const HEIGHT_AT_LARGE_TEXT = 4000;

/** Waits until the screen has its answers and nothing on it has changed for a few frames. */
async function rest(app: App): Promise<void> {
  await app.idle();
  await app.page.evaluate(async () => {
    let stillFrames = 0;
    const watch = new MutationObserver(() => (stillFrames = 0));
    watch.observe(document.body, { subtree: true, childList: true, attributes: true });
    // Four frames in a row without a mutation end the wait: a change in the third frame sets the
    // count to 0, and four more must follow. An endless animation gives up after 120 frames,
    // without an error.
    for (let frame = 0; stillFrames++ < 4 && frame < 120; frame++) await new Promise(requestAnimationFrame);
    watch.disconnect();
  });
}

async function findFaults(app: App, { lang, textSize, screenReader }: Phone): Promise<string[]> {
  await rest(app);
  const rules = { nothingCut: textSize !== undefined, actions: Object.values(tables[lang]) };
  return [
    ...(await app.page.evaluate(findTextFaults, rules)),
    ...(screenReader ? await findAccessFaults(app.page) : []),
  ];
}

/** A fault that is gone at a second look was a moment of an animation. */
async function findLastingFaults(app: App, phone: Phone): Promise<string[]> {
  const found = await findFaults(app, phone);
  if (found.length === 0) return found;
  const again = await findFaults(app, phone);
  // Faults are compared by their full text, so one that first shows at the second look is dropped
  // too.
  return found.filter((fault) => again.includes(fault));
}

const isStop = (step: unknown): step is Stop => typeof step === 'object';

test('the tour stops at every screen', () => {
  const stops = Object.values(walks).flatMap(({ steps }) => steps.filter(isStop).map(({ screen }) => screen));
  // The comparison yields the names themselves, so a failure lists the screens that lack a stop.
  expect(Object.values(NavigationPageType).filter((name) => !stops.includes(name) && !(name in unseen))).toEqual([]);
});

for (const [phoneName, phone] of Object.entries(PHONES)) {
  for (const [walkName, { steps, ...start }] of Object.entries(walks)) {
    test(`${phoneName} phone: ${walkName}`, async ({ app, runningPhone }) => {
      const { width, ...settings } = phone;
      if (runningPhone.name === phoneName) {
        await app.reopen(start);
      } else {
        await app.page.setViewportSize({ width, height: phone.textSize ? HEIGHT_AT_LARGE_TEXT : HEIGHT });
        await app.open({ ...start, ...settings });
        // Set only after opening has succeeded; otherwise the next test would reopen a page that
        // lacks these settings.
        runningPhone.name = phoneName;
      }
      for (const [index, step] of steps.entries()) {
        if (isStop(step)) {
          const stop = [step.screen, step.showing].filter(Boolean).join('-');
          const id = `Screen_${step.screen}`;
          // A sheet hides the screen beneath it from assistive technology.
          await expect((step.showing ? app.page.getByTestId(id) : app.id(id)).last()).toBeVisible();
          // A soft check lets the walk go on, so one run reports the faults of all its stops.
          expect.soft(await findLastingFaults(app, phone), `Faults of ${stop}`).toEqual([]);
          if (process.env['TOUR_SHOTS']) await app.screenshot(`${phoneName}-${stop}`);
        } else {
          // At a stop it has come to rest already.
          if (!isStop(steps[index - 1])) await app.idle();
          // Screens left beneath may hold the same test id, so the last match is pressed.
          await (typeof step === 'string' ? app.id(step).last().click() : step(app));
        }
      }
    });
  }
}
