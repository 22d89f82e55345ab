/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { isPresent, sameContent } from '@/common/json';

/** What each goes with. */
const BASES = new Map([
  ['exchange_rate', ['receipt_currency']],
  ['tax_amount', ['receipt_amount', 'tax_code_id', 'expense_id']],
]);

export const isFigure = (name: string) => BASES.has(name);

/** A figure that was `read` only with another currency or amount is left over from there: nobody has asked for it. */
export function isLeftOver(
  name: string,
  value: unknown,
  line: UnknownRecord,
  { given, read }: { given: UnknownRecord; read: readonly UnknownRecord[] },
): boolean {
  const had = read.filter((other) => sameContent(other[name], value));
  // A tax that is told without a code goes with the amount.
  const isMeant = (basis: string) => basis !== 'tax_code_id' || basis in given || isPresent(line[basis]);
  const bases = BASES.get(name)?.filter(isMeant);
  return had.length > 0 && !had.some((other) => bases?.every((basis) => sameContent(other[basis], line[basis])));
}
