import type { Room } from './screen/types';

/** The rooms of the claim screen. Overlays of later ones are drawn on top. */
export const rooms: readonly Room[] = [];
