/*
 * Turns the current selection of expense records into actions at the foot of the list. If the
 * pool's parameters carry a line import or line binding flag, one button binds the picked records.
 * Otherwise a panel offers totals, a select-all box, record actions, and buttons to delete and
 * import. Imports go through the `start` that `useImport` returns, while the other actions are
 * called straight away with the pool and the records. Forwarding takes two steps, because the
 * chosen receiver comes back later as a host event.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { getNumberFormat } from '@/common/format';
import { asText } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { Button, ink, space, Text } from '@/components/UIComponent/foundation';
import { BarItem } from '@/components/UIComponent/kit/BarItem';
import { Toolbar } from '@/components/UIComponent/kit/Toolbar';
import { t, type TextKey } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useImport } from '@/services/lists/useImport';
import type { Selection } from '@/services/lists/useSelection';
import { useAppSelector, useUserId } from '@/store';
import { bindRecords } from './imports/actBind';
import { importAsOne, importEach, startClaim } from './imports/actNewLines';
import type { ListedExpense, Pool } from './pool';
import {
  deleteRecords,
  editGroupTags,
  forwardRecords,
  groupRecords,
  pickReceiver,
  refundRecords,
} from './records/actRecords';
import { getSelectActions, getSelectSummary } from './records/readSelection';

/**
 * The order here is the order on screen. `flag` is looked up in the result of `getSelectActions`
 * to decide whether an action shows, while `kind` makes the React key and the test ID. The two
 * differ for tags ('edit_tag' and 'editTag'), so one can't stand in for the other. `as const`
 * keeps the flags as literal types, which `allowed[flag]` needs to type-check.
 */
const ADVANCE_ACTIONS = [
  { kind: 'forward', flag: 'forward', title: 'button.forward', icon: 'ExpenseForward', act: pickReceiver },
  { kind: 'refund', flag: 'refund', title: 'button.refund', icon: 'ExpenseRefund', act: refundRecords },
  { kind: 'group', flag: 'group', title: 'button.group', icon: 'ExpenseGroup', act: groupRecords },
  { kind: 'edit_tag', flag: 'editTag', title: 'button.groupTagEdit', icon: 'BottomActionEdit', act: editGroupTags },
] as const;

interface BarProps {
  pool: Pool;
  selection: Selection<ListedExpense>;
}

/** What can be done with the selection of unused records. */
export function BottomBar(props: BarProps) {
  // Either flag is enough. Each branch is a component of its own, so the hooks of the two never
  // run under a condition inside one component.
  const { LineImportFlag, LineBindingFlag } = props.pool.params;
  return LineImportFlag || LineBindingFlag ? <LineImportBar {...props} /> : <SelectionPanel {...props} />;
}

function LineImportBar({ pool, selection: { records } }: BarProps) {
  // The refresh is handed over whatever the flags are, unlike in `SelectionPanel`, where it
  // depends on `HeaderImportFlag`.
  const { importDisabled, start } = useImport(pool.refresh);
  // Used only when `lineExpenseId` is no number; with a number, even 0, the title is
  // 'button.mergeAdd' for any count. Without one, a single record gives 'button.import' and two
  // give 'button.bulkImport'. An empty selection also reads 'button.import', but the button is
  // disabled.
  const plainTitle = records.length > 1 ? 'button.bulkImport' : 'button.import';
  const action = {
    title: t(typeof pool.params.lineExpenseId === 'number' ? 'button.mergeAdd' : plainTitle),
    disable: importDisabled || records.length === 0,
    testID: 'EXPENSE.line_import',
    onPress: () => start(() => bindRecords(pool, records)),
  };
  // Some may have been picked before a search, and not show now.
  const note = records.length > 0 ? t('component.Selected') + records.length : undefined;
  return <ClaimActionButton note={note} actions={[action]} />;
}

