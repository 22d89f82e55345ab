/*
 * Turns a budget line's period, ratio and amount into the slots of a `ModuleCard`. The props this
 * component doesn't use itself travel on to the card unchanged, while it supplies the icon, the
 * title, the dates and the row of figures. The validity flag picks one colour theme, which goes to
 * both the card and the period block.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { LineBadge } from '@/common/claim/lineBadges';
import { DefaultTheme, SystemTheme } from '@/common/theme';
import { flexible, space, Text } from '../foundation';
import { LineModulePeriodContent } from './HeaderBlocks';
import { getPeriodValues } from './headerDates';
import type { InfoLayout } from './infoLayout';
import { ModuleCard } from './ModuleCard';
import { NO_VALUE } from './moduleLineProps';

/**
 * The figures keep this colour for valid and invalid lines alike; it does not follow the theme
 * chosen below.
 */
const color = SystemTheme.m_claim_content.text.primary;

interface BudgetFigure {
  title: string;
  value?: Maybe<number>;
  display?: string;
}

export interface BaseBudgetLineContentProps {
  validFlag: boolean;
  /** The dates are "YYYY-MM-DD". */
  period?: Maybe<Partial<Record<'start_date' | 'end_date' | 'period_name', Maybe<string>>>>;
  /** Its display comes without the percent sign. */
  ratio: BudgetFigure;
  /**
   * The currency is printed in small text before the figure, not as part of `display`.
   */
  amount: BudgetFigure & { currency?: Maybe<string> };
  infoLayout?: InfoLayout;
  countInfo?: LineBadge[];
  onPressDelete?: () => void;
}

function Small({ children }: { children: Maybe<string> }) {
  return (
    <Text size="tiny" color={color}>
      {children}
    </Text>
  );
}

/**
 * Prints `display` as it comes, without formatting, and shows "0" when it is missing or empty. The
 * text stays on one line and shrinks to fit, so a long amount gets smaller instead of wrapping.
 */
function Figure({ display }: BudgetFigure) {
  return (
    <Text size="display" weight="bold" color={color} numberOfLines={1} adjustsFontSizeToFit style={styles.figure}>
      {display || '0'}
    </Text>
  );
}

/** The card of a budget line: its period, its share of the budget and its amount. */
export function BaseBudgetLineContent({ period, ratio, amount, ...card }: BaseBudgetLineContentProps) {
  // `card` still contains `validFlag`, so the card receives the flag as well as the theme derived
  // from it. The props written after the spread win over it.
  const theme = card.validFlag ? DefaultTheme.m_custom_line_default.budget_block : SystemTheme.m_claim_content_invalid;
  return (
    <ModuleCard
      {...card}
      colorTheme={theme}
      icon="BudgetLineIcon"
      headerTitle={period?.period_name || NO_VALUE}
      header={<LineModulePeriodContent {...getPeriodValues(period?.start_date, period?.end_date)} colorTheme={theme} />}
      figures={
        <View style={styles.figures}>
          <View style={styles.half}>
            <Small>{ratio.title}</Small>
            <Figure {...ratio} />
            <Small>%</Small>
          </View>
          <View style={[styles.half, styles.end]}>
            <Small>{amount.title}</Small>
            <Small>{amount.currency}</Small>
            <Figure {...amount} />
          </View>
        </View>
      }
    />
  );
}

/**
 * Baseline alignment puts the small labels and the large numbers on one line of writing. Both
 * levels may wrap, so a half can drop below the other when the width runs out.
 */
const styles = StyleSheet.create({
  figures: {
    minHeight: 48,
    paddingVertical: space.xs,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'baseline',
    columnGap: space.sm,
  },
  half: { ...flexible, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: space.xs },
  end: { justifyContent: 'flex-end' },
  figure: { flexShrink: 1 },
});
