import type { ClaimModification, DocumentData, DocumentEngineResult, DocumentHandle } from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { Draft, type DocumentState } from './Draft';
import { applyEdit } from './edit/applyEdit';
import { settleRepayments } from './edit/repayments';
import type { DocumentModel } from './model/DocumentModel';
import { checkDocument } from './read/check';
import { Records } from './Records';

/** The document's `modification_log` keeps the paths of this many edits, for the error collection. */
const LOGGED_EDITS = 30;

/** Its members are out of reach of the store, which may freeze or serialise what it holds. */
export class Handle implements DocumentHandle {
  readonly #model: DocumentModel;
  readonly #state: DocumentState;
  readonly #log: readonly ClaimModification[];
  /** Callers take a record without members for "no handle". */
  readonly documentType: number;

  constructor(model: DocumentModel, state: DocumentState, log: readonly ClaimModification[]) {
    this.#model = model;
    this.#state = state;
    this.#log = log;
    this.documentType = model.type.type_id;
  }

  modifyClaim(edits: readonly ClaimModification[]): DocumentEngineResult | Promise<DocumentEngineResult> {
    const model = this.#model;
    const records = new Records(model.option.dataEngine, model.type.type_id);
    return run(records, () => new Draft(model, this.#state, records), edits);
  }

  checkClaim(): DocumentRuleResult[] {
    return checkDocument(this.#model, this.#state).filter(({ isLocal }) => !isLocal);
  }

  /** For the server, which cannot rely on the checks of any phone. */
  static checkEverything(handle: DocumentHandle): DocumentRuleResult[] {
    if (!(handle instanceof Handle)) throw new TypeError('Not a handle of this engine');
    return checkDocument(handle.#model, handle.#state);
  }

  getClaimData(): DocumentData {
    const { claim, config, misc } = this.#state;
    return { claim, config, misc, log: this.#log };
  }
}

function finish(draft: Draft, edits: readonly ClaimModification[]): DocumentEngineResult {
  for (const edit of edits) applyEdit(draft, edit);
  draft.deriveHeader();
  settleRepayments(draft);
  if (edits.length > 0) {
    const earlier = draft.claim.modification_log;
    const paths = edits.map((edit) => edit.path);
    draft.claim.modification_log = (Array.isArray(earlier) ? earlier.concat(paths) : paths).slice(-LOGGED_EDITS);
  }
  const state = draft.toState();
  const { claim, config, misc } = state;
  return { claim, config, misc, engine: new Handle(draft.model, state, edits), log: edits, info: draft.info };
}

/** Applies the edits to a draft, and again to a fresh one whenever records had to be fetched first. */
export function run(
  records: Records,
  start: () => Draft,
  edits: readonly ClaimModification[],
): DocumentEngineResult | Promise<DocumentEngineResult> {
  try {
    const result = finish(start(), edits);
    if (records.areComplete) return result;
  } catch (failure) {
    // While a record is missing, a failure may be nothing but the consequence of that.
    if (records.areComplete) return Promise.reject(failure);
  }
  return records.fetchWanted().then(() => run(records, start, edits));
}
