/** One way to add an expense, shown as a tile. */
export interface ExpenseImportItem {
  type: string;
  title?: string;
  description?: string;
  /** An icon file name. */
  icon?: string;
}

/** What each kind of sheet answers. The clear control answers null; a cancelled sheet doesn't answer. */
export interface CalendarAnswers {
  /** The first millisecond of the day in UTC+8. */
  date: number | null;
  /** Whole minutes of the phone's own time. */
  datetime: number | null;
  /** "first,last", each as for `date` and each possibly empty. */
  pair_date: string | null;
  /** "YYYY-MM". */
  month_string: string;
  /** The `type` of the tile. */
  expense_item: string;
}

export type CalendarKind = keyof CalendarAnswers;
export type CalendarAnswer = CalendarAnswers[CalendarKind];

export interface CalendarOptions<Kind extends CalendarKind = CalendarKind> {
  /** "date" when absent. */
  type?: Kind;
  /** Earliest and latest day, as epoch milliseconds; 0 is no bound. */
  min?: number | null;
  max?: number | null;
  /** The current value, in the form of the answer. */
  selected?: number | string | null;
  /** "Y" hides the clear control. */
  required?: string | null;
  /** The preset of "month_string", as "YYYY" and "MM". */
  year?: string;
  month?: string;
  /** Draws the sheet in a window of its own, above other modal windows. */
  useModal?: boolean;
  expenseTypes?: readonly ExpenseImportItem[];
}

export type ShowCalendar = <Kind extends CalendarKind = 'date'>(
  options: CalendarOptions<Kind>,
  onSelect: (answer: CalendarAnswers[Kind]) => void,
) => void;
