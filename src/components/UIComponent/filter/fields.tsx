/*
 * Draws the input parts of a filter: a text input, a row for the two ends of a range, and a pair
 * of pressable date fields built on that row. None of them holds a value. They show what the
 * caller passes and report changes or presses back, so the caller has to store the value and
 * render again.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type TextInputProps } from 'react-native';
import { formatFiscalDate } from '@/common/dates';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import {
  font,
  ink,
  Input,
  isTextLarge,
  NARROW_WINDOW,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '../foundation';
import type { DateItem } from './conditions/DateItem';
import { refusingEmoji } from './emoji';

interface FilterInputProps extends TextInputProps {
  /**
   * Required here, though optional in TextInputProps, because the emoji filter calls it without a
   * check.
   */
  onChangeText: (text: string) => void;
  invalid?: boolean;
  /** Stands in half a row. */
  half?: boolean;
}

/**
 * Pass `value` to get the right text size: an empty or absent one gets a smaller hint style. Props
 * placed after the spread win, so a style from the caller has no effect, while returnKeyType can
 * be replaced.
 */
export function FilterInput({ onChangeText, invalid, half, ...input }: FilterInputProps) {
  const { width } = useWindowDimensions();
  return (
    <Input
      returnKeyType="done"
      {...input}
      onChangeText={refusingEmoji(onChangeText)}
      style={[
        styles.field,
        styles.input,
        !input.value && (half && width < NARROW_WINDOW ? styles.narrowHint : styles.hint),
        invalid && styles.invalid,
      ]}
    />
  );
}

/** The two ends of a range, with a dash between them. At a large text size each has a line. */
export function RangeRow({ from, to }: { from: ReactNode; to: ReactNode }) {
  // Side by side, each end would have less than half the width, which is tight for large text.
  if (isTextLarge())
    return (
      <View style={styles.stacked}>
        {from}
        {to}
      </View>
    );
  return (
    <View style={styles.range}>
      <View style={styles.end}>{from}</View>
      <View style={styles.dash} />
      <View style={styles.end}>{to}</View>
    </View>
  );
}

/**
 * Pressing a field reports true for the start and false for the end, the same flag that
 * DateItem.setBound takes first.
 */
export function DateFields({ item, onPress }: { item: DateItem; onPress: (isStart: boolean) => void }) {
  const field = (bound: 'start' | 'end', placeholder: string) => {
    // When no day comes back, the field shows its placeholder in smaller, muted type.
    const day = formatFiscalDate(item[bound]);
    return (
      <Touchable
        onPress={() => onPress(bound === 'start')}
        testID={`FILTER_${item.application_column_name}_${bound}`}
        style={styles.field}
      >
        <Text numberOfLines={1} size={day ? 'body' : 'caption'} color={day ? ink.strong : ink.muted}>
          {day || placeholder}
        </Text>
      </Touchable>
    );
  };
  return (
    <RangeRow from={field('start', t('Placeholder.StartDatetime'))} to={field('end', t('Placeholder.EndDatetime'))} />
  );
}

/**
 * In a row, both ends have flex 1 and so stay equally wide whatever they contain, with the fixed
 * dash between them.
 */
const styles = StyleSheet.create({
  field: {
    minHeight: touchTarget,
    justifyContent: 'center',
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderRadius: radius.md,
    borderColor: surface.border,
  },
  input: { fontSize: font.body.fontSize, color: ink.strong },
  // Smaller, so that a hint fits into half a row.
  hint: { fontSize: font.caption.fontSize },
  narrowHint: { fontSize: font.tiny.fontSize },
  invalid: { borderColor: Colors.ClaimInvalid },
  range: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  stacked: { gap: space.sm },
  end: { flex: 1 },
  dash: { width: space.sm, height: 1, backgroundColor: ink.faint },
});
