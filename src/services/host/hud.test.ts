/*
 * Checks when `withBusy` hides the host's display, judged by the order of the kinds passed to
 * `handleHUD`.
 */
import { describe, expect, it, vi } from 'vitest';
import { _HandleHud_, withBusy } from './hud';
import { ReactActionHandler } from './nativeModules';

const displays = () => vi.mocked(ReactActionHandler.handleHUD).mock.calls.map(([type]) => type);

describe('withBusy', () => {
  it('ends the display when the work throws', async () => {
    await expect(withBusy(() => JSON.parse('{'))).rejects.toThrow(SyntaxError);
    expect(displays()).toEqual(['loading', 'hide']);
  });

  it('leaves a result standing that was shown meanwhile', async () => {
    // 'error' replaces 'loading' as the kind shown last, so the end of the work sends no 'hide'.
    await withBusy(() => _HandleHud_('error', 'Amount too high'));
    expect(displays()).toEqual(['loading', 'error']);
  });

  it('stays until the last of several works has ended', async () => {
    await withBusy(async () => {
      // The outer work is still registered when this inner one ends.
      await withBusy(Promise.resolve());
      expect(displays()).not.toContain('hide');
    });
    expect(displays().at(-1)).toBe('hide');
  });
});
