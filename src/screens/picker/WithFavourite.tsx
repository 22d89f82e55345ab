import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { IconButton, space } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';

interface WithFavouriteProps {
  /** The star carries it with "_frequent". */
  id: string | number;
  marked: boolean;
  disabled?: boolean;
  onPress: () => unknown;
  children: ReactNode;
}

/** Puts the favourite star before a row. */
export function WithFavourite({ id, marked, children, ...control }: WithFavouriteProps) {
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

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  // The star's touch area reaches over the row's own margin.
  star: { marginLeft: space.xxs, marginRight: -space.lg, zIndex: 1 },
  fill: { flex: 1 },
});
