/** The rate and the tax of a claim line. It works them out from its other fields, until somebody enters them. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { asRecords, isPresent, memberOf, sameContent, sameId } from '@/common/json';

/** What each goes with. */
const BASES = new Map([
  ['exchange_rate', ['receipt_currency']],
  ['tax_amount', ['receipt_amount', 'tax_code_id']],
]);

export const isFigure = (path: string) => /^claim_line\/\w+\/(exchange_rate|tax_amount)$/.test(path);

/** Only a receipt's tax is shared out by hand. */
export const isWorkedOut = (name: string, line: ClaimLine) =>
  name === 'tax_amount' ? Boolean(line.tax_code_id) && !line.expense_id : isPresent(line[name]);

/** The line as it was at each of the readings. */
export const versionsOf = (id: unknown, lines: string, claims: readonly ClaimHeader[]): UnknownRecord[] =>
  claims.flatMap((claim) => asRecords(memberOf(claim, lines))).filter((line) => sameId(line['_DE:id'], id));

/** A figure that the line had with another currency or amount is left over from there: nobody has asked for it. */
export function isLeftOver(name: string, fields: UnknownRecord, versions: readonly UnknownRecord[]): boolean {
  const given = BASES.get(name)?.filter((basis) => basis in fields) ?? [];
  const had = versions.filter((line) => sameContent(line[name], fields[name]));
  return had.length > 0 && !had.some((line) => given.every((basis) => sameContent(line[basis], fields[basis])));
}
