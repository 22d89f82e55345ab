/** The ledgers that the line may point into. */
import type { LedgerConfig } from '@contract/api/ledgers';
import type { Flag } from '@contract/base';
import { asRecords, isYes } from '@/common/json';
import { getLinkLedgerId } from '../../main/facts/links';
import type { LineView } from '../screen/types';

export interface LedgerLineLink {
  ledger_config_id?: number;
  ledger_header_id?: number;
  ledger_line_id?: number;
  /** "C" or "D": the document changes or deletes that ledger line. */
  change_flag?: Flag | 'C' | 'D';
}

export function getLedgerLinks({ line }: LineView): LedgerLineLink[] {
  return asRecords<LedgerLineLink>(line.link_ledger_lines);
}

/** Under which a fetched ledger line is kept. */
export function ledgerKey(configId: number, link: LedgerLineLink | undefined): string {
  return link?.ledger_line_id ? `${configId}_${link.ledger_line_id}` : String(configId);
}

/** The ledger header that the saved document changes. */
export function getHeaderLedgerLink({ store }: LineView) {
  return getLinkLedgerId({ claim: store.claimHeaderReducer.claim_header });
}

function getLedgerConfigs({ store }: LineView): LedgerConfig[] {
  return store.baseDataReducer.ledger_config.filter(({ enabled_flag }) => isYes(enabled_flag));
}

/** The ledgers whose paid amounts this document updates. */
export function getUpdateAvailableLedgerTypes(view: LineView): LedgerConfig[] {
  return getLedgerConfigs(view).filter(({ ledger_setup }) =>
    ledger_setup?.update_paid_amount_document_type?.includes(view.claim.header_type_id ?? 0),
  );
}

/** The ledger that this document changes. */
export function getChangeAvailableLedgerType(view: LineView): LedgerConfig | undefined {
  return getLedgerConfigs(view).find(
    ({ id, ledger_setup: setup }) =>
      id === getHeaderLedgerLink(view)?.ledger_config_id &&
      isYes(setup?.enabled_ledger_change) &&
      setup?.change_ledger_document_types?.includes(view.claim.header_type_id ?? 0),
  );
}
