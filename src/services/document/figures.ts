/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { sameContent } from '@/common/json';

interface Figure {
  /** One of these comes along when a line is repeated. Without them, the figure is what is asked for. */
  repeatedWith: readonly string[];
  /** Whether it fits `line` as it fitted the one that it was `read` in. */
  fits: (line: UnknownRecord, read: UnknownRecord) => boolean;
}

const agreeIn = (names: readonly string[], one: UnknownRecord, other: UnknownRecord) =>
  names.every((name) => sameContent(one[name], other[name]));

const FIGURES = new Map<string, Figure>([
  [
    'exchange_rate',
    {
      repeatedWith: ['receipt_currency'],
      fits(line, read) {
        // The company's rate, `rate_ref`, is that of a day. One that was entered may be meant for any.
        const isCompanys = sameContent(read['exchange_rate'], read['rate_ref']);
        return agreeIn(isCompanys ? ['receipt_currency', 'rate_ref'] : ['receipt_currency'], line, read);
      },
    },
  ],
  [
    'tax_amount',
    {
      // A line that comes back as text may tell no receipt, but always tells its rate.
      repeatedWith: ['tax_code_id', 'expense_id', 'receipts', 'exchange_rate'],
      fits: (line, read) => agreeIn(['receipt_amount', 'tax_code_id'], line, read),
    },
  ],
]);

export const isFigure = (name: string) => FIGURES.has(name);

/** A figure that was `read`, but only in lines that it fitted and this one not, is left over: nobody has asked for it. */
export function isLeftOver(
  name: string,
  value: unknown,
  line: UnknownRecord,
  { given, read }: { given: UnknownRecord; read: readonly UnknownRecord[] },
): boolean {
  const figure = FIGURES.get(name);
  if (!figure?.repeatedWith.some((other) => other in given)) return false;
  const had = read.filter((other) => sameContent(other[name], value));
  return had.length > 0 && !had.some((other) => figure.fits(line, other));
}
