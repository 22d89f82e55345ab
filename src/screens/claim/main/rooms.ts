import type { Room } from './screen/types';
import { headerRoom } from './sections/header/room';
import { invoicesRoom } from './sections/invoices/room';
import { linksRoom } from './sections/links/room';
import { peopleRoom } from './sections/people/room';

/** The rooms of the claim screen. Overlays of later ones are drawn on top. */
export const rooms: readonly Room[] = [headerRoom, linksRoom, invoicesRoom, peopleRoom];
