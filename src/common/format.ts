/** Numbers, amounts and templates as texts. Bad input gives the empty text, never an error. */
import { fillTemplate } from '@/i18n';
import { clamp } from './clamp';
import { asNumber, asText, isNonEmptyText, isPresent, isRecord } from './json';
import { DEFAULT_PRECISION } from './money';

const MAX_DECIMALS = 20;
const MAX_BADGE_COUNT = 999;

function groupedText(value: unknown, decimals: number, dropTrailingZeros: boolean): string {
  const number = asNumber(value);
  if (number === undefined) return '';
  const places = clamp(decimals, 0, MAX_DECIMALS);
  const [whole = '', allDecimals = ''] = Math.abs(number).toFixed(places).split('.');
  const fraction = dropTrailingZeros ? allDecimals.replace(/0+$/, '') : allDecimals;
  const sign = number < 0 && /[1-9]/.test(whole + fraction) ? '-' : '';
  return sign + whole.replace(/\B(?=(\d{3})+$)/g, ',') + (fraction && `.${fraction}`);
}

/** "1,234.5": at most that many decimals. */
export function getNumberFormat(value: unknown, decimals = DEFAULT_PRECISION): string {
  return groupedText(value, decimals, true);
}

/** "1,234.50": exactly that many decimals. */
export function getAmountFormat(value: unknown, decimals = DEFAULT_PRECISION): string {
  return groupedText(value, decimals, false);
}

export function getFormattedBadge(value: unknown, showZero = false): string {
  const count = typeof value === 'number' || typeof value === 'string' ? Number(value) : 0;
  if (count > MAX_BADGE_COUNT) return `${MAX_BADGE_COUNT}+`;
  return count > 0 || (count === 0 && showZero) ? String(count) : '';
}

/**
 * Fills each "${name}" of a template by substitution; nothing is evaluated. A name may be a dotted
 * path whose first segment `obj` is the values record itself, as in "${obj.length}".
 */
export function stringFormat(template: string | undefined, values?: object | null): string {
  return template && values ? fillTemplate(template, values) : '';
}

/** Joins the parts that are not empty. */
export function joinTexts(parts: readonly (string | null | undefined | false)[], separator: string): string {
  return parts.filter(isNonEmptyText).join(separator);
}

/** Blanks, and the scripts and punctuation that are written without any. */
const NEEDS_NO_BLANK = /[\s\u3000-\u9fff\uff00-\uffef]/;

/** Writes a text beside a name or number, with a blank between them only where words would run together. */
export function joinWords(...parts: unknown[]): string {
  return parts.map(asText).reduce((joined, part) => {
    const runTogether = joined && part && !NEEDS_NO_BLANK.test(joined.slice(-1) + part.charAt(0));
    return runTogether ? `${joined} ${part}` : joined + part;
  }, '');
}

/** "Label: value", or the value alone when there is no label. */
export function withLabel(label: string | null | undefined, value: string): string {
  return label ? `${label}: ${value}` : value;
}

/** The names in a list whose items are names, or records with a `name`. */
export function getMenuNames(menus: unknown): string[] {
  if (!Array.isArray(menus)) return [];
  return menus.map((menu: unknown) => (isRecord(menu) ? menu['name'] : menu)).filter(isNonEmptyText);
}

/** No value, or a blank text. 0, false and an empty list are values. */
export function isEmptyColumnValue(value: unknown): boolean {
  return typeof value === 'string' ? value.trim() === '' : !isPresent(value);
}
