/*
 * Draws the advanced conditions as a scrolling list. A selection is a row to press, which asks the
 * owner for a picker through onPressContent; texts and amounts are typed in place, and dates open
 * from their fields. Nothing is stored here: rows show what the condition items hold, and edits go
 * to the panel state, so a new value appears once the parent passes fresh conditions.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { hairline, Icon, IconButton, ink, space, surface, Text, Touchable, touchTarget } from '../../foundation';
import { AmountItem } from '../conditions/AmountItem';
import { isInverted, isUnreadable } from '../conditions/bounds';
import { DateItem } from '../conditions/DateItem';
import type { FilterItem } from '../conditions/FilterItem';
import { SearchTextItem } from '../conditions/SearchTextItem';
import { SelectionItem } from '../conditions/SelectionItem';
import { DateFields, FilterInput, RangeRow } from '../fields';
import type { FilterPanelState } from './FilterPanelState';
import { useKeyboardFollowing } from './useKeyboardFollowing';

export interface PanelActions {
  panel: FilterPanelState;
  /**
   * For dates isStart tells which end of the range was pressed; selections leave it out.
   */
  onPressContent?: (condition: FilterItem, isStart?: boolean) => void;
}

/** The conditions behind the "filter" button, a row each. */
export function AdvancedList({ conditions, ...actions }: PanelActions & { conditions: readonly FilterItem[] }) {
  // The scroll props, the bottom padding and the focus handler come from one hook and belong
  // together: the first two go to this ScrollView, the last to each input in it.
  const { listProps, bottomInset, onInputFocus } = useKeyboardFollowing();
  return (
    <ScrollView
      {...listProps}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode="none"
      contentContainerStyle={{ paddingBottom: bottomInset }}
    >
      {conditions.map((item) =>
        item instanceof SelectionItem ? (
          <SelectionRow key={item.application_column_name} item={item} {...actions} />
        ) : (
          <View key={item.application_column_name} style={[styles.row, styles.fieldRow]}>
            <Text weight="medium">{item.title}</Text>
            <Fields item={item} onFocus={onInputFocus} {...actions} />
          </View>
        ),
      )}
    </ScrollView>
  );
}

function SelectionRow({ item, panel, onPressContent }: PanelActions & { item: SelectionItem }) {
  const code = item.application_column_name;
  // An empty text covers both an inactive condition and an active one without a name to show;
  // either way the muted hint appears instead.
  const text = item.isActive() ? item.force_display || item.value_display() : '';
  // The clear button is a sibling laid over the pressable row, not a child of it, so pressing it
  // clears the value without opening the picker. The value text gets a margin of the button's
  // width to stay out from under it.
  return (
    <View style={styles.row}>
      <Touchable onPress={() => onPressContent?.(item)} testID={`FILTER_${code}`} style={styles.selection}>
        <Text weight="medium" style={styles.title}>
          {item.title}
        </Text>
        <Text
          numberOfLines={3}
          align="right"
          color={text ? ink.normal : ink.muted}
          style={[styles.value, item.isActive() && styles.besideRemove]}
        >
          {text || t('button.tapToPick')}
        </Text>
        <Icon name="ArrowRightGray" size={ARROW} />
      </Touchable>
      {item.isActive() && (
        <IconButton
          name="ActionRemove"
          label={t('button.clear')}
          onPress={() => panel.removeSelection(code)}
          testID={`FILTER_${code}_clear`}
          style={styles.remove}
        />
      )}
    </View>
  );
}

function Fields({ item, panel, onPressContent, onFocus }: PanelActions & { item: FilterItem; onFocus: () => void }) {
  const code = item.application_column_name;
  if (item instanceof DateItem)
    return <DateFields item={item} onPress={(isStart) => onPressContent?.(item, isStart)} />;
  // typeText stores each keystroke without telling the owner, who hears of it on confirm.
  if (item instanceof SearchTextItem) {
    return (
      <FilterInput
        value={item.search_text}
        placeholder={item.column_info?.hint || t('Placeholder.enterNamed', { name: item.title })}
        onChangeText={(text) => panel.typeText(code, text)}
        onFocus={onFocus}
        testID={`FILTER_${code}`}
      />
    );
  }
  // A condition of another kind shows its title with no field below.
  if (!(item instanceof AmountItem)) return null;
  // Called as a plain function, not rendered as a component: a component type created anew on each
  // render would remount the input and lose its focus. An inverted range marks both fields, an
  // unreadable bound only its own. With ?? a bound of 0 still shows as "0".
  const input = (bound: 'min' | 'max') => (
    <FilterInput
      value={String(item[bound] ?? '')}
      half
      placeholder={t(`Placeholder.${bound}Amount`)}
      invalid={isInverted(item) || isUnreadable(item[bound])}
      onChangeText={(text) => panel.typeAmount(code, bound, text)}
      onFocus={onFocus}
      testID={`FILTER_${code}_${bound}`}
    />
  );
  return <RangeRow from={input('min')} to={input('max')} />;
}

/**
 * Also the right offset of the clear button, which puts it just left of the arrow. It has to be
 * declared before styles, which reads it on load.
 */
const ARROW = 18;

const styles = StyleSheet.create({
  row: { marginHorizontal: space.lg, borderBottomWidth: hairline, borderBottomColor: surface.line },
  fieldRow: { paddingVertical: space.md, gap: space.sm },
  selection: { flexDirection: 'row', alignItems: 'center', paddingVertical: space.lg },
  title: { maxWidth: '55%', marginRight: space.md },
  value: { flex: 1 },
  besideRemove: { marginRight: touchTarget },
  remove: { position: 'absolute', top: 0, bottom: 0, right: ARROW },
});
