/** The body of a booking's card. Departure stands on the left, arrival on the right. */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ItineraryBooking } from '@contract/api/home';
import { getNumberFormat, joinWords } from '@/common/format';
import { asText } from '@/common/json';
import {
  CappedText,
  ink,
  radius,
  readable,
  space,
  surface,
  Text,
  type TextProps,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { readRideTimes, type BookingKind } from './readItinerary';

type ContentProps = { item: ItineraryBooking };

/**
 * Line and Ends put their own `numberOfLines={1}` before the spread look, so the two lines set
 * here and in `small` win over that default.
 */
const large: TextProps = { size: 'title', weight: 'bold', numberOfLines: 2 };
const small: TextProps = { size: 'caption', color: ink.soft, numberOfLines: 2 };
/**
 * Sets the parts side by side with nothing between them, so a caller that wants a space passes
 * one, as the hotel's room and meal do.
 */
const joined = (...parts: unknown[]) => parts.map(asText).join('');

/**
 * The length of the flight is handed over in seconds and shown between the two times; it is not
 * worked out from departure and arrival. Airport and terminal are run together into one small text
 * for each end.
 */
function FlightCardContent({ item }: ContentProps) {
  return (
    <>
      <ItineraryStartEndTime item={item} seconds={item.flight_duration_seconds} />
      <Ends from={item.dep_city_name} to={item.arr_city_name} />
      <Ends {...small} from={joined(item.dep_airport, item.dep_term)} to={joined(item.arr_airport, item.arr_term)} />
    </>
  );
}

/**
 * The seat is a Line, so a booking without one loses the whole row. Its `numberOfLines` comes
 * after `small` and so cuts the seat to one line where the stations may take two.
 */
function TrainCardContent({ item }: ContentProps) {
  return (
    <>
      <ItineraryStartEndTime item={item} seconds={item.travel_duration_seconds} />
      <Ends from={item.dep_city_name} to={item.arr_city_name} />
      <Ends {...small} from={item.dep_station_name} to={item.arr_station_name} />
      <Line {...small} numberOfLines={1} text={item.seat_no} />
    </>
  );
}

/**
 * A taxi's two places go on lines of their own, each with a prefix, rather than left and right.
 * The distance is tested with `Boolean` because a mileage of 0 would otherwise come out of `&&` as
 * the number 0, which React Native refuses to draw outside a Text.
 */
function TaxiCardContent({ item }: ContentProps) {
  return (
    <>
      <ItineraryStartEndTime item={item} seconds={item.taxi_duration_seconds} />
      <Line text={joinWords(t('itinerary.prefix.startLocation'), item.dep_city_name, ' ', item.location_from)} />
      <Line text={joinWords(t('itinerary.prefix.endLocation'), item.arr_city_name, ' ', item.location_to)} />
      {Boolean(item.mileage) && (
        <Line text={joinWords(t('itinerary.prefix.distance'), `${getNumberFormat(item.mileage)}km`)} />
      )}
    </>
  );
}

/**
 * Missing nights or rooms count as 0 in the pill, while the row that holds the pill needs both
 * dates and is left out if either is absent. The meal is shown only along with a room type.
 */
function HotelCardContent({ item }: ContentProps) {
  const stay = joinWords(item.nights ?? 0, t('itinerary.suffix.nights'), item.rooms ?? 0, t('itinerary.suffix.rooms'));
  return (
    <>
      <Line {...large} text={item.hotel_name} />
      <Line text={item.city_name} />
      <Line {...small} text={item.hotel_address} />
      {Boolean(item.room_type) && <Line {...small} text={joined(item.room_type, ' ', item.meal_type)} />}
      {Boolean(item.check_in_date && item.check_out_date) && (
        <View style={[styles.row, styles.stay, wrapsWhenLarge()]}>
          <Line text={item.check_in_date} />
          <View style={styles.rule} />
          <Line {...small} align="center" text={stay} style={[styles.pill, styles.stayPill]} />
          <View style={styles.rule} />
          <Line text={item.check_out_date} />
        </View>
      )}
    </>
  );
}

function MealCardContent({ item }: ContentProps) {
  return (
    <>
      <Line {...large} text={item.merchant_name} />
      <Line text={item.city_name} />
      <Line {...small} text={item.merchant_address} />
    </>
  );
}

/**
 * Typed as a full Record, so a new BookingKind does not compile until it has a content here.
 */
export const CARD_CONTENTS: Record<BookingKind, ComponentType<ContentProps>> = {
  flight: FlightCardContent,
  train: TrainCardContent,
  taxi: TaxiCardContent,
  hotel: HotelCardContent,
  meal: MealCardContent,
};

/**
 * Each opacity doubles as the React key of its dot, so the values must differ from one another.
 */
const DOT_OPACITIES = [0.3, 0.6, 1];

/**
 * Draws the start, then a dotted way with the duration in its middle, then the end. An empty `end`
 * from readRideTimes drops everything after the start, the duration included, since a way with no
 * arrival has nothing to lead to.
 */
function ItineraryStartEndTime({ item, seconds }: ContentProps & { seconds: unknown }) {
  const { primary, secondary } = useTheme().theme;
  // With 90,000 seconds, readRideTimes gives 1 day and a duration of 25 hours, so the pill shows
  // 25 hours and a small "+1" follows the arrival. A ride shorter than 24 hours has 0 days and
  // gets no such mark, even if it passes midnight.
  const { start, end, duration, days } = readRideTimes(item, seconds);
  // The same elements serve both sides of the pill. The right side reverses a copy, because
  // `reverse` works in place and would turn the left side round as well. The dots therefore grow
  // stronger towards the pill: 0.3, 0.6, 1, then 1, 0.6, 0.3.
  const dots = DOT_OPACITIES.map((opacity) => (
    <View key={opacity} style={[styles.dot, { opacity, backgroundColor: primary }]} />
  ));
  return (
    <CappedText>
      <View style={styles.row}>
        <Line size="display" weight="bold" text={start} />
        {end !== '' && (
          <>
            <View style={styles.way}>
              <View style={styles.dots}>{dots}</View>
              <Text
                size="caption"
                align="center"
                color={readable(primary, secondary)}
                style={[styles.pill, { borderColor: primary, backgroundColor: secondary }]}
              >
                {duration}
              </Text>
              <View style={styles.dots}>{[...dots].reverse()}</View>
            </View>
            <Line size="display" weight="bold" text={end} />
            {days > 0 && <Line size="caption" color={ink.warning} text={`+${days}`} />}
          </>
        )}
      </View>
    </CappedText>
  );
}

/**
 * Draws nothing at all when the text is empty, so that no blank row or extra gap is left in the
 * card. A caller's look is spread last and may replace the single line.
 */
function Line({ text, ...look }: TextProps & { text: unknown }) {
  return asText(text) ? (
    <Text numberOfLines={1} {...look}>
      {asText(text)}
    </Text>
  ) : null;
}

/**
 * Both halves are drawn even when one text is empty, which keeps the arrival on the right when the
 * departure is unknown. The `style` after the spread replaces any that a caller passes.
 */
function Ends({ from, to, ...look }: TextProps & { from: unknown; to: unknown }) {
  return (
    <View style={styles.ends}>
      <Text numberOfLines={1} {...look} style={styles.half}>
        {asText(from)}
      </Text>
      <Text numberOfLines={1} {...look} align="right" style={styles.half}>
        {asText(to)}
      </Text>
    </View>
  );
}

/**
 * `pill` has a border width but no colour: the ride's duration adds the theme's colours in place,
 * and the hotel's stay takes `stayPill`. The hotel's `rule` lines share whatever width the dates
 * and the pill leave.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  stay: { marginTop: space.xs },
  way: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3 },
  /** They give way before the duration has to break. */
  dots: { flexShrink: 1, flexDirection: 'row', gap: 3, overflow: 'hidden' },
  dot: { width: 3, height: 3, borderRadius: radius.round },
  pill: { maxWidth: '100%', paddingHorizontal: space.sm, borderWidth: 1, borderRadius: radius.lg, overflow: 'hidden' },
  stayPill: { flexShrink: 1, borderColor: surface.border },
  rule: { flex: 1, height: 1, backgroundColor: surface.border },
  ends: { flexDirection: 'row', gap: space.md },
  half: { flex: 1 },
});
