import Big from 'big.js';
import type { ButtonFunctionCall } from '@contract/host';
import { asNumber, asRecord, memberOf } from '@/common/json';

const TERM = /^(?:'([^']*)'|(-?\d+(?:\.\d+)?)|(?:(header|line)\.)?(\w+))$/;
const CALCULATION = /^([\w.-]+) ([-+*/]) ([\w.-]+)$/;
const OPERATIONS = { '+': 'plus', '-': 'minus', '*': 'times', '/': 'div' } as const;

/**
 * The value of a button column's function. A function is one term, or two with +, -, * or / between blanks;
 * a term is a 'text', a number, a field of the line, or header.field. Anything else throws: no text is run as code.
 */
export function evaluateButtonFunction({ button_func, claim, path }: ButtonFunctionCall): unknown {
  const header = asRecord(claim);
  const line = path
    .split('/')
    .slice(0, -1)
    .filter(Boolean)
    .reduce<unknown>((holder, step) => memberOf(holder, step), header);

  function valueOf(term: string): unknown {
    const [matched, text, number, owner, field = ''] = TERM.exec(term) ?? [];
    if (!matched) throw new Error(`Unreadable button function: ${button_func}`);
    return text ?? asNumber(number) ?? memberOf(owner === 'header' ? header : line, field);
  }

  const [, left, sign, right] = CALCULATION.exec(button_func.trim()) ?? [];
  if (!left || !right) return valueOf(button_func.trim());
  const operation = OPERATIONS[sign as keyof typeof OPERATIONS];
  const numberOf = (term: string) => new Big(asNumber(valueOf(term)) ?? 0);
  return numberOf(left)[operation](numberOf(right)).toNumber();
}
