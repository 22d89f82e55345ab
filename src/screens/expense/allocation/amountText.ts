import { DEFAULT_PRECISION } from '@/common/money';
import { validateDecimalNumber, type TypedNumber } from '@/common/typedNumber';

/** What the amount input shows of a text. A share of 0 is an empty input, ready to be typed into. */
export function getValidText(text: string, precision = DEFAULT_PRECISION): TypedNumber {
  const read = validateDecimalNumber(text, precision);
  return read.value === '0' ? { value: '', blurFlag: false } : read;
}
