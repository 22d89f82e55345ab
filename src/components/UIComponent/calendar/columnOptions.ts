import type { ColumnDefinition } from '@contract/columns';
import { asNumber, asText } from '@/common/json';
import type { CalendarOptions } from './calendarOptions';

/** The sheet that edits a column of days, times, months or periods. An empty day opens at one of its bounds. */
export function calendarOptionsOf(column: ColumnDefinition, type: string, current: unknown): CalendarOptions {
  const { min, max } = column.scope ?? {};
  const common = { min: asNumber(min), max: asNumber(max), required: column.required_flag };
  switch (type) {
    case 'datetime':
      return { ...common, type, selected: asNumber(current) };
    case 'pair_date':
      return { ...common, type, selected: asText(current) || undefined };
    case 'month_string': {
      const [year, month] = asText(current).split('-');
      return { ...common, type, ...(month && { year, month }) };
    }
    default:
      return { ...common, selected: asNumber(current || min || max) };
  }
}
