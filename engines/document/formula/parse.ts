/*
 * Turns the text of a formula into an expression tree by recursive descent. The whole text is cut
 * into tokens first; the functions nested in `parseFormula` then consume them through one shared
 * position. Function names and argument counts pass unchecked here, because `compileFormula` tests
 * them when it walks the tree.
 */
import { DocumentError } from '../DocumentError';

export interface Reference {
  kind: 'reference';
  /** As written, with its "&". */
  path: string;
  /** The path starts at the header, not at the record itself. */
  onClaim: boolean;
  field: string;
  /** The way on into a sub-object. */
  members: string[];
}

/** SUM or COUNT over the lines of one array. */
export interface Aggregate {
  kind: 'aggregate';
  lines: string;
  /**
   * COUNT is stored as a sum too, with a term that gives 1 or 0.
   */
  term: Expression;
}

export type Expression =
  | Reference
  | Aggregate
  | { kind: 'literal'; value: unknown }
  /** Operators are calls too, named by their sign. */
  | { kind: 'call'; name: string; args: Expression[] };

/**
 * The sticky flag makes a match start exactly at `lastIndex`, so no character is skipped unseen. A
 * path segment can't start with a digit: `&of/kind` is one token, but `&price/2` is a division.
 */
const TOKEN = /\s*(\d+(?:\.\d+)?|'[^']*'|"[^"]*"|&[\w:]+(?:\/[A-Za-z_][\w:]*)*|[A-Za-z_]\w*|[=!<>]=|[-+*/<>(),])\s*/y;
const CONSTANTS = new Map<string, unknown>([
  ['TRUE', true],
  ['FALSE', false],
  ['NULL', null],
]);
/** From the loosest binding to the tightest. */
const OPERATOR_LEVELS = [['OR'], ['AND'], ['NOT'], ['==', '!=', '<', '<=', '>', '>='], ['+', '-'], ['*', '/']];
/** Keeps a hostile formula from exhausting the stack. */
const MAX_TOKENS = 500;
const CLAIM_SEGMENT = '__CLAIM__';

const literal = (value: unknown): Expression => ({ kind: 'literal', value });
const call = (name: string, ...args: Expression[]): Expression => ({ kind: 'call', name, args });

export const formulaError = (formula: string, fault: string) => new DocumentError(`Formula "${formula}": ${fault}`);

function tokenize(formula: string): string[] {
  const tokens: string[] = [];
  // The expression is shared by all calls, and one that threw may have left its index in the
  // middle of a text.
  TOKEN.lastIndex = 0;
  while (TOKEN.lastIndex < formula.length) {
    // A failed `exec` resets `lastIndex` to 0, so the position is kept for the message.
    const position = TOKEN.lastIndex;
    const token = TOKEN.exec(formula)?.[1];
    if (token === undefined) throw formulaError(formula, `cannot be read from position ${position + 1} on`);
    if (tokens.push(token) > MAX_TOKENS) throw formulaError(formula, 'is too long');
  }
  return tokens;
}

function toReference(path: string): Reference {
  const segments = path.slice(1).split('/');
  // Without the segment, -1 + 1 starts at the first name. With it, `&__CLAIM__/a/b` starts at 1:
  // field `a`, members `b`, read from the header.
  const start = segments.lastIndexOf(CLAIM_SEGMENT) + 1;
  const [field = '', ...members] = segments.slice(start);
  return { kind: 'reference', path, onClaim: start > 0, field, members };
}

export function parseFormula(formula: string): Expression {
  const tokens = tokenize(formula);
  let position = 0;

  const unexpected = (token?: string) => formulaError(formula, token ? `"${token}" is out of place` : 'ends too early');

  // Moves on only if the next token is one of those wanted.
  function take(...wanted: string[]): string | undefined {
    const token = tokens[position];
    return token !== undefined && wanted.includes(token) ? tokens[position++] : undefined;
  }

  function expect(token: string): void {
    if (!take(token)) throw unexpected(tokens[position]);
  }

  function expression(level = 0): Expression {
    const operators = OPERATOR_LEVELS[level];
    if (!operators) return operand();
    // NOT stands before its operand and binds looser than comparisons, so `NOT a == b` negates the
    // comparison.
    if (operators.includes('NOT')) return take('NOT') ? call('NOT', expression(level)) : expression(level + 1);
    let left = expression(level + 1);
    // Folding to the left makes `10 - 2 - 3` mean (10 - 2) - 3 = 5.
    for (let sign = take(...operators); sign; sign = take(...operators)) left = call(sign, left, expression(level + 1));
    return left;
  }

  function operand(): Expression {
    const token = tokens[position++] ?? '';
    if (token === '-') return call('-', literal(0), operand());
    if (token === '(') return closed(expression());
    if (token.startsWith('&')) return toReference(token);
    if (/^\d/.test(token)) return literal(Number(token));
    if (/^['"]/.test(token)) return literal(token.slice(1, -1));
    if (CONSTANTS.has(token)) return literal(CONSTANTS.get(token));
    if (!/^\w/.test(token) || !take('(')) throw unexpected(token);
    return closed(token === 'SUM' || token === 'COUNT' ? aggregate(token) : call(token, ...argumentList()));
  }

  function closed(inner: Expression): Expression {
    expect(')');
    return inner;
  }

  function argumentList(): Expression[] {
    if (tokens[position] === ')') return [];
    const args = [expression()];
    while (take(',')) args.push(expression());
    return args;
  }

  function aggregate(name: 'SUM' | 'COUNT'): Aggregate {
    const lines = tokens[position++] ?? '';
    if (!lines.endsWith('_line')) throw unexpected(lines);
    if (name === 'SUM') {
      expect(',');
      return { kind: 'aggregate', lines, term: expression() };
    }
    const term = take(',') ? call('IF', expression(), literal(1), literal(0)) : literal(1);
    return { kind: 'aggregate', lines, term };
  }

  const tree = expression();
  // Catches leftovers such as the second number in `1 2`.
  if (position < tokens.length) throw unexpected(tokens[position]);
  return tree;
}
