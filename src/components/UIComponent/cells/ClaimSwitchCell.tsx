/*
 * Shows a title beside a platform switch. The switch is controlled: a flip calls
 * `onSwitchValueChange`, and the new position lasts only if the owner passes the new value back.
 */
import { StyleSheet, Switch, View } from 'react-native';
import { Colors } from '@/common/theme';
import { useTheme } from '@/store';
import { ink, space, Text, useTestId } from '../foundation';
import { CellStyles } from '../kit/styles';

export interface ClaimSwitchCellProps {
  title: string;
  value: boolean;
  onSwitchValueChange: (newValue: boolean) => void;
  testID?: string;
}

/** A yes/no option of the document that is no configured column. */
export function ClaimSwitchCell({ title, value, onSwitchValueChange, testID }: ClaimSwitchCellProps) {
  const { primary } = useTheme().theme;
  // `browserThumb` is typed as a plain `object`, so the compiler accepts a prop that React
  // Native's switch does not declare. It is defined further down, which works because it is read
  // on render, after the module has loaded.
  return (
    <View style={[CellStyles.Container, styles.row]}>
      <Text weight="bold" color={value ? Colors.DarkGray : ink.muted} style={styles.title}>
        {title}
      </Text>
      <Switch
        accessibilityLabel={title}
        {...useTestId(testID)}
        value={value}
        onValueChange={onSwitchValueChange}
        trackColor={{ true: primary, false: Colors.DefaultGray }}
        thumbColor={ink.inverse}
        {...browserThumb}
      />
    </View>
  );
}

/** The browser's switch has a second thumb colour, for when it is on. */
const browserThumb: object = { activeThumbColor: ink.inverse };

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.WhiteSmoke,
  },
  title: { flex: 1 },
});
