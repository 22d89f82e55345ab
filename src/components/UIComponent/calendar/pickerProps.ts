import type { CalendarOptions } from './calendarOptions';
import type { CalendarSheetState } from './CalendarSheetState';

/** What the sheet gives the picker that it shows. A picker lives for one request. */
export interface PickerProps {
  options: CalendarOptions;
  sheet: Pick<CalendarSheetState, 'answer' | 'cancel'>;
}
