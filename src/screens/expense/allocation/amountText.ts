import { DEFAULT_PRECISION, validateDecimalNumber } from '@/common/money';

/** What the amount input shows of a text. A share of 0 is an empty input, ready to be typed into. */
export function getValidText(text: string, precision = DEFAULT_PRECISION): { value: string; blurFlag: boolean } {
  const valid = validateDecimalNumber(text, precision);
  return valid.value === '0' ? { value: '', blurFlag: false } : valid;
}
