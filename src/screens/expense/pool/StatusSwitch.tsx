/*
 * Draws the title that names the list on show, and the menu for choosing another. Neither part
 * keeps state: the caller passes in status, total and openness, and learns of presses through
 * callbacks.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { ExpenseListStatus, LIST_NAMES } from './pool';

/**
 * The lookup is by status, so a new status needs an entry in `LIST_NAMES` and a text under
 * `Expense.`.
 */
const titleOf = (status: ExpenseListStatus) => t(`Expense.${LIST_NAMES[status]}`);

interface SwitchProps {
  status: ExpenseListStatus;
  total: number;
  open: boolean;
  onPress: () => void;
}

/** The header's title, which opens the choice of the list. */
export function ExpenseStatusSwitch({ status, total, open, onPress }: SwitchProps) {
  const { tint } = useTheme().navigation;
  // A total of 12 adds " (12)" to the title. The pending list never shows its count, and a total
  // of 0 adds nothing.
  const count = status !== ExpenseListStatus.Pending && total > 0 ? ` (${total})` : '';
  return (
    <Touchable aria-expanded={open} testID="NavigationSwitchControl" onPress={onPress} style={styles.switch}>
      <Text size="heading" weight="bold" color={tint}>
        {titleOf(status) + count}
      </Text>
      <Icon name="ArrowExpand" size={16} color={tint} />
    </Touchable>
  );
}

/**
 * A pick calls `onPick` alone, so closing the menu afterwards is left to the caller. The area
 * beneath the rows fills the remaining height, and pressing it calls `onClose`.
 */
export function StatusMenu({ onPick, onClose }: { onPick: (status: ExpenseListStatus) => void; onClose: () => void }) {
  return (
    <>
      <View role="menu" style={styles.menu}>
        {Object.values(ExpenseListStatus).map((status) => (
          <Touchable key={status} role="menuitem" testID={status} onPress={() => onPick(status)} style={styles.row}>
            <Text size="title" align="center">
              {titleOf(status)}
            </Text>
          </Touchable>
        ))}
      </View>
      <Pressable role="button" accessibilityLabel={t('button.cancel')} onPress={onClose} style={styles.beneath} />
    </>
  );
}

const styles = StyleSheet.create({
  switch: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  menu: { backgroundColor: surface.card },
  row: { minHeight: 48, justifyContent: 'center', borderBottomWidth: 1, borderBottomColor: surface.line },
  beneath: { flex: 1, backgroundColor: surface.scrim },
});
