/*
 * Frames its children in a bordered card that acts as a link and leaves the press to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, Touchable } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';

interface BorderedContainerCellProps {
  children: ReactNode;
  testID?: string;
  onPress: () => unknown;
}

/** The card of a serial that can only be looked at. */
export function BorderedContainerCell({ children, ...control }: BorderedContainerCellProps) {
  // The caller's props are spread first, so the role, opacity and style given here have the last
  // word.
  return (
    <Touchable {...control} role="link" pressedOpacity={0.8} style={[CellStyles.ContentBorder, styles.spacing]}>
      <View style={CellStyles.BorderContainer}>{children}</View>
    </Touchable>
  );
}

const styles = StyleSheet.create({ spacing: { marginVertical: space.xs } });
