/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { sameContent } from '@/common/json';

/** What each is worked out from. */
const BASES = new Map([
  ['exchange_rate', ['receipt_currency']],
  ['tax_amount', ['receipt_amount', 'tax_code_id']],
]);

/** Who tells a tax gives the amount with it. One of these comes along when a line is repeated. */
const REPEATED_WITH_TAX = ['tax_code_id', 'expense_id', 'receipts', 'exchange_rate'];

export const isFigure = (name: string) => BASES.has(name);

/** A figure that was `read` only with another currency, amount or tax code is left over from there: nobody has asked for it. */
export function isLeftOver(
  name: string,
  value: unknown,
  line: UnknownRecord,
  { given, read }: { given: UnknownRecord; read: readonly UnknownRecord[] },
): boolean {
  if (name === 'tax_amount' && !REPEATED_WITH_TAX.some((other) => other in given)) return false;
  const had = read.filter((other) => sameContent(other[name], value));
  return (
    had.length > 0 && !had.some((other) => BASES.get(name)?.every((basis) => sameContent(other[basis], line[basis])))
  );
}
