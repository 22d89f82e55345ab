import { createContext, useContext, useState, type ReactNode } from 'react';
import type { ShowCalendar } from './calendarOptions';
import { CalendarSheet } from './CalendarSheet';
import { CalendarSheetState } from './CalendarSheetState';

export interface CalendarService {
  /** Opens the sheet that `options.type` names. A cancelled sheet never calls `onSelect`. */
  showCalendarWithOptions: ShowCalendar;
}

const CalendarContext = createContext<CalendarService>({ showCalendarWithOptions() {} });

/** Holds the client's one calendar sheet over everything it wraps. */
export function CalendarProvider({ children }: { children: ReactNode }) {
  const [sheet] = useState(() => new CalendarSheetState());
  const [service] = useState({ showCalendarWithOptions: sheet.show });
  return (
    <CalendarContext value={service}>
      <CalendarSheet sheet={sheet}>{children}</CalendarSheet>
    </CalendarContext>
  );
}

export const useCalendarSheet = (): CalendarService => useContext(CalendarContext);
