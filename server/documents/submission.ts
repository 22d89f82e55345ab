/** From a draft into approval, and back into approval after changes were asked for. */
import type { ClaimHeader } from '@contract/claim';
import { runRules, stops } from '../approval/findings';
import { proposalWith } from '../approval/picked';
import type { NodeFacts } from '../approval/route';
import {
  addNode,
  finish,
  layOutRoute,
  makeRoom,
  moveOn,
  readApprovers,
  requirePositionsAllowed,
  startRoute,
} from '../approval/route';
import { routeFor } from '../company/approvalRoute';
import { checksSlowly } from '../company/rules';
import type { Fields } from '../http/input';
import { changedMeanwhile, forbidden } from '../http/refusal';
import type { State } from '../state';
import type { StoredDocument } from './document';
import { amountOf } from './document';
import { replaceContent, requireEditable } from './saving';

/** Shorter than the client's polling interval, so that its second question finds the lock gone. */
const LOCK_MS = 3000;

/** The company's own steps, after the approvers whom the owner has put on the document. */
export function stepsOf(document: StoredDocument): NodeFacts[][] {
  const { header_type_id, owner, content } = document;
  return [...readApprovers(content.sequence_array, owner), ...routeFor(header_type_id, owner, amountOf(document))];
}

/** Before the owner picks approvers: the draft gets the rules' findings, and the route that it would take. */
export function preSubmit(state: State, document: StoredDocument): void {
  runRules(state, document, 'expsubmitted');
  layOutRoute(state, document, stepsOf(document));
}

/** The document stays a draft, with the rules' findings, when they stop it. */
export function submit(state: State, document: StoredDocument, ignoreWarnings: boolean, picked: Fields[] = []): void {
  requireEditable(document);
  const steps = picked.length > 0 ? proposalWith(state, document, picked) : stepsOf(document);
  requirePositionsAllowed(state, steps.flat());
  if (stops(runRules(state, document, 'expsubmitted'), ignoreWarnings)) return;
  document.lockOutcome = undefined;
  document.submit_date = Date.now();
  document.first_submit_date ??= document.submit_date;
  startRoute(state, document, steps);
}

export function submitOrLock(state: State, document: StoredDocument, ignoreWarnings: boolean): void {
  if (ignoreWarnings || !checksSlowly(document.content)) return submit(state, document, ignoreWarnings);
  // Whatever could refuse the submission must do so now, while somebody is waiting for the answer.
  requirePositionsAllowed(state, stepsOf(document).flat());
  document.lock = {};
  startLockClock(document);
}

export function startLockClock({ lock }: StoredDocument): void {
  if (lock) lock.until ??= Date.now() + LOCK_MS;
}

/** Carries out the submissions whose locks have run out. */
export function endLocks(state: State): void {
  const now = Date.now();
  for (const document of state.documents.values()) {
    if ((document.lock?.until ?? Infinity) > now) continue;
    document.lock = undefined;
    submit(state, document, false);
    document.lockOutcome = document.status === 'incomplete' ? 'async_submit' : 'unlocked';
  }
}

/** The changes are kept either way; the route moves on only when the rules let them pass. */
export function submitChanges(
  state: State,
  document: StoredDocument,
  content: ClaimHeader,
  ignoreWarnings: boolean,
): void {
  const nodes = document.route.filter(({ status }) => status === 'modifying');
  if (nodes.length === 0) throw changedMeanwhile();
  const added = ownersNewApprovers(state, document, content);
  replaceContent(state, document, content);
  if (stops(runRules(state, document, 'expmodifying'), ignoreWarnings)) return;
  const next = Math.max(...nodes.map((node) => node.sequence_num)) + 1;
  for (const approver of added.toReversed()) {
    makeRoom(document, next);
    addNode(state, document, next, approver);
  }
  for (const node of nodes) finish(node, 'modified');
  addMissingApprovers(state, document);
  moveOn(document);
}

/** Those whom the owner has put on the document while changing it. The company must allow that, and only for users. */
function ownersNewApprovers(state: State, document: StoredDocument, content: ClaimHeader): NodeFacts[] {
  const isNew = ({ type, user_id, position_id }: NodeFacts) =>
    !document.route.some(
      (node) => node.type === type && (position_id ? node.position_id === position_id : node.user_id === user_id),
    );
  const added = readApprovers(content.sequence_array, document.owner).flat().filter(isNew);
  const isAllowed = state.settings.companyInterface['submit_modification_add_approver_enabled'] === 'Y';
  if (added.some(({ position_id }) => position_id || !isAllowed)) throw forbidden();
  return added;
}

/** A raised amount must not slip past the approvers whom it would have needed from the start. */
function addMissingApprovers(state: State, document: StoredDocument): void {
  const missing = routeFor(document.header_type_id, document.owner, amountOf(document))
    .flat()
    .filter(({ workflow_step }) => !document.route.some((node) => node.workflow_step === workflow_step));
  if (missing.length === 0) return;
  const finance = document.route.findLast((node) => node.type === 'A');
  const sequence = finance?.sequence_num ?? Math.max(...document.route.map((node) => node.sequence_num)) + 1;
  makeRoom(document, sequence);
  for (const approver of missing) addNode(state, document, sequence, approver);
}
