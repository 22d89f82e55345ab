import { useState, type ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/services/host/useKeyboardHeight';

/** The page ends where the keyboard begins, so that its input stays in sight. */
export function PageArea({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const [measured, setMeasured] = useState(0);
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    Math.abs(layout.height - measured) > 1 && setMeasured(layout.height);
  // Android's keyboard is measured from its navigation bar on, and an iPhone's from the end of the window.
  const covered = Platform.OS === 'ios' ? keyboardHeight - bottom : keyboardHeight;
  const height = Math.max(0, measured - covered);
  return (
    <View style={[styles.fill, { marginBottom: bottom }, style]} onLayout={measure}>
      <View style={keyboardHeight > 0 ? { height } : styles.fill}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
