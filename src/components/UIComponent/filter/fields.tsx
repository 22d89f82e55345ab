import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatFiscalDate } from '@/common/dates';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import {
  HintedInput,
  ink,
  isTextLarge,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  type HintedInputProps,
} from '../foundation';
import type { DateItem } from './conditions/DateItem';
import { refusingEmoji } from './emoji';

interface FilterInputProps extends HintedInputProps {
  onChangeText: (text: string) => void;
  invalid?: boolean;
}

export function FilterInput({ onChangeText, invalid, ...input }: FilterInputProps) {
  return (
    <HintedInput
      returnKeyType="done"
      hintSize="caption"
      {...input}
      onChangeText={refusingEmoji(onChangeText)}
      style={[styles.face, invalid && styles.invalid]}
    />
  );
}

/** The two ends of a range, with a dash between them. At a large text size each has a line. */
export function RangeRow({ from, to }: { from: ReactNode; to: ReactNode }) {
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

export function DateFields({ item, onPress }: { item: DateItem; onPress: (isStart: boolean) => void }) {
  const field = (bound: 'start' | 'end', placeholder: string) => {
    const day = formatFiscalDate(item[bound]);
    return (
      <Touchable
        onPress={() => onPress(bound === 'start')}
        testID={`FILTER_${item.application_column_name}_${bound}`}
        style={[styles.face, styles.day]}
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

const styles = StyleSheet.create({
  face: { borderWidth: 1, borderRadius: radius.md, borderColor: surface.border },
  day: { minHeight: touchTarget, justifyContent: 'center', paddingHorizontal: space.sm },
  invalid: { borderColor: Colors.ClaimInvalid },
  range: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  stacked: { gap: space.sm },
  end: { flex: 1 },
  dash: { width: space.sm, height: 1, backgroundColor: ink.faint },
});
