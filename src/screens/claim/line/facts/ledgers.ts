/** The ledgers that the line may point into. */
import type { LedgerConfig } from '@contract/api/ledgers';
import { getChangingTypeIds, getPayingTypeIds, ledgersGranting } from '@/common/ledgers';
import { getLinkLedgerId } from '../../main/facts/links';
import type { LineView } from '../screen/types';

/** Under which a fetched ledger line is kept. */
export const ledgerKey = (configId: number, lineId: number) => `${configId}_${lineId}`;

/** The ledger header that the saved document changes. */
export function getHeaderLedgerLink({ store }: LineView) {
  return getLinkLedgerId({ claim: store.claimHeaderReducer.claim_header });
}

/** The ledgers whose paid amounts this document updates. */
export function getUpdateAvailableLedgerTypes({ store, claim }: LineView): LedgerConfig[] {
  return ledgersGranting(store.baseDataReducer.ledger_config, getPayingTypeIds, claim.header_type_id);
}

/** The ledger that this document changes. */
export function getChangeAvailableLedgerType(view: LineView): LedgerConfig | undefined {
  const { store, claim } = view;
  return ledgersGranting(store.baseDataReducer.ledger_config, getChangingTypeIds, claim.header_type_id).find(
    ({ id }) => id === getHeaderLedgerLink(view)?.ledger_config_id,
  );
}
