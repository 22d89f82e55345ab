/** The three ways in which the head of a module card shows its dates. */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { EpochMs, Maybe } from '@contract/base';
import { BAR_TEXT_SCALE, space, Text } from '../foundation';
import { getDurationEnd, getLocalYear, type PeriodValues } from './headerDates';
import type { ModuleTheme } from './moduleLineProps';

interface Themed {
  colorTheme: ModuleTheme;
}

function Year({ year, colorTheme }: Themed & { year?: string | number }) {
  return (
    <Text size="tiny" weight="bold" align="right" color={colorTheme.primary}>
      {year}
    </Text>
  );
}

/**
 * The year column keeps its 25% width even when `year` is undefined, so the dates take the same
 * room with or without a year beside them.
 */
function WithYear({ children, ...year }: Themed & { year?: string | number; children: ReactNode }) {
  return (
    <View style={[styles.row, styles.fill]}>
      <View style={styles.fill}>{children}</View>
      <View style={styles.year}>
        <Year {...year} />
      </View>
    </View>
  );
}

/**
 * The cap on font scaling limits how far the system's text size can enlarge this line, which
 * shares a narrow row with a second date.
 */
function Big({ children, colorTheme }: Themed & { children: ReactNode }) {
  return (
    <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="heading" weight="bold" color={colorTheme.primary}>
      {children}
    </Text>
  );
}

/**
 * The rule between the two ends stretches over whatever width they leave, and the second end is
 * aligned to the right edge.
 */
function Span({ start, end, colorTheme }: Themed & { start: ReactNode; end: ReactNode }) {
  return (
    <View style={styles.row}>
      <View>{start}</View>
      <View style={[styles.line, { backgroundColor: colorTheme.tint }]} />
      <View style={styles.end}>{end}</View>
    </View>
  );
}

export function LineModulePeriodContent({ colorTheme, ...period }: Themed & PeriodValues) {
  // Two missing days both have the year '' and so count as one year, which leaves the year column
  // blank. From 2023-12-30 to 2024-01-02 the years differ: the right column stays empty and 2023
  // and 2024 stand above their own ends.
  const isOneYear = period.startYear === period.endYear;
  // The slash is nested inside the bold text to stay on the same line of text while leaving out
  // the bold weight.
  const date = (month: string, day: string) => (
    <Big colorTheme={colorTheme}>
      {month}
      <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="heading" color={colorTheme.primary}>
        {' / '}
      </Text>
      {day}
    </Big>
  );
  return (
    <WithYear year={isOneYear ? period.startYear : undefined} colorTheme={colorTheme}>
      {!isOneYear && (
        <View style={[styles.row, styles.apart]}>
          <Year year={period.startYear} colorTheme={colorTheme} />
          <Year year={period.endYear} colorTheme={colorTheme} />
        </View>
      )}
      <Span
        start={date(period.startMonth, period.startDay)}
        end={date(period.endMonth, period.endDay)}
        colorTheme={colorTheme}
      />
    </WithYear>
  );
}

interface DurationProps extends Themed {
  durationType?: string;
  startDatetime?: Maybe<EpochMs>;
  endDatetime?: Maybe<EpochMs>;
}

/**
 * For hours and days alike. With the `durationType` "time" the clock is the big line and the date
 * the small one; with another value or none it is the other way round.
 */
export function LineModuleDurationContent({ durationType, startDatetime, endDatetime, colorTheme }: DurationProps) {
  // Called once for each end, so a missing start still draws its placeholder opposite a filled
  // end.
  const moment = (time: Maybe<EpochMs>) => {
    const { big, small } = getDurationEnd(time, durationType);
    return (
      <>
        <Big colorTheme={colorTheme}>{big}</Big>
        <Text size="tiny" color={colorTheme.primary}>
          {small}
        </Text>
      </>
    );
  };
  // There is room for one year: the start's, or the end's when the start is null, undefined or 0.
  return (
    <WithYear year={getLocalYear(startDatetime || endDatetime)} colorTheme={colorTheme}>
      <Span start={moment(startDatetime)} end={moment(endDatetime)} colorTheme={colorTheme} />
    </WithYear>
  );
}

/**
 * Takes text that is already formatted, as `getDatetimeValues` returns it, so its result can be
 * spread straight into the props.
 */
export function LineModuleDatetimeContent(props: Themed & { datetime: string; year?: string | number }) {
  return (
    <WithYear year={props.year} colorTheme={props.colorTheme}>
      <Big colorTheme={props.colorTheme}>{props.datetime}</Big>
    </WithYear>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  apart: { justifyContent: 'space-between' },
  end: { alignItems: 'flex-end' },
  year: { width: '25%' },
  line: { flex: 1, height: 1, marginHorizontal: space.sm },
});
