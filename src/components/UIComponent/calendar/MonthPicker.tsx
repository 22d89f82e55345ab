/*
 * Draws the sheet for choosing a year and a month: a bar with cancel, title and confirm above two
 * wheels side by side. Each wheel writes what it shows into local state while it turns, and
 * confirm joins the two texts and hands them to the sheet. Until that press the choice stays in
 * here, and cancel passes no value on.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { hairline, space, surface, Text, Touchable, touchTarget, type TouchableProps } from '../foundation';
import type { PickerProps } from './pickerProps';
import { initialMonth, MONTHS, YEARS } from './picks';
import { Wheel } from './Wheel';

export function MonthPicker({ options, sheet }: PickerProps) {
  // The options count for the first render only, since useState ignores its argument afterwards.
  // Year and month fall back to today's separately: a lone year '2023' opened in May gives '2023'
  // and '05'.
  const [year, setYear] = useState(initialMonth(options).year);
  const [month, setMonth] = useState(initialMonth(options).month);
  // Half the window each, less a margin.
  const wheel = { width: useWindowDimensions().width / 2 - space.lg, rows: 5 };
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={{ paddingBottom: bottom }}>
      <View style={styles.bar}>
        <BarButton title={t('button.cancel')} onPress={sheet.cancel} testID="MonthString_Cancel" />
        <Text role="heading" numberOfLines={1} size="title" weight="bold" align="center" style={styles.title}>
          {t('claim.PickDateRange')}
        </Text>
        <BarButton
          title={t('button.confirm')}
          onPress={() => sheet.answer(`${year}-${month}`)}
          testID="MonthString_Confirm"
        />
      </View>
      <View style={styles.wheels}>
        <Wheel {...wheel} values={YEARS} value={year} onChange={setYear} testID="MonthString_Selecet_Year" />
        <Wheel {...wheel} values={MONTHS} value={month} onChange={setMonth} testID="MonthString_Selecet_Month" />
      </View>
    </View>
  );
}

/**
 * The style stands after the spread, so one passed by the caller has no effect.
 */
function BarButton({ title, ...control }: TouchableProps & { title: string }) {
  const { theme } = useTheme();
  return (
    <Touchable {...control} style={styles.button}>
      <Text weight="bold" color={theme.primary}>
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: hairline, borderBottomColor: surface.line },
  title: { flex: 1 },
  button: { minHeight: touchTarget + space.sm, justifyContent: 'center', paddingHorizontal: space.lg },
  wheels: { flexDirection: 'row', justifyContent: 'center', gap: space.sm, paddingVertical: space.lg },
});
