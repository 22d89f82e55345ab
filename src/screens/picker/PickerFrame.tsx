/*
 * Gives picker screens a common card-coloured page, and a message to stand in an empty list.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';

export function PickerFrame({ title, children }: { title?: string | null; children: ReactNode }) {
  return (
    <ScreenFrame title={title ?? ''} style={styles.page}>
      {children}
    </ScreenFrame>
  );
}

export function NothingFound({ text = t('MSG.NoAvailableData') }: { text?: string }) {
  // The message gets a height of its own, 480 points in a window of 800, instead of depending on
  // its parent's. The hook renders it again when the window changes size.
  const height = useWindowDimensions().height * 0.6;
  return (
    <View style={{ height }}>
      <NoDataBackgroundView description={text} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
