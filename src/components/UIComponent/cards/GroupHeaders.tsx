/*
 * Draws the two bands that can head a group of line cards, one with a coverage bar and one with a
 * plain total. Both receive figures that are already added up and only format them. They share one
 * row layout, in which the title side takes the free width and pushes the rest to the edge.
 * Neither keeps state or handles a press, so the detail pill is a hint without a handler of its
 * own.
 */
import { StyleSheet, View } from 'react-native';
import { getNumberFormat } from '@/common/format';
import { getPercentValue } from '@/common/money';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { Icon, ink, radius, space, Text } from '../foundation';
import { coverageBarWidth, type ItemizeProps, type SummarizeProps } from './lineCards';

/** The header band of the lines of one expense: how much of its amount they cover. The frame takes the press. */
export function ItemizeHeaderContent({
  title,
  currency,
  lineTotal,
  expenseAmount,
  hideDetailFlag,
}: ItemizeProps & { hideDetailFlag?: boolean }) {
  // The percentage is used in two forms. The label rounds it, while the bar takes its width from
  // `coverageBarWidth`, which stays within 0 and 100. So 42.5 reads "43 %" over a bar of 42.5%, 5
  // gets a bar of 10%, and 120 still reads "120 %" over a full bar.
  const percent = getPercentValue(lineTotal, expenseAmount);
  return (
    <View style={styles.row}>
      <View style={styles.filling}>
        <Text weight="medium" color={ink.normal} numberOfLines={2}>
          {title}
        </Text>
        <View style={styles.coverage}>
          <View style={styles.figures}>
            <Text size="tiny" color={ink.normal} style={styles.filling}>{`${Math.round(percent)} %`}</Text>
            <Text
              size="tiny"
              color={ink.normal}
              numberOfLines={1}
              adjustsFontSizeToFit
            >{`${currency} ${getNumberFormat(lineTotal)}`}</Text>
          </View>
          <View style={styles.track}>
            <View style={[styles.fill, { width: `${coverageBarWidth(percent)}%` }]} />
          </View>
        </View>
      </View>
      {!hideDetailFlag && (
        <View style={styles.pill}>
          <Text size="caption" color={ink.normal}>
            {t('itemize.title')}
          </Text>
          <Icon name="LineGroupPress" size={12} color={ink.normal} />
        </View>
      )}
    </View>
  );
}

/** The header band of the lines of one type: their total. */
export function ApprovalSummarizeContent({ title, currency = '', totalAmount }: SummarizeProps) {
  // Only an undefined total leaves the amount out, so a group that adds up to 0 still shows its 0.
  return (
    <View style={styles.row}>
      <Text size="caption" weight="medium" color={ink.normal} numberOfLines={2} style={styles.filling}>
        {title}
      </Text>
      {totalAmount !== undefined && (
        <Text
          size="caption"
          align="right"
          color={ink.normal}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={styles.total}
        >
          {`${currency} ${getNumberFormat(totalAmount)}`}
        </Text>
      )}
    </View>
  );
}

/**
 * The bar is `fill` laid inside `track`, so their heights have to change together.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  filling: { flex: 1 },
  coverage: { width: '80%', gap: space.xxs, marginTop: space.xs },
  figures: { flexDirection: 'row', gap: space.sm },
  track: { height: 2, backgroundColor: SystemTheme.m_claim_content.text.tint },
  fill: { height: 2, backgroundColor: ink.normal },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingLeft: space.md,
    paddingRight: space.sm,
    paddingVertical: space.xs,
    borderWidth: 1,
    borderColor: ink.normal,
    borderRadius: radius.round,
  },
  total: { minWidth: '40%' },
});
