import { t } from '@/i18n';
import { notBuilt } from '@/services/notBuilt';
import { fetchLedger } from '../../bridge/lookups';
import { getChangableLederTypes, getLinkLedgerId } from '../../facts/links';
import { isClaimChangable } from '../../facts/rights';
import { notBuiltRows } from '../../list/notBuiltRows';
import { sectionButton } from '../../list/sectionButton';
import type { Room, Section } from '../../screen/types';

const ledger: Section = {
  actions(screen) {
    if (!isClaimChangable(screen) || getChangableLederTypes(screen).length === 0 || getLinkLedgerId(screen)) return [];
    const link = () => notBuilt('linking a ledger for change');
    return [
      sectionButton(t('claim.Ledger.link_change_ledger'), 'SectionActionAdd', 'CLAIM_ACTION_add_link_ledger', link),
    ];
  },
  rows: (screen) => notBuiltRows('ledger', getLinkLedgerId(screen)),
};

/** The ledger that this document changes. */
export const ledgerRoom: Room = {
  sections: { link_ledger: ledger },
  onHandBack: (screen, { LinkLedgerFlag }) => (LinkLedgerFlag ? fetchLedger(screen) : undefined),
};
