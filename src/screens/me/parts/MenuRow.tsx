import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { Icon, ink, space, surface, Text, Touchable, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';

interface MenuRowProps {
  title?: string;
  icon?: IconName;
  value?: string;
  testID?: string;
  /** A row that can be pressed has an arrow. */
  onPress?: () => unknown;
  /** In place of the value. */
  children?: ReactNode;
}

export function MenuRow({ title, icon, value, testID, onPress, children }: MenuRowProps) {
  const Frame = onPress ? Touchable : View;
  return (
    <Frame {...(onPress && { onPress, testID })} style={[styles.row, !!children && wrapsWhenLarge()]}>
      {icon && <Icon name={icon} size={24} />}
      <Text size="title" style={styles.title}>
        {title}
      </Text>
      {children ?? (
        <Text
          color={ink.normal}
          align="right"
          testID={testID && `${testID}_value`}
          style={[styles.value, !!value && styles.filled]}
        >
          {value}
        </Text>
      )}
      {onPress && <Icon name="ArrowRightGray" size={16} />}
      <View style={CellStyles.SeperateBottom} />
    </Frame>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    backgroundColor: surface.card,
  },
  title: { flexShrink: 1 },
  value: { flex: 1 },
  filled: { minWidth: 48 },
});
