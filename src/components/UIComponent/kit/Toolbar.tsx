/*
 * Lays out its children in a bordered bar whose bottom padding adapts to the device's safe area.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CappedText, hairline, space, surface } from '../foundation';

/** The bar beneath a list, with what can be done to its selection. */
export function Toolbar({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  // The inset replaces the default padding when it is larger and is not added to it. The caller's
  // `style` comes last and can override both.
  const { bottom } = useSafeAreaInsets();
  return (
    <CappedText>
      <View role="toolbar" style={[styles.bar, { paddingBottom: Math.max(bottom, space.sm) }, style]}>
        {children}
      </View>
    </CappedText>
  );
}

const styles = StyleSheet.create({
  bar: {
    paddingHorizontal: space.lg,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
    backgroundColor: surface.card,
  },
});
