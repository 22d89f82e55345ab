import type { Room } from './screen/types';
import { headerRoom } from './sections/header/room';
import { importsRoom } from './sections/imports/room';
import { invoicesRoom } from './sections/invoices/room';
import { linesRoom } from './sections/lines/room';
import { linksRoom } from './sections/links/room';
import { moduleLinesRoom } from './sections/moduleLines/room';
import { peopleRoom } from './sections/people/room';
import { workflowRoom } from './sections/workflow/room';

/** The rooms of the claim screen. Overlays of later ones are drawn on top. */
export const rooms: readonly Room[] = [
  headerRoom,
  linesRoom,
  moduleLinesRoom,
  importsRoom,
  workflowRoom,
  linksRoom,
  invoicesRoom,
  peopleRoom,
];
