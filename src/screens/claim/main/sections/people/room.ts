/*
 * Joins the sections of deliveries and sharing with their buttons, rows and cells. The delivery
 * buttons only open the scanner or the prompt. Both are opened under the name `deliveries`, which
 * is also the key in `answers` that leads to addDelivery, so these names must stay the same.
 */
import { t } from '@/i18n';
import { isClaimShareAvailable, isDeliveryAddable } from '../../facts/rights';
import { sectionButton } from '../../list/sectionButton';
import type { Room, Section } from '../../screen/types';
import { addDelivery, scanDelivery, typeDelivery } from './actDeliveries';
import { editClaimShare } from './actPeople';
import { peopleCells } from './PeopleCells';
import { readDeliveryRows, readShareRows } from './readPeople';

const delivery: Section = {
  actions(screen) {
    if (!isDeliveryAddable(screen)) return [];
    return [
      sectionButton(t('claim.ScanBarCode'), 'SectionActionScan', 'CLAIM_ACTION_delivery_scan_bar', scanDelivery),
      sectionButton(t('claim.AddDelivery'), 'SectionActionAdd', 'CLAIM_ACTION_delivery_text_code', () =>
        typeDelivery(screen),
      ),
    ];
  },
  rows: readDeliveryRows,
};

const share: Section = {
  actions(screen) {
    // This holds back the button alone; readShareRows decides by a check of its own whether the
    // entries show.
    if (!isClaimShareAvailable(screen)) return [];
    return [
      sectionButton(t('claim.EditShare'), 'SectionActionEdit', 'CLAIM_ACTION_share_edit', () => editClaimShare(screen)),
    ];
  },
  rows: readShareRows,
};

/** Who gets the document's paper receipts, and who it is shared with. */
export const peopleRoom: Room = {
  sections: { delivery, share },
  cells: peopleCells,
  answers: { deliveries: addDelivery },
};
