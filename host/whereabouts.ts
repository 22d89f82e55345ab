/** Where the played phone is. It lasts as long as the browser's tab, so a restarted client is still there. */
export interface Whereabouts {
  position: { longitude: number; latitude: number };
  /** What a request for the position meets. A silent phone never answers a page. */
  fix: 'found' | 'failed' | 'silent';
}

const KEY = 'host.whereabouts';

/** The company's office, at People's Square in Shanghai. */
const AT_FIRST: Whereabouts = { position: { longitude: 121.4737, latitude: 31.2304 }, fix: 'found' };

export const readWhereabouts = (): Whereabouts => ({ ...AT_FIRST, ...JSON.parse(sessionStorage.getItem(KEY) ?? '{}') });

export function changeWhereabouts(changes: Partial<Whereabouts>): void {
  sessionStorage.setItem(KEY, JSON.stringify({ ...readWhereabouts(), ...changes }));
}
