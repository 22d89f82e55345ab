/*
 * Connects the store with the allocation rows. Each render reads the view from the store and the
 * params, turns it into rows and hands these to `AllocationCell`, along with the `screen` object
 * that the acts need. Edits therefore show up by way of the store, not through state kept here.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { useSingleOpenRow } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { space } from '@/components/UIComponent/foundation';
import { HeaderBackButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useBackGuard, useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { finishAllocation, leaveAllocation } from './actAllocate';
import { followReplacedRecord } from './actOpen';
import { AllocationCell } from './AllocationCells';
import { fetchLineTexts } from './lineTexts';
import { readRows } from './readRows';
import { readView } from './readView';

/** Tells the list's memory of the open row that none is open. */
const NO_ROW = { close() {} };

/** One expense record of a claim, and the lines over which its amount is shared out. */
export function ClaimItemizeManagerScreen({ params }: ScreenProps<'ExpenseItemize' | 'LinkExpenseItemize'>) {
  const navigator = useNavigator();
  // Memoised, so the acts and cells get the same object until the params or the navigator change.
  const screen = useMemo(() => ({ params, navigator }), [params, navigator]);
  const view = readView(useStoreState(), params);
  const rows = readRows(view, useCardMasterData());
  const onSwipeOpen = useSingleOpenRow();
  const closeOpenRow = () => onSwipeOpen(NO_ROW);

  useOnFocus(() => fetchLineTexts(view.allocation.shares, view.document.config));
  // Coming back from the line editor may find the record grouped into another and its lines gone;
  // this moves on to the record that replaced it.
  useOnFocus(() => followReplacedRecord(screen, view));
  // Guards only an editable view. This way out settles what was typed but skips the tax question,
  // which the header button asks.
  useBackGuard(() => leaveAllocation(screen), view.editable);

  return (
    <ScreenFrame headerLeft={<HeaderBackButton onPress={() => finishAllocation(screen)} />}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.rows}>
        {rows.map((row) => (
          <AllocationCell
            key={row.kind === 'claim_line' ? row.line.id : row.kind}
            {...{ row, screen, view, onSwipeOpen, closeOpenRow }}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  rows: { paddingTop: space.sm, paddingBottom: space.xxl },
});
