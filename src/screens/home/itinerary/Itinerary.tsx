/*
 * Draws the days of an itinerary along a timeline, each with its date and its booking cards. It
 * starts with a short selection of the days, and a footer switches between that and the full list.
 * Nothing is drawn if the company has not enabled trips or if there are no days.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ItineraryDay } from '@contract/api/home';
import { formatTravelDate } from '@/common/dates';
import { isYes } from '@/common/json';
import { ink, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { Timeline } from '@/components/UIComponent/kit/Timeline';
import { t } from '@/i18n';
import { useAppSelector, useTheme } from '@/store';
import { ItineraryCard } from './ItineraryCard';
import { bookingsOf, dayLabel, shortSelection } from './readItinerary';

export function Itinerary({ days }: { days: readonly ItineraryDay[] }) {
  const { primary } = useTheme().theme;
  const enabled = useAppSelector((state) => isYes(state.baseDataReducer.profile.company_interface?.enable_my_trips));
  const [showAll, setShowAll] = useState(false);
  // The return stands after the hooks, which must run in the same order on each render.
  if (!enabled || days.length === 0) return null;

  const selection = shortSelection(days);
  // Without hidden days there is no footer. It compares the selection and not the drawn days, so
  // it remains after expanding and can collapse the list again.
  const footer = selection.length < days.length && (
    <Touchable aria-expanded={showAll} onPress={() => setShowAll(!showAll)} style={styles.footer}>
      <Text color={primary}>{t('itinerary.btn.viewAll')}</Text>
    </Touchable>
  );
  return (
    <Timeline
      items={(showAll ? days : selection).map((day, key) => ({ key, customContent: <Day day={day} /> }))}
      footerView={footer}
      dotColor={primary}
      lineColor={surface.border}
      style={styles.line}
    />
  );
}

/**
 * The bookings are derived from the day on each render and have no id of their own here, so their
 * position is the key.
 */
function Day({ day }: { day: ItineraryDay }) {
  return (
    <View style={styles.day}>
      <View style={styles.heading}>
        <Text weight="bold">{formatTravelDate(day.date)}</Text>
        <Text color={ink.soft}>{dayLabel(day.date)}</Text>
      </View>
      {bookingsOf(day).map((booking, index) => (
        <ItineraryCard key={index} {...booking} />
      ))}
    </View>
  );
}

/**
 * The footer holds a single line of text, so a minimum height keeps it easy to press.
 */
const styles = StyleSheet.create({
  line: { marginHorizontal: space.lg, marginTop: space.xs, marginBottom: space.md },
  day: { gap: space.sm, paddingBottom: space.lg },
  heading: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.sm },
  footer: { minHeight: touchTarget },
});
