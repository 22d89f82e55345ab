import type { HudKind } from '@contract/host';
import { onOpening } from '@/common/opening';
import { t } from '@/i18n';
import { ReactActionHandler } from './nativeModules';

export const UNTIL_HIDDEN = -1;

// The host has one display for everything, so ending one wait must not end another's, or wipe a result.
let lastShown: HudKind = 'hide';
const waiting: (() => void)[] = [];
const runningWorks = new Set<symbol>();

onOpening(() => {
  runningWorks.clear();
  waiting.length = 0;
  hideIfIdle();
});

function hideIfIdle(): void {
  if (runningWorks.size === 0 && lastShown === 'loading') _HandleHud_('hide');
}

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
  const running = Symbol();
  runningWorks.add(running);
  try {
    return await (typeof work === 'function' ? work() : work);
  } finally {
    runningWorks.delete(running);
    hideIfIdle();
    if (runningWorks.size === 0) for (const show of waiting.splice(0)) show();
  }
}

/** For a message that the next step of a work under way would wipe: shows it once no work is left. */
export function afterBusy(show: () => void): void {
  if (runningWorks.size === 0) show();
  else waiting.push(show);
}
