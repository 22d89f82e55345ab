/** What an owner can do with a document besides writing it. */
import { runRules, stops } from '../approval/findings';
import { archiveRoute, setStatusInWork, startRoute } from '../approval/route';
import { isCreatable } from '../company/documentTypes';
import { bindExpenses } from '../expenses/binding';
import type { Fields } from '../http/input';
import { fieldsOf } from '../http/input';
import { changedMeanwhile, forbidden } from '../http/refusal';
import type { State } from '../state';
import type { Finding, StoredDocument } from './document';
import { isApproved, isInApproval, statusInWork, typeOf } from './document';
import { requireEditable } from './saving';
import { stepsOf } from './submission';

export function withdraw(state: State, document: StoredDocument): void {
  if (typeOf(document).allow_withdraw === 'N') throw forbidden();
  if (!isInApproval(statusInWork(document))) throw changedMeanwhile();
  archiveRoute(state, document);
  setStatusInWork(document, 'withdrawed');
}

/** The document stays in the history of those who decided on it; its receipts go back to the pool. */
export function remove(state: State, document: StoredDocument): void {
  const type = typeOf(document);
  if (type.not_allow_delete === 'Y' || !isCreatable(type)) throw forbidden();
  requireEditable(document);
  bindExpenses(state, document, []);
  document.status = 'cancelled';
}

/** Answers the findings that keep the document open, if any do. */
export function close(state: State, document: StoredDocument, ignoreWarnings: boolean): Finding[] {
  if (typeOf(document).close_flag !== 'Y') throw forbidden();
  if (!isApproved(document) || isInApproval(statusInWork(document))) throw changedMeanwhile();
  const findings = runRules(state, document, 'expclosed');
  if (stops(findings, ignoreWarnings)) return findings;
  document.status = 'closed';
  return [];
}

/** Saves, submits or withdraws a revision. Only the revisable columns are taken from it. */
export function revise(state: State, document: StoredDocument, request: Fields): void {
  if (request['revision_status'] === 'withdrawed') return withdraw(state, document);
  const type = typeOf(document);
  if (type.revision_flag !== 'Y') throw forbidden();
  const revisable = isApproved(document) || document.status === 'closed';
  if (!revisable || isInApproval(statusInWork(document))) throw changedMeanwhile();

  const names = (type.columns ?? [])
    .filter(({ revision_flag }) => revision_flag === 'Y')
    .map(({ application_column_name }) => application_column_name);
  const pick = (values: Fields) => Object.fromEntries(names.map((name) => [name, values[name] ?? null]));
  const { revision_id = state.newId('other'), creation_date = Date.now() } = document.revision ?? {};
  document.revision = {
    revision_id,
    creation_date,
    revision_status: 'incomplete',
    old_value: pick(document.content),
    new_value: pick(fieldsOf(request['new_value'])),
  };
  if (request['revision_status'] === 'submitted') startRoute(state, document, stepsOf(document));
}
