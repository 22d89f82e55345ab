/*
 * Shows the route with its final point on a map page of its own, over the check-in screen, and
 * lets the user confirm the end, go to the trips or back out. It is mounted while the recorder
 * holds a routePreview, so closing means clearing that. The page's messages pass through the
 * locator, which keeps the distance and tells whether the page is ready or has failed.
 */
import { useMemo, useState } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { Button, radius, space, surface } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { formatTripDistance } from '../map/locations';
import { DistanceBadge, MapFailure, MapSpinner, MapView } from '../map/MapView';
import { buildRoutePreviewPage } from '../map/routePreviewPage';
import type { RoutePreview, TripRecorder } from './TripRecorder';

interface RoutePreviewDialogProps {
  recorder: TripRecorder;
  preview: RoutePreview;
  webRoot: string;
  /**
   * Metres, from the locator. The preview page's own summary replaces it once that page is ready.
   */
  tripDistance: number | undefined;
  submitting: boolean;
}

/** The whole route, to be looked at before the trip is ended. */
export function RoutePreviewDialog({ recorder, preview, webRoot, tripDistance, submitting }: RoutePreviewDialogProps) {
  // Each endTrip makes a new preview object, so the page is rebuilt for a new end point but not
  // when only the distance or submitting changes.
  const page = useMemo(() => buildRoutePreviewPage(webRoot, preview.trackPoints), [webRoot, preview]);
  // Undefined while the page is at work, {} once it is ready, and with a failure text when it
  // could not draw. Messages that settle nothing leave the known outcome in place. Confirming
  // depends on submitting alone, so a route that can't be drawn doesn't keep a trip from being
  // ended.
  const [outcome, setOutcome] = useState<{ failure?: string }>();
  return (
    <Modal transparent statusBarTranslucent animationType="fade" onRequestClose={recorder.closeRoutePreview}>
      <View style={styles.backdrop}>
        {/* An iPhone has no back key. */}
        <Pressable
          role="button"
          accessibilityLabel={t('button.cancel')}
          onPress={recorder.closeRoutePreview}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.panel}>
          <View style={styles.map}>
            <MapView
              source={page}
              testID="trip_record_route_preview"
              onMessage={({ nativeEvent: { data } }) =>
                setOutcome((known) => recorder.locator.handleRoutePreviewMessage(data) ?? known)
              }
            />
            {!outcome && <MapSpinner />}
            {outcome?.failure ? (
              <MapFailure text={outcome.failure} />
            ) : (
              <DistanceBadge distance={formatTripDistance(tripDistance)} />
            )}
          </View>
          <View style={styles.buttons}>
            <Button title={t('button.confirm')} disabled={submitting} onPress={recorder.confirmEndTrip} />
            <Button title={t('CheckInMap.viewTrip')} look="secondary" onPress={recorder.viewTrips} />
          </View>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', padding: space.xl, backgroundColor: 'rgba(0, 0, 0, 0.32)' },
  panel: { overflow: 'hidden', borderRadius: radius.lg, backgroundColor: surface.card },
  map: { height: 286 },
  buttons: { gap: space.xs, padding: space.lg },
});
