/*
 * Lets the user enter a check-in by hand: a place picked on a hosted map page, a time not in the
 * future and a remark. The picker passes each place up to the screen, which keeps all three values
 * until Save. Saving asks for confirmation, posts the check-in and hands back to the trip's detail
 * screen with a flag to refresh. The remark is kept twice, in state for drawing and in a ref for
 * reading at once, since text is taken over only when its field loses focus.
 */
import { useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { CheckInRequest } from '@contract/travel';
import { formatDatetimeLocal } from '@/common/dates';
import { isPresent } from '@/common/json';
import { fixedColumn } from '@/components/columns/fixedColumn';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { TextAreaColumnCell } from '@/components/UIComponent/cells/TextAreaColumnCell';
import { hairline, surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { WebView } from '@/components/UIComponent/web/WebView';
import { t } from '@/i18n';
import { tripRecord } from '@/services/api/trips';
import { endEditing } from '@/services/endEditing';
import { showFailureOf } from '@/services/failures';
import { mayLocate, showLocationBlockedAlert } from '@/services/host/location';
import { useLoad } from '@/services/loading/useLoad';
import { useEntryGuard, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending/send';
import { showToast } from '@/services/toast';
import { useAppSelector } from '@/store';
import { placePage, readPickedPlace, type PickedPlace } from '../map/hostedPages';

/**
 * Without a trip_id the check-in begins a new trip: undefined gives 'START', while 7 gives
 * 'NORMAL' with trip_id 7. The fields of place are spread in as they are, so an empty place adds
 * none.
 */
function manualCheckIn(trip_id: number | undefined, place: PickedPlace, time: number, remark: string): CheckInRequest {
  return {
    point: {
      point_source: 'SUPPLEMENT',
      business_time: time,
      coordinate_system: 'GCJ02',
      ...place,
      source_client: 'APP',
      remark,
    },
    flag: trip_id === undefined ? 'START' : 'NORMAL',
    trip_id,
  };
}

/** The page is shown once the permission has been asked for. Without it, places can still be searched. */
function PlacePicker({ onPick }: { onPick: (place: PickedPlace) => void }) {
  const webRoot = useAppSelector((state) => state.baseDataReducer.base_url);
  const page = useMemo(() => placePage(webRoot), [webRoot]);
  const permission = useLoad({
    load: mayLocate,
    // A grant ends the expression at once; only a refusal goes on to the alert.
    onLoaded: (isGranted) => isGranted || showFailureOf(showLocationBlockedAlert()),
  });
  // 'ready' means that the question has been answered, not that the answer was yes, so a refusal
  // still mounts the page.
  if (permission.status !== 'ready') return null;
  return (
    <View style={styles.page}>
      <WebView
        {...page}
        bounces={false}
        geolocationEnabled
        originWhitelist={['http://*', 'https://*']}
        testID="trip_record_place_picker"
        onMessage={({ nativeEvent }) => {
          // Messages that hold no place give nothing here, and the place picked earlier stays. A
          // new one replaces it whole, so no field of the old place is left over.
          const place = readPickedPlace(webRoot, nativeEvent);
          if (place) onPick(place);
        }}
      />
    </View>
  );
}

/** Adds a check-in that was forgotten on the way. */
export function ManualCheckInScreen({ params: { trip_id } }: ScreenProps<'ManualCheckIn'>) {
  const { showCalendarWithOptions } = useCalendarSheet();
  const [place, setPlace] = useState<PickedPlace>({});
  // Date.now is passed, not called, so the clock is read once, on the first drawing, and the time
  // doesn't move while the form is open.
  const [time, setTime] = useState(Date.now);
  const [remark, setRemark] = useState('');
  // Save ends the typing, and can't wait for the next drawing to learn what was typed.
  const latestRemark = useRef(remark);
  const { navigator, disabled, finish } = useEntryGuard(() => {
    // Must come before the check: ending the edit lets the field's onBlur put its text into the
    // ref. Without it a remark still being typed would count as empty.
    endEditing();
    // A remark or a named place counts as something entered; a changed time alone does not.
    return latestRemark.current !== '' || isPresent(place.place_name);
  });

  function pickTime() {
    endEditing();
    showCalendarWithOptions({ type: 'datetime', selected: time, max: Date.now(), required: 'Y' }, (picked) => {
      // Null means nothing was picked, so the time stays as it was.
      if (picked === null) return;
      // Checks the pick again besides the max given to the sheet. At 10:00 a pick of 10:30 brings
      // the toast and leaves the old time; one equal to the present moment passes.
      if (picked > Date.now()) showToast(t('CheckInMap.manualCheckIn.futureTime'));
      else setTime(picked);
    });
  }

  async function save() {
    endEditing();
    const ask = { title: t('CheckInMap.manualCheckIn.confirmTitle'), destructive: true };
    // Place and time are those of the drawing in which Save was pressed. The remark must come from
    // the ref, as the state set by the blur reaches only the next drawing.
    const request = () => tripRecord(manualCheckIn(trip_id, place, time, latestRemark.current));
    const { done } = await send(navigator, { ask, busy: false, request });
    // Only a check-in that was done leaves the screen; otherwise the form stays with what was
    // entered.
    if (done) navigator.handBack('TripRecordDetail', { RefreshTripFlag: true });
  }

  return (
    <ScreenFrame style={styles.screen}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <ClaimViewOnlyInfoCell
          column={fixedColumn('place_name', 'text', 'CheckInMap.manualCheckIn.location')}
          value={place.place_name}
        />
        <PlacePicker onPick={setPlace} />
        <ColumnItemPickerCell
          column={fixedColumn('business_time', 'datetime', 'CheckInMap.manualCheckIn.time')}
          value={formatDatetimeLocal(time)}
          onPressItem={pickTime}
        />
        <TextAreaColumnCell
          column={fixedColumn('remarks', 'textarea', 'CheckInMap.remark')}
          value={remark}
          onBlur={(_name, text) => setRemark((latestRemark.current = text))}
        />
      </ScrollView>
      <ClaimActionButton
        actions={[
          {
            title: t('button.save'),
            testID: 'trip_record_manual_check_in_save',
            disable: disabled,
            onPress: () => finish(save),
          },
        ]}
      />
    </ScreenFrame>
  );
}

/**
 * The map page needs a height of its own, because inside a ScrollView there is no remaining height
 * for it to fill.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: surface.card },
  page: { height: 220, borderBottomWidth: hairline, borderBottomColor: surface.line },
});
