/*
 * Draws one check-in of a trip as a card: its time and the way it was recorded in the first row,
 * its place in the second. It keeps no state, and the caller decides by passing onDelete whether
 * the card offers deletion.
 */
import { StyleSheet, View } from 'react-native';
import type { CheckInPoint } from '@contract/travel';
import { formatDatetimeLocal } from '@/common/dates';
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ink, radius, space, Text } from '@/components/UIComponent/foundation';
import { findText, t } from '@/i18n';
import { useTheme } from '@/store';

/**
 * Without onDelete, extraActions is undefined and there is no delete action. The source's label is
 * looked up by its code, so 'SUPPLEMENT' needs a text under CheckInMap.detail.point_source. An
 * empty place_name falls back to the address.
 */
export function PointCard({ point, onDelete }: { point: CheckInPoint; onDelete?: () => unknown }) {
  const { theme, action } = useTheme();
  return (
    <ClaimLineContainer
      {...getClaimLineDefaultContontainProps()}
      testID="trip_record_point"
      extraActions={onDelete && [{ name: t('button.delete'), theme: action.negative, onPress: onDelete }]}
    >
      <View style={styles.body}>
        <View style={styles.row}>
          <Text numberOfLines={2} weight="bold" style={styles.filling}>
            {formatDatetimeLocal(point.business_time)}
          </Text>
          <Text numberOfLines={1} color={theme.primary}>
            {findText(`CheckInMap.detail.point_source.${point.point_source}`)}
          </Text>
        </View>
        <View style={styles.row}>
          <View style={[styles.dot, { backgroundColor: theme.primary }]} />
          <View style={styles.filling}>
            <Text size="caption" color={ink.soft}>
              {t('CheckInMap.detail.business_location')}
            </Text>
            <Text numberOfLines={3}>{point.place_name || point.address}</Text>
          </View>
        </View>
      </View>
    </ClaimLineContainer>
  );
}

/**
 * The filling style takes the width left beside the label or the dot, so long text wraps within
 * the row.
 */
const styles = StyleSheet.create({
  body: { gap: space.sm, padding: space.md },
  row: { flexDirection: 'row', gap: space.sm },
  filling: { flex: 1 },
  dot: { width: 8, height: 8, marginTop: space.xs, borderRadius: radius.round },
});
