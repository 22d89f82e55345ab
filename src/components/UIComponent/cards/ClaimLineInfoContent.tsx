/*
 * Lays out the body of a card from top to bottom: tag, icon, title with badge or status, amount,
 * description and error. The kind of amount decides between money beside the title and a labelled
 * column below it. Parts without data are left out entirely, so that the gaps between the rest
 * stay even.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp } from '@/common/clamp';
import { SystemTheme } from '@/common/theme';
import { useTheme } from '@/store';
import type { OrderStatusProps } from '../expense/orderCard';
import { HostPicture, Icon, ink, radius, readable, space, surface, Text } from '../foundation';
import { ClaimLineAmountTypeEnum, type LineContentProps } from './cardProps';

/**
 * The stronger colour is for titles and values, the weaker one for currency, labels and notes.
 */
const { primary: PRIMARY, secondary: SECONDARY } = SystemTheme.m_claim_content.text;

/** The body of a card of a claim line, an expense, a receipt, an order or a ledger. */
export const ClaimLineInfoContent = memo(function ClaimLineInfoContent(props: LineContentProps) {
  const { title, titleColor = PRIMARY, iconUrl, iconColorTheme, groupCount = 0, orderStatus, crdAmount } = props;
  // At most one of money and column is set, since both depend on the same amountType; with any
  // other type the card shows no amount.
  const money = crdAmount.amountType === ClaimLineAmountTypeEnum.AmountCurrency ? crdAmount.amountCurrency : undefined;
  const column = crdAmount.amountType === ClaimLineAmountTypeEnum.LineColumn ? crdAmount.baseDisplay : undefined;
  // Texts are tested with a ternary, as `&&` would leave an empty string bare inside a View, where
  // React Native wants a Text. The icon is tested against undefined only, so an empty name still
  // keeps its place. A group of two or more shows its count instead of the order status: with
  // groupCount 3 the status is hidden, with 1 it appears.
  return (
    <View>
      {props.tagInfo ? <Tag text={props.tagInfo} /> : null}
      <View style={styles.main}>
        {iconUrl !== undefined && (
          <HostPicture
            name={iconUrl}
            size={22}
            color={iconColorTheme?.tintColor}
            style={[styles.icon, { backgroundColor: iconColorTheme?.backgroundColor ?? undefined }]}
          />
        )}
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            <View style={styles.heading}>
              <Text size="title" weight="medium" color={titleColor} numberOfLines={2} style={styles.shrinking}>
                {title}
              </Text>
              {groupCount > 1 ? <GroupBadge count={groupCount} /> : orderStatus && <StatusChip {...orderStatus} />}
            </View>
            {money && (
              <View style={styles.baseline}>
                <Text size="caption" color={SECONDARY} numberOfLines={1}>
                  {money.currency}
                </Text>
                <Text size="heading" weight="medium" color={PRIMARY} numberOfLines={1}>
                  {money.amount}
                </Text>
              </View>
            )}
          </View>
          {money?.extraInfo ? (
            <Text size="tiny" align="right" color={SECONDARY} style={styles.note}>
              {money.extraInfo}
            </Text>
          ) : null}
          {column && (
            <View style={styles.baseline}>
              {column.label ? (
                <Text size="caption" color={SECONDARY} numberOfLines={1}>
                  {column.label}
                </Text>
              ) : null}
              <Text color={PRIMARY} numberOfLines={1} style={styles.shrinking}>
                {column.value}
              </Text>
            </View>
          )}
          <Description {...props} />
          {props.errorMessage ? (
            <Text size="caption" color={ink.danger} numberOfLines={2}>
              {props.errorMessage}
            </Text>
          ) : null}
        </View>
      </View>
    </View>
  );
});

/**
 * Sits flush in the card's upper left corner, hence the rounding at the top left and bottom right
 * only.
 */
function Tag({ text }: { text: string }) {
  const { primary, secondary } = useTheme().theme;
  return (
    <View style={[styles.tag, { backgroundColor: secondary }]}>
      <Text size="caption" color={readable(primary, secondary)} numberOfLines={1}>
        {text}
      </Text>
    </View>
  );
}

