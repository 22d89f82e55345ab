/*
 * Lists the claim lines of the records named in the route as cards, taken afresh from the store on
 * each render. A deletion or an edit made from a card therefore shows as soon as the store has it.
 * The cards come from readCards, and their taps go to the functions of actLine, which are given
 * the line's position in the whole claim and not its position in this list. The screen keeps one
 * thing of its own: the ids of the lines that it showed first.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { ItemizeHeaderContent } from '@/components/UIComponent/cards/GroupHeaders';
import { space } from '@/components/UIComponent/foundation';
import { HeaderBackButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { ScrollProtectedSectionList } from '@/components/UIComponent/widgets/ScrollProtectedSectionList';
import { useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { fetchLineTexts } from '../allocation/lineTexts';
import { deleteLine, showExpense, showLine } from './actLine';
import { readCards, type QuickLookCard } from './readCards';

/** Shows the claim lines that an import has just produced. "Back" leaves the expense pool behind too. */
export function ExpenseImportQuickLook({ params }: ScreenProps<'ExpenseImportQuickLook'>) {
  const navigator = useNavigator();
  // The whole state is needed, since readCards draws on the claim, its configuration and the
  // master data.
  const state = useStoreState();
  // Grouped with others from here, a record is replaced, and its lines have the new one.
  const [imported] = useState(() => readCards(state, params.expenseIds).map(({ line }) => line['_DE:id']));
  // A claim without lines gives an empty list, and so no cards.
  const lines = state.claimHeaderReducer.claim_header.claim_line ?? [];
  const followed = lines.flatMap((line) => (imported.includes(line['_DE:id']) ? (line.expense_id ?? []) : []));
  const cards = readCards(state, [...(params.expenseIds ?? []), ...followed]);
  // Runs on focus, so that a line changed on a screen opened from here gets its texts on return.
  useOnFocus(() => fetchLineTexts(cards, state.claimHeaderReducer.document_config));

  const goBack = () => navigator.handBack(params.Root);
  return (
    <ScreenFrame style={styles.page} headerLeft={<HeaderBackButton onPress={goBack} />}>
      <ScrollProtectedSectionList
        sections={[{ key: 'lines', data: cards }]}
        keyExtractor={(card: QuickLookCard) => card.cell_key}
        renderItem={({ item }) => <LineCard {...item} />}
        style={styles.list}
      />
    </ScreenFrame>
  );
}

function LineCard({ index, frame, header, content }: QuickLookCard) {
  const navigator = useNavigator();
  // Only the first line of a record has a header, so the others get no band and no way to the
  // record's allocation.
  const band = header && {
    testID: `line_itemize_${index}`,
    element: <ItemizeHeaderContent {...header} />,
    onPress: () => showExpense(navigator, index),
  };
  return (
    <ClaimLineContainer
      {...frame}
      testID={`CLAIM_LINE_${index}`}
      header={band}
      action={{ testID: `line_delete_${index}`, iconUrl: 'LineDelete', onPress: () => deleteLine(index) }}
      onPress={() => showLine(navigator, index)}
    >
      <ClaimLineInfoContent {...content} />
    </ClaimLineContainer>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  page: { paddingVertical: space.md },
});
