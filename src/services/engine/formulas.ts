import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { dataEngine } from '@engines/data';
import { DocumentEngine } from '@engines/document';
import { memberOf } from '@/common/json';

/** Unlike `valueOnPath`, a step into a plain value stays on it: "&charge_user/user_id" is the id itself. */
function readPath(claim: Maybe<ClaimHeader>, path: string): unknown {
  let value: unknown = claim;
  for (const segment of path.replace(/^&/, '').split('/')) {
    if (segment === '__CLAIM__') value = claim;
    else if (typeof value === 'object' && value !== null) value = memberOf(value, segment);
  }
  return value;
}

/** The value of a formula whose "&" references name fields of the document. */
export async function evaluateFormula(formula: string, claim: Maybe<ClaimHeader>): Promise<unknown> {
  return DocumentEngine.engineUtils.evaluateFormula(formula, {
    valueGetter: (path) => readPath(claim, path),
    dataEngine,
    columnTransformer: (column) => column,
    env: [{}],
  });
}
