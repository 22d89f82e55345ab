import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { CellSeparator, RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { ColumnLineActionCell } from '@/components/UIComponent/cells/ColumnLineActionCell';
import { space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { isLineChangable } from '../facts/rights';
import type { LinePartProps } from '../screen/types';

interface Caption {
  title: string;
  titleColor?: string;
  required?: boolean;
}

/** A card under its caption. */
export function FilledSlot({
  title,
  titleColor = Colors.DarkGray,
  required,
  children,
}: Caption & { children: ReactNode }) {
  return (
    <View style={styles.slot}>
      <Text color={titleColor} style={styles.caption}>
        {title}
        {required && <RequiredMark />}
      </Text>
      {children}
      <CellSeparator />
    </View>
  );
}

interface EmptySlotProps extends Caption, LinePartProps {
  testID?: string;
  onPick: () => unknown;
}

/** Invites to pick the card's record. On a line that can't be changed there is nothing to show. */
export function EmptySlot({ screen, titleColor = Colors.DarkGray, onPick, ...row }: EmptySlotProps) {
  if (!isLineChangable(screen)) return null;
  return (
    <ColumnLineActionCell
      {...row}
      titleColor={titleColor}
      description={t('button.tapToPick')}
      disabled={false}
      onPressItem={onPick}
    />
  );
}

const styles = StyleSheet.create({
  slot: { paddingVertical: space.sm },
  caption: { paddingHorizontal: space.lg, paddingVertical: space.xs },
});
