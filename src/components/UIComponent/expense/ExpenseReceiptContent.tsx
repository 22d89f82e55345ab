/*
 * Lays out one expense as a picture with a count badge, a title beside its amount, optional lines
 * of text below, and a row for each bottom action. It holds no state: what it shows comes from the
 * props, and a press goes straight to the action's own `onPress`. As it is memoised, it renders
 * again only when one of its props changes identity, so a `bottomActions` array built anew on each
 * render of the owner defeats that.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import {
  BAR_TEXT_SCALE,
  flexible,
  HostPicture,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '../foundation';
import { CellStyles } from '../kit/styles';
import type { ExpenseCardProps } from './expenseCard';

/** The body of an expense's row. Screens set it in a swipe row or a selectable row of their own. */
export const ExpenseReceiptContent = memo(function ExpenseReceiptContent(props: ExpenseCardProps) {
  // The badge needs a count of at least 2, so a missing count, taken as 0, and a single receipt
  // both show the bare picture.
  const { receipt_count: count = 0, extraInfo, value_info, giving_info, description, exception_info } = props;
  // The optional texts are tested with a ternary because `&&` would put an empty string itself
  // into the `View`, and React Native accepts strings only inside a text component. The action
  // rows are keyed by title, so titles must differ within one expense.
  return (
    <View style={styles.filling}>
      <View style={styles.row}>
        <View style={styles.iconBox}>
          <HostPicture
            name={props.icon_url}
            color={props.tint_color}
            style={[CellStyles.ContentIcon, { backgroundColor: props.background_color ?? undefined }]}
          />
          {count > 1 && (
            <View style={styles.badge}>
              <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="tiny" weight="bold" color={ink.inverse}>
                {count}
              </Text>
            </View>
          )}
        </View>
        <View style={[styles.filling, styles.texts]}>
          <View style={[styles.row, styles.wrapping]}>
            <Text size="title" style={flexible}>
              {props.title}
            </Text>
            <View style={styles.amount}>
              {extraInfo ? (
                <Text size="tiny" color={ink.muted}>
                  {extraInfo}
                </Text>
              ) : null}
              {value_info ? (
                <Text size="title" color={Colors.ClaimHeaderAmountBase} numberOfLines={1}>
                  {value_info}
                </Text>
              ) : null}
            </View>
          </View>
          {giving_info ? (
            <Text size="tiny" color={Colors.DefaultAction}>
              {giving_info}
            </Text>
          ) : null}
          {description ? (
            <Text size="caption" color={Colors.DarkGray} numberOfLines={4}>
              {description}
            </Text>
          ) : null}
          {exception_info ? (
            <Text size="caption" color={Colors.RuleResultException} numberOfLines={4}>
              {exception_info}
            </Text>
          ) : null}
        </View>
      </View>
      {props.bottomActions?.map(({ title, value, onPress }, position) => (
        <Touchable key={title} onPress={onPress} style={[styles.action, position === 0 && styles.firstAction]}>
          <Text color={Colors.DefaultTint}>{title}</Text>
          <Text size="caption" color={ink.muted} numberOfLines={1} style={styles.filling}>
            {value}
          </Text>
          <Icon name="ArrowRight" size={16} />
        </Touchable>
      ))}
    </View>
  );
});

/**
 * `filling` takes the space left over along the parent's main axis: width for the texts and an
 * action's value, which stand in rows. The negative offsets let the badge overhang the picture's
 * corner, and its border in the card's colour sets it apart from the picture. `rowGap: 0`
 * overrides the `gap` of `row` between wrapped lines only, so title and amount keep their distance
 * side by side.
 */
const styles = StyleSheet.create({
  filling: { flex: 1 },
  row: { flexDirection: 'row', gap: space.md },
  iconBox: { alignSelf: 'flex-start' },
  badge: {
    position: 'absolute',
    top: -space.sm,
    right: -space.sm,
    minWidth: 16,
    alignItems: 'center',
    paddingHorizontal: space.xs,
    borderWidth: 1,
    borderColor: surface.card,
    borderRadius: radius.round,
    backgroundColor: ink.danger,
  },
  texts: { gap: space.xxs },
  // On a small phone the amount stands under the title rather than breaking it.
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  amount: { marginLeft: 'auto', alignItems: 'flex-end' },
  action: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    borderTopWidth: 1,
    borderColor: Colors.WhiteSmoke,
  },
  firstAction: { marginTop: space.sm },
});
