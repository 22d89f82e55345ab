/** The one reader of numbers that people type or paste. */

export type DecimalMark = '.' | ',';

/** "12,5" and "9.876,50", where a comma is the decimal mark. */
const DECIMAL_COMMA = /^([^.,]*|[^,]*\.\d{3}(?=,\d)),[^.,]*$/;
/** A currency may stand between the sign and the digits. */
const NUMBER = /(-?)[^\d-]*(\d+\.?\d*)/;

function phoneDecimalMark(): DecimalMark {
  return (0.5).toLocaleString().includes(',') ? ',' : '.';
}

export interface TypedNumber {
  value: string;
  /** Decimals had to be cut off. */
  blurFlag: boolean;
}

/**
 * Cleans the text of a number field at every change. The point is the decimal mark; commas, blanks and apostrophes
 * group. `mark` is the phone's own, unless the client wrote the text.
 */
export function validateDecimalNumber(text: string, decimals: number, mark = phoneDecimalMark()): TypedNumber {
  const plain = text
    .normalize('NFKC')
    .replaceAll('−', '-')
    .replace(/[\s'’]/g, '');
  const isContinental = mark === ',' && DECIMAL_COMMA.test(plain);
  const pointed = isContinental ? plain.replaceAll('.', '').replace(',', '.') : plain.replaceAll(',', '');
  const [, minus = '', digits] = NUMBER.exec(pointed.replace(/^-?(?=\.)/, '$&0')) ?? [];
  if (!digits) return { value: text, blurFlag: false };

  const value = minus + (digits === '00' ? '0' : digits);
  const end = value.includes('.') ? value.indexOf('.') + 1 + decimals : value.length;
  return { value: value.slice(0, end), blurFlag: value.length > end };
}
