import type { HudKind } from '@contract/host';
import { t } from '@/i18n';
import { ReactActionHandler } from './nativeModules';

export const UNTIL_HIDDEN = -1;

// The host has one display for everything, so ending one wait must not end another's, or wipe a result.
let lastShown: HudKind = 'hide';
let runningWorks = 0;
const waiting: (() => void)[] = [];

/** Shows or hides the host's busy and result display. */
export function _HandleHud_(type: HudKind, text = '', seconds = UNTIL_HIDDEN): void {
  lastShown = type;
  ReactActionHandler.handleHUD(type, text, seconds);
}

/**
 * Shows the busy display until `work`, and any other work under way, has ended in whatever way.
 * A result or an error that was shown meanwhile stays. Failures pass on to the caller.
 */
export async function withBusy<Result>(
  work: Promise<Result> | (() => Result | Promise<Result>),
  text: string = t('HUD.Loading'),
): Promise<Result> {
  _HandleHud_('loading', text);
  runningWorks += 1;
  try {
    return await (typeof work === 'function' ? work() : work);
  } finally {
    runningWorks -= 1;
    if (runningWorks === 0 && lastShown === 'loading') _HandleHud_('hide');
    if (runningWorks === 0) for (const show of waiting.splice(0)) show();
  }
}

/** For a message that the next step of a work under way would wipe: shows it once no work is left. */
export function afterBusy(show: () => void): void {
  if (runningWorks === 0) show();
  else waiting.push(show);
}
