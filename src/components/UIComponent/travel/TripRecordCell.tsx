/*
 * Shows a trip as a timeline of two stops, with the document number above on request and the
 * distance below. Both stops are built as elements first and passed to `Timeline` as custom
 * content, while the theme's primary colour ties the dots to the document number.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { TripRecordItem } from '@contract/travel';
import { formatDatetimeLocal } from '@/common/dates';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { hairline, ink, space, surface, Text } from '../foundation';
import { Timeline } from '../kit/Timeline';

/**
 * Label and time are joined with nothing between them, so any separator has to come from the
 * translated label. A missing place leaves an empty text.
 */
function Stop({ label, time, place }: { label: string; time: Maybe<number>; place: Maybe<string> }) {
  return (
    <View style={styles.stop}>
      <Text numberOfLines={2} color={ink.soft}>
        {label + formatDatetimeLocal(time)}
      </Text>
      <Text numberOfLines={2}>{place ?? ''}</Text>
    </View>
  );
}

/** The body of a trip's card. */
export function TripRecordCell({ trip, showDocumentNum }: { trip: TripRecordItem; showDocumentNum?: boolean }) {
  const { primary } = useTheme().theme;
  const start = <Stop label={t('CheckInMap.start_time')} time={trip.start_time} place={trip.start_place_name} />;
  const end = <Stop label={t('CheckInMap.end_time')} time={trip.end_time} place={trip.end_place_name} />;
  // The document number needs both the flag and a non-empty value. The end stop turns its line off
  // because no stop follows it. A distance of 3.2 reads `3.2km` after its label, and a missing one
  // `0km`.
  return (
    <View style={styles.card}>
      {showDocumentNum && trip.document_num ? (
        <Text numberOfLines={1} color={primary}>
          {t('CheckInMap.document_num') + trip.document_num}
        </Text>
      ) : null}
      <Timeline
        dotColor={primary}
        dotSize={10}
        items={[
          { key: 'start', customContent: start },
          { key: 'end', customContent: end, showLine: false },
        ]}
      />
      <Text numberOfLines={1} color={ink.normal} style={styles.distance}>
        {`${t('CheckInMap.reference_distance_meter')}${trip.reference_distance_km ?? 0}km`}
      </Text>
    </View>
  );
}

/**
 * Grow and shrink are spelled out because `flex: 1` would also set the basis to zero, and the card
 * would no longer start from its content's height.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, flexShrink: 1, padding: space.md, gap: space.xs },
  stop: { paddingBottom: space.sm },
  distance: { paddingTop: space.sm, borderTopWidth: hairline, borderTopColor: surface.line },
});
