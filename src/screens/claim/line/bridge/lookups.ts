/*
 * Fetches the ledger lines that the line links to, without waiting for one before starting the
 * next, and keeps them in link_ledger_hash. Links that lack either id are skipped.
 */
import { getLedgerLinks } from '@/common/ledgers';
import { getLedgerByIds } from '@/services/api/ledgers';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { ledgerKey } from '../facts/ledgers';
import type { LineScreen } from '../screen/types';

export function fetchLedgerLines(screen: LineScreen): void {
  for (const { ledger_config_id, ledger_line_id } of getLedgerLinks(screen.line)) {
    if (ledger_config_id && ledger_line_id) showFailureOf(fetchLedgerLine(screen, ledger_config_id, ledger_line_id));
  }
}

async function fetchLedgerLine(screen: LineScreen, configId: number, lineId: number): Promise<void> {
  const found = await getLedgerByIds('line', configId, [lineId]).catch(_NetworkError_);
  // Read after the wait, so that entries stored by other fetches meanwhile are kept.
  const [key, known] = [ledgerKey(configId, lineId), screen.state.link_ledger_hash];
  screen.setState({ link_ledger_hash: { ...known, [key]: found?.[0] ?? known[key] ?? null } });
}
