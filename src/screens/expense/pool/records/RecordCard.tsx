/*
 * Draws one expense record as a card, selectable if it is given a selection. Master data, users
 * and the user's id are read here and turned into props by the shared card helpers, so a list only
 * passes the record. The picked state lives in the selection, which is asked and toggled by
 * expense_id.
 */
import { joinTexts } from '@/common/format';
import { summaryOf, type LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getExpenseContainerProps, getExpenseContentProps } from '@/components/UIComponent/cards/expenseCards';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import type { Selection } from '@/services/lists/useSelection';
import { useAppSelector, useUserId } from '@/store';
import type { ListedExpense } from '../pool';
import { readDocumentLine } from './readCard';

/**
 * Lists pass this as their estimated item size, so it should follow changes to the card's layout.
 */
export const RECORD_CARD_HEIGHT = 110;

interface RecordCardProps extends Partial<LineContainerProps> {
  record: ListedExpense;
  /** Makes the card selectable. */
  selection?: Selection<ListedExpense>;
}

/**
 * The remaining props are spread last onto the container, so a caller can replace what is computed
 * here.
 */
export function RecordCard({ record, selection, ...frame }: RecordCardProps) {
  const master = useCardMasterData();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const userId = useUserId();
  const content = getExpenseContentProps(record, 'receipt_amount', master);
  const container = getExpenseContainerProps(record, users, userId ?? 0);
  return (
    <ClaimLineContainer
      {...container}
      extraInfo={joinTexts([readDocumentLine(record), container.extraInfo], '\n')}
      selectable={selection !== undefined}
      selectLabel={summaryOf(content)}
      selected={selection?.has(record.expense_id)}
      onPressSelect={() => selection?.toggle(record.expense_id)}
      {...frame}
    >
      <ClaimLineInfoContent {...content} />
    </ClaimLineContainer>
  );
}
