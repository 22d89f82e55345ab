/*
 * Lists the linked ledger, or offers a button to link one, and never both, since each depends on
 * whether getLinkLedgerId finds a link. The row takes its record from the ledgers kept in the
 * screen's state, which are filed by configuration id. When a screen hands back LinkLedgerFlag,
 * the ledger is fetched.
 */
import { sameId } from '@/common/json';
import { t } from '@/i18n';
import { fetchLedger } from '../../bridge/lookups';
import { getChangableLederTypes, getLinkLedgerId } from '../../facts/links';
import { isClaimChangable } from '../../facts/rights';
import { sectionButton } from '../../list/sectionButton';
import type { Cells, Room, Section } from '../../screen/types';
import { addLinkChangeLedger } from './actLedger';
import { LedgerCell, type LedgerRow } from './LedgerCell';

const section: Section = {
  actions(screen) {
    if (!isClaimChangable(screen) || getChangableLederTypes(screen).length === 0 || getLinkLedgerId(screen)) return [];
    const link = () => addLinkChangeLedger(screen);
    return [
      sectionButton(t('claim.Ledger.link_change_ledger'), 'SectionActionAdd', 'CLAIM_ACTION_add_link_ledger', link),
    ];
  },
  rows(screen) {
    const link = getLinkLedgerId(screen);
    if (!link) return [];
    // Undefined and null pass through to the card, which tells loading from failure by them. A
    // kept ledger with id 5 under a link to 8 becomes undefined, so the card shows as loading and
    // not with the wrong ledger.
    const kept = screen.state.link_ledger_hash[link.ledger_config_id];
    const card: LedgerRow = {
      kind: 'link_ledger_detail',
      key: `link_ledger_${link.ledger_config_id}`,
      // What is kept may be a ledger that was linked before.
      ledger: kept && (sameId(kept.id, link.ledger_header_id) ? kept : undefined),
      removable: isClaimChangable(screen),
    };
    const caption = {
      kind: 'link_document_title',
      key: 'link_ledger_title',
      title: t('claim.Ledger.linked_change_ledger'),
    };
    return [caption, card];
  },
};

/** The ledger that this document changes. */
export const ledgerRoom: Room = {
  sections: { link_ledger: section },
  cells: { link_ledger_detail: LedgerCell } satisfies Cells<LedgerRow>,
  onHandBack: (screen, { LinkLedgerFlag }) => (LinkLedgerFlag ? fetchLedger(screen) : undefined),
};
