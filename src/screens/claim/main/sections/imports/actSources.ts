/** Opens the screens that lines are imported from. Each writes its lines into the claim itself. */
import type { LedgerConfig } from '@contract/api/ledgers';
import { asNumber } from '@/common/json';
import { unique } from '@/common/lists';
import { getIdsInUse } from '@/services/document/lineBindings';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { getExpHeaderType, getLineData } from '../../facts/document';
import { isPurchaseImportAvailable } from '../../facts/imports';
import { getAdvanceTitle } from '../../list/actionItems';
import type { ClaimScreen, ClaimView } from '../../screen/types';

const INTO_THE_CLAIM = { GoBackFlag: true, LineImportFlag: false, HeaderImportFlag: true };

export function importExpenseRecords(screen: ClaimScreen): void {
  // `occupied` holds the ids that the claim's lines already use, each once: lines with 7, 7 and 5
  // give [7, 5].
  screen.navigator.push('TallyCraftDesk', {
    ...INTO_THE_CLAIM,
    PurchaseInvoiceFlag: isPurchaseImportAvailable(screen),
    occupied: getIdsInUse(screen.claim, 'expense_id'),
    Root: screen.name,
  });
}

export function importTransSerials(screen: ClaimScreen): void {
  screen.navigator.push('TransSerialMain', {
    ...INTO_THE_CLAIM,
    scope: screen.misc.transactionScope ?? {},
    used: getIdsInUse(screen.claim, 'serial_id'),
  });
}

/**
 * The id of the ledger goes out under two names, and both must stay the same.
 */
export function importLedgers({ navigator, name }: ClaimScreen, { id }: LedgerConfig): void {
  navigator.push('LedgerList', { type_id: id, ledger_config_id: id, HeaderImportFlag: true, Root: name });
}

/** The suppliers that the claim pays: those of its lines, or its own. */
function getSuppliers(view: ClaimView): number[] {
  // When the lines pay, advances are left out by a partial match, so an internal type that merely
  // contains 'advance' is skipped too. Otherwise the claim is the single payer.
  const payers =
    getExpHeaderType(view)?.source_pay_object === 'line'
      ? getLineData(view, 'claim_line').filter(({ internal_type }) => !internal_type?.includes('advance'))
      : [view.claim];
  // The empty array makes `flatMap` drop a payer with no supplier, or with 0. Suppliers 4, none
  // and 4 give [4].
  return unique(payers.flatMap(({ supplier_id }) => asNumber(supplier_id) || []));
}

export function addRepayment(screen: ClaimScreen, RepaymentType: 'claim' | 'supplier'): void {
  const HeaderTypeId = screen.state.headerTypeId;
  // Undefined and empty differ: undefined means a repayment for the claim, which needs no
  // supplier, while an empty list means that a supplier is required but none was found.
  const suppliers = RepaymentType === 'supplier' ? getSuppliers(screen) : undefined;
  // A missing header type stops a supplier repayment without a message; a claim repayment goes on.
  if (suppliers && !HeaderTypeId) return;
  if (suppliers?.length === 0) return _HandleError_(t('MSG.SupplierIsRequired'));
  // Here the type must be exactly 'advance', unlike the partial match in `getSuppliers`.
  const advances = getLineData(screen, 'claim_line').filter(({ internal_type }) => internal_type === 'advance');
  // Advances without a linked line add nothing to `LinkLineIds`. For a claim repayment the
  // `suppliers` key is absent altogether.
  screen.navigator.push('RepaymentPicker', {
    title: getAdvanceTitle(screen),
    RepaymentType,
    HeaderTypeId,
    LinkLineIds: advances.flatMap(({ link_line_id }) => link_line_id ?? []),
    ...(suppliers && { suppliers }),
  });
}
