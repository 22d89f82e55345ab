/*
 * Draws a budget line as a card: the amount with an optional delete button, then a box for each
 * dimension block, then the comments. Each box lists name and value pairs and may offer a button
 * that opens the budget. Window width and text size decide whether that button lies over the right
 * side of the box or sits in a row beneath the pairs. Nothing is stored here; taps go straight to
 * the handlers in the props.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { getAmountFormat } from '@/common/format';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import {
  hairline,
  Icon,
  IconButton,
  isTextLarge,
  NARROW_WINDOW,
  radius,
  space,
  surface,
  Text,
  textScale,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '../foundation';
import { cardEdge } from './ModuleCard';

const { text, actions } = SystemTheme.m_claim_content;
const invalid = SystemTheme.m_claim_content_invalid;

export interface BudgetDimensionBlock {
  title: string;
  /**
   * When this is missing or empty, a single placeholder pair with "--" takes its place.
   */
  columnValueList?: { endUserColumnName: string; displayValue?: string }[];
  /**
   * Its presence alone decides whether the box has a button.
   */
  onPressShowBudget?: () => void;
}

export interface BudgetLineContainerProps {
  tintColor: string;
  validFlag?: boolean;
  adjustmentAmount?: Maybe<number>;
  dimensionInfo?: BudgetDimensionBlock[];
  comments?: string;
  onPressDelete?: () => void;
}

/**
 * A function, so that the label is translated at render time and not once when the module loads.
 */
const noDimensions = () => [{ endUserColumnName: t('claim.BudgetLine.adjustment.dimension'), displayValue: '--' }];

function Dimensions({ title, columnValueList, onPressShowBudget, tint }: BudgetDimensionBlock & { tint: string }) {
  const { width } = useWindowDimensions();
  // The width needed grows with the text: at a text scale of 1.5 the window must be at least one
  // and a half times `NARROW_WINDOW`. Without a handler this is falsy at any width, so the box
  // gets no extra right padding and the title no width limit.
  const isBeside = onPressShowBudget && width >= NARROW_WINDOW * textScale();
  // Large text also drops the name's width cap of 120, which would otherwise squeeze it. Index
  // keys suffice for the pairs, since they carry no id and the rows hold no state.
  return (
    <View style={[styles.box, isBeside && styles.boxWithAction]}>
      <View style={styles.boxTitle}>
        <Text
          numberOfLines={3}
          size="caption"
          weight="medium"
          color={text.primary}
          style={isBeside && styles.besideAction}
        >
          {title}
        </Text>
      </View>
      <View style={styles.pairs}>
        {(columnValueList?.length ? columnValueList : noDimensions()).map((pair, index) => (
          <View key={index} style={[styles.pair, wrapsWhenLarge()]}>
            <Text numberOfLines={2} size="caption" color={text.secondary} style={!isTextLarge() && styles.name}>
              {pair.endUserColumnName}
            </Text>
            <Text numberOfLines={2} color={text.primary} style={styles.value}>
              {pair.displayValue}
            </Text>
          </View>
        ))}
      </View>
      {onPressShowBudget && (
        <Touchable
          onPress={onPressShowBudget}
          pressedOpacity={0.6}
          style={isBeside ? styles.action : styles.actionBelow}
        >
          <Text size="caption" color={tint}>
            {t('claim.BudgetLine.ViewBudget')}
          </Text>
          <Icon name="ApproveViewBudget" size={16} color={tint} />
        </Touchable>
      )}
    </View>
  );
}

/** The card of a budget adjustment, breakdown or transfer line. */
export function BudgetLineContainer(props: BudgetLineContainerProps) {
  // Only an explicit `false` marks the line invalid; leaving the flag out counts as valid.
  const { validFlag = true, dimensionInfo, comments, onPressDelete } = props;
  // The invalid style comes last so that its background and border colour override the card's. A
  // null amount is formatted as 0, and an empty `tintColor` falls back to the positive action
  // colour just as a missing one would. Empty comments render `null`, because with `&&` the empty
  // string itself would become a child of the View, and React Native expects strings inside a
  // Text.
  return (
    <View style={[styles.card, cardEdge, !validFlag && styles.invalid]}>
      <View style={styles.header}>
        <Text size="heading" weight="medium" color={text.primary} style={styles.amount}>
          {getAmountFormat(props.adjustmentAmount ?? 0)}
        </Text>
        {onPressDelete && (
          <IconButton
            name="LineDelete"
            size={18}
            label={t('button.delete')}
            color={validFlag ? text.secondary : text.primary}
            pressedOpacity={0.6}
            onPress={onPressDelete}
          />
        )}
      </View>
      {dimensionInfo?.map((block, index) => (
        <Dimensions key={index} {...block} tint={props.tintColor || actions.positive.primary} />
      ))}
      {comments ? (
        <Text numberOfLines={2} size="caption" color={text.secondary} style={styles.comments}>
          {comments}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * `action` is absolute and spans the box's full height over 40% of its width, so the whole strip
 * is a tap target; `boxWithAction` and `besideAction` hold the content back from it. `actionBelow`
 * is in the normal flow and needs the minimum touch height instead. In a pair the name doesn't
 * shrink, so a long value is the one to give way.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: space.lg, marginVertical: 6, borderRadius: radius.md, backgroundColor: surface.card },
  invalid: { backgroundColor: invalid.background, borderColor: invalid.hint },
  header: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  amount: { flex: 1, marginHorizontal: space.lg },
  box: {
    marginHorizontal: space.md,
    marginBottom: space.md,
    padding: space.md,
    gap: space.sm,
    borderRadius: radius.md,
    backgroundColor: surface.inset,
  },
  boxWithAction: { paddingRight: 36 },
  boxTitle: { paddingBottom: space.sm, borderBottomWidth: hairline, borderBottomColor: surface.border },
  besideAction: { maxWidth: '68%' },
  pairs: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md, rowGap: space.xs },
  pair: { maxWidth: '100%', flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  name: { flexShrink: 0, maxWidth: 120 },
  value: { flexShrink: 1 },
  action: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: '40%',
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'flex-end',
    gap: space.xs,
    padding: space.md,
  },
  actionBelow: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  comments: { marginHorizontal: space.lg, marginBottom: space.md },
});
