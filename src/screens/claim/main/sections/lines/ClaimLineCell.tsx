/*
 * Draws one claim line as a card, with a band above it when the line opens a group. ClaimLineCell
 * reads the sources through the screen and derives the content and the band from them; LineCard
 * then adds the header, the delete button and the ledger action. The handlers pass the line's
 * index or the line itself to the actions, which do the work.
 */
import { SummarizeClaimLine } from '@/common/enums';
import type {
  LineCardAction,
  LineCardHeader,
  LineCardIconAction,
  LineContentProps,
} from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { ApprovalSummarizeContent, ItemizeHeaderContent } from '@/components/UIComponent/cards/GroupHeaders';
import { getClaimLineItemizeProps, getClaimLineSummarizeTypeProps } from '@/components/UIComponent/cards/lineCards';
import { steady } from '@/components/UIComponent/foundation';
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

/** What the band above the first card of a group says. */
function readBand({ line, group }: ClaimLineRow, sources: CardSources) {
  // Only a row that carries a group gets a band. Grouping by expense gives the expense header, and
  // each other grouping gives a summary, so at most one of the two fields is set.
  if (!group) return undefined;
  const { summarize, lines } = group;
  if (summarize !== SummarizeClaimLine.Expense) {
    const setting = { summarize, changeable: sources.editable, amountTemplate: sources.amount };
    return { summary: getClaimLineSummarizeTypeProps(line, lines, setting, sources.master) };
  }
  // A line grouped by expense but without its expense record gets no band.
  return line.expenses ? { expense: getClaimLineItemizeProps(line.expenses, lines, sources.master) } : undefined;
}

type Band = ReturnType<typeof readBand>;

function bandHeader({ row: { index }, screen }: Card, band: Band): LineCardHeader | undefined {
  if (band?.summary) {
    return { testID: `line_summarize_${index}`, element: <ApprovalSummarizeContent {...band.summary} /> };
  }
  // The summary was handled above, so what remains is an expense band, the only one that can be
  // tapped.
  if (!band) return undefined;
  return {
    testID: `line_itemize_${index}`,
    element: <ItemizeHeaderContent {...band.expense} />,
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
  // A line without a change flag has no ledger action at all. With one, the action is shown even
  // when it can't be used, so the user still sees what happens to the ledger lines.
  if (!flag) return undefined;
  return [
    {
      name: getLedgerActionName(flag),
      testID: 'Line_Ledger_Change_Switch',
      type: 'secondary',
      editable: changeable && isLedgerChoice(flag),
      // The current flag goes along because the action rewrites only the ledger lines that bear
      // it.
      onPress: () => changeLineLedger(screen, row.line, flag),
    },
  ];
}

/**
 * Only data is passed in; the handlers are made inside LineCard. New functions among these props
 * would differ on each run and defeat the comparison that spares a redraw.
 */
interface LineCardProps extends Card {
  content: LineContentProps;
  band: Band;
  changeable: boolean;
}

const LineCard = steady(function LineCard({ content, band, changeable, ...card }: LineCardProps) {
  const { row, screen } = card;
  return (
    <ClaimLineContainer
      borderMarginStyle={row.borderMarginStyle}
      showSeparator={row.showSeparator}
      testID={`CLAIM_LINE_${row.index}`}
      onPress={() => showLineDetailByPath(screen, 'claim_line', row.index)}
      header={bandHeader(card, band)}
      action={changeable ? deleteButton(card) : undefined}
      extraActions={ledgerActions(card, changeable)}
    >
      <ClaimLineInfoContent {...content} />
    </ClaimLineContainer>
  );
});

/** Works out what the card says at each change of its sources; it is drawn again only when it says something else. */
export function ClaimLineCell(card: Card) {
  const { row, screen } = card;
  // The band takes sources.editable while the buttons take sources.changeable; the two are
  // separate flags and shouldn't be swapped.
  const sources = useScreenValue(screen, () => readCardSources(screen, row));
  return (
    <LineCard
      {...card}
      content={readCardContent(row, sources)}
      band={readBand(row, sources)}
      changeable={sources.changeable}
    />
  );
}