function SelectionPanel({ pool, selection }: BarProps) {
  const { records, all } = selection;
  const { HeaderImportFlag } = pool.params;
  // Without `HeaderImportFlag` the callback does nothing, so the list and its selection stay as
  // they are.
  const { importDisabled, start } = useImport(() => HeaderImportFlag && pool.refresh());
  const userId = useUserId();
  const sources = useAppSelector((state) => state.expenseReceiptConfigReducer.expense_source);
  // Worked out anew on each render, so the actions on offer follow the selection.
  const allowed = getSelectActions(records, userId, sources);

  // Keeps the records for which the receiver is being picked. The answer arrives in a later event,
  // when the selection may have changed, and it must apply to what was picked on pressing forward.
  // A ref will do, since nothing on screen depends on it.
  const forwarding = useRef<readonly ListedExpense[]>([]);
  useHostEvent('ValueChange', (event) => {
    // An event with `pop_text_input` set isn't read as a picker's answer.
    const answer = event.pop_text_input ? undefined : readPickerAnswer(event);
    // The same event can carry answers with other keys, so the key is checked. The length check
    // drops an answer that comes before forward was ever pressed here.
    if (answer?.key === 'receipt_giving' && forwarding.current.length > 0)
      showFailureOf(forwardRecords(pool, forwarding.current, answer.value));
  });

  // Builds the import buttons, which differ in title, width, condition and `way`; the latter must
  // fit the signature of `importEach`. The flex numbers share out the row together with the delete
  // button: 1.2 + 1.9 + 1.9 with `HeaderImportFlag`, and 1.75 + 3.25 without, both 5 in all.
  const importButton = (title: TextKey, way: typeof importEach, flex: number, enabled: boolean) => (
    <Button
      title={t(title)}
      disabled={!enabled || importDisabled}
      testID="EXPENSE.import"
      onPress={() => start(() => way(pool, records))}
      style={{ flexGrow: flex, flexShrink: 1 }}
      faceStyle={styles.face}
    />
  );

  return (
    <Toolbar>
      <Summary records={records} />
      <View style={[styles.row, styles.spread]}>
        <BarItem
          icon={all ? 'CheckboxMark' : 'AllDeselected'}
          title={records.length > 0 ? `(${records.length})` : t('button.pagingSelectAll')}
          checked={all}
          testID="EXPENSE.select_all"
          onPress={all ? selection.clear : selection.selectAll}
        />
        <View style={[styles.row, styles.wrapping]}>
          {ADVANCE_ACTIONS.filter(({ flag }) => allowed[flag]).map(({ kind, title, icon, act }) => (
            <BarItem
              key={kind}
              icon={icon}
              title={t(title)}
              testID={`EXPENSE.${kind}`}
              onPress={() => {
                // Must be set before `act` runs, so that the records are in place when the
                // receiver is answered.
                if (kind === 'forward') forwarding.current = records;
                return act(pool, records);
              }}
            />
          ))}
        </View>
      </View>
      <View style={styles.row}>
        <Button
          title={t('button.delete')}
          positive={false}
          disabled={!allowed.remove}
          testID="EXPENSE.remove"
          onPress={() => deleteRecords(pool, records)}
          style={{ flexGrow: HeaderImportFlag ? 1.2 : 1.75 }}
          faceStyle={styles.face}
        />
        {HeaderImportFlag && importButton('button.bulkImport', importAsOne, 1.9, allowed.group)}
        {HeaderImportFlag
          ? importButton('button.individualImport', importEach, 1.9, allowed.create)
          : importButton('button.createExpense', startClaim, 3.25, allowed.create)}
      </View>
    </Toolbar>
  );
}

/**
 * Shows one amount for each entry of the summary, joined by commas: an entry in EUR and one in USD
 * stay apart, with no conversion here.
 */
function Summary({ records }: Pick<Selection<ListedExpense>, 'records'>) {
  const company = useAppSelector((state) => state.baseDataReducer.user_data.company);
  const sums = getSelectSummary(records, asText(company?.company_currency), useCardMasterData());
  // Stays below the hooks, which React needs to run in the same order on every render, with or
  // without sums.
  if (sums.length === 0) return null;
  return (
    <Text color={ink.soft} align="right" testID="EXPENSE.summary" style={styles.summary}>
      {`${t('itemize.TotalAmount')}: `}
      <Text weight="bold">
        {sums.map(({ currency, amount }) => `${currency} ${getNumberFormat(amount)}`).join(', ')}
      </Text>
    </Text>
  );
}

const styles = StyleSheet.create({
  summary: { paddingTop: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  spread: { alignItems: 'flex-start' },
  wrapping: { flex: 1, flexWrap: 'wrap', justifyContent: 'flex-end', rowGap: 0 },
  face: { paddingHorizontal: space.xs },
});
