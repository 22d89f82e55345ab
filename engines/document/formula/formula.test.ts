/*
 * Runs formulas from text to result over a small table of values, then checks that malformed ones
 * reject with a DocumentError.
 */
import { expect, test } from 'vitest';
import { DocumentError } from '../DocumentError';
import { evaluateFormula } from './evaluateFormula';

/**
 * The two times lie 1.5 hours apart across a midnight at +08:00, so HOURS gives 1.5 while DAYS
 * counts 2.
 */
const values: Record<string, unknown> = {
  '&price': 0.1,
  '&flag': 'N',
  '&id': '12',
  '&start': Date.parse('2024-03-01T23:30+08:00'),
  '&end': Date.parse('2024-03-02T01:00+08:00'),
  '&claim_line': [{ amount: 0.1, of: { kind: 'a' } }, { amount: 0.2 }],
};
const evaluate = (formula: string) => evaluateFormula(formula, { valueGetter: (path) => values[path] });

test.each([
  ['&id', '12'],
  ['&price * 3 + 0.6', 0.9],
  ['10 - 2 - 3 * -(1 + 1)', 14],
  ['&price/2', 0.05],
  ['1 / &missing', null],
  ["&id == 12 AND NOT &flag OR 'a' > 'b'", true],
  ["IF(EMPTY(&missing), CONCAT('a', 1), 0)", 'a1'],
  ['IN(&id, 11, 12) AND MAX(1, 3) == ROUND(2.5)', true],
  ['CONCAT(DAYS(&start, &end), "/", HOURS(&start, &end))', '2/1.5'],
  ['SUM(claim_line, &amount)', 0.3],
  ["COUNT(claim_line, &of/kind == 'a') + COUNT(claim_line, &constructor)", 1],
])('%s gives %j', async (formula, value) => {
  expect(await evaluate(formula)).toBe(value);
});

// `constructor(1)` and `ABS(1, 2)` parse well and fail at the function table; the 10,000 brackets
// stop at the token limit, before any recursion.
test.each([
  '',
  '1 +',
  '(1',
  '1 2',
  'price',
  'constructor(1)',
  'ABS(1, 2)',
  'globalThis.x = 1',
  'SUM(claim_line, SUM(claim_line, 1))',
  '('.repeat(10_000),
])('refuses malformed formula %#', async (formula) => {
  await expect(evaluate(formula)).rejects.toThrow(DocumentError);
});
