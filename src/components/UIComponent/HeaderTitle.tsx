import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { NARROW_WINDOW, space, touchTarget } from './foundation';
import { HeaderText } from './HeaderText';

/** What a header's button takes when it is an icon. */
export const ICON_BUTTON = touchTarget + space.xs;

/** Stays between the buttons at the ends of the header, which would draw a long title over them. */
export function HeaderTitle({ side = ICON_BUTTON, children }: { side?: number; children: ReactNode }) {
  const { width } = useWindowDimensions();
  return (
    <View style={{ maxWidth: width - 2 * side }}>
      {typeof children === 'string' ? (
        <HeaderText role="heading" aria-level={1} style={[styles.title, width < NARROW_WINDOW && styles.narrow]}>
          {children}
        </HeaderText>
      ) : (
        children
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  narrow: { fontSize: 15 },
});
