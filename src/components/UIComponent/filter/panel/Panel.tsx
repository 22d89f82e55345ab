/*
 * Draws the drop-down in which the open filter condition is edited. A condition with a truthy
 * `extra_flag` brings up the advanced conditions as one list; any other is edited alone, a date
 * with its two fields above the option list. No edit is kept here: presses and typed text go
 * straight to `panel`, and the new state comes back through the props.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { ClaimActionButton } from '../../BottomActionBar';
import { space } from '../../foundation';
import { DateItem } from '../conditions/DateItem';
import type { FilterItem } from '../conditions/FilterItem';
import { DropDown } from '../DropDown';
import { DateFields } from '../fields';
import { FilterOptionList } from '../FilterOptionList';
import { AdvancedList, type PanelActions } from './AdvancedList';

interface PanelProps extends PanelActions {
  open: FilterItem;
  advanced: readonly FilterItem[];
}

/** The editor of the open condition, over "Reset" and "Done". */
export function Panel({ open, advanced, ...actions }: PanelProps) {
  const { panel } = actions;
  // Serves both Done and a press beneath the drop-down, so the two ways out can't come to differ.
  const confirm = () => panel.confirm();
  return (
    <DropDown onPressBeneath={confirm}>
      {open.extra_flag ? (
        <AdvancedList conditions={advanced} {...actions} />
      ) : (
        <OneCondition item={open} {...actions} />
      )}
      <PanelButtons onReset={() => panel.resetOpen()} onDone={confirm} />
    </DropDown>
  );
}

/**
 * Takes nothing but the two callbacks, so it can stand under an editor that has no `panel`.
 */
export function PanelButtons({ onReset, onDone }: { onReset: () => void; onDone: () => void }) {
  return (
    <ClaimActionButton
      actions={[
        {
          title: t('button.reset'),
          iconInfo: { source: 'FilterReset' },
          look: 'secondary',
          testID: 'FILTER_reset',
          onPress: onReset,
        },
        {
          title: t('button.done'),
          iconInfo: { source: 'FilterConfirm' },
          testID: 'FILTER_done',
          onPress: onDone,
        },
      ]}
    />
  );
}

/**
 * Typed text has two ways out. With an `amount`, `typeAmount` gets the bound too, "min" where
 * `minFlag` is set and "max" otherwise; without one, the text goes to `typeText`.
 */
function OneCondition({ item, panel, onPressContent }: PanelActions & { item: FilterItem }) {
  const code = item.application_column_name;
  return (
    <>
      {item instanceof DateItem && (
        <View style={styles.dates}>
          <DateFields item={item} onPress={(isStart) => onPressContent?.(item, isStart)} />
        </View>
      )}
      <FilterOptionList
        item={item}
        onPressOption={(value) => panel.pressOption(value)}
        onChangeText={(text, amount) =>
          amount ? panel.typeAmount(code, amount.minFlag ? 'min' : 'max', text) : panel.typeText(code, text)
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  dates: { paddingHorizontal: space.lg, paddingTop: space.md, paddingBottom: space.xs },
});
