/** The screens that work on all claim lines at once. */
import { ApprovalLineSortBy, ApprovalSummarizeType, UserInterfaceEnum } from '@/common/enums';
import { t } from '@/i18n';
import { settleForChild } from '@/services/document/editing';
import { startWorkingCopy } from '../../bridge/write';
import type { ClaimScreen } from '../../screen/types';

/**
 * Both purposes open the same picker. 'bindExpenses' adds the line types from `misc` and
 * `ExpenseBindingFlag`; for 'batchEdit' the spread of `false` adds nothing, so the picker gets
 * neither key.
 */
export async function pickLines(screen: ClaimScreen, purpose: 'batchEdit' | 'bindExpenses'): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // Taken from the state only after the wait, so that the picker gets the values that hold once
  // settling is done.
  const { headerTypeId, ApproveFlag, ApproveHistoryFlag, validRuleIds, ruleRoleEnabled } = screen.state;
  const binding = { validTypeWithExpense: screen.misc.validTypeWithExpense ?? [], ExpenseBindingFlag: true };
  startWorkingCopy(screen);
  screen.navigator.push('LineBatchPicker', {
    header_type_id: headerTypeId,
    ApproveFlag,
    ApproveHistoryFlag,
    validRuleIds,
    ruleRoleEnabled,
    Root: screen.name,
    ...(purpose === 'bindExpenses' && binding),
  });
}

export function showSummarizeSetting(screen: ClaimScreen): void {
  const { ApprovalLineSortBy: sortKey, ApprovalSummarizeType: summarizeKey } = UserInterfaceEnum;
  // Each enum value becomes one choice. Its `section` repeats the key of the section it is listed
  // under, and its text is looked up by the value itself, so a new member needs a translation
  // under the same prefix.
  const order = Object.values(ApprovalLineSortBy).map((value) => ({
    section: sortKey,
    value,
    value_meaning: t(`UserInterface.ApprovalLineSortBy.${value}`),
  }));
  const grouping = Object.values(ApprovalSummarizeType).map((value) => ({
    section: summarizeKey,
    value,
    value_meaning: t(`UserInterface.ApprovalSummarizeType.${value}`),
  }));
  screen.navigator.push('UserInterfaceSetting', {
    Root: screen.name,
    title: t('UserInterface.myDocuments'),
    sections: [
      { title: t('UserInterface.ApprovalLineSortBy'), key: sortKey, data: order },
      { title: t('UserInterface.ApprovalSummarizeType'), key: summarizeKey, data: grouping },
    ],
  });
}

export async function showPivotTableSummary(screen: ClaimScreen): Promise<void> {
  // When settling does not succeed, the summary is not opened at all.
  if (!(await settleForChild(screen))) return;
  const { headerId, headerTypeId, CacheDataFlag, ApproveFlag } = screen.state;
  screen.navigator.push('PivotTableSummary', { headerId, headerTypeId, CacheDataFlag, ApproveFlag });
}
