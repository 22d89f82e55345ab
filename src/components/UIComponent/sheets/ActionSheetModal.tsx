/*
 * Shows options as icon tiles in a bottom sheet with a cancel row. Whether it is open is up to the
 * owner: a tile asks `onClose` first and then runs its action, while the cancel row and a
 * dismissal ask `onClose` alone.
 */
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { showFailureOf } from '@/services/failures';
import { useTheme } from '@/store';
import { Icon, ink, radius, space, surface, Text, Touchable } from '../foundation';
import { CancelRow } from './CancelRow';
import { Sheet } from './Sheet';

export interface ModalOption {
  name: string;
  icon?: IconName;
  testID?: string;
  /**
   * The return value goes to `showFailureOf`, so an async action should return its promise for a
   * failure to get there.
   */
  onPress?: () => unknown;
}

interface ActionSheetModalProps {
  open: boolean;
  options: readonly ModalOption[];
  onClose: () => void;
}

/** A sheet of action tiles. */
export function ActionSheetModal({ open, options, onClose }: ActionSheetModalProps) {
  const { theme } = useTheme();
  const choose = (option: ModalOption) => {
    // Closing comes first because an action may open the next sheet through the same provider;
    // closing afterwards would shut that one again.
    onClose();
    showFailureOf(option.onPress?.());
  };
  return (
    <Sheet open={open} onClose={onClose} style={styles.panel}>
      <View style={styles.tiles}>
        {options.map((option, index) => (
          <Touchable key={index} testID={option.testID} onPress={() => choose(option)} style={styles.tile}>
            <View style={styles.square}>
              <Icon name={option.icon ?? 'BottomActionDefault'} size={24} color={theme.primary} />
            </View>
            <Text size="caption" weight="medium" align="center" color={ink.soft}>
              {option.name}
            </Text>
          </Touchable>
        ))}
      </View>
      <CancelRow onPress={onClose} />
    </Sheet>
  );
}

/**
 * At a quarter of the width each, four tiles fill a row and a fifth wraps to the next.
 */
const styles = StyleSheet.create({
  panel: { backgroundColor: surface.page },
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: space.lg,
    paddingVertical: space.xl,
    paddingHorizontal: space.sm,
  },
  tile: { width: '25%', alignItems: 'center', gap: space.sm, paddingHorizontal: space.xs },
  square: {
    width: 48,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: surface.card,
  },
});
