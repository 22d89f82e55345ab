/*
 * Shows a bar with a spinner and the lock message at the bottom of the screen for as long as the
 * claim is locked. Both values are read from the screen through useScreenValue, and nothing is
 * drawn once the lock is gone.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hairline, space, Spinner, surface, Text } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';
import { isLocked } from '../facts/rights';
import { useScreenValue } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';

/** The server's word on a document that it is still working on. */
export function LockNotice({ screen }: ScreenPartProps) {
  const locked = useScreenValue(screen, isLocked);
  const message = useScreenValue(screen, ({ state }) => state.lockMessage);
  const { action } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!locked) return null;
  return (
    <View role="status" style={[styles.notice, { paddingBottom: space.xl + bottom }]}>
      <Spinner size="small" color={action.positive.primary} />
      <Text weight="bold" numberOfLines={3} style={styles.message}>
        {message}
      </Text>
    </View>
  );
}

/**
 * The notice lies over the content instead of pushing it up. A long message shrinks beside the
 * spinner and wraps, up to three lines.
 */
const styles = StyleSheet.create({
  notice: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.md,
    padding: space.xl,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
    backgroundColor: surface.card,
  },
  message: { flexShrink: 1 },
});
