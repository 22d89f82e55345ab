/*
 * Lets the user choose items of an invoice and turn them into claim lines. The record being
 * allocated comes from the store, getExpenseItems gives each of its items an index, and that index
 * identifies the item in the list, in the selection and in the import. The totals and the import
 * both work from the chosen items, which are derived from the selection on each render. Pressing
 * the import button passes them to importItems, run through finish.
 */
import { useMemo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { getNumberFormat } from '@/common/format';
import { asNumber, isYes, sameId } from '@/common/json';
import { sumMoney } from '@/common/money';
import {
  Button,
  HostPicture,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useSelection } from '@/services/lists/useSelection';
import { useFinishing } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { SummaryBar } from '../SummaryBar';
import { getExpenseItems, importItems, type SplitItem } from './actSplit';

const TEST_ID = 'Claim_split_by_items';

/** Replaces the lines of the record that is being allocated by one for each chosen item of its invoice. */
export function ClaimSplitByItems() {
  const { navigator, finish } = useFinishing();
  const record = useAppSelector((state) => state.claimHeaderReducer.currentExpenseReceiptData.expenses);
  // getExpenseItems builds new objects on each call, so the memo keeps the same array for
  // useSelection until the record itself changes.
  const items = useMemo(() => getExpenseItems(record), [record]);
  const selection = useSelection(items, 'item_index');
  // Filtering the items keeps the chosen ones in invoice order, whatever order they were tapped
  // in, and importItems creates the lines in that order.
  const chosen = items.filter(({ item_index }) => selection.has(item_index));
  // The raw amounts are added first and only the sum is formatted, so rounding for display can't
  // build up from item to item.
  const total = (field: 'receipt_amount' | 'tax_amount') =>
    getNumberFormat(sumMoney(chosen.map((item) => item[field])));

  // The rows depend on the selection, which isn't part of data, so extraData is what makes the
  // list draw them again after a toggle. The checkbox in the bar clears when everything is
  // selected and selects everything otherwise, so a partial selection is completed by the first
  // press. Import is disabled while nothing is chosen.
  return (
    <ScreenFrame>
      <FlatList
        data={items}
        extraData={selection}
        keyExtractor={({ item_index }) => String(item_index)}
        contentContainerStyle={styles.rows}
        renderItem={({ item, index }) => (
          <ItemRow
            item={item}
            selected={selection.has(item.item_index)}
            testID={`${TEST_ID}_item_${index}`}
            onPress={() => selection.toggle(item.item_index)}
          />
        )}
      />
      <SummaryBar>
        <Touchable
          role="checkbox"
          aria-checked={selection.all}
          accessibilityLabel={t('button.selectAll')}
          testID={`${TEST_ID}_select_all`}
          onPress={selection.all ? selection.clear : selection.selectAll}
          style={styles.selectAll}
        >
          <Mark selected={selection.all} />
        </Touchable>
        <View style={styles.fill}>
          <Text weight="medium">{`${t('itemize.TotalAmount')}: ${total('receipt_amount')}`}</Text>
          <Text size="caption" color={ink.soft}>{`${t('itemize.TaxAmount')}: ${total('tax_amount')}`}</Text>
        </View>
        <Button
          title={t('itemize.Import')}
          testID={`${TEST_ID}_import`}
          disabled={chosen.length === 0}
          onPress={() => finish(() => importItems(navigator, record?.expense_id, chosen))}
          style={styles.import}
        />
      </SummaryBar>
    </ScreenFrame>
  );
}

/**
 * Used by the rows and by the select-all box, so both show the selected state with the same icons
 * and theme colour.
 */
function Mark({ selected }: { selected: boolean }) {
  const { theme } = useTheme();
  return <Icon name={selected ? 'ItemSelected' : 'ItemDeselected'} size={24} color={theme.primary} />;
}

/**
 * An amount that can't be read as a number counts as 0 and is therefore hidden, as are zero and
 * negative amounts: null gives 0 > 0, which is false.
 */
const isPositive = (amount: unknown) => (asNumber(amount) ?? 0) > 0;

interface ItemRowProps {
  item: SplitItem;
  selected: boolean;
  testID: string;
  onPress: () => void;
}

/**
 * What is left in control, testID and onPress, goes straight to the Touchable, which makes the
 * whole row the checkbox. The Mark inside only displays the state and has no press handler of its
 * own.
 */
function ItemRow({ item, selected, ...control }: ItemRowProps) {
  const { comments, original_amount, discount, discount_amount, tax_amount } = item;
  // The item carries only the id of its line type, so the picture and name are looked up in the
  // store. If no type matches, the row still renders, without a name.
  const lineType = useAppSelector((state) =>
    state.claimHeaderReducer.claim_header_line_types.find(({ type_id }) => sameId(type_id, item.type_id)),
  );
  return (
    <Touchable {...control} role="checkbox" aria-checked={selected} style={styles.row}>
      <Mark selected={selected} />
      <View style={styles.card}>
        <View style={styles.subject}>
          <View style={styles.type}>
            <HostPicture name={lineType?.attachment_url} style={CellStyles.ContentIcon} />
            <Text size="title" style={styles.fill}>
              {lineType?.type}
            </Text>
          </View>
          {comments ? (
            <Text size="caption" color={ink.soft} numberOfLines={3}>
              {comments}
            </Text>
          ) : null}
        </View>
        <View style={styles.amounts}>
          {isPositive(original_amount) && <Text>{t('itemize.OriginalAmount') + getNumberFormat(original_amount)}</Text>}
          {isYes(discount) && isPositive(discount_amount) && (
            <Text weight="bold">{t('itemize.DiscountAmount') + getNumberFormat(discount_amount)}</Text>
          )}
          {isPositive(tax_amount) && (
            <Text size="caption" color={ink.muted}>{`${t('itemize.TaxAmount')}: ${tax_amount}`}</Text>
          )}
        </View>
      </View>
    </Touchable>
  );
}

/**
 * The card wraps: subject starts from a width of 110 and grows, and amounts move to a second line
 * when both don't fit. The automatic left margin keeps the amounts at the right edge in either
 * case.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  rows: { gap: space.md, padding: space.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  card: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: space.sm,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: surface.card,
  },
  subject: { flexGrow: 1, flexShrink: 1, flexBasis: 110, gap: space.xs },
  type: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  amounts: { flexShrink: 1, alignItems: 'flex-end', marginLeft: 'auto' },
  selectAll: { width: touchTarget, height: touchTarget, marginRight: -space.lg, justifyContent: 'center' },
  import: { minWidth: 96 },
});
