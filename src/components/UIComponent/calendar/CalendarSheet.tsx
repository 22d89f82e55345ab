/*
 * Lays the calendar sheet over its children and slides it in and out. `CalendarSheet` reads the
 * current showing from the sheet state, and `Frame` plays the slide that belongs to its phase and
 * reports the end with `animationEnded`, which moves the state on to the next phase. The picker
 * chosen by the request's type gets the same state object and gives its answer there. Nothing here
 * closes the sheet directly: a tap on the overlay and the back key both go through `sheet.cancel`.
 */
import { useEffect, useState, useSyncExternalStore, type ComponentType, type ReactNode } from 'react';
import { Animated, BackHandler, Easing, Keyboard, Modal, Pressable, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Beneath, CappedText, radius, surface, testId } from '../foundation';
import type { CalendarKind } from './calendarOptions';
import type { CalendarSheetState, Showing } from './CalendarSheetState';
import { DatePicker, DateRangePicker, DatetimePicker } from './DayPickers';
import { ExpenseKindPicker } from './ExpenseKindPicker';
import { MonthPicker } from './MonthPicker';
import type { PickerProps } from './pickerProps';

/**
 * Typed as a Record over `CalendarKind`, so a new kind does not compile until it has a picker
 * here.
 */
const PICKERS: Record<CalendarKind, { Picker: ComponentType<PickerProps>; testID: string }> = {
  date: { Picker: DatePicker, testID: 'CalendarBackground' },
  pair_date: { Picker: DateRangePicker, testID: 'CalendarBackground' },
  datetime: { Picker: DatetimePicker, testID: 'DatetimeBackground' },
  month_string: { Picker: MonthPicker, testID: 'MonthStringBackground' },
  expense_item: { Picker: ExpenseKindPicker, testID: 'ExpenseItemBackground' },
};

const curve = Easing.bezier(0.25, 0.46, 0.45, 0.94);
/**
 * Keyed by phase. There is no entry for 'open', in which nothing moves.
 */
const SLIDES = {
  opening: { toValue: 1, duration: 225, easing: curve },
  closing: { toValue: 0, duration: 195, easing: Easing.out(curve) },
};
const OVERLAY_OPACITY = 0.32;
/**
 * Stands in for the sheet's height until the first layout reports the real one, so that the slide
 * has a distance to start from.
 */
const HEIGHT_BEFORE_LAYOUT = 420;

export function CalendarSheet({ sheet, children }: { sheet: CalendarSheetState; children: ReactNode }) {
  const showing = useSyncExternalStore(sheet.subscribe, sheet.getSnapshot);
  // The key gives each request a fresh frame. When a waiting request follows a closing one, there
  // is no render without a showing in between, and without the key the picker would keep the
  // choices of the request before.
  const frame = showing && <Frame key={showing.request.id} sheet={sheet} {...showing} />;
  return (
    <View style={styles.fill}>
      <Beneath covered={showing !== undefined}>{children}</Beneath>
      {showing?.request.options.useModal ? (
        <Modal transparent statusBarTranslucent animationType="none" onRequestClose={sheet.cancel}>
          {frame}
        </Modal>
      ) : (
        frame
      )}
    </View>
  );
}

function Frame({ sheet, phase, request: { options } }: Showing & { sheet: CalendarSheetState }) {
  const [progress] = useState(() => new Animated.Value(0));
  const [height, setHeight] = useState(HEIGHT_BEFORE_LAYOUT);

  useEffect(() => {
    if (phase === 'open') return;
    // Cleared when the phase changes or the frame unmounts, so that a late callback of an old
    // slide cannot push the state out of a phase it does not belong to.
    let wanted = true;
    // A slide that the system cuts short has ended too; otherwise the sheet would ignore every tap from then on.
    Animated.timing(progress, { ...SLIDES[phase], useNativeDriver: true }).start(
      () => wanted && sheet.animationEnded(),
    );
    return () => void (wanted = false);
  }, [phase, progress, sheet]);

  useEffect(() => {
    Keyboard.dismiss();
    // `cancel` returns what BackHandler expects: true when it began to close, which ends the
    // handling of the key, and false otherwise, which passes the key to handlers added earlier.
    const backKey = BackHandler.addEventListener('hardwareBackPress', sheet.cancel);
    return () => backKey.remove();
  }, [sheet]);

  // A request without a type gets the single date picker.
  const { Picker, testID } = PICKERS[options.type ?? 'date'];
  // The sheet starts its own height below its resting place: at a height of 420, a progress of 0.5
  // leaves it 210 too low.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <View style={styles.frame}>
      <Animated.View style={[styles.overlay, { opacity: Animated.multiply(progress, OVERLAY_OPACITY) }]}>
        <Pressable role="button" accessibilityLabel={t('button.cancel')} onPress={sheet.cancel} style={styles.fill} />
      </Animated.View>
      <Animated.View
        role="dialog"
        aria-busy={phase !== 'open'}
        {...testId(testID)}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[styles.sheet, { opacity: progress, transform: [{ translateY }] }]}
      >
        <CappedText>
          <Picker options={options} sheet={sheet} />
        </CappedText>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  frame: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', overflow: 'hidden' },
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
  sheet: {
    overflow: 'hidden',
    backgroundColor: surface.card,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
  },
});
