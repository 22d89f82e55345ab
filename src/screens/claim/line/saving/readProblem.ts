/** What keeps "done" from committing the line. */
import { listColumns, isColumnEnabled } from '@/common/columns/definition';
import { getDocumentHeaderLineValidationInfo, type ColumnValidationItem } from '@/common/columns/validation';
import { joinTexts } from '@/common/format';
import { asNumber } from '@/common/json';
import { t } from '@/i18n';
import { getReceiptsColumn } from '../facts/line';
import { hasInvalidLineType, isLineChangable, isLineEditable, isLineModifiable } from '../facts/rights';
import type { LineView } from '../screen/types';

export interface LineProblem {
  title: string;
  /** The columns to mark from now on; the marks stay as they are when this is missing. */
  invalidColumnNames?: string[];
  /** The way out that the alert offers. */
  remedy?: { kind: 'remove_expense' } | { kind: 'edit_categories'; columnName: string };
}

/** The first problem, in the order in which the user has to solve them. */
export function findLineProblem(view: LineView): LineProblem | undefined {
  // Whoever may only add files could do nothing about the others.
  if (!isLineEditable(view)) return findColumnProblem(view);
  if (hasInvalidLineType(view)) return { title: t('claim.InvalidLineType') };
  if (view.line.expense_id && !getReceiptsColumn(view))
    return { title: t('claim.ReceiptIsNotAvailable'), remedy: { kind: 'remove_expense' } };
  return findColumnProblem(view) ?? findAmountProblem(view);
}

function checkColumns(view: LineView): ColumnValidationItem[] {
  const check = (modifyMode: boolean, approvalMode: boolean) =>
    getDocumentHeaderLineValidationInfo(view.line, listColumns(view.columns), modifyMode, false, approvalMode)
      .infoItems;
  if (!view.params.ValidationFlag) return [];
  if (isLineChangable(view)) return check(false, false);
  if (isLineModifiable(view)) return check(true, false);
  return view.params.ApproveFlag ? check(false, true) : [];
}

function findColumnProblem(view: LineView): LineProblem | undefined {
  const items = checkColumns(view);
  const [first] = items;
  if (!first) return undefined;
  const messages = items.map(({ errorMsg }) => errorMsg);
  return {
    title: `${t('MSG.Column(s) followed are invalid')}\n${joinTexts(messages, ', ')}`,
    invalidColumnNames: items.map(({ applicationColumnName }) => applicationColumnName),
    ...(first.extraInfo === 'attachment_type_required' && {
      remedy: { kind: 'edit_categories', columnName: first.applicationColumnName },
    }),
  };
}

/** No more can be claimed than was spent. */
function findAmountProblem({ columns, line }: LineView): LineProblem | undefined {
  const { receipt_amount: claimed, original_amount: spent } = columns.hash;
  const limit = asNumber(line.original_amount);
  if (!isColumnEnabled(claimed) || !isColumnEnabled(spent) || limit === undefined) return undefined;
  if (limit >= (line.receipt_amount ?? limit)) return undefined;
  const parts = [claimed?.end_user_column_name, t('claim.CouldNotBeGreaterThan'), spent?.end_user_column_name];
  return { title: joinTexts(parts, ''), invalidColumnNames: [] };
}