/** The count on a little stack of cards. */
function GroupBadge({ count }: { count: number }) {
  const { primary } = useTheme().theme;
  // An empty card as large as the chip, moved right and up by 2 per step: depth 1 lies at (2, -2),
  // depth 2 at (4, -4).
  const outline = (depth: number) => (
    <View
      style={[
        styles.outline,
        { borderColor: primary, transform: [{ translateX: 2 * depth }, { translateY: -2 * depth }] },
      ]}
    />
  );
  // The farthest card is drawn first, so that the nearer ones cover it. A count of 2 shows one
  // card behind the chip; 3 and more show two.
  return (
    <View style={styles.stack}>
      {count > 2 && outline(2)}
      {outline(1)}
      <View style={[styles.chip, { backgroundColor: primary }]}>
        <Text size="tiny" weight="medium" color={ink.inverse}>
          {count}
        </Text>
      </View>
    </View>
  );
}

export function StatusChip({ statusValue, statusColor }: OrderStatusProps) {
  // Without this an empty status would still draw a small coloured box, as the chip has a minimum
  // width and padding.
  if (!statusValue) return null;
  return (
    <View style={[styles.chip, { backgroundColor: statusColor.background }]}>
      <Text size="tiny" color={readable(statusColor.primary, statusColor.background)} numberOfLines={1}>
        {statusValue}
      </Text>
    </View>
  );
}

function Description({ crdDescription, wholeDescription, countInfo = [] }: LineContentProps) {
  // Returning null matters for the spacing: an empty View would still receive the column's gap.
  if (!crdDescription && countInfo.length === 0) return null;
  // A receipt has a line for each fact; a cut between them would look like a cut in the one above.
  const lines = clamp(crdDescription?.split('\n').length ?? 0, 2, 4);
  // A description of one line may wrap onto a second, three lines get three, and six are cut at
  // four; wholeDescription lifts the limit. The text is drawn even when empty, since it fills the
  // row and so pushes the counts to the right edge. A count of 0 is shown, while an undefined one
  // leaves the icon alone. The type serves as the key, so it may occur once per card.
  return (
    <View style={styles.description}>
      <Text
        size="caption"
        color={SECONDARY}
        numberOfLines={wholeDescription ? undefined : lines}
        style={styles.filling}
      >
        {crdDescription}
      </Text>
      {countInfo.map(({ type, typeUrl, count }) => (
        <View key={type} style={styles.count}>
          <Icon name={typeUrl} size={12} />
          {count !== undefined && (
            <Text size="caption" color={SECONDARY}>
              {count}
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * The heading grows and pushes the amount to the right; once the amount wraps, flex-end keeps it
 * there. The negative margin of the note cancels the column's gap, so the note sits right under
 * the amount it belongs to. The minimum width of the chip keeps a single digit from making a thin
 * sliver.
 */
const styles = StyleSheet.create({
  main: { flexDirection: 'row', gap: space.md, padding: space.md },
  icon: { marginTop: 1, borderRadius: radius.sm },
  texts: { flex: 1, gap: space.xs },
  // The amount goes under a title that leaves it no room.
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'flex-start',
    columnGap: space.sm,
  },
  heading: { flexGrow: 1, flexShrink: 1, minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  baseline: { flexDirection: 'row', alignItems: 'baseline', gap: space.xs },
  shrinking: { flexShrink: 1 },
  filling: { flex: 1 },
  note: { marginTop: -space.xs },
  tag: {
    alignSelf: 'flex-start',
    maxWidth: '80%',
    paddingHorizontal: space.sm,
    paddingVertical: space.xxs,
    borderTopLeftRadius: radius.md,
    borderBottomRightRadius: radius.md,
  },
  stack: { marginRight: space.xs },
  outline: { ...StyleSheet.absoluteFill, borderWidth: 1, borderRadius: radius.sm, backgroundColor: surface.card },
  chip: {
    minWidth: 16,
    alignItems: 'center',
    paddingHorizontal: space.xs,
    paddingVertical: 1,
    borderRadius: radius.sm,
  },
  description: { flexDirection: 'row', alignItems: 'flex-end', gap: space.sm },
  count: { flexDirection: 'row', alignItems: 'center', gap: space.xxs },
});
