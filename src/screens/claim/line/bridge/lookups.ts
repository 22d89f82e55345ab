import { pageOf } from '@/services/api/answers';
import { getLedgerByIds } from '@/services/api/ledgers';
import { _NetworkError_ } from '@/services/failures';
import { getLedgerLinks, ledgerKey, type LedgerLineLink } from '../facts/ledgers';
import type { LineScreen } from '../screen/types';

export function fetchLedgerLines(screen: LineScreen): void {
  for (const link of getLedgerLinks(screen)) fetchLedgerLine(screen, link).catch(_NetworkError_);
}

async function fetchLedgerLine(screen: LineScreen, link: LedgerLineLink): Promise<void> {
  const { ledger_config_id, ledger_line_id } = link;
  if (!ledger_config_id || !ledger_line_id) return;
  const answer = await getLedgerByIds('line', ledger_config_id, [ledger_line_id]);
  const [ledger] = pageOf(answer).rows;
  if (!ledger) return;
  screen.setState({
    link_ledger_hash: { ...screen.state.link_ledger_hash, [ledgerKey(ledger_config_id, link)]: ledger },
  });
}
