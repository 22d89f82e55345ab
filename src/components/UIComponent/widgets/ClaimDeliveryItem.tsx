/*
 * Draws a bordered card over a background picture: the number and note at the top with an optional
 * button, and one or two coloured boxes at the bottom. The card's least height follows from the
 * window's width, so it keeps room for the picture's proportions, while longer content can still
 * make it taller. The theme's accent colours the border and the picture, whereas each box brings
 * its own colours in its `DeliveryDisplay`.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { DeliveryDisplay } from '@/common/delivery';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import type { LineCardIconAction } from '../cards/cardProps';
import { Icon, IconButton, radius, space, surface, Text, touchTarget } from '../foundation';

const FALLBACK_ACCENT = '#DAEBFF';
/**
 * Width divided by height.
 */
const PICTURE_RATIO = 2.82;
/**
 * Read once, when the module loads, so these text colours don't follow `useTheme` as the accent
 * does.
 */
const { text } = SystemTheme.m_claim_content;

export interface ClaimDeliveryItemProps {
  deliveryNum?: string;
  note?: Maybe<string>;
  statusInfo: DeliveryDisplay;
  /**
   * Drawn only when its title has text; the status box is drawn regardless.
   */
  datetimeInfo?: DeliveryDisplay;
  /** The delete button. */
  action?: LineCardIconAction;
}

/** One consignment of a document's paper receipts. */
export function ClaimDeliveryItem({ deliveryNum, note, statusInfo, datetimeInfo, action }: ClaimDeliveryItemProps) {
  // `||` rather than `??`, so that an empty colour also gets the fallback.
  const accent = useTheme().action.positive.secondary || FALLBACK_ACCENT;
  // The subtraction has to match the card's `marginHorizontal`, which takes `space.lg` on both
  // sides. With margins of 16, a window 390 wide would leave 358, and 358 / 2.82 gives a least
  // height of about 127. The hook renders the card anew when the window's size changes.
  const minHeight = (useWindowDimensions().width - 2 * space.lg) / PICTURE_RATIO;
  // The picture comes first so that the rest is painted over it. The button depends on
  // `action.onPress`, not on `action` alone, so an action without a handler shows nothing.
  return (
    <View style={[styles.card, { minHeight, borderColor: accent }]}>
      <Icon name="DeliveryBackground" color={accent} style={styles.picture} />
      <View style={styles.top}>
        <View style={[styles.square, { backgroundColor: text.tint }]} />
        <View style={styles.filling}>
          <Text size="heading" weight="medium" color={text.primary} numberOfLines={1} ellipsizeMode="middle">
            {deliveryNum}
          </Text>
          <Text size="caption" color={text.secondary} numberOfLines={2}>
            {note}
          </Text>
        </View>
        {action?.onPress && (
          <IconButton
            name={action.iconUrl}
            label={action.label ?? t('button.delete')}
            onPress={action.onPress}
            testID={action.testID}
          />
        )}
      </View>
      <View style={styles.boxes}>
        <InfoBox {...statusInfo} />
        {datetimeInfo?.title ? <InfoBox {...datetimeInfo} /> : null}
      </View>
    </View>
  );
}

/**
 * Title and value each keep to one line and shrink their font to fit, since two boxes may have to
 * share the row.
 */
function InfoBox({ title, value, theme }: DeliveryDisplay) {
  return (
    <View style={[styles.box, { backgroundColor: theme.background }]}>
      <View style={[styles.dot, { backgroundColor: theme.secondary }]} />
      <View style={styles.shrinking}>
        <Text size="tiny" color={theme.secondary} numberOfLines={1} adjustsFontSizeToFit>
          {title}
        </Text>
        <Text size="caption" weight="medium" color={theme.primary} numberOfLines={1} adjustsFontSizeToFit>
          {value}
        </Text>
      </View>
    </View>
  );
}

/**
 * `overflow: 'hidden'` clips the picture to the rounded corners. Its `auto` width and height leave
 * its size to the insets of `absoluteFill`, so that it covers the card.
 */
const styles = StyleSheet.create({
  card: {
    justifyContent: 'space-between',
    gap: space.sm,
    marginHorizontal: space.lg,
    marginVertical: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
  picture: { ...StyleSheet.absoluteFill, width: 'auto', height: 'auto' },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: space.sm },
  square: { width: space.sm, height: space.sm, marginTop: space.sm },
  filling: { flex: 1 },
  shrinking: { flexShrink: 1 },
  boxes: { flexDirection: 'row', gap: space.sm, marginLeft: space.lg },
  box: {
    minWidth: '30%',
    minHeight: touchTarget,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderColor: surface.card,
    borderRadius: radius.sm,
  },
  dot: { width: 6, height: 6 },
});
