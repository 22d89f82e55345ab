import { expect, onTestFinished, test, vi } from 'vitest';
import { readHalfTyped, validateDecimalNumber, type DecimalMark, type TypedNumber } from './typedNumber';

test.each([
  ['1,234.567', 2, '1234.56', true],
  ['1,234,567.89', 2, '1234567.89', false],
  ['1,234', 2, '1234', false],
  ['1,23,45', 2, '12345', false],
  ['12,5', 2, '12.5', false],
  ['-12,50 €', 2, '-12.50', false],
  ['1.234,56', 2, '1234.56', false],
  [',5', 2, '0.5', false],
  ['0,125', 2, '0.12', true],
  ['7,1234', 6, '7.1234', false],
  ['1234,567', 6, '1234.567', false],
  ['1 234.50', 2, '1234.50', false],
  ['1\u202f234,567', 6, '1234.567', false],
  ["1'234.50", 2, '1234.50', false],
  ['1.234.567', 2, '1234567', false],
  ['1.234', 6, '1.234', false],
  ['−5', 2, '-5', false],
  ['-¥ １２.５', 2, '-12.5', false],
  ['12,5.', 2, '12.5', false],
  ['12,,5', 2, '12.5', false],
  ['1,234,.5', 2, '1234.5', false],
  ['12.5,', 2, '12.5', false],
  ['.5', 2, '0.5', false],
  ['-.5', 2, '-0.5', false],
  ['Rs.500', 2, '500', false],
  ['-HK$500', 2, '-500', false],
  ['-CNY 1,500', 2, '-1500', false],
  ['-Rs.500', 2, '-500', false],
  ['USD-500', 2, '-500', false],
  ['(HK$1,500.00)', 2, '-1500.00', false],
  ['(1 500,00 $US)', 2, '-1500.00', false],
  ['1,500.00-', 2, '-1500.00', false],
  ['500-600', 2, '500', false],
  ['pre-tax 500', 2, '500', false],
  ['5e-7', 8, '0.0000005', false],
  ['-1.5E+3', 2, '-1500', false],
  ['12.', 2, '12.', false],
  ['12.3', 0, '12.', true],
  ['.', 2, '0.', false],
  ['-,', 2, '-0.', false],
  ['00', 2, '0', false],
  ['-', 2, '-', false],
  ['abc', 2, 'abc', false],
])('typing %j with %i decimals leaves %j', (typed, decimals, value, blurFlag) => {
  expect(validateDecimalNumber(typed, decimals, '.')).toEqual({ value, blurFlag });
});

function onPhoneWith(mark: DecimalMark): void {
  const locale = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue(`0${mark}5`);
  onTestFinished(() => locale.mockRestore());
}

test.each([
  ['.', '16250'],
  [',', '16.250'],
] as const)('a phone whose decimal mark is "%s" reads "16,250" as %s, unless the client wrote it', (mark, value) => {
  onPhoneWith(mark);
  expect(validateDecimalNumber('16,250', 6).value).toBe(value);
  expect(validateDecimalNumber('16,250', 6, '.').value).toBe('16250');
});

/** What the input holds after these keys. A cut ends the editing, so that the keys after it are lost. */
function typeKeys(keys: string, decimals: number): TypedNumber {
  let held: TypedNumber = { value: '', blurFlag: false };
  for (const key of keys) {
    const typed = key === '←' ? held.value.slice(0, -1) : held.value + key;
    if (!held.blurFlag) held = readHalfTyped(typed, decimals, held.value);
  }
  return held;
}

const inThrees = (whole: string, mark: string) => whole.replace(/\B(?=(\d{3})+$)/g, mark);

test.each<[string, (whole: string) => string, DecimalMark, phones: DecimalMark[]]>([
  ['a plain', (whole) => whole, '.', ['.', ',']],
  ['a plain continental', (whole) => whole, ',', ['.', ',']],
  ['an English', (whole) => inThrees(whole, ','), '.', ['.']],
  ['an Indian', (whole) => whole.replace(/\B(?=(\d\d)+\d$)/g, ','), '.', ['.']],
  ['a German', (whole) => inThrees(whole, '.'), ',', [',']],
  ['a French', (whole) => inThrees(whole, '\u202f'), ',', ['.', ',']],
  ['a Swiss', (whole) => inThrees(whole, '’'), '.', ['.', ',']],
])('%s number is read right, typed or pasted', (_style, grouped, decimalMark, phones) => {
  const wholes = ['0', '5', '12', '123', '1234', '12345', '123456', '1234567', '1234567890'];
  for (const phone of phones) {
    onPhoneWith(phone);
    for (const decimals of [2, 6]) {
      for (const [whole, end] of wholes.flatMap((each) =>
        ['0', '5', '05', '50'].map((tail) => [each, tail] as const),
      )) {
        const text = `−${grouped(whole)}${decimalMark}${end}`;
        const readings = [typeKeys(text, decimals).value, text].map((each) => validateDecimalNumber(each, decimals));
        const right = { value: `-${whole}.${end}`, blurFlag: false };
        expect([phone, text, ...readings]).toEqual([phone, text, right, right]);
      }
    }
  }
});

test.each<[DecimalMark, keys: string, decimals: number, held: string, cut: boolean, read: string]>([
  ['.', '12.345', 2, '12.34', true, '12.34'],
  ['.', '12.3', 0, '12.', true, '12.'],
  ['.', '12,', 2, '12,', false, '12.'],
  ['.', '12,345', 2, '12,345', false, '12345'],
  ['.', '12,345,678', 2, '12,345,678', false, '12345678'],
  ['.', '12,345←', 2, '1234', false, '1234'],
  ['.', '12,50←', 2, '12,5', false, '12.5'],
  ['.', '1234,567', 2, '1234.56', true, '1234.56'],
  ['.', '1,0000', 2, '1,0000', false, '1.00'],
  ['.', '7,1234', 6, '7,1234', false, '7.1234'],
  [',', '12,345', 2, '12.34', true, '12.34'],
  [',', '12.345', 2, '12.345', false, '12.34'],
  [',', '1.0000', 2, '1.0000', false, '1.00'],
  [',', '12.345.678', 2, '12.345.678', false, '12345678'],
  [',', '1.234.567←', 2, '123456', false, '123456'],
  [',', '0.125', 2, '0.12', true, '0.12'],
])('on a phone with "%s", typing %s with %i decimals leaves %s', (phone, keys, decimals, value, blurFlag, read) => {
  onPhoneWith(phone);
  expect(typeKeys(keys, decimals)).toEqual({ value, blurFlag });
  expect(validateDecimalNumber(value, decimals).value).toBe(read);
});
