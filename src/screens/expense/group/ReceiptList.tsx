/*
 * Lists the receipts of a grouped expense record and lets the user open one, take one out or split
 * the whole group. Each render packs the state, the route parameters, the navigator and the state
 * setter into one screen object, which the action functions read and update. Removing, ungrouping
 * and leaving run through the same finish wrapper. When the claim could not follow a replaced
 * record, a retry view takes the place of the list.
 */
import { useReducer } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { asText } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getExpenseContainerProps, getExpenseContentProps } from '@/components/UIComponent/cards/expenseCards';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { isManual } from '@/components/UIComponent/expense/expenseTexts';
import { isCreditNote } from '@/components/UIComponent/expense/receipts';
import { showOrder } from '@/components/UIComponent/expense/showReceipts';
import { space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { HeaderBackButton } from '@/components/UIComponent/HeaderButton';
import { Failed } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useBackGuard, useFinishing, type ScreenProps } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector, useTheme, useUserId } from '@/store';
import { fetchNamesOf } from '../fetchNames';
import { followReplacement } from './actClaimSide';
import { getRemoval, leaveGroup, openReceipt, ungroup } from './actGroup';
import type { GroupScreen, GroupState } from './group';

/**
 * Lays the given members over the old state, so an action passes only what changes. A member given
 * as undefined counts too: { stranded: undefined } clears the mark.
 */
const merged = (state: GroupState, changes: Partial<GroupState>) => ({ ...state, ...changes });

/**
 * The names are asked for without waiting. The returned promise covers the master data alone.
 */
function loadSurroundings(receipts: readonly ReceiptRecord[]) {
  fetchNamesOf(receipts as readonly ExpenseRecord[]);
  return loadMissing(commonNeeds('expense_source', 'receipt_type', 'invoice_type', 'accumulation_type'));
}

/** The receipts of a grouped record. */
export function ReceiptList({ params }: ScreenProps<'ReceiptList'>) {
  // The parameters only seed this state. After a removal the two differ, so what is shown or acted
  // on has to come from the state.
  const [state, setState] = useReducer(merged, { expenses: params.expenses, receipts: params.receipts });
  const { navigator, disabled: isWorking, finish } = useFinishing();
  // Made anew on each render. An action that is waiting for a request still holds the state it
  // started with, while setState merges its changes into the latest one.
  const screen: GroupScreen = { navigator, params, state, setState };
  useLoad({ load: () => loadSurroundings(params.receipts), onFailure: ignoreFailure });

  // A removal has several steps, and the claim is not left between them.
  const leave = () => finish(() => leaveGroup(screen));
  // In both cases a plain step back won't do: leave may still have to let go of stranded lines, or
  // hand the new record to the allocation.
  useBackGuard(leave, isWorking || Boolean(state.changed));

  const { stranded } = state;
  const ungrouping = {
    title: t('button.ungroup'),
    positive: false,
    testID: 'Receipt_list_ungroup',
    onPress: () => finish(() => ungroup(screen)),
  };
  return (
    <ScreenFrame headerLeft={<HeaderBackButton onPress={leave} />}>
      {stranded ? (
        <Failed text={t('ReceiptList.stranded')} onRetry={() => finish(() => followReplacement(screen, stranded))} />
      ) : (
        <FlatList
          data={state.receipts}
          keyExtractor={({ receipt_id }, index) => String(receipt_id ?? index)}
          contentContainerStyle={styles.cards}
          ListHeaderComponent={<OrderHeading expenses={state.expenses} />}
          renderItem={({ item }) => <ReceiptCard screen={screen} receipt={item} run={finish} />}
        />
      )}
      {!params.ViewOnlyFlag && <ClaimActionButton actions={[ungrouping]} />}
    </ScreenFrame>
  );
}

function OrderHeading({ expenses }: { expenses: ExpenseRecord }) {
  const color = useTheme().action.positive.primary;
  const title = asText(expenses._title).trim();
  // The link opens an order, so the heading needs an order id as well as a title that isn't blank.
  // Manual records get none.
  if (isManual(expenses) || !title || !expenses.order_id) return null;
  return (
    <View style={styles.heading}>
      <Text role="heading" weight="bold" style={styles.title}>
        {title}
      </Text>
      <Touchable
        testID={`Receipt_list_item_detail_${expenses.order_id}`}
        onPress={() => showOrder(expenses)}
        style={styles.link}
      >
        <Text color={color}>{t('VatReceiptDetail.trips.detail')}</Text>
      </Touchable>
    </View>
  );
}

interface ReceiptCardProps {
  screen: GroupScreen;
  receipt: ReceiptRecord;
  run: (work: () => Promise<void>) => Promise<void>;
}

function ReceiptCard({ screen, receipt, run }: ReceiptCardProps) {
  const master = useCardMasterData();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const userId = useUserId();
  const theme = useTheme().action.negative;

  const { expenses } = screen.state;
  // A cast for the types alone: the card helpers expect a whole record, and what only a record has
  // is undefined here.
  const asRecord = receipt as ExpenseRecord;
  // The cards add up to the record's total. Without a source, a card is named after the receipt's type.
  const amount = isCreditNote(receipt, expenses, master.accumulationTypes)
    ? -Math.abs(receipt.amount ?? 0)
    : receipt.amount;
  // The order of the members matters. The record's accumulation type is a fallback that the
  // receipt's own member replaces, while the signed amount and the cleared source win over the
  // receipt's. A credit note of 30 is shown as -30, and one stored as -30 stays so, because its
  // sign is dropped before the minus is put on.
  const shown = { accumulation_type_id: expenses.accumulation_type_id, ...asRecord, amount, source: undefined };
  // Undefined when this receipt may not be taken out, and then the card gets no extra action.
  const remove = getRemoval(screen, receipt);
  const testID = `Receipt_remove_${receipt.receipt_id}`;
  return (
    <ClaimLineContainer
      {...getExpenseContainerProps(asRecord, users, userId)}
      extraActions={remove && [{ name: t('button.remove'), theme, testID, onPress: () => run(remove) }]}
      onPress={() => openReceipt(screen, receipt)}
    >
      <ClaimLineInfoContent {...getExpenseContentProps(shown, 'amount', master)} />
    </ClaimLineContainer>
  );
}

const styles = StyleSheet.create({
  cards: { paddingTop: space.sm, paddingBottom: space.xxl },
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingHorizontal: space.lg },
  title: { flex: 1 },
  link: { minHeight: touchTarget, minWidth: touchTarget, alignItems: 'flex-end', justifyContent: 'center' },
});
