import { SummarizeClaimLine } from '@/common/enums';
import type { LineCardAction, LineCardHeader, LineCardIconAction } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { ApprovalSummarizeContent, ItemizeHeaderContent } from '@/components/UIComponent/cards/GroupHeaders';
import { getClaimLineItemizeProps, getClaimLineSummarizeTypeProps } from '@/components/UIComponent/cards/lineCards';
import { useScreenValue } from '../../screen/hooks';
import type { CellProps } from '../../screen/types';
import { changeLineLedger, deleteDocumentLine } from './actChange';
import { showExpenseItemizeDetail, showLineDetailByPath } from './actOpen';
import {
  getLedgerActionName,
  getLineChangeFlag,
  isLedgerChoice,
  readCardContent,
  readCardSources,
  type CardSources,
} from './readCard';
import type { ClaimLineRow } from './readRows';

type Card = CellProps<ClaimLineRow>;

function groupHeader({ row: { line, index, group }, screen }: Card, sources: CardSources): LineCardHeader | undefined {
  if (!group) return undefined;
  const { summarize, lines } = group;
  if (summarize !== SummarizeClaimLine.Expense) {
    const setting = { summarize, changeable: sources.editable, amountTemplate: sources.amount };
    const summary = getClaimLineSummarizeTypeProps(line, lines, setting, sources.master);
    return { testID: `line_summarize_${index}`, element: <ApprovalSummarizeContent {...summary} /> };
  }
  if (!line.expenses) return undefined;
  return {
    testID: `line_itemize_${index}`,
    element: <ItemizeHeaderContent {...getClaimLineItemizeProps(line.expenses, lines, sources.master)} />,
    onPress: () => showExpenseItemizeDetail(screen, index),
  };
}

function deleteButton({ row: { index }, screen }: Card): LineCardIconAction {
  return {
    testID: `line_delete_${index}`,
    iconUrl: 'LineDelete',
    onPress: () => deleteDocumentLine(screen, 'claim_line', index),
  };
}

function ledgerActions({ row, screen }: Card, changeable: boolean): LineCardAction[] | undefined {
  const flag = getLineChangeFlag(row.line);
  if (!flag) return undefined;
  return [
    {
      name: getLedgerActionName(flag),
      testID: 'Line_Ledger_Change_Switch',
      type: 'secondary',
      editable: changeable && isLedgerChoice(flag),
      onPress: () => changeLineLedger(screen, row.index, flag),
    },
  ];
}

export function ClaimLineCell(card: Card) {
  const { row, screen } = card;
  const sources = useScreenValue(screen, () => readCardSources(screen, row));
  return (
    <ClaimLineContainer
      borderMarginStyle={row.borderMarginStyle}
      showSeparator={row.showSeparator}
      testID={`CLAIM_LINE_${row.index}`}
      onPress={() => showLineDetailByPath(screen, 'claim_line', row.index)}
      header={groupHeader(card, sources)}
      action={sources.changeable ? deleteButton(card) : undefined}
      extraActions={ledgerActions(card, sources.changeable)}
    >
      <ClaimLineInfoContent {...readCardContent(row, sources)} />
    </ClaimLineContainer>
  );
}
