/** The one reader of numbers that people type or paste. */
import Big from 'big.js';

export type DecimalMark = '.' | ',';

const MINUS_SIGNS = /[−‒–—]/g;
const GROUPING = /(\d)[\s'’]+(?=\d)/g;
/** A key that was hit twice, or one corrected by the next. */
const OVERRULED_MARKS = /[.,]+(?=[.,])/g;
/** Accounts write a negative amount as "(500)", "(500 €)" or "500-". */
const ACCOUNT_NEGATIVE = /^\s*(?:\(([^()]*\d)\s*[^\d()]{0,4}\)|([^-()]*\d)-)\s*$/;
/** A minus stands before the digits or before their currency ("-HK$500", "-CNY 500"), but "pre-tax 500" has none. */
const MINUS = /-[-\s$€£¥]*|(?<![a-z])-[-\s]*[^\d\s.,-]{1,4}\.?\s*/;
/** The digits with their marks. A mark may lead (".5"), unless it ends an abbreviation ("Rs.500"). */
const DIGITS = /\d[\d.,]*|(?<![a-z])[.,]\d[\d.,]*/;
/** Very small and very large numbers are written as "5e-7". */
const EXPONENT = /e[+-]?\d{1,2}(?![a-z\d])/;
const NUMBER_RUN = new RegExp(`(${MINUS.source})?(${DIGITS.source})(${EXPONENT.source})?`, 'i');

/** Of a fraction that is being typed. */
const LEADING_MARK = /(?<=^-?)[.,]$/;

/** "16,250" is sixteen thousand in London and sixteen and a quarter in Madrid. */
const EITHER_WAY = /^[1-9]\d{0,2},\d{3}$/;
/** Each finds the whole part of a number whose marks can only be grouping it. */
const GROUPED_WHOLES = [
  /^[1-9][\d,]*,\d{3}(?=\.)/,
  /^[1-9]\d{0,2}(?:\.\d{3})+(?=,)/,
  /^[1-9]\d{0,2}(?:\.\d{3}){2,}$/,
  /^[1-9]\d{0,2}(?:,\d{3})+(?=,\d{0,2}$)/,
  /^\d+(?:,\d+){2,}$/,
];

function phoneDecimalMark(): DecimalMark {
  return (0.5).toLocaleString().includes(',') ? ',' : '.';
}

/** Without grouping, and with a point as the decimal mark. It ends before a second decimal mark. */
function plainDigits(run: string, mark: DecimalMark | undefined): string {
  if (EITHER_WAY.test(run)) return run.replace(',', (mark ?? phoneDecimalMark()) === ',' ? '.' : '');
  const grouped = GROUPED_WHOLES.map((pattern) => pattern.exec(run)?.[0]).find(Boolean) ?? '';
  const [whole, fraction] = (grouped.replace(/\D/g, '') + run.slice(grouped.length)).split(/[.,]/);
  return fraction === undefined ? (whole ?? '') : `${whole || '0'}.${fraction}`;
}

export interface TypedNumber {
  value: string;
  /** Decimals had to be cut off. */
  blurFlag: boolean;
}

/**
 * Cleans the text of a number field. Where a comma could be either, `mark` decides: the phone's own, unless the text was
 * written by the client, whose mark is the point.
 */
export function validateDecimalNumber(text: string, decimals: number, mark?: DecimalMark): TypedNumber {
  const plain = text
    .normalize('NFKC')
    .replace(MINUS_SIGNS, '-')
    .replace(GROUPING, '$1')
    .replace(OVERRULED_MARKS, '')
    .replace(ACCOUNT_NEGATIVE, '-$1$2');
  const [, minus, run, exponent] = NUMBER_RUN.exec(plain) ?? [];
  if (!run) return { value: plain.replace(LEADING_MARK, '0.'), blurFlag: false };

  const digits = run === '00' ? '0' : plainDigits(run, mark);
  const value = (minus ? '-' : '') + (exponent ? new Big(digits + exponent).toFixed() : digits);
  const point = value.indexOf('.');
  const maxLength = point < 0 ? value.length : point + 1 + decimals;
  return { value: value.slice(0, maxLength), blurFlag: value.length > maxLength };
}

/** Marks that may be grouping thousands, also as in "12,34,567" or, after a correction, "1,0000". */
const GROUPED_SO_FAR = /^-?[1-9]\d{0,2}([.,])(?:\d{2,3}\1)*\d*$/;

/** What a deletion leaves of a grouped number: "1,234" without its last digit is 123, not 1.23. */
function isRestOfGrouped(text: string, before: string): boolean {
  const isDeletion = Array.from(before).some((_, at) => before.slice(0, at) + before.slice(at + 1) === text);
  return isDeletion && !validateDecimalNumber(before, Infinity).value.includes('.');
}

/**
 * What an input that held `before` holds after a key. The text stays as it was typed for as long as the next keys can
 * change what its marks mean: a point may turn out to group thousands. Only the phone's own decimal mark is certain, so
 * that a decimal too many ends the editing at once.
 */
export function readHalfTyped(typed: string, decimals: number, before: string): TypedNumber {
  const text = isRestOfGrouped(typed, before) ? typed.replace(/[.,]/g, '') : typed;
  const read = validateDecimalNumber(text, decimals);
  const mark = GROUPED_SO_FAR.exec(text)?.[1];
  const isOpen = mark && !(read.blurFlag && mark === phoneDecimalMark());
  return isOpen ? { value: text, blurFlag: false } : read;
}
