/*
 * Computes a formula against a getter instead of an open document. References outside a sum ask
 * the getter for their path as written, while a sum's term reads the records of the line array it
 * fetched.
 */
import type { FormulaContext } from '@contract/engine';
import { sum } from '../decimal';
import { numberOf, recordsOf } from '../values';
import { compileFormula, readFromScope, type Binding } from './compile';

/** Works out one formula over a document that the caller reads for it. A malformed formula rejects. */
export async function evaluateFormula(formula: string, { valueGetter }: FormulaContext): Promise<unknown> {
  // Has no `aggregate`, so `compileFormula` refuses a sum within a sum.
  const ofLine: Binding = {
    reference: (reference) => (reference.onClaim ? ofHeader.reference(reference) : readFromScope(reference)),
  };
  const ofHeader: Binding = {
    reference: (reference) => () => valueGetter(reference.path),
    aggregate({ lines }, compileTerm) {
      const term = compileTerm(ofLine);
      return (scope) => sum(recordsOf(valueGetter(`&${lines}`)).map((record) => numberOf(term({ ...scope, record }))));
    },
  };
  return compileFormula(formula, ofHeader)({ record: {}, claim: {}, sums: [] });
}
