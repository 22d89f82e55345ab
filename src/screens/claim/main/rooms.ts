import { bottomBarRoom } from './bars/BottomBar';
import { ownerRoom } from './owner/room';
import { rulesRoom } from './rules/room';
import type { Room } from './screen/types';
import { headerRoom } from './sections/header/room';
import { importsRoom } from './sections/imports/room';
import { invoicesRoom } from './sections/invoices/room';
import { ledgerRoom } from './sections/ledger/room';
import { linesRoom } from './sections/lines/room';
import { linksRoom } from './sections/links/room';
import { moduleLinesRoom } from './sections/moduleLines/room';
import { peopleRoom } from './sections/people/room';
import { workflowRoom } from './sections/workflow/room';
import { submitRoom } from './submit/room';

/** The rooms of the claim screen. Overlays of later ones are drawn on top. */
export const rooms: readonly Room[] = [
  headerRoom,
  linesRoom,
  moduleLinesRoom,
  importsRoom,
  workflowRoom,
  linksRoom,
  ledgerRoom,
  invoicesRoom,
  peopleRoom,
  ownerRoom,
  rulesRoom,
  submitRoom,
  bottomBarRoom,
];
