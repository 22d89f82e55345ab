/*
 * Three pickers built on the same month grid: one day, a range of days, and a day with a time. The
 * single day is answered by the tap itself, while the other two collect the choice in local state
 * and answer from the bar at the bottom. Stored values are turned into days for the grid, and the
 * picked days are turned back into an answer just before `sheet.answer`.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n';
import { ClaimActionButton } from '../BottomActionBar';
import { space, Text } from '../foundation';
import { MonthGrid } from './MonthGrid';
import type { PickerProps } from './pickerProps';
import {
  datetimeAnswer,
  fiscalDayOf,
  fiscalStartOf,
  HOURS,
  initialDatetime,
  isWithin,
  localDayOf,
  MINUTES,
  rangeAfterTap,
  rangeAnswer,
  storedRange,
  type DatetimePick,
  type DayRange,
} from './picks';
import { Wheel } from './Wheel';

/** What all three calendars share: their bounds, and the clear control unless a value is required. */
function gridProps({ options, sheet }: PickerProps, dayOf: typeof fiscalDayOf) {
  // The bounds go through the same conversion as the picker's own days, so that they can be
  // compared. Clearing answers null at once, without the done button.
  return {
    min: dayOf(options.min),
    max: dayOf(options.max),
    onClear: options.required === 'Y' ? undefined : () => sheet.answer(null),
  };
}

export function DatePicker(props: PickerProps) {
  const day = fiscalDayOf(props.options.selected);
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={{ paddingBottom: Math.max(bottom, space.lg) }}>
      <MonthGrid
        {...gridProps(props, fiscalDayOf)}
        opensAt={day}
        marked={{ first: day }}
        onPressDay={(pressed) => props.sheet.answer(fiscalStartOf(pressed))}
      />
    </View>
  );
}

export function DateRangePicker(props: PickerProps) {
  const { options, sheet } = props;
  // Starts empty, not with the stored range: that one stays marked until the first tap, which
  // begins a new range.
  const [picked, setPicked] = useState<DayRange>({});
  const stored = storedRange(options.selected);
  // When the picked days yield no answer, the sheet closes as cancelled and `onSelect` is not
  // called.
  const confirm = () => {
    const answer = rangeAnswer(picked);
    if (answer === undefined) sheet.cancel();
    else sheet.answer(answer);
  };
  return (
    <>
      <MonthGrid
        {...gridProps(props, fiscalDayOf)}
        opensAt={stored.first}
        marked={picked.first ? picked : stored}
        onPressDay={(day) => setPicked((range) => rangeAfterTap(range, day))}
      />
      <DoneBar testID="PairDate_Confirm" onPress={confirm} />
    </>
  );
}

export function DatetimePicker(props: PickerProps) {
  const [pick, setPick] = useState(() => initialDatetime(props.options.selected));
  // Merges into the latest pick, so a wheel and a day tap that change in quick succession do not
  // undo each other.
  const change = (part: Partial<DatetimePick>) => setPick((before) => ({ ...before, ...part }));
  // Each wheel takes a quarter of the window: 100 of 400.
  const width = useWindowDimensions().width / 4;
  // Kept in a variable because the bounds are used twice: by the grid, and to disable the done
  // button while the picked day lies outside them.
  const grid = gridProps(props, localDayOf);
  return (
    <>
      <MonthGrid {...grid} marked={{ first: pick.day }} onPressDay={(day) => change({ day })} />
      <View style={styles.clock}>
        <Wheel values={HOURS} value={pick.hour} onChange={(hour) => change({ hour })} width={width} rows={3} />
        <Text size="heading" weight="bold">
          :
        </Text>
        <Wheel values={MINUTES} value={pick.minute} onChange={(minute) => change({ minute })} width={width} rows={3} />
      </View>
      <DoneBar
        testID="Datetime_Confirm"
        disable={!isWithin(pick.day, grid)}
        onPress={() => props.sheet.answer(datetimeAnswer(pick))}
      />
    </>
  );
}

function DoneBar(button: { testID: string; disable?: boolean; onPress: () => void }) {
  return <ClaimActionButton actions={[{ ...button, title: t('button.done') }]} />;
}

const styles = StyleSheet.create({
  clock: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    marginBottom: space.sm,
  },
});
