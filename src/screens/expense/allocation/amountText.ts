import { DEFAULT_PRECISION } from '@/common/money';
import { hasOpenComma, validateDecimalNumber, type DecimalMark } from '@/common/typedNumber';

/** What the amount input shows of a text. A share of 0 is an empty input, ready to be typed into. */
export function getValidText(
  text: string,
  precision = DEFAULT_PRECISION,
  mark?: DecimalMark,
): { value: string; blurFlag: boolean } {
  const valid = validateDecimalNumber(text, precision, mark);
  return valid.value === '0' ? { value: '', blurFlag: false } : valid;
}

/** What the input holds after a key: the valid text, except that a comma stays while its meaning is open. */
export function getHeldText(text: string, precision = DEFAULT_PRECISION): { value: string; blurFlag: boolean } {
  return hasOpenComma(text, precision) ? { value: text, blurFlag: false } : getValidText(text, precision);
}
