/*
 * Holds the layout pieces that pickers share: the page frame, the message for an empty list and
 * the favourite star beside a row. They keep no state and only arrange what the caller passes.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Colors } from '@/common/theme';
import { IconButton, space, surface } from '@/components/UIComponent/foundation';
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
  // The message gets a fixed share of the window, 480 of a height of 800, instead of depending on
  // the height of the list around it.
  const height = useWindowDimensions().height * 0.6;
  return (
    <View style={{ height }}>
      <NoDataBackgroundView description={text} />
    </View>
  );
}

interface WithFavouriteProps {
  /** The star carries it with "_frequent". */
  id: string | number;
  /**
   * Whether the city or other entry is a favourite, independent of whether the row itself is
   * selected.
   */
  marked: boolean;
  disabled?: boolean;
  onPress: () => unknown;
  children: ReactNode;
}

/** Puts the favourite star before a row. */
export function WithFavourite({ id, marked, children, ...control }: WithFavouriteProps) {
  // `control` carries `disabled` and `onPress` to the star alone; the row inside `children`
  // handles its own presses.
  return (
    <View style={styles.row}>
      <IconButton
        {...control}
        role="switch"
        aria-checked={marked}
        name={marked ? 'FrequentUse' : 'SetFrequentUse'}
        size={16}
        color={Colors.RuleResultWarning}
        label={t('CityPicker.Personal')}
        testID={`${id}_frequent`}
        style={styles.star}
      />
      <View style={styles.fill}>{children}</View>
    </View>
  );
}

/**
 * `zIndex` keeps the star above the row, which comes later and would otherwise cover the part they
 * share.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  row: { flexDirection: 'row' },
  // The star's touch area reaches over the row's own margin.
  star: { marginLeft: space.xxs, marginRight: -space.lg, zIndex: 1 },
  fill: { flex: 1 },
});
