/** The amounts of a claim line, from what was spent to what is paid out. */
import type { ClaimLine } from '@contract/claim';
import { add, CENT_PLACES, divide, multiply, subtract } from '../decimal';
import type { CompanyTables } from '../model/companyTables';
import type { Step } from '../model/steps';
import { numberOf, readNumber } from '../values';

/**
 * The claim currency is overwritten from the header at every run, so a value set on the line
 * itself doesn't last. It is null while the header has no function currency.
 */
const claimCurrency: Step = {
  reads: [],
  writes: ['claim_currency'],
  run({ record, claim }) {
    record.claim_currency = claim.function_currency ?? null;
  },
};

/**
 * Only an empty receipt currency is filled in. One that is set stays, even when the claim currency
 * changes later.
 */
const receiptCurrency: Step = {
  reads: ['claim_currency'],
  writes: ['receipt_currency'],
  run({ record }) {
    record.receipt_currency ||= record.claim_currency;
  },
};

/**
 * A rate belongs to a pair of currencies, so a change on either side makes the old one
 * meaningless.
 */
const hasOtherCurrencies = (line: ClaimLine, before: ClaimLine) =>
  line.receipt_currency !== before.receipt_currency || line.claim_currency !== before.claim_currency;

/** Looked up when currency or date change, and kept otherwise: opening a document never moves its amounts. */
const referenceRate = (tables: CompanyTables): Step => ({
  reads: ['receipt_currency', 'claim_currency', 'receipt_date'],
  writes: ['rate_ref'],
  run({ record }, before) {
    // `before` is the line that this one replaces. A line put in as new has none, so a rate that
    // it brings along is kept, and only a missing one is looked up.
    const isOutdated = before && (hasOtherCurrencies(record, before) || record.receipt_date !== before.receipt_date);
    if (record.rate_ref && !isOutdated) return;
    const date = readNumber(record.receipt_date) ?? Date.now();
    record.rate_ref = tables.rate(record.receipt_currency, record.claim_currency, date);
  },
});

/** Follows the reference rate, unless the user has entered another for these currencies. */
const exchangeRate: Step = {
  reads: ['rate_ref'],
  writes: ['exchange_rate'],
  run({ record }, before) {
    if (record.receipt_currency === record.claim_currency) {
      record.exchange_rate = 1;
      return;
    }
    // Untouched means that this edit didn't set the rate itself. With a reference of 7.1, a rate
    // of 7.1 moves along when a new date brings 7.2, while an entered 7.0 stays. Once a currency
    // changes, the 7.0 is replaced too, as it was meant for another pair.
    const isUntouched = before !== undefined && record.exchange_rate === before.exchange_rate;
    const follows = isUntouched && (hasOtherCurrencies(record, before) || before.exchange_rate === before.rate_ref);
    // A rate that is empty or 0 takes the reference rate as well, even if this edit has just
    // cleared it.
    if (follows || !record.exchange_rate) record.exchange_rate = record.rate_ref;
  },
};

const claimAmount: Step = {
  reads: ['receipt_amount', 'exchange_rate'],
  writes: ['claim_amount'],
  // Rounded to cents here, so later steps build on the rounded amount: 33.33 at 7.1 is 236.643 and
  // is claimed as 236.64.
  run({ record }) {
    record.claim_amount = multiply(numberOf(record.receipt_amount), numberOf(record.exchange_rate), CENT_PLACES);
  },
};

/** What counts towards the total: the amount that finance accepted, with the sign of its accumulation type. */
const accumulatedAmount = (tables: CompanyTables): Step => ({
  reads: ['claim_amount', 'accumulation_type_id'],
  writes: ['accumulation_claim_amount'],
  run({ record }) {
    const amount = numberOf(record.fin_claim_amount) || numberOf(record.claim_amount);
    record.accumulation_claim_amount = weighted(amount, tables.accumulationFactor(record.accumulation_type_id));
  },
});

/**
 * A factor of 1 returns the amount as it is, without rounding. With -1, an amount of 80 counts as
 * -80.
 */
const weighted = (amount: number, factor: number) => (factor === 1 ? amount : multiply(amount, factor, CENT_PLACES));

/**
 * `pay_amount` carries the accumulation sign and is what the header adds up; `pay_claim_amount` is
 * the plain claim amount under the same factor. Where `repays` is set, the factor is 0 and the
 * line pays nothing.
 */
const payable = (tables: CompanyTables, repays: boolean): Step => ({
  reads: ['claim_amount', 'accumulation_claim_amount', 'pay_method_id'],
  writes: ['pay_amount', 'pay_claim_amount'],
  run({ record }) {
    const factor = repays ? 0 : tables.payFactor(record.pay_method_id);
    record.pay_claim_amount = weighted(numberOf(record.claim_amount), factor);
    record.pay_amount = weighted(numberOf(record.accumulation_claim_amount), factor);
  },
});

/** Follows the tax code and the amount. The tax of an expense is what its receipts say, whatever share is claimed. */
const tax = (tables: CompanyTables): Step => ({
  reads: ['receipt_amount', 'tax_code_id'],
  writes: ['tax_amount'],
  run({ record }, before) {
    // Without a tax code the tax is left alone, except when a code has just been taken off a line
    // that has no expense. Such a line goes on with a rate of 0, which clears the tax derived from
    // the old code.
    if (!record.tax_code_id && (record.expense_id || !before?.tax_code_id)) return;
    const isUntouched = before && record.tax_amount === before.tax_amount && record.expense_id === before.expense_id;
    const isOutdated =
      isUntouched &&
      (record.tax_code_id !== before.tax_code_id ||
        (!record.expense_id && record.receipt_amount !== before.receipt_amount));
    // A tax entered in this edit, 0 included, is kept. Only a missing one, or one whose basis has
    // changed, is worked out.
    if (!isOutdated && readNumber(record.tax_amount) !== undefined) return;
    const rate = tables.taxCode(record.tax_code_id)?.tax_rate ?? 0;
    // The receipt amount includes the tax, hence the division by 1 + rate: 106 at 0.06 gives 6.36
    // / 1.06 = 6. The product stays exact, so rounding happens once.
    record.tax_amount = divide(multiply(numberOf(record.receipt_amount), rate), add(1, rate), CENT_PLACES);
  },
});

const netAmount: Step = {
  reads: ['receipt_amount', 'tax_amount'],
  writes: ['net_amount'],
  run({ record }) {
    record.net_amount = subtract(numberOf(record.receipt_amount), numberOf(record.tax_amount));
  },
};

/**
 * In this order each step finds the line fields that it reads already written, from the currencies
 * through the rates to the amounts. Keep a new step behind those whose fields it reads.
 */
export function amountSteps(tables: CompanyTables, repays: boolean): Step[] {
  return [
    claimCurrency,
    receiptCurrency,
    referenceRate(tables),
    exchangeRate,
    claimAmount,
    accumulatedAmount(tables),
    payable(tables, repays),
    tax(tables),
    netAmount,
  ];
}
