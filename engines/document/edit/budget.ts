/** Budget lines share out one amount of the header, by `ratio` or by `budget_amount`. */
import { apportion, CENT_PLACES, divide, multiply, sum } from '../decimal';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { isBlank, numberOf } from '../values';

function budgetBasis(draft: Draft) {
  const source = draft.model.blockOf('budget_line')?.budget_amount_source;
  if (!source) throw new DocumentError('The budget lines of this document type have no amount to share out');
  draft.deriveHeader();
  // A "percentage" column holds a fraction; any other holds per cent.
  const isFraction = draft.model.partOf('budget_line', {}).columns.get('ratio')?.column_type === 'percentage';
  return {
    amount: numberOf(draft.claim[source.replace(/^&/, '')]),
    wholeRatio: isFraction ? 1 : 100,
    ratioPlaces: isFraction ? CENT_PLACES + 2 : CENT_PLACES,
  };
}

/**
 * Turns each line's share of one whole into its share of another. Shares that made up the whole still do, and a line that
 * has none keeps what was typed.
 */
function convert(draft: Draft, from: string, fromWhole: number, to: string, toWhole: number, places: number): void {
  const given = draft.findLines('budget_line', (line) => !isBlank(line[from]));
  const shares = given.map(({ line }) => numberOf(line[from]));
  const total = fromWhole === 0 ? 0 : divide(multiply(toWhole, sum(shares)), fromWhole, places);
  const converted = apportion(total, shares, places);
  given.forEach(({ index }, position) => draft.patchLine('budget_line', index, { [to]: converted[position] }));
}

export function ratiosToAmounts(draft: Draft): void {
  const { amount, wholeRatio } = budgetBasis(draft);
  convert(draft, 'ratio', wholeRatio, 'budget_amount', amount, CENT_PLACES);
}

export function amountsToRatios(draft: Draft): void {
  const { amount, wholeRatio, ratioPlaces } = budgetBasis(draft);
  convert(draft, 'budget_amount', amount, 'ratio', wholeRatio, ratioPlaces);
}
