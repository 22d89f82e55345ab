/** What follows from the configuration of a document's type. */
import type { Maybe } from '@contract/base';
import type { ColumnHash } from '@contract/columns';
import type { AccumulationType, HeaderType } from '@contract/config';
import { t } from '@/i18n';
import { isColumnShown } from '../columns/definition';
import { joinTexts } from '../format';
import { isYes, sameId } from '../json';

/** Header columns that are never shown or validated on the header. */
export const ClaimHeaderHidden: readonly string[] = [
  'allocation',
  'cost_element_id',
  'note_approve',
  'note_reject',
  'project_json',
];

/** Header fields that the read-only view shows even when their column has no `row_id`. */
export const ClaimHeaderTransformer: readonly string[] = [
  'first_submit_date',
  'invoice_status',
  'start_end_datetime',
  'plan_start_end_datetime',
  'invoice_to_person_flag',
];

export function claimCreatable(type: Maybe<HeaderType>): boolean {
  if (!type?.type_id || type.internal_type === 'payment') return false;
  return isYes(type.enabled) && isYes(type.staff_flag) && type.allow_user_created !== 'N';
}

/** Whether a document, or a document type, manages a project through columns of its own. */
export function isCustomizedProject(
  document: Maybe<{ internal_type?: string }>,
  headerColumns: Maybe<ColumnHash>,
): boolean {
  return document?.internal_type === 'manage_project' && isColumnShown(headerColumns?.['project_json']);
}

type ReturningMisc = Maybe<{ returningData?: Maybe<{ returningTargetType?: readonly string[] }> }>;

/** The title of the block of advances (in a request) or of repayments (in a claim). */
export function getAdvanceBlockTitle(
  internalType: Maybe<string>,
  misc: ReturningMisc,
  configuredTitle?: Maybe<string>,
): string {
  if (configuredTitle) return configuredTitle;
  const isForSupplier = internalType?.includes('supplier');
  if (internalType?.includes('request')) {
    return t(isForSupplier ? 'claim.action.advance_supplier_line' : 'claim.action.advance_line');
  }

  const own = t('claim.action.repayment');
  const supplier = t('claim.action.supplier_repayment');
  const targets = misc?.returningData?.returningTargetType ?? [];
  const byTargets = joinTexts(
    [targets.includes('petty_cash') && own, targets.includes('supplier_advance') && supplier],
    '/',
  );
  return byTargets || (isForSupplier ? supplier : own);
}

/** With which factor a line of the accumulation type counts towards the totals. */
export function getAccumulationTypeFactor(typeId: unknown, types: Maybe<readonly AccumulationType[]>): number {
  const type = types?.find((candidate) => sameId(candidate.type_id, typeId));
  return isYes(type?.enabled) && typeof type?.factor === 'number' ? type.factor : 1;
}
