/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import { isPresent, sameContent } from '@/common/json';

/** Where each comes from. */
const SOURCES = new Map([
  ['exchange_rate', ['receipt_currency']],
  ['tax_amount', ['tax_code_id', 'expense_id']],
]);

export const isFigure = (name: string) => SOURCES.has(name);

/**
 * A figure that was `read` only with another currency or amount is left over from there: nobody has asked for it. Where the
 * line has nothing to work it out from, it can only be meant.
 */
export function isLeftOver(
  name: string,
  value: unknown,
  line: UnknownRecord,
  { given, read }: { given: UnknownRecord; read: readonly UnknownRecord[] },
): boolean {
  const sources = SOURCES.get(name) ?? [];
  if (!sources.some((source) => source in given || isPresent(line[source]))) return false;
  const bases = name === 'tax_amount' ? [...sources, 'receipt_amount'] : sources;
  const had = read.filter((other) => sameContent(other[name], value));
  return had.length > 0 && !had.some((other) => bases.every((basis) => sameContent(other[basis], line[basis])));
}
