/**
 * Holds the month and day names for the calendar in five languages and remembers which set is in
 * use. setupDatePickerLocale() swaps the module-wide set and getCalendarLocale() hands out the one
 * of that moment, so a set fetched before a switch stays in the old language.
 */
interface CalendarLocale {
  monthNames: string[];
  monthNamesShort: string[];
  /** Sunday first. */
  dayNames: string[];
  dayNamesShort: string[];
  today: string;
}

/**
 * Splits at every space, so no name may contain one; the short Chinese months such as "1 月" are
 * therefore built one by one.
 */
const words = (text: string) => text.split(' ');

const ENGLISH_MONTHS = words('Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec');

const en_US: CalendarLocale = {
  monthNames: ENGLISH_MONTHS,
  monthNamesShort: ENGLISH_MONTHS,
  dayNames: words('SUN MON TUE WED THU FRI SAT'),
  dayNamesShort: words('Sun Mon Tue Wed Thu Fri Sat'),
  today: 'Today',
};

const zh_CN: CalendarLocale = {
  monthNames: words('一月 二月 三月 四月 五月 六月 七月 八月 九月 十月 十一月 十二月'),
  monthNamesShort: Array.from({ length: 12 }, (_, index) => `${index + 1} 月`),
  dayNames: words('星期日 星期一 星期二 星期三 星期四 星期五 星期六'),
  dayNamesShort: words('日 一 二 三 四 五 六'),
  today: '今日',
};

/**
 * An entry that spreads zh_CN keeps what it doesn't name: Japanese takes its short months and its
 * word for today from there.
 */
const LOCALES = new Map<string | undefined, CalendarLocale>([
  ['zh_CN', zh_CN],
  ['zh_TW', { ...zh_CN, dayNames: words('週日 週一 週二 週三 週四 週五 週六') }],
  [
    'ja_JP',
    {
      ...zh_CN,
      monthNames: words(
        'いちがつ にがつ さんがつ しがつ ごがつ ろくがつ しちがつ はちがつ くがつ じゅうがつ じゅういちがつ じゅうにがつ',
      ),
      dayNames: words('日曜日 月曜日 火曜日 水曜日 木曜日 金曜日 土曜日'),
      dayNamesShort: words('日 月 火 水 木 金 土'),
    },
  ],
  [
    'es_ES',
    {
      monthNames: words('enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'),
      monthNamesShort: words('ene feb mar abr may jun jul ago sept oct nov dic'),
      dayNames: words('domingo lunes martes miércoles jueves viernes sábado'),
      dayNamesShort: words('dom lun mar mié jue vie sáb'),
      today: 'Hoy',
    },
  ],
]);

/**
 * English until the first setup call.
 */
let current = en_US;

/** Gives the calendar the month and day names of a language; English for one that it doesn't know. */
export function setupDatePickerLocale(lang?: string): void {
  current = LOCALES.get(lang) ?? en_US;
}

export const getCalendarLocale = (): CalendarLocale => current;
