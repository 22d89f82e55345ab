import { DEFAULT_PRECISION } from '@/common/money';
import { readHalfTyped, validateDecimalNumber, type DecimalMark, type TypedNumber } from '@/common/typedNumber';

/** A share of 0 is an empty input, ready to be typed into. */
const zeroAsEmpty = (read: TypedNumber) => (read.value === '0' ? { value: '', blurFlag: false } : read);

/** What the amount input shows of a text. */
export const getValidText = (text: string, precision = DEFAULT_PRECISION, mark?: DecimalMark) =>
  zeroAsEmpty(validateDecimalNumber(text, precision, mark));

/** What the input that held `before` holds after a key. */
export const getHeldText = (text: string, before: string, precision = DEFAULT_PRECISION) =>
  zeroAsEmpty(readHalfTyped(text, precision, before));
