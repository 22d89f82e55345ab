/** The buttons at the top of the sections of claim lines and of advances. */
import { isYes } from '@/common/json';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { getExpHeaderType, getHeaderType } from '../../facts/document';
import { isClaimLineCanManualAdd } from '../../facts/imports';
import { isClaimChangable } from '../../facts/rights';
import { extraAction, sectionButton } from '../../list/sectionButton';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { readImportButtons } from '../imports/readButtons';
import { addNewClaimLine } from './actAdd';
import { pickLines, showPivotTableSummary, showSummarizeSetting } from './actSideScreens';
import { readClaimLineRows, type ClaimLineRow } from './readRows';

/**
 * Nothing is offered on a claim that cannot be changed. On one that can, the import buttons appear
 * even where lines may not be added by hand.
 */
export function readClaimLineButtons(screen: ClaimScreen): ActionButtonItem[] {
  if (!isClaimChangable(screen)) return [];
  const blockName = getHeaderType(screen)?.line_block;
  // `line_block` is appended as configured, without translation; the fully translated title is
  // used when it is absent or empty.
  const title = blockName ? t('claim.Add') + blockName : t('claim.AddNewLine');
  const add = sectionButton(title, 'SectionActionAdd', 'CLAIM_ACTION_add_line', () =>
    addNewClaimLine(screen, 'claim_line'),
  );
  return [...(isClaimLineCanManualAdd(screen) ? [add] : []), ...readImportButtons(screen)];
}

/**
 * A configured block name wins over the supplier wording, which is chosen by a part of
 * `internal_type`, so any type containing 'supplier' gets it.
 */
function getAddAdvanceTitle(view: ClaimView): string {
  const type = getHeaderType(view);
  if (type?.advance_block) return t('claim.Add') + type.advance_block;
  return t(type?.internal_type?.includes('supplier') ? 'claim.AddSupplierAdvance' : 'claim.AddAdvance');
}

export function readAdvanceButtons(screen: ClaimScreen): ActionButtonItem[] {
  if (!isClaimChangable(screen)) return [];
  const add = () => addNewClaimLine(screen, 'advance_line');
  return [sectionButton(getAddAdvanceTitle(screen), 'SectionActionAdd', 'CLAIM_ACTION_add_advance', add)];
}

/**
 * The header type must split expenses, and one line of a listed type is enough: with types [10],
 * lines of types 20 and 10 qualify. A line without a type is looked up as 0.
 */
function mayBindExpenses(view: ClaimView, rows: readonly ClaimLineRow[]): boolean {
  const types = view.misc.validTypeWithExpense ?? [];
  return isYes(getHeaderType(view)?.split_flag) && rows.some(({ line }) => types.includes(line.type_id ?? 0));
}

/** A summary needs something to add up, and something to group by. */
function hasSummary(view: ClaimView, rows: readonly ClaimLineRow[]): boolean {
  const columns = getExpHeaderType(view)?.summary_columns ?? [];
  // It takes two different columns, since the first must have `summary_compute_flag` and the
  // second must not.
  const isConfigured =
    columns.some((column) => isYes(column.summary_compute_flag)) &&
    columns.some((column) => !isYes(column.summary_compute_flag) && isYes(column.summary_enabled_flag));
  // Comparing with the first row suffices: types 10, 10, 20 differ at the third. No rows or a
  // single row give false. As a function it runs only when `ApproveFlag` is set and the configured
  // summary does not already apply.
  const hasSeveralTypes = () => rows.some(({ line }) => line.type_id !== rows[0]?.line.type_id);
  return (isConfigured && rows.length > 0) || (view.state.ApproveFlag && hasSeveralTypes());
}

/**
 * The conditions are independent of one another, and the order of the pushes is the order of the
 * returned actions. `rows` are the listed claim lines, not everything in `claim_line`.
 */
export function readClaimLineExtraActions(screen: ClaimScreen): ExtraActionItem[] {
  const rows = readClaimLineRows(screen);
  const changeable = isClaimChangable(screen);
  const actions: ExtraActionItem[] = [];
  if (changeable && rows.length > 1) {
    const pick = () => pickLines(screen, 'batchEdit');
    actions.push(extraAction(t('button.batchEdit'), 'SectionHeaderBatchEdit', 'ClaimLineBatchEdit', pick));
  }
  if (changeable && mayBindExpenses(screen, rows)) {
    // The invoice source changes only the title; both wordings open the picker for the same
    // purpose.
    const isPurchase = getExpHeaderType(screen)?.invoice_source === 'purchase';
    const title = t(isPurchase ? 'button.bindPurchaseInvoice' : 'button.bindExpenseRecords');
    const pick = () => pickLines(screen, 'bindExpenses');
    actions.push(extraAction(title, 'SectionHeaderBatchEdit', 'ClaimLineBindingExpense', pick));
  }
  // Sorting and grouping do not alter the claim, so this does not ask whether it is changeable.
  if (screen.state.ApproveFlag && rows.length > 1) {
    const show = () => showSummarizeSetting(screen);
    actions.push(extraAction(t('Approval.Summarize.GroupSortBy'), 'SettingIcon', 'ClaimLineSummarizeSetting', show));
  }
  if (hasSummary(screen, rows)) {
    const show = () => showPivotTableSummary(screen);
    actions.push(extraAction(t('NAVI:Summary'), 'SectionHeaderSummary', 'ClaimLinePivotTableSummary', show));
  }
  return actions;
}
