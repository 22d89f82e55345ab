/** What the header works out from its lines. All totals are in the currency of the branch's ledger. */
import type { ClaimLine } from '@contract/claim';
import type { BlockDefinition } from '@contract/documentTypes';
import { CENT_PLACES, divide, multiply, subtract } from '../decimal';
import type { Scope } from '../formula/compile';
import type { CompanyTables } from '../model/companyTables';
import type { Formulas, Tally } from '../model/Formulas';
import { isAdvanceType } from '../model/misc';
import type { Step } from '../model/steps';
import { numberOf, readNumber, textOf } from '../values';

/**
 * A step that sets one header field. `reads` names the header fields that `valueOf` needs from
 * other steps; line sums aren't listed there.
 */
function field(name: string, reads: string[], valueOf: (scope: Scope) => unknown): Step {
  return {
    reads,
    writes: [name],
    run(scope) {
      scope.record[name] = valueOf(scope);
    },
  };
}

/** The document is paid in the branch's currency unless another was chosen. */
const functionCurrency = (tables: CompanyTables): Step => ({
  reads: ['branch_id'],
  writes: ['function_currency'],
  run({ record }) {
    const currency =
      tables.branchCurrency(record.branch_id) ?? record.function_currency ?? record.currency_code ?? null;
    // This must come before `function_currency` is overwritten, as it compares with the old value.
    // If both were USD and the branch now gives CNY, both become CNY; a EUR chosen by the user
    // stays.
    if (!record.currency_code || record.currency_code === record.function_currency) record.currency_code = currency;
    record.function_currency = currency;
  },
});

/**
 * The tax that finance accepted goes before the line's own. It is converted and then given its
 * accumulation sign, with rounding to cents each time: 10 at 7.1234 is 71.23, and -71.23 under a
 * factor of -1.
 */
function taxOf(line: ClaimLine, tables: CompanyTables): number {
  const tax = numberOf(line.fin_tax_amount) || numberOf(line.tax_amount);
  if (tax === 0) return 0;
  const converted = multiply(tax, numberOf(line.exchange_rate), CENT_PLACES);
  return multiply(converted, tables.accumulationFactor(line.accumulation_type_id), CENT_PLACES);
}

/**
 * The rate leads from the document's currency to the ledger's, so the way back is a division: 710
 * at 7.1 is 100. Without a known rate the result is null, which can't be mistaken for an amount of
 * 0.
 */
function inPayCurrency({ record }: Scope, tables: CompanyTables): number | null {
  if (record.currency_code === record.function_currency) return numberOf(record.total_pay_amount);
  const date = readNumber(record.submit_date) ?? Date.now();
  const rate = tables.rate(record.currency_code, record.function_currency, date);
  return rate === null ? null : divide(numberOf(record.total_pay_amount), rate, CENT_PLACES);
}

/**
 * Each tally gives the term that one line adds to a running sum, which the draft adjusts as lines
 * come and go. The terms must therefore depend on their scope alone, or taking a line out would
 * not undo what it added. Advance lines are kept out of the claimed and tax sums and have a sum of
 * their own.
 */
function amountTotals(formulas: Formulas, tables: CompanyTables, repaysAdvances: boolean): Step[] {
  const overLines = (termOf: Tally['termOf']) => formulas.tally('claim_line', termOf);
  const claimed = overLines(({ record }) => (isAdvanceType(record) ? 0 : numberOf(record.accumulation_claim_amount)));
  const advances = overLines(({ record }) => (isAdvanceType(record) ? numberOf(record.accumulation_claim_amount) : 0));
  const taxes = overLines(({ record }) => (isAdvanceType(record) ? 0 : taxOf(record, tables)));
  const payable = overLines(({ record }) => numberOf(record.pay_amount));
  // Advances are repaid out of what the claim would pay, as far as that goes, and in cash beyond it.
  const offset = (scope: Scope) => (repaysAdvances ? Math.max(0, Math.min(advances(scope), payable(scope))) : 0);
  // With 300 payable and 500 in advances, 300 is offset, nothing is paid and 200 is returned in
  // cash. With 500 payable and 300 in advances, 200 is paid and nothing returned. The amount in
  // the pay currency reads the header's own fields, so it has to follow the steps that write them.
  return [
    field('total_amount', [], claimed),
    field('total_claim_amount', [], claimed),
    field('advance_amount', [], advances),
    field('total_tax_amount', [], taxes),
    field('total_net_amount', [], (scope) => subtract(claimed(scope), taxes(scope))),
    field('total_pay_amount', [], (scope) => subtract(payable(scope), offset(scope))),
    field('total_pay_currency_amount', ['total_pay_amount', 'function_currency', 'currency_code'], (scope) =>
      inPayCurrency(scope, tables),
    ),
    field('_DE:total_cash_return', [], (scope) => (repaysAdvances ? subtract(advances(scope), offset(scope)) : 0)),
  ];
}

function blockTotals(formulas: Formulas, block: BlockDefinition): Step[] {
  // The time line has fixed sums instead of a configured summary, and its days go into two fields.
  if (block.name === 'time_line') {
    const days = formulas.ofHeader('SUM(time_line, &day_number)').evaluate;
    const hours = formulas.ofHeader('SUM(time_line, &hour_number)').evaluate;
    return [field('leave_day', [], days), field('day_number', [], days), field('hour_number', [], hours)];
  }
  if (!block.summary) return [];
  const { evaluate, reads } = formulas.ofHeader(block.summary);
  // The summary is kept as text, under a name that holds the block's type id, so that blocks of
  // different types don't overwrite each other.
  return [field(`_DE:custom_block_summary:${block.custom_type_id}`, reads, (scope) => textOf(evaluate(scope)))];
}

export function headerSteps(
  formulas: Formulas,
  tables: CompanyTables,
  blocks: readonly BlockDefinition[],
  repaysAdvances: boolean,
): Step[] {
  // The currency comes first because the total in the pay currency depends on it.
  return [
    functionCurrency(tables),
    ...amountTotals(formulas, tables, repaysAdvances),
    ...blocks.flatMap((block) => blockTotals(formulas, block)),
  ];
}
