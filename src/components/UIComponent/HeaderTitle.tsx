import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { space, touchTarget } from './foundation';
import { TitleText } from './HeaderText';

/** What a header's button takes when it is an icon. */
export const ICON_BUTTON = touchTarget + space.xs;

/** Stays clear of the buttons at the ends of the header, which would draw a long title over them. */
export function HeaderTitle({ side = ICON_BUTTON, children }: { side?: number; children: ReactNode }) {
  const { width } = useWindowDimensions();
  return (
    <View style={{ maxWidth: width - 2 * (side + space.lg) }}>
      {typeof children === 'string' ? (
        <TitleText role="heading" aria-level={1}>
          {children}
        </TitleText>
      ) : (
        children
      )}
    </View>
  );
}
