/*
 * Shows the lines of the working claim as cards to select from, with a bar that acts on the
 * selection. Rows and selectable lines are both derived from the claim, and the selection is
 * shared between the cards and the bar. The params decide whether the bar offers the step to an
 * expense or the delete and edit buttons. Editing moves on to the next screen with the positions
 * of the selected lines.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { isYes } from '@/common/json';
import { Button, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { Checkbox } from '@/components/UIComponent/kit/Checkbox';
import { Toolbar } from '@/components/UIComponent/kit/Toolbar';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useSelection, type Selection } from '@/services/lists/useSelection';
import { useFinishing, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { deleteLines, pickExpense } from './actBatch';
import { LineCard } from './LineCard';
import type { HeldLine } from './lines';
import { canEditTogether, getSelectableLines, readRows, type LineRow, type PickerParams } from './readPicker';
import { useWorkingCopy } from './useSelectedLines';

/** Picks claim lines to delete them, to edit them together, or to put one expense behind them all. */
export function LineBatchPicker({ params }: ScreenProps<'LineBatchPicker'>) {
  const { claim } = useWorkingCopy();
  // The header type's split_flag decides whether readRows is told to group the lines.
  const grouped = useAppSelector(({ globalConfigReducer: { global_header_types } }) =>
    isYes(global_header_types.hash[params.header_type_id ?? 0]?.split_flag),
  );
  const rows = useMemo(() => readRows(claim, grouped), [claim, grouped]);
  // Worked out apart from the rows because it also depends on the params: a line can have a card
  // and still be left out by select all.
  const selectable = useMemo(() => getSelectableLines(claim, params), [claim, params]);
  // Records are told apart by `id`. Select all passes ids taken from the selectable lines, so
  // these must be the same ids that the rows carry.
  const selection = useSelection(rows, 'id');
  return (
    <ScreenFrame>
      <LegendList
        data={rows}
        extraData={selection}
        recycleItems={false}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item: row }) => <LineCard {...{ row, params, selection }} />}
        style={styles.list}
        contentContainerStyle={styles.cards}
      />
      <SelectionBar {...{ params, selection, selectable }} />
    </ScreenFrame>
  );
}

interface SelectionBarProps {
  params: PickerParams;
  selection: Selection<LineRow>;
  /**
   * What select all picks, and the number that the selection is measured against.
   */
  selectable: readonly HeldLine[];
}

/** Of the window's width. */
const BUTTONS_SHARE = 0.55;

function SelectionBar({ params, selection, selectable }: SelectionBarProps) {
  const { navigator, finish } = useFinishing();
  // In a window 400 wide the buttons get 220, and the select-all area flexes into what is left.
  const width = useWindowDimensions().width * BUTTONS_SHARE;
  const { primary } = useTheme().theme;
  const { records } = selection;
  // Compares counts, not ids. With 3 of 5 selected the box is unchecked and a tap selects all
  // five; with 5 of 5 it is checked and a tap clears the selection.
  const all = records.length >= selectable.length;
  const count = `${t('component.Selected').trimEnd()} ${records.length}`;
  // Shared by the three buttons. Edit sets `disabled` again after the spread, so for that button
  // canEditTogether alone decides, for an empty selection too.
  const button = { disabled: records.length === 0, style: styles.fill, faceStyle: styles.face };
  // Hands over positions instead of records, so the next screen looks the lines up itself. Root
  // goes along because that screen's back button needs it.
  const edit = () =>
    navigator.push('LineBatchEditManager', { selected_index: records.map(({ index }) => index), Root: params.Root });

  // Deleting runs inside `finish`, while picking an expense and editing use the navigator
  // directly.
  return (
    <Toolbar style={styles.bar}>
      <Touchable
        role="checkbox"
        aria-checked={all}
        accessibilityLabel={`${t('button.selectAll')}, ${count}`}
        testID="BatchSelectAll"
        onPress={() => selection.select(all ? [] : selectable.map(({ id }) => id))}
        style={[styles.row, styles.fill]}
      >
        <Checkbox checked={all} />
        <Text color={primary} style={styles.fill}>
          {count}
        </Text>
      </Touchable>
      <View style={[styles.row, { width }]}>
        {params.ExpenseBindingFlag ? (
          <Button {...button} title={t('button.next')} onPress={() => pickExpense(navigator, params, records)} />
        ) : (
          <>
            <Button
              {...button}
              title={t('button.delete')}
              positive={false}
              onPress={() => finish(() => deleteLines(navigator, records))}
            />
            <Button {...button} title={t('button.edit')} disabled={!canEditTogether(records)} onPress={edit} />
          </>
        )}
      </View>
    </Toolbar>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  cards: { paddingTop: space.sm },
  bar: { flexDirection: 'row', gap: space.xs, paddingTop: space.sm },
  row: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  fill: { flex: 1 },
  face: { paddingHorizontal: space.xs },
});
