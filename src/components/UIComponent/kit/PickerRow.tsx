import { StyleSheet, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { Icon, ink, space, Text, Touchable } from '../foundation';
import { Checkbox } from './Checkbox';
import { CellStyles } from './styles';

interface PickerRowProps {
  title: string;
  /** A longer title is cut at its end. */
  titleLines?: number;
  description?: string;
  /** The description follows the title on its line, instead of standing under it. */
  inline?: boolean;
  selected: boolean;
  /** A box that is always there, or a check mark on the chosen row only. */
  mark: 'box' | 'check';
  /** Greyed: the value can be neither chosen nor given up. */
  locked?: boolean;
  /** Takes no press for the moment, and looks the same. */
  disabled?: boolean;
  testID?: string;
  onPress: () => void;
}

/** One value of a list to choose from. */
export function PickerRow({
  title,
  titleLines,
  description,
  inline,
  selected,
  mark,
  locked,
  disabled,
  ...control
}: PickerRowProps) {
  const detail = !!description && (
    <Text size="caption" color={locked ? ink.faint : ink.soft}>
      {inline ? `  ${description}` : description}
    </Text>
  );
  return (
    <Touchable
      {...control}
      disabled={locked || disabled}
      role="checkbox"
      aria-checked={selected}
      style={[CellStyles.Container, styles.row]}
    >
      <View style={styles.texts}>
        <Text numberOfLines={titleLines} color={locked ? ink.faint : ink.strong}>
          {title}
          {inline && detail}
        </Text>
        {!inline && detail}
      </View>
      {mark === 'box' ? (
        <Checkbox checked={selected} color={locked ? SystemTheme.m_claim_content_invalid.tint : undefined} />
      ) : (
        selected && <Icon name="PickerSelected" size={18} />
      )}
      <View style={CellStyles.SeperateBottom} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: space.md, paddingHorizontal: space.lg, paddingVertical: space.md },
  texts: { flex: 1, gap: space.xxs },
});
