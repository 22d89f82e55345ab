/*
 * Checks the evaluator's arithmetic, its quoted texts, its field lookup and what it refuses.
 */
import { expect, test } from 'vitest';
import { evaluateButtonFunction } from './buttonFunction';

const claim = JSON.stringify({ rate: 3, claim_line: [{ price: 5 }, { price: '1.1' }] });
const evaluate = (button_func: string) => evaluateButtonFunction({ button_func, claim, path: 'claim_line/1/amount' });

// Plain floating point would give 3.3000000000000003 for the first two. The path selects the
// second line, whose price is text.
test.each([
  ['price * header.rate', 3.3],
  ['line.price + 2.2', 3.3],
  ["'a + b'", 'a + b'],
  ['constructor', undefined],
])('%s gives %s', (formula, value) => expect(evaluate(formula)).toBe(value));

test.each(['alert(1)', 'price / 0', ''])('"%s" is refused', (formula) => expect(() => evaluate(formula)).toThrow());
