/*
 * Shows a delegation's start and end side by side and lets each be picked in the form's calendar.
 * The arithmetic lives in the period functions: they turn the record into calendar options, and
 * the calendar's answer back into times to store. This code joins the two and decides what an
 * empty or impossible answer does. Both buttons read the same record, so a change of start that
 * drops the end shows at once.
 */
import { Platform, StyleSheet, View } from 'react-native';
import type { AgentLogRecord } from '@contract/api/delegations';
import type { Maybe } from '@contract/base';
import { formatFiscalDate, formatFiscalDatetime } from '@/common/dates';
import type { RecordForm } from '@/components/columns/useRecordForm';
import { CellSeparator, RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import { endOf, endOptions, endsTooEarly, startOptions, withStart, type PeriodRules } from './period';

/**
 * Only the start button has an id that differs by platform; the end button uses one id on both.
 */
const START_ID = Platform.OS === 'ios' ? 'AGENT.select_start_datetime' : 'AGENT_select_start_datetime';

interface PeriodCellProps {
  form: RecordForm<AgentLogRecord>;
  rules: PeriodRules;
  disabled?: boolean;
}

/**
 * The moment of opening is kept in now and used twice, as the earliest choice and as the limit in
 * withStart. A start picked for the present minute after some delay is therefore measured against
 * the time the calendar offered.
 */
function pickStart({ form, rules }: PeriodCellProps) {
  const now = Date.now();
  form.calendar.showCalendarWithOptions(startOptions(form.record, rules, now), (answer) => {
    // An empty answer changes nothing, since a delegation must have a start. Otherwise withStart
    // may also clear an end that the new start has reached.
    if (answer) form.change((period) => withStart(period, answer, rules, now));
  });
}

/**
 * Unlike the start, the end can be emptied: an empty answer stores null. An end that isn't after
 * the start is dropped too, and the user is told. With a start at 10:00, picking 09:30 or 10:00 on
 * the same day leaves the end empty.
 */
function pickEnd({ form, rules }: PeriodCellProps) {
  form.calendar.showCalendarWithOptions(endOptions(form.record, rules), (answer) => {
    const end_datetime = answer ? endOf(answer, rules) : null;
    // The check uses the converted end, not the raw answer. With whole days the end is 23:59 of
    // the picked day, so a delegation may start and end on the same day.
    const isTooEarly = endsTooEarly({ ...form.record, end_datetime });
    form.change({ end_datetime: isTooEarly ? null : end_datetime });
    if (isTooEarly) showFailureOf(notice({ title: t('MSG.EndDatetimeInvalid') }));
  });
}

export function PeriodCell(props: PeriodCellProps) {
  const { form, rules, disabled } = props;
  const format = rules.wholeDays ? formatFiscalDate : formatFiscalDatetime;
  // A missing time, and also 0, gives an empty string, which makes the button show its hint.
  const textOf = (time: Maybe<number>) => (time ? format(time) : '');
  return (
    <View style={styles.cell}>
      <Text weight="bold">{t('Delegation.DelegateDatetime')}</Text>
      <View style={styles.times}>
        <TimeButton
          name={t('Delegation.StartDatetime')}
          text={textOf(form.record.start_datetime)}
          disabled={disabled}
          testID={START_ID}
          onPress={() => pickStart(props)}
        />
        <View style={styles.dash} />
        <TimeButton
          name={t('Delegation.EndDatetime')}
          text={textOf(form.record.end_datetime)}
          hint={rules.endRequired ? undefined : t('Delegation.hint.endTimeEmptyHint')}
          required={rules.endRequired}
          disabled={disabled}
          testID="AGENT_select_end_datetime"
          onPress={() => pickEnd(props)}
        />
      </View>
      <CellSeparator />
    </View>
  );
}

interface TimeButtonProps {
  name: string;
  text: string;
  hint?: string;
  required?: boolean;
  disabled?: boolean;
  testID: string;
  onPress: () => void;
}

/**
 * An empty button shows the hint, or its name when no hint is passed. An optional end thus shows
 * the text about leaving it empty, while a required one shows its name with the mark. Once there
 * is a text, both hint and mark go.
 */
function TimeButton({ name, text, hint = name, required, ...control }: TimeButtonProps) {
  return (
    <Touchable {...control} accessibilityHint={name} style={styles.button}>
      <Text align="center" color={text ? ink.normal : ink.muted}>
        {text || hint}
        {!text && required && <RequiredMark />}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  cell: { paddingHorizontal: space.lg, paddingVertical: space.md, gap: space.sm, backgroundColor: surface.card },
  times: { flexDirection: 'row', gap: space.xs },
  dash: { width: space.sm, height: 1, alignSelf: 'center', backgroundColor: ink.faint },
  button: {
    flex: 1,
    minHeight: touchTarget,
    justifyContent: 'center',
    padding: space.xs,
    borderWidth: 1,
    borderRadius: radius.sm,
    borderColor: surface.border,
  },
});
