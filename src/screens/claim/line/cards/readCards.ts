/** What the cards of a bound expense and of a linked line show. */
import type { ExpenseRecord } from '@contract/expense';
import { getAttachmentColumns, getLineCountInfo } from '@/common/claim/lineBadges';
import { getMenuNames } from '@/common/format';
import type { LineContentProps } from '@/components/UIComponent/cards/cardProps';
import { getExpenseContentProps } from '@/components/UIComponent/cards/expenseCards';
import { getClaimLineContentProps } from '@/components/UIComponent/cards/lineCards';
import { getLineTemplates } from '@/components/UIComponent/cards/templates';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { ExpenseBindingTypeEnum } from '@/components/UIComponent/expense/bindings';
import { getValidRuleResults } from '@/services/document/ruleResults';
import { getHeaderType } from '../../main/facts/document';
import { getCheckResults } from '../../main/facts/ruleResults';
import { isLineChangable } from '../facts/rights';
import type { LinkedLine } from '../screen/source';
import type { LineView } from '../screen/types';

/**
 * Used by the card and by the bindings screen, so a change here shows in both.
 */
export function readExpenseContent({ store }: LineView, expense: ExpenseRecord): LineContentProps {
  return getExpenseContentProps(expense, 'receipt_amount', selectCardMasterData(store));
}

/** The kinds that are bound to the expense already, or that the user could bind. */
export function readBindingTypes(view: LineView, expense: ExpenseRecord): ExpenseBindingTypeEnum[] {
  const { baseDataReducer, expenseReceiptConfigReducer } = view.store;
  const changeable = isLineChangable(view);
  // Binding a transaction flow takes a changeable line and this entry in the user's menu.
  const mayBindFlows = changeable && getMenuNames(baseDataReducer.menu_user).includes('consumptionManagementList');
  const mayBindOrders =
    changeable && expense.source === 'manual' && expenseReceiptConfigReducer.order_source.length > 0;
  // What is bound already stays visible whatever the rights. For a manual expense on a changeable
  // line, with no flows, no orders, no menu entry and one order source, the first part is empty
  // and the second applies, so the result is [Order].
  return [
    ...(expense.transaction_flow_count || mayBindFlows ? [ExpenseBindingTypeEnum.TransactionFlow] : []),
    ...(expense.order_count || mayBindOrders ? [ExpenseBindingTypeEnum.Order] : []),
  ];
}

/**
 * The linked line belongs to another document, so its type, columns and rule results are read from
 * there, while the view supplies the store, the parameters and the check results.
 */
export function readLinkedLineContent(
  view: LineView,
  { document, line, index, columns }: LinkedLine,
): LineContentProps {
  // The document may come without a claim. The empty one then leads to header type 0 and an empty
  // list of rule results, not to an error here.
  const { claim = {}, config } = document;
  const templates = getLineTemplates(getHeaderType(view, claim.header_type_id ?? 0), line.type_id);
  // The card is never changeable, whatever the rights on the line that links to it. The check
  // results are counted by the linked line's own "_DE:id".
  return {
    ...getClaimLineContentProps(line, { changeable: false, templates, columns }, selectCardMasterData(view.store)),
    countInfo: getLineCountInfo(
      getValidRuleResults({ store: view.store, claim }, claim.val_rule_result ?? [], view.params),
      line,
      getAttachmentColumns(config, 'claim_line', index),
      getCheckResults(view, 'claim_line', line['_DE:id']).length,
      'claim_line',
      view.params.ApproveFlag,
      view.params.ApproveHistoryFlag,
    ),
  };
}
