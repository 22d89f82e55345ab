/*
 * Shows an icon beside its title as one press target, which is a plain button or, once `checked`
 * is given, a check box. The press and the test identifier go to the `Touchable` around both. The
 * title stops growing at `BAR_TEXT_SCALE`, since a bar can't grow with it.
 */
import { StyleSheet } from 'react-native';
import type { IconName } from '@/common/icons';
import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, Icon, space, Text, Touchable, touchTarget } from '../foundation';

interface BarItemProps {
  icon: IconName;
  title: string;
  /** Makes the item a check box. */
  checked?: boolean;
  testID: string;
  onPress: () => unknown;
}

/** An icon with its title in a bottom bar. */
export function BarItem({ icon, title, checked, ...control }: BarItemProps) {
  // A button has both icon and title in this colour. A check box uses it for the icon alone, and
  // only while checked.
  const color = useTheme().action.positive.primary;
  // `false` makes an unchecked box; only a missing `checked` makes a button.
  const isBox = checked !== undefined;
  return (
    <Touchable {...control} role={isBox ? 'checkbox' : 'button'} aria-checked={checked} style={styles.item}>
      <Icon name={icon} size={isBox ? 20 : 16} color={checked === false ? undefined : color} />
      <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} color={isBox ? undefined : color} style={styles.title}>
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  item: {
    minHeight: touchTarget,
    minWidth: touchTarget,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  title: { flexShrink: 1 },
});
