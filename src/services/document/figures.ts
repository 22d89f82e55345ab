/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { isPresent, sameContent } from '@/common/json';

/** What each goes with. */
const BASES = new Map([
  ['exchange_rate', ['receipt_currency']],
  ['tax_amount', ['receipt_amount', 'tax_code_id', 'expense_id']],
]);

export const isFigure = (name: string) => BASES.has(name);

/** A figure that was read only with another currency or amount is left over from there: nobody has asked for it. */
export function isLeftOver(name: string, value: unknown, line: UnknownRecord, read: readonly UnknownRecord[]): boolean {
  const had = read.filter((other) => sameContent(other[name], value));
  // A tax that is told without its code goes with the amount.
  const bases = BASES.get(name)?.filter((basis) => basis !== 'tax_code_id' || isPresent(line[basis]));
  const isAlike = (other: UnknownRecord) => bases?.every((basis) => sameContent(other[basis], line[basis]));
  return had.length > 0 && !had.some(isAlike);
}
