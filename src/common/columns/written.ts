/** What columns store for values as people write them, as far as that takes no search. */
import type { ColumnDefinition } from '@contract/columns';
import { getBaseColumnValueDisplay } from './display';
import { getHardCodeColumnValues, getPayObjects } from './types';
import { isEmptyColumnValue } from '../format';
import { asNumber, asText, parseJson } from '../json';
import { divideMoney } from '../money';
import { matchesSearch } from '../search';

/** A shorter number is a day without its hyphens, or counts seconds, and would pass for a day in 1970. */
const MOMENT = /^-?\d{11,}$/;
const DATE = /^(\d{4})[-/年](\d\d?)[-/月](\d\d?)日?(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(Z|[+-]\d\d:?\d\d)?)?$/;

function toMoment(value: unknown, columnType: 'date' | 'datetime'): number | null | undefined {
  if (isEmptyColumnValue(value)) return null;
  const text = asText(value).trim();
  if (MOMENT.test(text)) return Number(text);
  const [, year, month = '', date = '', time, zone = ''] = DATE.exec(text) ?? [];
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`;
  // The 30th of February would pass for a day in March.
  if (!new Date(day).toJSON()?.startsWith(day)) return undefined;
  // Without a zone the time would be the phone's, and could fall on another day of the document.
  const isDay = !time || (columnType === 'date' && !zone);
  const moment = Date.parse(isDay ? day : `${day}T${time}${zone.replace(/(\d\d)(\d\d)/, '$1:$2')}`);
  return Number.isNaN(moment) ? undefined : moment;
}

/** Kept as "first,last". Texts join the two days by a slash, and a single day is a period as well. */
function toPeriod(value: unknown): string | null | undefined {
  const given = [value].flat();
  if (given.every(isEmptyColumnValue)) return null;
  const ends = given.flatMap((end) => (typeof end === 'string' ? end.split(/,|\/(?=\d{4})/) : [end]));
  const days = ends.map((end) => toMoment(end, 'date'));
  const [first, last = first] = days;
  if (days.includes(undefined) || days.length > 2 || (first && last && first > last)) return undefined;
  return `${first ?? ''},${last ?? ''}`;
}

const NUMBER_TYPE = /amount$|^(decimal|exchange_rate|integer|percentage)$/;
const GROUPED = /^[-+]?[1-9]\d{0,2}(,\d{3})+(\.\d+)?$/;

function toNumber(value: unknown, columnType: string, isStored: boolean): number | undefined {
  const [, digits = '', sign] = /^(.*?)\s*(%?)$/.exec(asText(value).trim()) ?? [];
  const number = asNumber(GROUPED.test(digits) ? digits.replaceAll(',', '') : digits);
  if (columnType !== 'percentage' || number === undefined) return sign ? undefined : number;
  if (sign) return divideMoney(number, 100);
  // "15" may be meant as 15%, and is kept as 1500%. So may "1", unless it comes from what is stored.
  return Math.abs(number) > 1 || (number === 1 && !isStored) ? undefined : number;
}

/** Kept as "2026-12". */
function toMonth(value: unknown): string | undefined {
  const [, year, month = ''] = /^(\d{4})[-/年](0?[1-9]|1[0-2])(?!\d)/.exec(asText(value).trim()) ?? [];
  return year && `${year}-${month.padStart(2, '0')}`;
}

const YES_OR_NO = new Map([
  ['Y', ['yes', 'true']],
  ['N', ['no', 'false']],
]);

/** By its code, its text or a part of that. */
function toFixed(value: unknown, codes: readonly string[], column_type: string): string | undefined {
  const wanted = String(value).trim().toLowerCase();
  const wordsOf = (code: string) =>
    [code, getBaseColumnValueDisplay(code, { column_type }), ...(YES_OR_NO.get(code) ?? [])].map((word) =>
      word.toLowerCase(),
    );
  const exact = codes.find((code) => wordsOf(code).includes(wanted));
  const [partial, ...others] = codes.filter((code) => matchesSearch(wanted, wordsOf(code)));
  return exact ?? (others.length > 0 ? undefined : partial);
}

/** These show nothing of a mere text. */
const RECORD_TYPES = ['attachments', 'external_uri', 'receipt', 'route'];
const toRecords = (value: unknown) => (typeof (parseJson(value) ?? value) === 'object' ? value : undefined);

/** Undefined for what the column can't hold. There is no reader for a column that holds any text, or a code. */
export function writtenValueReader(
  column: ColumnDefinition,
  isStored = false,
): ((value: unknown) => unknown) | undefined {
  const { column_type: type } = column;
  const orNull = (read: (value: unknown) => unknown) => (value: unknown) =>
    isEmptyColumnValue(value) ? null : read(value);
  if (type === 'date' || type === 'datetime') return (value) => toMoment(value, type);
  if (type === 'pair_date') return toPeriod;
  if (type === 'month_string') return orNull(toMonth);
  if (NUMBER_TYPE.test(type)) return orNull((value) => toNumber(value, type, isStored));
  if (RECORD_TYPES.includes(type)) return orNull(toRecords);
  const fixedType = type === 'checkbox' ? 'yesno' : type;
  const codes = type === 'pay_object' ? getPayObjects(column.scope) : getHardCodeColumnValues(fixedType);
  return codes.length > 0 ? orNull((value) => toFixed(value, codes, fixedType)) : undefined;
}
