/*
 * Shows one trip as a scrolling list of its check-ins, with the route map as the header and the
 * remark, if there is one, as the footer. The trip comes from one load keyed by trip_id, and each
 * answer raises a counter that remounts the map. Nothing edits the loaded trip in place: a
 * deletion, or a return with RefreshTripFlag set, relies on load.reload, and list and map follow
 * from the new answer. With read_only set, neither delete handlers nor the add button are handed
 * out.
 */
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { CheckInPoint, TripRecordItem } from '@contract/travel';
import { fixedColumn } from '@/components/columns/fixedColumn';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { space, surface } from '@/components/UIComponent/foundation';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { deleteOneTripPoint, getTripDetail } from '@/services/api/trips';
import { useLoad } from '@/services/loading/useLoad';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useHandBack, useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { askAndDelete } from '../deletion';
import { routePage } from '../map/hostedPages';
import { DistanceBadge, MapView } from '../map/MapView';
import { PointCard } from './PointCard';

/**
 * Without an id no request is made and the answer is undefined, so the rendering below has to cope
 * with a missing trip.
 */
const loadTrip = async (id: number | undefined) => (id === undefined ? undefined : getTripDetail(id));

function RouteMap({ trip }: { trip: TripRecordItem | undefined }) {
  const webRoot = useAppSelector((state) => state.baseDataReducer.base_url);
  // routePage builds new objects at each call. Keeping the result until the root or the trip
  // changes means that a mere re-render hands the web view the same source and script.
  const page = useMemo(() => routePage(webRoot, trip), [webRoot, trip]);
  return (
    <View style={styles.map}>
      <MapView {...page} testID="trip_record_route" />
      <DistanceBadge distance={`${trip?.reference_distance_km ?? 0}km`} />
    </View>
  );
}

/** One trip: its route, and its check-ins, which can be deleted and added to until a document has used it. */
export function TripDetailScreen({ params: { trip_id, read_only } }: ScreenProps<'TripRecordDetail'>) {
  const navigator = useNavigator();
  // The page reads its trip once, so each answer gets a page of its own.
  const [answers, setAnswers] = useState(0);
  const load = useLoad({ query: trip_id, load: loadTrip, onLoaded: () => setAnswers((count) => count + 1) });
  useHandBack<'TripRecordDetail'>(({ RefreshTripFlag }) => RefreshTripFlag && load.reload());
  useReloadWhenUnsure(load.reload);

  // A point may name the trip it belongs to, and that one wins; the screen's own trip_id fills in
  // when it is undefined. Without a point id or an owner there is nothing to address the request
  // to, so the card gets undefined in place of a handler.
  function deletionOf({ id, trip_id: owner = trip_id }: CheckInPoint) {
    if (read_only || id === undefined || owner === undefined) return undefined;
    return () => askAndDelete(navigator, () => deleteOneTripPoint(owner, id), load.reload);
  }

  const addPoint = {
    title: t('CheckInMap.detail.point_source.SUPPLEMENT'),
    testID: 'trip_record_manual_check_in',
    onPress: () => navigator.push('ManualCheckIn', { trip_id }),
  };

  return (
    <ScreenFrame style={styles.screen}>
      <Loaded load={load}>
        {(trip) => (
          <>
            <FlatList
              data={trip?.points}
              keyExtractor={(point, index) => point.point_code ?? String(index)}
              renderItem={({ item }) => <PointCard point={item} onDelete={deletionOf(item)} />}
              ListHeaderComponent={<RouteMap key={answers} trip={trip} />}
              ListFooterComponent={
                trip?.remark ? (
                  <ClaimViewOnlyInfoCell
                    column={fixedColumn('remarks', 'textarea', 'CheckInMap.remark')}
                    value={trip.remark}
                  />
                ) : null
              }
            />
            {!read_only && <ClaimActionButton actions={[addPoint]} />}
          </>
        )}
      </Loaded>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: surface.card },
  map: { height: 200, marginBottom: space.sm, overflow: 'hidden' },
});
