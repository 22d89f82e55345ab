/*
 * Opens the ledger list or a ledger's detail, and takes a ledger link off the line. Only the
 * removal edits the line here, through editLine.
 */
import type { LedgerConfig, LedgerLineLink } from '@contract/api/ledgers';
import { getLedgerLinks } from '@/common/ledgers';
import { settleForChild } from '@/services/document/editing';
import { editLine, fieldEdits } from '../bridge/edit';
import { getHeaderLedgerLink } from '../facts/ledgers';
import type { LineScreen } from '../screen/types';

/** The ledger list writes the choice into the working line itself. */
export async function pickLedgerLine(screen: LineScreen, { id }: LedgerConfig, isChangeLedger: boolean): Promise<void> {
  // Settling comes first so that the links passed on below are read from the line with its last
  // entry in it.
  if (!(await settleForChild(screen))) return;
  screen.navigator.push('LedgerList', {
    type_id: id,
    ledger_config_id: id,
    ledger_header_id: getHeaderLedgerLink(screen)?.ledger_header_id,
    link_ledger_lines: getLedgerLinks(screen.line),
    LineImportFlag: true,
    isChangeLedger,
  });
}

export function openLedgerLine({ navigator }: LineScreen, { id }: LedgerConfig, ledger_id: number): void {
  navigator.push('LedgerDetail', { ledger_config_id: id, ledger_id, type: 'line' });
}

export function removeLedgerLink(screen: LineScreen, link: LedgerLineLink): Promise<unknown> {
  return editLine(screen, () => {
    const others = getLedgerLinks(screen.line).filter(({ ledger_line_id }) => ledger_line_id !== link.ledger_line_id);
    return fieldEdits(screen, { link_ledger_lines: others.length > 0 ? others : null });
  });
}
