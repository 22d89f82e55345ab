/*
 * Shows one button per calendar request, each opening the calendar sheet with its own options. The
 * answer is kept per request, printed as JSON in the title and handed back as the selection on the
 * next press.
 */
import { useState } from 'react';
import { DAY_TIME, getFiscalDateStartTime } from '@/common/dates';
import type { CalendarAnswer, CalendarOptions } from '@/components/UIComponent/calendar/calendarOptions';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { Button, space } from '@/components/UIComponent/foundation';
import { Specimen } from '../Specimen';

const inDays = (count: number) => getFiscalDateStartTime() + count * DAY_TIME;

/**
 * Odd indexes get the Chinese texts and even ones the English: kinds(3) gives kind0 and kind2 in
 * English, kind1 in Chinese.
 */
const kinds = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    type: `kind${index}`,
    title: index % 2 ? '拍照识别' : 'Enter by hand',
    description: index % 2 ? '拍摄发票，自动识别金额、日期和销售方信息' : 'For a receipt that cannot be read',
  }));

const REQUESTS: Record<string, CalendarOptions> = {
  Day: {},
  'Day, required and bounded': { selected: inDays(-2), min: inDays(-9), max: inDays(2), required: 'Y' },
  'Day, in a window of its own': { useModal: true },
  Range: { type: 'pair_date', selected: `${inDays(-12)},${inDays(-3)}` },
  'Day and time': { type: 'datetime' },
  'Day and time, until last week': { type: 'datetime', max: inDays(-7) },
  Month: { type: 'month_string', year: '2023', month: '07' },
  'Three expense kinds': { type: 'expense_item', expenseTypes: kinds(3) },
  'Many expense kinds': { type: 'expense_item', expenseTypes: kinds(15) },
};

function Request({ title, options }: { title: string; options: CalendarOptions }) {
  const { showCalendarWithOptions } = useCalendarSheet();
  // Undefined means no answer yet. JSON.stringify then returns undefined too, so the title falls
  // back to "none yet", and the first press sends the options untouched, with their own selected
  // value if they have one.
  const [answer, setAnswer] = useState<CalendarAnswer>();
  return (
    <Specimen title={`Answer: ${JSON.stringify(answer) ?? 'none yet'}`}>
      <Button
        title={title}
        look="secondary"
        style={{ marginHorizontal: space.lg }}
        onPress={() =>
          showCalendarWithOptions(answer === undefined ? options : { ...options, selected: answer }, setAnswer)
        }
      />
    </Specimen>
  );
}

export default function CalendarPage() {
  return Object.entries(REQUESTS).map(([title, options]) => <Request key={title} title={title} options={options} />);
}
