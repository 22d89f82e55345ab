import type { ClaimScreen } from './types';

type Act = (screen: ClaimScreen) => Promise<void>;

/** A phone draws its alert a moment after the tap. A second tap in that moment must not ask, or send, again. */
export function oneAtATime(act: Act): Act {
  const underWay = new WeakSet<ClaimScreen>();
  return async (screen) => {
    if (underWay.has(screen)) return;
    underWay.add(screen);
    await act(screen).finally(() => underWay.delete(screen));
  };
}
