/*
 * Draws the cancel button that the tile sheet and the choice sheet share; what cancelling does is
 * left to `onPress`.
 */
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ink, space, surface, Text, Touchable } from '../foundation';

/** The last row of a sheet of choices. */
export function CancelRow({ onPress }: { onPress: () => void }) {
  return (
    <Touchable onPress={onPress} pressedOpacity={0.9} testID="SHEET_cancel" style={styles.row}>
      <Text size="title" weight="medium" color={ink.soft}>
        {t('button.cancel')}
      </Text>
    </Touchable>
  );
}

/**
 * The thick top border works as a band that sets the row apart from the choices above it.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: space.sm,
    borderTopColor: surface.line,
  },
});
