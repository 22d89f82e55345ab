/*
 * Draws the trip's state, the round check-in button and the bar with the current place. The three
 * components keep no state of their own: they read the states of the recorder and the locator, and
 * pass presses to the callbacks they are given. Which parts show, and which can be pressed,
 * follows from those two states alone.
 */
import { StyleSheet, View } from 'react-native';
import { formatTime } from '@/common/dates';
import {
  CappedText,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { LoadingRow, RetryButton } from '@/components/UIComponent/Loaded';
import { t, translations } from '@/i18n';
import { useTheme } from '@/store';
import type { LocatorState } from './Locator';
import type { RecorderState } from './TripRecorder';

/**
 * Loading and failure return early, so isRunning and trackPoints are read only for a trip that has
 * been loaded. The theme hook stands before these returns because React needs the same hooks on
 * every render.
 */
export function TripState({ trip, onRetry }: { trip: RecorderState; onRetry: () => unknown }) {
  const { primary } = useTheme().theme;
  if (trip.status === 'loading') return <LoadingRow />;
  if (trip.status === 'failed') {
    return (
      <View>
        <Text color={ink.soft} align="center">
          {t('List.failed')}
        </Text>
        <RetryButton onPress={onRetry} />
      </View>
    );
  }
  // The number of track points stands for the number of check-ins, and shows only while a trip is
  // running.
  return (
    <Text size="title" weight="medium" align="center" style={styles.state}>
      {t(trip.isRunning ? 'CheckInMap.tripRunningPrefix' : 'CheckInMap.noTrip')}
      {trip.isRunning && (
        <Text size="title" weight="medium" color={primary}>
          {translations.formatString(t('CheckInMap.tripCheckInCount'), trip.trackPoints.length)}
        </Text>
      )}
    </Text>
  );
}

/**
 * One button for two steps: without a running trip it reads as starting one and checking in,
 * otherwise as checking in. Both call the same onPress, so the caller has to tell them apart.
 */
export function RoundButton({
  trip,
  map,
  onPress,
}: {
  trip: RecorderState;
  map: LocatorState;
  onPress: () => unknown;
}) {
  const { primary } = useTheme().theme;
  // A check-in needs a loaded trip, a position that is not being sought again, and a known range
  // distance. The distance is compared with null because 0 is a valid one and must not dim the
  // button.
  const isDimmed = trip.status !== 'ready' || !map.currentLocation || map.locating || map.rangeDistance === null;
  // While submitting, the button takes no second press but keeps its full colour. The time shown
  // is that of the last render, so it moves on only when the component is drawn again.
  return (
    <Touchable
      testID="trip_record_check_in"
      disabled={isDimmed || trip.submitting}
      onPress={onPress}
      style={[styles.round, { borderColor: primary }, isDimmed && styles.dimmed]}
    >
      <CappedText>
        <Text size="heading" weight="bold" align="center">
          {t(trip.isRunning ? 'CheckInMap.checkIn' : 'CheckInMap.startTrip')}
        </Text>
        {!trip.isRunning && (
          <Text weight="medium" align="center">
            {t('CheckInMap.andCheckIn')}
          </Text>
        )}
        <Text size="title" color={ink.soft}>
          {formatTime()}
        </Text>
      </CappedText>
    </Touchable>
  );
}

/**
 * Shows the place and offers to locate again. Until the map is ready it is an empty bar of the
 * same minimum height, so what lies below does not jump later.
 */
export function LocationBar({ map, onRelocate }: { map: LocatorState; onRelocate: () => unknown }) {
  const { primary } = useTheme().theme;
  const { mapReady, currentLocation, locating } = map;
  // Positions come from the map, which says by itself why there is none yet.
  if (!mapReady) return <View style={styles.locationBar} />;
  // There are three cases: a named place, a position whose name is still missing or empty, and no
  // position at all. A long address is cut in the middle, which keeps both its ends readable.
  // Locating again is blocked while it is already under way.
  return (
    <View style={styles.locationBar}>
      <Icon name="Locate" size={18} />
      <Text numberOfLines={1} ellipsizeMode="middle" color={ink.normal} style={styles.address}>
        {currentLocation ? currentLocation.place_name || t('CheckInMap.waitAddress') : t('CheckInMap.noLocation')}
      </Text>
      <Touchable disabled={locating} onPress={onRelocate} style={styles.link}>
        <Text color={primary}>{t(locating ? 'HUD.Loading' : 'CheckInMap.relocate')}</Text>
      </Touchable>
    </View>
  );
}

/**
 * Equal width and height with the round radius make the button a circle. The bar and its link keep
 * at least the height of a touch target.
 */
const styles = StyleSheet.create({
  state: { paddingVertical: space.sm },
  round: {
    width: 160,
    height: 160,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    borderWidth: 10,
    borderRadius: radius.round,
    backgroundColor: surface.card,
  },
  dimmed: { opacity: 0.4 },
  locationBar: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  address: { flex: 1 },
  link: { minHeight: touchTarget, justifyContent: 'center' },
});
