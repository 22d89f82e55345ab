/*
 * Lays out the closed filter bar as up to two rows, the search field with its buttons above and
 * the chips below. It keeps no state: the groups decide which rows exist, and each press leaves
 * through onPress with its condition. The settings button is drawn once, in the search row if
 * there is one and otherwise beside the chips.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, surface, touchTarget } from '../../foundation';
import type { FilterItem } from '../conditions/FilterItem';
import { ConditionButton, FilterHeaderBar } from '../FilterHeaderBar';
import type { ConditionGroups } from './readConditions';

interface FilterRowsProps {
  groups: ConditionGroups;
  settingsButton: ReactNode;
  searchField: ReactNode;
  /**
   * Both flags are gathered into look and passed unchanged to the search row's buttons and the
   * chip bar.
   */
  viewOnlyFlag?: boolean;
  previewFlag?: boolean;
  /**
   * The chip bar reports an index, which is looked up in base first; an index without a condition
   * calls nothing.
   */
  onPress: (condition: FilterItem) => void;
}

/** The search row and the chip row. The settings button leads whichever comes first. */
export function FilterRows({
  groups: { search, base },
  settingsButton,
  searchField,
  onPress,
  ...look
}: FilterRowsProps) {
  const hasSearchRow = search.length > 0;
  // With both groups empty the settings button is not drawn either.
  if (!hasSearchRow && base.length === 0) return null;
  // Conditions without extra_flag get no button here, as the single searchField node stands for
  // them.
  const buttons = search.filter((item) => item.extra_flag);
  return (
    <View style={styles.rows}>
      {hasSearchRow && (
        <View style={[styles.row, styles.searchRow]}>
          {settingsButton}
          <View style={[styles.rest, !settingsButton && styles.leading, buttons.length === 0 && styles.trailing]}>
            {searchField}
          </View>
          {buttons.map((item) => (
            <ConditionButton
              key={item.application_column_name}
              {...look}
              item={item}
              testID={`FILTER_${item.application_column_name}`}
              onPress={() => onPress(item)}
            />
          ))}
        </View>
      )}
      {base.length > 0 && (
        <View style={styles.row}>
          {!hasSearchRow && settingsButton}
          <View style={styles.rest}>
            <FilterHeaderBar
              {...look}
              items={base}
              hideBottomLine
              onPress={(index) => base[index] && onPress(base[index])}
            />
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { backgroundColor: surface.card, borderBottomWidth: 1, borderBottomColor: surface.line },
  row: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center' },
  searchRow: { paddingTop: space.xs, paddingRight: space.xs },
  rest: { flex: 1 },
  leading: { marginLeft: space.lg },
  trailing: { marginRight: space.md },
});
