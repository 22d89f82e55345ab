import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hairline, space, surface } from '@/components/UIComponent/foundation';

/** The foot of a list: what its selection comes to, beside the button that takes it. */
export function SummaryBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.bar, { paddingBottom: Math.max(bottom, space.md) }]}>{children}</View>;
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingTop: space.md,
    paddingHorizontal: space.lg,
    borderTopWidth: hairline,
    borderTopColor: surface.border,
    backgroundColor: surface.card,
  },
});
