/** The catalogue entry of each kind of section. */
import type { DocumentBlock } from '@contract/config';
import { getAdvanceBlockTitle } from '@/common/claim/documentTypes';
import { isNonEmptyText, isPresent } from '@/common/json';
import { t } from '@/i18n';
import { getHeaderType, getLineTitle } from '../facts/document';
import { getLinkAdvanceArray, getLinkDocumentInfo } from '../facts/links';
import type { ClaimActionEnum, ClaimActionItem } from '../screen/enums';
import type { ClaimView } from '../screen/types';

/**
 * Turns an empty text into undefined, so that the defaults behind it apply.
 */
const textOrNothing = (text: unknown) => (isNonEmptyText(text) ? text : undefined);

/** The title of the advance or repayment section. */
export function getAdvanceTitle(view: ClaimView): string {
  return getAdvanceBlockTitle(view.claim.internal_type, view.misc, textOrNothing(getHeaderType(view)?.advance_block));
}

/**
 * The title depends on how many of the linked advances are for suppliers: with two advances, none
 * gives the plain title, both the supplier title, and one the mixed title.
 */
function getLinkAdvanceTitle(view: ClaimView): string {
  // Advances whose details can't be found are left out of both counts.
  const advances = getLinkAdvanceArray(view)
    .map((id) => getLinkDocumentInfo(view, id))
    .filter(isPresent);
  const forSuppliers = advances.filter(({ internal_type }) => internal_type?.includes('supplier'));
  // This has to come before the comparison below, where no advances at all, 0 of 0, would pass for
  // suppliers only.
  if (forSuppliers.length === 0) return t('claim.action.link_advance');
  return t(
    forSuppliers.length === advances.length
      ? 'claim.action.link_advance_supplier'
      : 'claim.action.link_advance&supplier',
  );
}

function titleOf(view: ClaimView, kind: ClaimActionEnum, block?: DocumentBlock): string {
  switch (kind) {
    case 'null':
      return '';
    case 'claim_line':
    case 'time_line':
    case 'custom_line':
    case 'budget_line':
    case 'budget_adjustment_line':
    case 'budget_breakdown_line':
    case 'budget_transfer_line':
      return getLineTitle(view, kind, block);
    case 'link_document':
      return textOrNothing(getHeaderType(view)?.prev_name) ?? t('claim.action.link_document');
    case 'advance_line':
    case 'repayment':
      return getAdvanceTitle(view);
    case 'link_ledger':
      return t('claim.Ledger.linked_change_ledger');
    case 'link_advance':
      return getLinkAdvanceTitle(view);
    case 'version_info':
      return t('claim.action.version_history');
    default:
      // A kind without a case of its own needs a text under claim.action with exactly its name.
      return t(`claim.action.${kind}`);
  }
}

export function getActionItem(view: ClaimView, type: ClaimActionEnum, block?: DocumentBlock): ClaimActionItem {
  const title = titleOf(view, type, block);
  // The key tells sections apart in the list, in the tabs and in expandSectionList. For most kinds
  // the kind itself will do, but custom lines can have one section for each type: type 7 gets
  // custom_line_7, and a block without a type custom_line_0.
  if (type !== 'custom_line') return { type, key: type, title };
  const custom_type_id = block?.custom_type_id ?? 0;
  return { type, key: `custom_line_${custom_type_id}`, title, custom_type_id };
}
