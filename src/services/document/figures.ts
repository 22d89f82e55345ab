/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { sameContent } from '@/common/json';

interface Figure {
  workedOutFrom: readonly string[];
  /** One of these comes along when a line is repeated. Without them, the figure is what is asked for. */
  repeatedWith: readonly string[];
}

const FIGURES = new Map<string, Figure>([
  ['exchange_rate', { workedOutFrom: ['receipt_currency', 'rate_ref'], repeatedWith: ['receipt_currency'] }],
  [
    'tax_amount',
    {
      workedOutFrom: ['receipt_amount', 'tax_code_id'],
      repeatedWith: ['tax_code_id', 'expense_id', 'receipts', 'exchange_rate'],
    },
  ],
]);

export const isFigure = (name: string) => FIGURES.has(name);

/** A figure that was `read` only with another currency, amount or tax code is left over from there: nobody has asked for it. */
export function isLeftOver(
  name: string,
  value: unknown,
  line: UnknownRecord,
  { given, read }: { given: UnknownRecord; read: readonly UnknownRecord[] },
): boolean {
  const figure = FIGURES.get(name);
  if (!figure?.repeatedWith.some((other) => other in given)) return false;
  const goesWith = (other: UnknownRecord) => figure.workedOutFrom.every((from) => sameContent(other[from], line[from]));
  const had = read.filter((other) => sameContent(other[name], value));
  return had.length > 0 && !had.some(goesWith);
}
