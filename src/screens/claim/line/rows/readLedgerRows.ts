/*
 * Builds the ledger rows of a line and finds for each the link it shows, if there is one. One
 * ledger configuration can appear twice, as the ledger being changed and as one being paid, so
 * links are told apart by the header they belong to and by their change mark.
 */
import type { LedgerConfig, LedgerLineLink } from '@contract/api/ledgers';
import { getLedgerLinks, isChangeLink } from '@/common/ledgers';
import { getChangeAvailableLedgerType, getHeaderLedgerLink, getUpdateAvailableLedgerTypes } from '../facts/ledgers';
import type { LineView } from '../screen/types';
import type { LineRow } from './row';

/** First the ledger that the document changes, then those whose paid amounts a claim line updates. */
export function readLedgerRows(view: LineView): LineRow[] {
  const links = getLedgerLinks(view.line);
  const changedHeader = getHeaderLedgerLink(view)?.ledger_header_id;
  // Without the Boolean check, a link with no header id would match a document that has no changed
  // ledger, as both are undefined.
  const isInChangedHeader = ({ ledger_header_id: id }: LedgerLineLink) => Boolean(id) && id === changedHeader;

  function rowOf(config: LedgerConfig, isChangeLedger: boolean): LineRow {
    const own = links.filter(({ ledger_config_id }) => ledger_config_id === config.id);
    // For the changed ledger, the last link into the changed header decides which configuration
    // counts as linked. For an updated one, a single link outside that header is enough.
    const isLinked = isChangeLedger
      ? links.filter(isInChangedHeader).at(-1)?.ledger_config_id === config.id
      : own.some((link) => !isInChangedHeader(link));
    // The '_C' keeps the keys apart when one configuration gives both rows. A row without a link
    // still appears, with link undefined.
    return {
      kind: 'ledger',
      key: `ledger_${config.ledger_type}_${config.id}${isChangeLedger ? '_C' : ''}`,
      config,
      isChangeLedger,
      link: isLinked ? own.find((link) => isChangeLink(link) === isChangeLedger) : undefined,
    };
  }

  const changed = getChangeAvailableLedgerType(view);
  const updated = view.path === 'claim_line' ? getUpdateAvailableLedgerTypes(view) : [];
  return [...(changed ? [rowOf(changed, true)] : []), ...updated.map((config) => rowOf(config, false))];
}
