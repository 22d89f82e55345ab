/*
 * Draws the rows of the allocation screen, one component for each kind of row. `AllocationCell`
 * switches on `row.kind` and passes the surroundings on to the cells that need them. Taps go to
 * the functions of `actAllocate` and `actOpen`, which receive the screen and, for a line, its id.
 * Nothing is kept in state here: a change reaches the store, and the rows come back as new props.
 */
import { StyleSheet, View } from 'react-native';
import type { ExpenseRecord } from '@contract/expense';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getExpenseContainerProps, getExpenseContentProps } from '@/components/UIComponent/cards/expenseCards';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { SwipeableContainerCell, type SwipeOpenHandler } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { hairline, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { t, type TextKey } from '@/i18n';
import { useAppSelector, useUserId } from '@/store';
import { addAllocation, autoAllocate, changeAmount, removeAllocation, type AllocationScreen } from './actAllocate';
import { mergeExpenses, showExpense, showLine, splitByItems } from './actOpen';
import { AllocationSummary } from './AllocationSummary';
import { ClaimLineItemizeContent, TypedShare } from './ClaimLineItemizeContent';
import type { AllocationLine, AllocationRow } from './readRows';
import { readSummary } from './readSummary';
import type { AllocationView } from './readView';

/**
 * What the rows have in common, handed down unchanged by the screen. `closeOpenRow` and
 * `onSwipeOpen` work on the same memory of the row that is swiped open.
 */
interface Surroundings {
  screen: AllocationScreen;
  view: AllocationView;
  onSwipeOpen: SwipeOpenHandler;
  closeOpenRow: () => void;
}

export function AllocationCell({ row, ...around }: Surroundings & { row: AllocationRow }) {
  // Builds a button whose act gets the current screen on press, so acts with the same signature
  // can be passed by reference.
  const button = (title: TextKey, testID: string, act: (screen: AllocationScreen) => unknown): ActionButtonItem => ({
    title: t(title),
    testID,
    look: 'card',
    onPress: () => act(around.screen),
  });
  // The cases return without a default, so a new kind of row needs its own case here.
  switch (row.kind) {
    case 'expense_detail':
      return <ExpenseCard record={row.record} {...around} />;
    case 'allocation_info':
      return <AllocationSummary {...readSummary(row.allocation, row.currency)} />;
    // Sharing out evenly is offered whenever this row exists; splitting by items also needs
    // `maySplit`.
    case 'allocation_action': {
      const even = button('itemize.AutoAllocate', 'Itemize_auto_allocate', autoAllocate);
      const byItems = button('itemize.SplitByItems', 'Itemize_split_by_items', splitByItems);
      return <ButtonBar actions={row.maySplit ? [even, byItems] : [even]} />;
    }
    case 'line_section_header':
      return <Heading dimension={row.dimension} />;
    case 'add_new': {
      const add = button('itemize.AddNewAllocation', 'Itemize_add_new_allocation', addAllocation);
      // Each share brings a new button, so that the second tap of a double tap, meant for the old one, adds nothing.
      return <ButtonBar key={around.view.allocation.shares.length} actions={[add]} />;
    }
    case 'claim_line':
      return <LineRow line={row.line} {...around} />;
  }
}

function ExpenseCard({ record, screen, view }: Surroundings & { record: ExpenseRecord }) {
  const master = useCardMasterData();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const userId = useUserId();
  // An approver looks at somebody else's record, so the user's own id is withheld from the card
  // props in both approval modes.
  const isInApproval = screen.params.ApproveFlag || screen.params.ApproveHistoryFlag;
  // The button is built on each render but reaches the card only when the view says that merging
  // is allowed.
  const merge = { name: t('button.mergeAdd'), testID: 'Itemize_merge_add', onPress: () => mergeExpenses(screen) };
  return (
    <ClaimLineContainer
      {...getExpenseContainerProps(record, users, isInApproval ? undefined : userId)}
      testID="Itemize_expense"
      onPress={() => showExpense(screen)}
      extraActions={view.mayMerge ? [merge] : undefined}
    >
      <ClaimLineInfoContent {...getExpenseContentProps(record, 'receipt_amount', master)} />
    </ClaimLineContainer>
  );
}

function ButtonBar({ actions }: { actions: ActionButtonItem[] }) {
  return (
    <View style={styles.separated}>
      <ClaimActionButton inline actions={actions} />
    </View>
  );
}

/**
 * An empty dimension leaves the title alone, without a blank caption line below it.
 */
function Heading({ dimension }: { dimension: string }) {
  return (
    <View style={styles.heading}>
      <Text role="heading" size="title" weight="medium">
        {t('itemize.RelatedLines')}
      </Text>
      {dimension !== '' && (
        <Text size="caption" color={ink.soft}>
          {dimension}
        </Text>
      )}
    </View>
  );
}

/**
 * The share is drawn in one of two places. An editable line gets `TypedShare` beside the swipeable
 * cell; for any other line `ClaimLineItemizeContent` shows the share itself. Swiping depends on
 * the view instead, so a line whose share cannot be typed can still be deleted in an editable
 * view.
 */
function LineRow({ line, screen, view, onSwipeOpen, closeOpenRow }: Surroundings & { line: AllocationLine }) {
  const remove = {
    actionText: t('button.delete'),
    actionTextColor: ink.inverse,
    actionBackgroundColor: ink.danger,
    testID: `Itemize_delete_${line.index}`,
    // The id names the line, not its index: indexes shift when an earlier line is removed, and the
    // edit may have to wait for its turn. The index serves only the test ids.
    onPress: () => removeAllocation(screen, line.id),
  };
  return (
    <View style={styles.separated}>
      <SwipeableContainerCell
        viewOnly={!view.editable}
        actions={[remove]}
        testID={`Itemize_line_${line.index}`}
        onSwipeOpen={onSwipeOpen}
        beside={line.editable && <TypedShare {...line} onBlur={(text) => changeAmount(screen, line.id, text)} />}
        onPress={() => {
          // The swiped row is closed first, so it is not still open when the user returns from the
          // line.
          closeOpenRow();
          return showLine(screen, line.id);
        }}
      >
        <ClaimLineItemizeContent {...line} />
      </SwipeableContainerCell>
    </View>
  );
}

const styles = StyleSheet.create({
  separated: { borderTopWidth: hairline, borderTopColor: surface.line, backgroundColor: surface.card },
  heading: { gap: space.xxs, paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: space.sm },
});
