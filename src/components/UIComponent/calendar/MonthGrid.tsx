import { createContext, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DateData } from 'react-native-calendars';
// The package's index would bring its agenda, moment and a list library into the bundle.
import Calendar from 'react-native-calendars/src/calendar';
import { useTheme } from '@/store';
import { ink, radius, space, Text, Touchable, touchTarget } from '../foundation';
import { CalendarHeader, type ShownMonth } from './CalendarHeader';
import { markingOf, type Day, type DayRange } from './picks';

interface MonthGridProps {
  /** A day of the month that is shown first; this month when absent. */
  opensAt?: Day;
  min?: Day;
  max?: Day;
  marked: DayRange;
  onPressDay: (day: Day) => void;
  onClear?: () => void;
}

// Each day asks how it lies in the range, so a range of many years costs no more than a week.
const GridContext = createContext<MonthGridProps>({ marked: {}, onPressDay() {} });

/** One month of days under its header. It keeps the height of six weeks, so the arrows stay under the finger. */
export function MonthGrid(props: MonthGridProps) {
  return (
    <GridContext value={props}>
      <Calendar
        current={props.opensAt}
        hideExtraDays
        customHeader={Header}
        dayComponent={DayCell}
        theme={theme}
        style={styles.grid}
      />
    </GridContext>
  );
}

function Header({ month, addMonth }: ShownMonth) {
  return <CalendarHeader month={month} addMonth={addMonth} onClear={useContext(GridContext).onClear} />;
}

function DayCell({ date, state }: { date?: DateData; state?: string }) {
  const { min, max, marked, onPressDay } = useContext(GridContext);
  const { primary, secondary } = useTheme().theme;
  if (!date) return null;

  const day = date.dateString;
  const disabled = (min !== undefined && day < min) || (max !== undefined && day > max);
  const marking = markingOf(day, marked);
  const isEnd = marking?.startingDay || marking?.endingDay;
  const isToday = state === 'today';
  const plainColor = isToday ? primary : ink.strong;
  return (
    <Touchable
      accessibilityLabel={`${date.year}-${date.month}-${date.day}`}
      accessibilityState={{ selected: marking !== undefined }}
      disabled={disabled}
      onPress={() => onPressDay(day)}
      testID={`Calendar_day_${day}`}
      style={styles.day}
    >
      {marking && (
        <View
          style={[
            styles.band,
            { backgroundColor: secondary },
            marking.startingDay && styles.bandStart,
            marking.endingDay && styles.bandEnd,
          ]}
        />
      )}
      <View style={[styles.disc, isEnd && { backgroundColor: primary }, disabled && !isEnd && styles.disabled]}>
        <Text
          allowFontScaling={false}
          size="title"
          weight={isEnd || isToday ? 'bold' : 'regular'}
          color={isEnd ? ink.inverse : plainColor}
        >
          {date.day}
        </Text>
      </View>
    </Touchable>
  );
}

const DISC = 36;
const theme = { weekVerticalMargin: 1 };

const styles = StyleSheet.create({
  grid: { height: 360, paddingLeft: space.sm, paddingRight: space.sm },
  day: { height: touchTarget, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  disc: { width: DISC, height: DISC, alignItems: 'center', justifyContent: 'center', borderRadius: radius.round },
  disabled: { opacity: 0.25 },
  band: { position: 'absolute', left: 0, right: 0, height: DISC },
  bandStart: { left: '50%' },
  bandEnd: { right: '50%' },
});
