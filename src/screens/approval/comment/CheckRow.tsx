/*
 * Draws a mark and a title as one tappable row that serves as a checkbox or a radio button. It
 * keeps no state: the caller passes `checked` and changes it in `onPress`, so a tap alone doesn't
 * move the mark.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Icon, ink, space, Text, Touchable, touchTarget, type TextProps } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';

interface CheckRowProps {
  title: string;
  checked: boolean;
  role?: 'checkbox' | 'radio';
  size?: TextProps['size'];
  /** Of the title while checked. */
  checkedColor?: string;
  /**
   * Reaches the Touchable through the rest props, as `onPress` does, so it identifies the whole
   * row.
   */
  testID?: string;
  style?: StyleProp<ViewStyle>;
  onPress: () => unknown;
}

/** A round mark with its text; all of it takes the tap. */
export function CheckRow({ title, checked, role = 'checkbox', size, checkedColor, style, ...control }: CheckRowProps) {
  const { primary } = useTheme().action.positive;
  return (
    <Touchable {...control} role={role} aria-checked={checked} style={[styles.row, style]}>
      <Icon name={checked ? 'ItemSelected' : 'ItemDeselected'} size={18} color={checked ? primary : undefined} />
      <Text size={size} color={checked ? checkedColor : ink.soft} style={styles.title}>
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flexShrink: 1 },
});
