import { round } from '../decimal';
import { compileFormula, readFromScope, type Binding, type Evaluate, type Scope } from '../formula/compile';
import { numberOf } from '../values';

/** A sum over one line array that edits keep up to date, so that no edit has to walk the lines. */
export interface Tally {
  /** Its place in a document's `sums`. */
  slot: number;
  termOf(scope: Scope): number;
}

export interface CompiledFormula {
  evaluate: Evaluate;
  /** The fields of its own record that it reads. */
  reads: string[];
}

/** Terms are cut to this many decimals, so that taking one out of a sum again leaves no trace. */
const TERM_PLACES = 6;

/** Compiles the formulas of one document type and notes how its header and its lines depend on each other. */
export class Formulas {
  /** The header fields that lines read: when one changes, all lines are worked out again. */
  readonly watchedFields: string[] = ['function_currency'];
  readonly tallies = new Map<string, Tally[]>();
  tallyCount = 0;

  /** Starts a running sum and gives the function that reads it. */
  tally(lines: string, termOf: Tally['termOf']): (scope: Scope) => number {
    const slot = this.tallyCount++;
    this.tallies.set(lines, [...(this.tallies.get(lines) ?? []), { slot, termOf }]);
    return (scope) => scope.sums[slot] ?? 0;
  }

  ofLine(formula: string): CompiledFormula {
    const reads: string[] = [];
    return { evaluate: compileFormula(formula, this.lineBinding(reads)), reads };
  }

  ofHeader(formula: string): CompiledFormula {
    const reads: string[] = [];
    const evaluate = compileFormula(formula, {
      reference(reference) {
        reads.push(reference.field);
        return readFromScope(reference);
      },
      aggregate: ({ lines }, compileTerm) => {
        const term = compileTerm(this.lineBinding([]));
        return this.tally(lines, (scope) => round(numberOf(term(scope)), TERM_PLACES));
      },
    });
    return { evaluate, reads };
  }

  private lineBinding(reads: string[]): Binding {
    return {
      reference: (reference) => {
        const fields = reference.onClaim ? this.watchedFields : reads;
        if (!fields.includes(reference.field)) fields.push(reference.field);
        return readFromScope(reference);
      },
    };
  }
}
