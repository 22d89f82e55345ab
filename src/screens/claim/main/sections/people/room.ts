import { t } from '@/i18n';
import { hasDeliveryData, hasShareData, isClaimShareAvailable, isDeliveryAddable } from '../../facts/rights';
import { notBuiltRows } from '../../list/notBuiltRows';
import { sectionButton } from '../../list/sectionButton';
import type { Room, Section } from '../../screen/types';
import { addDelivery, editClaimShare, scanDelivery } from './actPeople';
import { StaffButtonCell } from './StaffButtonCell';

const delivery: Section = {
  actions(screen) {
    if (!isDeliveryAddable(screen)) return [];
    return [
      sectionButton(t('claim.ScanBarCode'), 'SectionActionScan', 'CLAIM_ACTION_delivery_scan_bar', scanDelivery),
      sectionButton(t('claim.AddDelivery'), 'SectionActionAdd', 'CLAIM_ACTION_delivery_text_code', addDelivery),
    ];
  },
  rows: (screen) => notBuiltRows('deliveries', hasDeliveryData(screen)),
};

const share: Section = {
  actions(screen) {
    if (!isClaimShareAvailable(screen)) return [];
    return [sectionButton(t('claim.EditShare'), 'SectionActionEdit', 'CLAIM_ACTION_share_edit', editClaimShare)];
  },
  rows: (screen) => notBuiltRows('share', hasShareData(screen)),
};

/** Who gets the document's paper receipts, and who it is shared with. */
export const peopleRoom: Room = {
  sections: { delivery, share },
  cells: { staff_list_edit: StaffButtonCell },
  answers: { deliveries: addDelivery },
};
