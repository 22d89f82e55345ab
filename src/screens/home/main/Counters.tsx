/*
 * Draws the tiles that count the user's expenses, approvals and documents, each leading to its own
 * list. The figures come straight from the home list in the store, and until that has arrived
 * every tile shows a dash. With large text the tiles are stacked, otherwise they share one row.
 */
import { StyleSheet, View } from 'react-native';
import { getFormattedBadge } from '@/common/format';
import type { IconName } from '@/common/icons';
import { Icon, ink, isTextLarge, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { FittedText } from '@/components/UIComponent/kit/FittedText';
import { t } from '@/i18n';
import { showExpenses } from '@/services/applications/openApplication';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';

/** A zero would say that nothing waits. */
const NOT_KNOWN = '–';

/** What waits for the user. Nobody approves in another's name. */
export function Counters({ asAgent }: { asAgent: boolean }) {
  const navigator = useNavigator();
  const homeList = useAppSelector((state) => state.baseDataReducer.home_list);
  // The home list is an empty object before it is loaded, so having at least one key counts as
  // loaded.
  const isLoaded = Object.keys(homeList).length > 0;
  // Once the list is there, a missing count goes to getFormattedBadge like any other; the dash is
  // only for a list that has not come.
  const figureOf = (count: number | undefined) => (isLoaded ? getFormattedBadge(count, true) : NOT_KNOWN);
  return (
    <View style={[styles.tiles, !isTextLarge() && styles.sideBySide]}>
      <HomeStaticItem
        key_value="static_expense"
        title={t('claim.ExpenseRecord')}
        figure={figureOf(homeList.expense)}
        icon="HomeExpense"
        onPress={() => showExpenses(navigator)}
      />
      {!asAgent && (
        <HomeStaticItem
          key_value="static_approve"
          title={t('Approval.Approval')}
          figure={figureOf(homeList.approve)}
          icon="HomeApprove"
          onPress={() => navigator.push('ApprovalList')}
        />
      )}
      <HomeStaticItem
        key_value="static_document"
        title={t('claim.MyDocuments')}
        figure={figureOf(homeList.todo)}
        icon="HomeDocument"
        onPress={() => navigator.push('MyDocuments')}
      />
    </View>
  );
}

/**
 * `key_value` is used for the test ID alone, where "static_expense" becomes "HOME_static_expense".
 * The figure arrives already formatted, because it may be a dash.
 */
interface HomeStaticItemProps {
  key_value: string;
  title: string;
  figure: string;
  icon: IconName;
  onPress: () => void;
}

/**
 * A long figure shrinks to stay on its one line beside the icon. The tile takes an equal share
 * only in the row: in the stacked layout `flex: 1` would act on its height instead of its width.
 */
function HomeStaticItem({ key_value, title, figure, icon, onPress }: HomeStaticItemProps) {
  return (
    <Touchable testID={`HOME_${key_value}`} onPress={onPress} style={[styles.tile, !isTextLarge() && styles.share]}>
      <View style={styles.figure}>
        <Text numberOfLines={1} adjustsFontSizeToFit size="display" weight="bold" style={styles.count}>
          {figure}
        </Text>
        <Icon name={icon} />
      </View>
      <FittedText size="caption" color={ink.soft}>
        {title}
      </FittedText>
    </Touchable>
  );
}

/**
 * `tiles` sets no direction, so the tiles fall into a column unless `sideBySide` is added.
 * `minHeight` rather than a fixed height lets a tile grow with its text.
 */
const styles = StyleSheet.create({
  sideBySide: { flexDirection: 'row' },
  tiles: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.md },
  tile: {
    minHeight: 68,
    paddingVertical: space.md,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderColor: surface.line,
    borderRadius: radius.lg,
    backgroundColor: surface.card,
  },
  share: { flex: 1 },
  figure: { flexDirection: 'row', alignItems: 'center' },
  count: { flex: 1, fontSize: 22 },
});
