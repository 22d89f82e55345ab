/*
 * Draws the screen on which a trip is recorded: the map, the trip's state, the round check-in
 * button, the address bar and the actions at the bottom. One TripRecorder lives as long as the
 * screen; it and its Locator are two stores, and a change in either redraws the screen. Presses go
 * to the recorder, while messages of the map page go to the locator, which answers by running
 * script in the page attached through the ref. No fix can be taken for a check-in until that page
 * has said it is ready.
 */
import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { radius, readable, space, surface, Text } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useNavigator, useOnFocus } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { buildCheckInMapPage } from '../map/checkInMapPage';
import { MapFailure, MapSpinner, MapView } from '../map/MapView';
import { LocationBar, RoundButton, TripState } from './CheckInParts';
import { RoutePreviewDialog } from './RoutePreviewDialog';
import { TripRecorder } from './TripRecorder';

const ERROR_COLOR = readable(SystemTheme.status_identifier.failed.primary, surface.card);

function useTripRecorder() {
  const navigator = useNavigator();
  // The function form builds the recorder on the first drawing only, so later drawings keep the
  // same one, with its state and its subscribers.
  const [recorder] = useState(() => new TripRecorder(navigator));
  useEffect(() => {
    showFailureOf(recorder.load());
    // Can be handed over bare because it is an arrow field. It settles a fix still awaited with
    // undefined, so a check-in begun just before leaving ends without a post.
    return recorder.close;
  }, [recorder]);
  // A focus during the first load costs nothing: reread does nothing until the status is 'ready'.
  useOnFocus(() => showFailureOf(recorder.reread()));
  // Both getState methods must give the same object until something changes. One built afresh on
  // each call would make React redraw without end.
  const trip = useSyncExternalStore(recorder.subscribe, recorder.getState);
  const map = useSyncExternalStore(recorder.locator.subscribe, recorder.locator.getState);
  return { recorder, trip, map };
}

/** Records a trip by check-ins at the phone's position. */
export function CheckInScreen() {
  const { recorder, trip, map } = useTripRecorder();
  const { locator } = recorder;
  const webRoot = useAppSelector((state) => state.baseDataReducer.base_url);
  const page = useMemo(() => buildCheckInMapPage(webRoot), [webRoot]);

  const buttonLook = {
    fitsTitle: true,
    buttonStyle: { maxWidth: useWindowDimensions().width * 0.6 },
    textStyle: styles.action,
  };
  // Blocked while any fix is under way, also one for display only, so ending can't be pressed
  // while the address is still being looked up.
  const end: ActionButtonItem = {
    ...buttonLook,
    title: t('CheckInMap.endTripAndCheckIn'),
    testID: 'trip_record_end_trip',
    disable: !map.mapReady || map.locating || trip.submitting,
    onPress: recorder.endTrip,
  };
  const viewTrips: ActionButtonItem = {
    ...buttonLook,
    title: t('CheckInMap.viewTrip'),
    testID: 'trip_record_view_trip',
    look: 'secondary',
    onPress: recorder.viewTrips,
  };

  // Retrying raises mapReloads, and the changed key makes React drop the old MapView and mount a
  // new one. A push on load end does nothing before 'map-ready'. The round button starts a trip
  // when none runs and otherwise adds to it; the list button needs a tripCount above 0.
  return (
    <ScreenFrame>
      <View style={styles.card}>
        <View style={styles.map}>
          <MapView
            key={map.mapReloads}
            ref={locator.attach}
            source={page}
            geolocationEnabled
            testID="trip_record_map"
            onLoadEnd={() => locator.pushCheckInData()}
            onMessage={({ nativeEvent }) => locator.handleCheckInMapMessage(nativeEvent.data)}
          />
          {map.mapFailure ? (
            <MapFailure text={map.mapFailure} onRetry={recorder.retry} />
          ) : (
            !map.mapReady && <MapSpinner text={t('HUD.Loading')} />
          )}
        </View>
        <View style={styles.state}>
          {/* While there is no map, what stands in its place speaks for both. */}
          {(map.mapReady || trip.status === 'ready') && <TripState trip={trip} onRetry={recorder.retry} />}
          {map.errorText !== '' && (
            <Text role="alert" numberOfLines={2} align="center" color={ERROR_COLOR}>
              {map.errorText}
            </Text>
          )}
        </View>
        <View style={styles.controls}>
          <RoundButton trip={trip} map={map} onPress={trip.isRunning ? recorder.checkIn : recorder.startTrip} />
          <LocationBar map={map} onRelocate={() => locator.relocate(true)} />
        </View>
      </View>
      <ClaimActionButton actions={[...(trip.isRunning ? [end] : []), ...(trip.tripCount > 0 ? [viewTrips] : [])]} />
      {trip.routePreview && (
        <RoutePreviewDialog
          {...{ recorder, webRoot }}
          preview={trip.routePreview}
          tripDistance={map.tripDistance}
          submitting={trip.submitting}
        />
      )}
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, margin: space.md, overflow: 'hidden', borderRadius: radius.lg, backgroundColor: surface.card },
  // On a small phone the map gives way, so that the button and the address stay in sight.
  map: { height: 250, flexShrink: 1 },
  state: { flexGrow: 1, paddingHorizontal: space.lg, paddingBottom: space.sm },
  controls: { gap: space.lg, paddingHorizontal: space.lg, paddingBottom: space.sm },
  action: { fontSize: 15, fontWeight: '600' },
});
