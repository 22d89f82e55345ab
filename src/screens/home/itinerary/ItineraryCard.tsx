/*
 * Draws one booking as a card: a tag for its kind, its name, its status if there is a text for it,
 * and contents particular to the kind. The kind selects the icon, the translated label and the
 * content component, so a new kind needs an entry for each of them. The layout also depends on the
 * text size, which moves the name from the header to the body.
 */
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { asText } from '@/common/json';
import { Icon, ink, isTextLarge, radius, readable, space, surface, Text } from '@/components/UIComponent/foundation';
import { findText, t } from '@/i18n';
import { useTheme } from '@/store';
import { CARD_CONTENTS } from './cardContents';
import { bookingTitle, type Booking, type BookingKind } from './readItinerary';

/**
 * Typed as a full record, so a kind without an icon does not compile.
 */
const ICONS: Record<BookingKind, IconName> = {
  flight: 'IconFlight',
  train: 'IconTrain',
  hotel: 'IconHotel',
  meal: 'IconMeal',
  taxi: 'IconTaxi',
};

export function ItineraryCard(booking: Booking) {
  const { type, item } = booking;
  const { primary, secondary } = useTheme().theme;
  // The status becomes part of the text key, so CODE looks up itinerary.orderStatus.status_CODE.
  // When no text is found the tag is left out, instead of showing a raw code.
  const status = findText(`itinerary.orderStatus.status_${asText(item.order_status)}`);
  // The capital letter matters: JSX would take a lower case name for a built-in element.
  const Content = CARD_CONTENTS[type];
  const name = bookingTitle(booking);
  // A booking without a name gives false, which React draws as nothing.
  const title = name !== '' && (
    <Text numberOfLines={1} weight="medium" color={primary}>
      {name}
    </Text>
  );
  // The name is drawn in exactly one of two places. Large text would leave it too little room
  // between the tag and the status, so it goes to the body. Its wrapper stays in the header even
  // when empty, because its flex pushes the status to the right edge.
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <View style={[styles.tag, { backgroundColor: primary }]}>
          <Icon name={ICONS[type]} size={14} color={ink.inverse} />
          <Text size="caption" weight="medium" color={ink.inverse}>
            {t(`itinerary.type.${type}`)}
          </Text>
        </View>
        <View style={styles.title}>{!isTextLarge() && title}</View>
        {status !== undefined && (
          <Text
            size="caption"
            color={readable(primary, secondary)}
            style={[styles.status, { backgroundColor: secondary }]}
          >
            {status}
          </Text>
        )}
      </View>
      <View style={styles.body}>
        {isTextLarge() && title}
        <Content item={item} />
      </View>
    </View>
  );
}

/**
 * The tag is rounded on the right only, as it starts at the card's left edge. The status hides its
 * overflow so that its background keeps to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: space.md, gap: space.sm, borderRadius: radius.lg, backgroundColor: surface.card },
  header: { flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingRight: space.md },
  tag: {
    minHeight: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
    borderTopRightRadius: radius.round,
    borderBottomRightRadius: radius.round,
  },
  title: { flex: 1 },
  status: { paddingHorizontal: space.sm, paddingVertical: space.xxs, borderRadius: radius.lg, overflow: 'hidden' },
  body: { gap: space.xxs, paddingHorizontal: space.md },
});
