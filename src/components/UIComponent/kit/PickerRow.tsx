import { StyleSheet, View } from 'react-native';
import { Icon, ink, space, Text, Touchable } from '../foundation';
import { Checkbox } from './Checkbox';
import { CellStyles } from './styles';

interface PickerRowProps {
  title: string;
  description?: string;
  /** The description follows the title on its line, instead of standing under it. */
  inline?: boolean;
  selected: boolean;
  /** A box that is always there, or a check mark on the chosen row only. */
  mark: 'box' | 'check';
  testID?: string;
  onPress: () => void;
}

/** One value of a list to choose from. */
export function PickerRow({ title, description, inline, selected, mark, ...control }: PickerRowProps) {
  const detail = !!description && (
    <Text size="caption" color={ink.soft}>
      {inline ? `  ${description}` : description}
    </Text>
  );
  return (
    <Touchable {...control} role="checkbox" aria-checked={selected} style={[CellStyles.Container, styles.row]}>
      <View style={styles.texts}>
        <Text>
          {title}
          {inline && detail}
        </Text>
        {!inline && detail}
      </View>
      {mark === 'box' ? <Checkbox checked={selected} /> : selected && <Icon name="PickerSelected" size={18} />}
      <View style={CellStyles.SeperateBottom} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: space.md, paddingHorizontal: space.lg, paddingVertical: space.md },
  texts: { flex: 1, gap: space.xxs },
});
