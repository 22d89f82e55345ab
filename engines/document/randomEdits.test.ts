/** Long runs of random edits, held against the same document opened afresh and against sums made with big.js alone. */
import { isDeepStrictEqual } from 'node:util';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import Big from 'big.js';
import { expect, test } from 'vitest';
import { DocumentEngine } from '.';
import { COMPANY_CARD, create, CREDIT_NOTE, dataEngine, edit, LINE, MARCH_1, records, VAT } from './testing/company';

/**
 * Edits for each seed. They build on each other, so a fault may come from a state that many
 * earlier steps have led to.
 */
const STEPS = 250;
const EXPENSE = records.expense[100];

/**
 * A multiplicative generator, so that a seed gives the same run each time. The state stays below
 * 2147483647, and its product with 48271 stays below 2 ** 53, which keeps the arithmetic exact.
 * Seed 7 gives 337897 first, so `below(10)` is 7. A seed of 0 would stay 0 for ever.
 */
function randomFrom(seed: number) {
  let state = seed;
  const below = (limit: number) => (state = (state * 48271) % 2147483647) % limit;
  return { below, oneOf: <Item>(...items: Item[]) => items[below(items.length)] as Item };
}

function randomEdit({ below, oneOf }: ReturnType<typeof randomFrom>, lines: readonly ClaimLine[]): [string, unknown] {
  // May equal the number of lines, so some edits aim just past the last line.
  const index = below(lines.length + 1);
  const at = `claim_line/${index}`;
  // All the candidates are built before one is chosen, so each step draws the same count of random
  // numbers whichever edit wins. Adding or removing a candidate changes the whole run of every
  // seed.
  return oneOf<[string, unknown]>(
    [at, null],
    ['claim_line/__NEXT__', lines[index] ?? {}],
    [`${at}/type_id`, oneOf(LINE.meal, LINE.meal, LINE.mileage, LINE.flight, LINE.advance)],
    [`${at}/receipt_amount`, `${below(99_999) / 100}`],
    [`${at}/quantity`, below(999) / 10],
    [`${at}/receipt_currency`, oneOf('USD', 'CNY')],
    [`${at}/receipt_date`, MARCH_1 - below(2)],
    [`${at}/exchange_rate`, oneOf(null, below(99_999) / 10_000)],
    [`${at}/tax_code_id`, oneOf(null, VAT.deductible, VAT.undeductible)],
    [`${at}/accumulation_type_id`, oneOf(null, CREDIT_NOTE)],
    [`${at}/pay_method_id`, oneOf(null, COMPANY_CARD)],
    [`${at}/expense_id`, oneOf(null, 100, 101)],
    [`${at}/with_guests`, oneOf('Y', 'N')],
    [`${at}/_DE:try_auto_split`, 1],
    ['__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__', { expense_id: EXPENSE.expense_id }],
    ['_DE:calculate_trans_tax_amounts', 1],
    ['branch_id', oneOf(1, 2)],
  );
}

const total = (lines: readonly ClaimLine[], termOf: (line: ClaimLine) => Big.BigSource | null | undefined) =>
  lines.reduce((sum, line) => sum.plus(termOf(line) ?? 0), Big(0));

/**
 * Takes amounts, rates and taxes from the claim itself and redoes only the converting and adding
 * up. Each line is rounded to cents before it is summed: 10.01 at a rate of 0.5 counts as 5.01,
 * not 5.005.
 */
function totalsByHand({ claim_line = [] }: ClaimHeader) {
  const converted = (line: ClaimLine, amount: number | null | undefined) =>
    Big(amount ?? 0)
      .times(line.exchange_rate ?? 0)
      .round(2)
      .times(line.accumulation_type_id === CREDIT_NOTE ? -1 : 1);
  const claimed = (line: ClaimLine) => converted(line, line.receipt_amount);
  const ordinary = claim_line.filter(({ type_id }) => type_id !== LINE.advance);
  // What remains of all lines without the ordinary ones is the advance lines.
  const repaid = total(claim_line, claimed).minus(total(ordinary, claimed));
  const payable = total(ordinary, (line) => (line.pay_method_id === COMPANY_CARD ? 0 : claimed(line)));
  // Repayments are set off against what is payable, but never below zero. With 30 repaid and 100
  // payable, 70 is paid and nothing returned; with 100 repaid and 30 payable, nothing is paid and
  // 70 returned.
  const offset = Math.max(0, Math.min(repaid.toNumber(), payable.toNumber()));
  // Adding 0 turns a negative zero into a plain one, which the matcher would otherwise tell apart.
  return {
    total_amount: total(ordinary, claimed).toNumber() + 0,
    total_tax_amount: total(ordinary, (line) => converted(line, line.tax_amount)).toNumber() + 0,
    total_pay_amount: payable.minus(offset).toNumber() + 0,
    '_DE:total_cash_return': repaid.minus(offset).toNumber() + 0,
  };
}

test.each([7, 1234, 99_991])('the edits of seed %d leave every sum right', async (seed) => {
  const random = randomFrom(seed);
  let result = await create();
  for (let step = 0; step < STEPS; step++) {
    const change = randomEdit(random, result.claim.claim_line ?? []);
    result = await edit(result, change);
    const { claim, config } = result;
    expect(claim, `${step}: ${change[0]}`).toMatchObject(totalsByHand(claim));

    // An empty list of edits only opens the claim, so this compares the state reached step by step
    // with one built in a single go.
    const reopened = await DocumentEngine.modifyClaim(claim, [], { dataEngine });
    // The quick comparison first; the other one tells what differs.
    if (!isDeepStrictEqual([reopened.claim, reopened.config], [claim, config])) {
      expect([reopened.claim, reopened.config], `${step}: ${change[0]}`).toEqual([claim, config]);
    }
  }
});
