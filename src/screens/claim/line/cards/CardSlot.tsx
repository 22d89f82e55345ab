import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import type { LineCardAction } from '@/components/UIComponent/cards/cardProps';
import { CellSeparator, RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { ColumnLineActionCell } from '@/components/UIComponent/cells/ColumnLineActionCell';
import { space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { isLineChangable } from '../facts/rights';
import type { LinePartProps, LineView } from '../screen/types';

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

/** The card's action that takes its record off the line, while the line can be changed. */
export function unlinkAction(view: LineView, testID: string, onPress: () => unknown): LineCardAction[] {
  const theme = view.store.baseDataReducer.theme.action.negative;
  return isLineChangable(view) ? [{ name: t('button.remove').toLowerCase(), theme, testID, onPress }] : [];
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
