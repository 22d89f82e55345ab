/** Where lines may come from. */
import type { ColumnDefinition } from '@contract/columns';
import { isColumnEnabled } from '@/common/columns/definition';
import { asRecords, isYes } from '@/common/json';
import type { ClaimView } from '../screen/types';
import { getCompanySettings, getExpHeaderType, getLineData, isRequestType } from './document';
import { isClaimChangable } from './rights';

export function isClaimLineCanManualAdd(view: ClaimView): boolean {
  return !isYes(getExpHeaderType(view)?.disable_line_addition);
}

/** A line type's own column of that type decides for it; a type without one follows the company-wide column. */
function takesImportsOf(view: ClaimView, columnType: 'receipt' | 'trans_serial'): boolean {
  const { claimHeaderReducer, globalConfigReducer } = view.store;
  // Disabled columns stay in the result, as the choice between own and company-wide columns below
  // depends on them.
  const ofType = (columns: unknown) =>
    asRecords<ColumnDefinition>(columns).filter(({ column_type }) => column_type === columnType);
  const companyWide = ofType(globalConfigReducer.global_line_columns);
  const takesThem = claimHeaderReducer.claim_header_line_types.some(({ internal_type, columns }) => {
    // Own columns replace the company-wide ones and don't add to them. A type whose one receipt
    // column is switched off takes no receipts, even where the company-wide column is on.
    const own = ofType(columns);
    return internal_type !== 'advance' && (own.length > 0 ? own : companyWide).some(isColumnEnabled);
  });
  // A fitting column is not enough: a header type that forbids adding lines by hand closes these
  // imports too.
  return takesThem && isClaimLineCanManualAdd(view);
}

/**
 * Receipts and purchases read the same 'receipt' columns, and this source tells them apart, so at
 * most one of the two imports is open.
 */
const isForPurchases = (view: ClaimView) => getExpHeaderType(view)?.invoice_source === 'purchase';

export function isReceiptImportAvailable(view: ClaimView): boolean {
  return !isForPurchases(view) && takesImportsOf(view, 'receipt');
}

export function isPurchaseImportAvailable(view: ClaimView): boolean {
  return isForPurchases(view) && takesImportsOf(view, 'receipt');
}

export function isTransSerialImportAvailable(view: ClaimView): boolean {
  return takesImportsOf(view, 'trans_serial');
}

export function getAvailableRepaymentTypes({ misc }: ClaimView): ('claim' | 'supplier')[] {
  // Without returning data nothing can be repaid. 'claim' comes before 'supplier', whatever the
  // order of the targets.
  const targets = misc.returningData?.returningTargetType ?? [];
  return [
    ...(targets.includes('petty_cash') ? (['claim'] as const) : []),
    ...(targets.includes('supplier_advance') ? (['supplier'] as const) : []),
  ];
}

/** Whether the repayment section goes away when the user has nothing to repay. */
export function getAutoHideEmptyRepaymentBlock(view: ClaimView): boolean {
  // All five must hold. With both repayment types the joined text is 'claim,supplier', so the
  // section stays, as it does once the claim has an advance line.
  return (
    isClaimChangable(view) &&
    isYes(getCompanySettings(view).auto_hide_empty_repayment_block) &&
    !isRequestType(view) &&
    getAvailableRepaymentTypes(view).join() === 'claim' &&
    !getLineData(view, 'claim_line').some(({ internal_type }) => internal_type === 'advance')
  );
}
