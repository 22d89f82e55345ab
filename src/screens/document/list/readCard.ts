/** What the card of a document in a list shows and offers. */
import type { DocumentListItem } from '@contract/api/documents';
import type { CompanyInterface } from '@contract/api/profile';
import type { Maybe } from '@contract/base';
import type { HeaderType } from '@contract/config';
import { getCrdDescriptionInfo } from '@/common/claim/documentCard';
import { claimChangable, claimInApproval, claimLinkedAvailable, getClaimStatusTheme } from '@/common/claim/status';
import { isYes } from '@/common/json';
import { SystemTheme } from '@/common/theme';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';

export type CardActionKind = 'delete' | 'withdraw' | 'close';

/** The one thing that the owner can do with a document without opening it. */
export function readCardAction(
  { status, internal_type }: DocumentListItem,
  type: HeaderType | undefined,
  company: Maybe<CompanyInterface>,
): CardActionKind | undefined {
  // Comes before the other checks because a payment offers nothing in any status.
  if (!status || internal_type === 'payment') return undefined;
  // Returns in both cases, so a document whose type forbids deletion is not tried for another
  // action.
  if (claimChangable(status) || status === 'rejected') return isYes(type?.not_allow_delete) ? undefined : 'delete';
  if (claimInApproval(status)) {
    // Any one of three objections is enough. A 'checked' document needs the company's leave, which
    // a 'submitted' one does not, and disable_withdraw_after_approved_step overrides even that
    // leave. The type objects only with a literal 'N', so a missing type or setting permits the
    // withdrawal.
    const isForbidden =
      isYes(company?.disable_withdraw_after_approved_step) ||
      (status === 'checked' && !isYes(company?.always_allow_withdraw_before_approved)) ||
      type?.allow_withdraw === 'N';
    return isForbidden ? undefined : 'withdraw';
  }
  // Closing has to be switched on: without a type nothing is offered, whereas deleting is possible
  // unless the type forbids it.
  return claimLinkedAvailable(status) && isYes(type?.close_flag) ? 'close' : undefined;
}

/** With `followsRevision`, a revision that is under way gives the status its colour. */
export function readCard(
  row: DocumentListItem,
  type: HeaderType | undefined,
  followsRevision: boolean,
): ClaimHeaderContainerProps {
  const { formula_description, description } = row;
  // Serves the colour alone; the text of the status still comes from the row's own meanings. An
  // approved document with a rejected revision is thus coloured as failed when the revision is
  // followed, and as completed when it is not. An empty revision status counts as none.
  const status = (followsRevision && row.revision_status) || row.status;
  // A status without a theme takes the pending colour, and a row without a creator gets an empty
  // text so that the label does not stand alone.
  return {
    title: row.exp_header_type,
    documentNum: row.document_num,
    iconUrl: row.icon,
    iconColorTheme: { tintColor: row.tint_color, backgroundColor: row.background_color },
    statusInfo: {
      statusValue: row.workflow_status_meaning || row.status_meaning,
      statusColor: getClaimStatusTheme(status, row.workflow_status) ?? SystemTheme.status_identifier.pending,
    },
    formulaDescription: {
      amountObj: {
        value: row.show_crd_amount,
        showDate: row.date,
        amountPrefix: row.show_crd_amount_prefix,
        amountSuffix: row.show_crd_amount_suffix,
      },
      description: getCrdDescriptionInfo({ formula_description, description }, type?.crd_description, row._description),
    },
    creator: row.creator ? t('claim.Creator') + row.creator : '',
  };
}
