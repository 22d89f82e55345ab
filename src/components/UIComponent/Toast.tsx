/*
 * Shows the toast store's current text centred over the area of its parent and fades it in. The
 * text arrives through a subscription, an empty one draws nothing, and a tap on the remark calls
 * `toast.hide`.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { AccessibilityInfo, Animated, Pressable, StyleSheet } from 'react-native';
import { toast } from '@/services/toast';
import { ink, radius, space, Text } from './foundation';

function FadingRemark({ text }: { text: string }) {
  const [opacity] = useState(() => new Animated.Value(0));
  // Runs again when the text changes. The same component stays mounted then, with its opacity
  // where it was, so a text that replaces a fully shown one is announced but does not fade in
  // again.
  useEffect(() => {
    AccessibilityInfo.announceForAccessibility(text);
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver: true }).start();
  }, [opacity, text]);
  return (
    <Animated.View style={[styles.layer, { opacity }]}>
      <Pressable role="alert" onPress={toast.hide} style={styles.remark}>
        <Text color={ink.inverse} align="center">
          {text}
        </Text>
      </Pressable>
    </Animated.View>
  );
}

/** Draws what `showToast` is given. It stands once, above everything. */
export function Toast() {
  const text = useSyncExternalStore(toast.subscribe, toast.text);
  return text ? <FadingRemark text={text} /> : null;
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: space.xxl,
    pointerEvents: 'box-none',
  },
  remark: {
    paddingVertical: space.md,
    paddingHorizontal: space.lg,
    borderRadius: radius.md,
    backgroundColor: ink.strong,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.3)',
  },
});
