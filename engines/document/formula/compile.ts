/** Turns a formula into nested closures over a fixed table of functions. Nothing is ever run as code. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { isRecord } from '../values';
import { FUNCTIONS } from './functions';
import { formulaError, parseFormula, type Aggregate, type Expression, type Reference } from './parse';

/** What a formula is worked out for. In the header, `record` is the claim itself. */
export interface Scope {
  record: ClaimLine & ClaimHeader;
  claim: ClaimHeader;
  /** The running sums over the document's lines. */
  sums: readonly number[];
}

export type Evaluate = (scope: Scope) => unknown;

/** Decides where a formula's values come from. */
export interface Binding {
  reference(reference: Reference): Evaluate;
  /** Missing where sums over lines are not allowed. */
  aggregate?(aggregate: Aggregate, compileTerm: (binding: Binding) => Evaluate): Evaluate;
}

/** Values only: what a record inherits is not its data. */
const dataOnly = (value: unknown) => (typeof value === 'function' ? undefined : value);

export function readFromScope({ onClaim, field, members }: Reference): Evaluate {
  const start: Evaluate = onClaim ? (scope) => dataOnly(scope.claim[field]) : (scope) => dataOnly(scope.record[field]);
  if (members.length === 0) return start;
  return (scope) =>
    members.reduce((value, member) => (isRecord(value) ? dataOnly(value[member]) : undefined), start(scope));
}

export function compileFormula(formula: string, outerBinding: Binding): Evaluate {
  function compile(node: Expression, binding: Binding): Evaluate {
    switch (node.kind) {
      case 'literal':
        return () => node.value;
      case 'reference':
        return binding.reference(node);
      case 'aggregate':
        if (!binding.aggregate) throw formulaError(formula, 'only the header can sum up lines');
        return binding.aggregate(node, (termBinding) => compile(node.term, termBinding));
      case 'call':
        return compileCall(
          node.name,
          node.args.map((arg) => compile(arg, binding)),
        );
    }
  }

  function compileCall(name: string, args: Evaluate[]): Evaluate {
    const entry = FUNCTIONS.get(name);
    if (!entry) throw formulaError(formula, `there is no function ${name}`);
    const [least, most, run] = entry;
    if (args.length < least || args.length > most) throw formulaError(formula, `wrong number of values for ${name}`);
    const [left, right] = args;
    // Most calls are operators, which need no list of arguments.
    if (left && right && args.length === 2) return (scope) => run(left(scope), right(scope));
    return (scope) => run(...args.map((arg) => arg(scope)));
  }

  return compile(parseFormula(formula), outerBinding);
}
