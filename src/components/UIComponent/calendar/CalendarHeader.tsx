/*
 * Draws the top of a month calendar: arrows that move by a month or a year, the month's title
 * between them, and the weekday names below. It holds no state: the shown month comes in as
 * `month`, and a press only calls `addMonth` with a signed number of months, after which the
 * caller has to pass the new month. The title and the arrows' labels come from the same function,
 * so they read alike.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { IconButton, ink, space, testId, Text, touchTarget } from '../foundation';
import { getCalendarLocale } from './locale';

/** What the calendar control gives its header. */
export interface ShownMonth {
  month: Pick<Date, 'getFullYear' | 'getMonth'>;
  addMonth: (count: number) => void;
}

/**
 * Each key is also the arrow's test ID. A year is 12 months, so that a single `addMonth` serves
 * all four arrows.
 */
const STEPS = {
  Date_PreviousMonth: { icon: 'DateArrowLeft', months: -1, color: ink.normal },
  Date_PreviousYear: { icon: 'DateArrowLeftDouble', months: -12, color: ink.faint },
  Date_NextYear: { icon: 'DateArrowRightDouble', months: 12, color: ink.faint },
  Date_NextMonth: { icon: 'DateArrowRight', months: 1, color: ink.normal },
} as const;

/**
 * `month` counts from 0 and may lie outside 0 to 11, because the Date constructor carries it into
 * the year. Both parts are therefore read back from the date: (2024, -1) gives December 2023.
 */
function titleOf(year: number, month: number): string {
  const date = new Date(year, month);
  return `${getCalendarLocale().monthNamesShort[date.getMonth()]} ${date.getFullYear()}`;
}

/** Clear, month and year back, the title, year and month on; under them the weekdays. */
export function CalendarHeader({ month, addMonth, onClear }: ShownMonth & { onClear?: () => void }) {
  // With January 2024 shown, -1 names December 2023 and 12 names January 2025.
  const titleAfter = (months: number) => titleOf(month.getFullYear(), month.getMonth() + months);
  // The label is the month that the arrow leads to, so a screen reader says where a press will
  // end.
  const step = (id: keyof typeof STEPS) => {
    const { icon, months, color } = STEPS[id];
    return (
      <IconButton name={icon} color={color} label={titleAfter(months)} onPress={() => addMonth(months)} testID={id} />
    );
  };
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <View {...testId('CalendarLeftArrow')} style={styles.row}>
          {onClear && <IconButton name="DateClear" label={t('button.clear')} onPress={onClear} />}
          {step('Date_PreviousMonth')}
          {step('Date_PreviousYear')}
        </View>
        <Text
          role="heading"
          aria-live="polite"
          allowFontScaling={false}
          size="title"
          weight="bold"
          align="center"
          testID="HEADER_MONTH_NAME"
          style={styles.title}
        >
          {titleAfter(0)}
        </Text>
        <View {...testId('CalendarRightArrow')} style={styles.row}>
          {step('Date_NextYear')}
          {step('Date_NextMonth')}
        </View>
        {onClear && <View style={styles.balance} />}
      </View>
      <View aria-hidden {...testId('HEADER_DAY_NAMES')} style={styles.row}>
        {getCalendarLocale().dayNamesShort.map((name) => (
          <Text key={name} allowFontScaling={false} size="caption" color={ink.soft} align="center" style={styles.share}>
            {name}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingVertical: space.sm, gap: space.xs },
  row: { flexDirection: 'row', alignItems: 'center' },
  share: { flex: 1 },
  title: { flexGrow: 1 },
  /** As wide as the clear control at the other end, so that the title stays in the middle; less where it would wrap. */
  balance: { width: touchTarget, flexShrink: 1 },
});
