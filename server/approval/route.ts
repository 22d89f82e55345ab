/** How a document's route is laid out and moves on. */
import type { ClaimStatus } from '@contract/claim';
import type { WorkflowNodeType, WorkflowStatus } from '@contract/workflow';
import type { Approver } from '../company/approvalRoute';
import { holdersOf, isEmployed } from '../company/people';
import { filesAfter } from '../documents/attachments';
import type { RouteNode, StoredDocument } from '../documents/document';
import type { Fields } from '../http/input';
import { numberOf, recordsOf, listOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import type { State } from '../state';

const STATUS_WHEN_REACHED: Record<WorkflowNodeType, WorkflowStatus> = {
  P: 'approving',
  A: 'approving',
  O: 'commenting',
  C: 'copied',
  Q: 'answering',
};

/**
 * The status modifying is named apart because no node type leads to it by default; askForChanges
 * passes it to reach explicitly.
 */
export const isWaiting = ({ status }: RouteNode) =>
  status === 'modifying' || Object.values(STATUS_WHEN_REACHED).includes(status);

/** Copies and questions never hold a route up. */
export const holdsUp = (node: RouteNode) =>
  node.type !== 'C' && node.type !== 'Q' && (node.status === 'open' || isWaiting(node));

export type NodeFacts = Approver & Partial<RouteNode>;

export function addNode(state: State, document: StoredDocument, sequence_num: number, facts: NodeFacts): RouteNode {
  // The order of the fields matters. A path_id within the facts replaces the fresh one, so
  // references through pre_path_id stay valid, while sequence_num comes last and overrides a
  // number carried over from an earlier layout.
  const node: RouteNode = {
    path_id: state.newId('path'),
    source_id: document.header_id,
    status: 'open',
    ...facts,
    sequence_num,
  };
  document.route.push(node);
  return node;
}

/** Frees the step of this number by moving it, and all later ones, one back. */
export function makeRoom(document: StoredDocument, sequence: number): void {
  for (const node of document.route) {
    if (node.sequence_num >= sequence) node.sequence_num += 1;
  }
}

export function reach(node: RouteNode, status = STATUS_WHEN_REACHED[node.type]): void {
  node.status = status;
  node.open_date = Date.now();
}

export function finish(node: RouteNode, status: WorkflowStatus): void {
  node.status = status;
  node.end_date = Date.now();
}

/**
 * While a revision is in work, its status changes and that of the document does not. Once the
 * revision is approved, its values are merged into the content and it moves to earlierRevisions.
 */
export function setStatusInWork(document: StoredDocument, status: ClaimStatus): void {
  document.last_update_date = Date.now();
  const { revision } = document;
  if (!revision) {
    document.status = status;
    return;
  }
  revision.revision_status = status;
  if (status === 'approved') {
    // Later spreads win: the new values replace the old content, and the result of filesAfter
    // replaces both. It still gets the old content, since the assignment happens last.
    document.content = { ...document.content, ...revision.new_value, ...filesAfter(revision, document.content) };
    document.earlierRevisions.push(revision);
    document.revision = undefined;
  }
}

/**
 * Looks beyond the direct predecessor. If the second of three in a line no longer holds up but the
 * first does, the third still waits. A node whose predecessor is not in the route heads its line.
 */
function waitsInLine(document: StoredDocument, node: RouteNode): boolean {
  const before = document.route.find(({ path_id }) => path_id === node.pre_path_id);
  return before !== undefined && (holdsUp(before) || waitsInLine(document, before));
}

/**
 * Collects direct and indirect followers but not the node itself. It relies on lines without
 * circles, which extendLines ensures for picked approvers.
 */
export function restOfLine(document: StoredDocument, node: RouteNode): RouteNode[] {
  const followers = document.route.filter(({ pre_path_id }) => pre_path_id === node.path_id);
  return followers.flatMap((follower) => [follower, ...restOfLine(document, follower)]);
}

/** Whoever followed `node` in its line follows another one now, or heads the line. */
export function passLineOn(document: StoredDocument, node: RouteNode, to: number | undefined): void {
  for (const other of document.route) {
    if (other.pre_path_id === node.path_id) other.pre_path_id = to;
  }
}

/** Opens the first step that is not done yet; when all are done, the document is approved. */
export function moveOn(document: StoredDocument): void {
  // The lowest step that still holds the route up. Without any such node Math.min gets no
  // arguments and returns Infinity.
  const current = Math.min(...document.route.filter(holdsUp).map((node) => node.sequence_num));
  for (const node of document.route) {
    // Smaller numbers count too, for steps made of copies alone. If step 2 has only copies,
    // current jumps from 1 to 3, and the copies open together with step 3. Within a line only the
    // head opens; each follower opens in a later call, once nobody before it holds up.
    if (node.status === 'open' && node.sequence_num <= current && !waitsInLine(document, node)) reach(node);
  }
  if (current === Infinity) setStatusInWork(document, 'approved');
}

/** Takes the document out of every inbox. */
export function stopRoute(document: StoredDocument): void {
  // Open questions have to go first, or the loop below would mark them as withdrawn instead of
  // removing them.
  document.route = document.route.filter((node) => node.status !== 'answering');
  for (const node of document.route.filter(isWaiting)) node.status = 'withdrawed';
}

/** Keeps the part of the route that was reached as history. */
export function archiveRoute(state: State, document: StoredDocument): void {
  stopRoute(document);
  // One new id is shared by all nodes of this round and replaces the header_id that addNode gave
  // them, which keeps the rounds apart.
  const source_id = state.newId('other');
  const reached = document.route.filter((node) => node.open_date !== undefined);
  document.earlierRoutes.push(...reached.map((node) => ({ ...node, source_id })));
  document.route = [];
}

/** The route waits at its start: a draft shows it as a proposal. */
export function layOutRoute(state: State, document: StoredDocument, steps: NodeFacts[][]): void {
  // Empties the route before the new steps go in, so the steps must not depend on it; proposalWith
  // hands over copies.
  archiveRoute(state, document);
  steps.forEach((step, index) => {
    for (const approver of step) addNode(state, document, index + 1, approver);
  });
}

/**
 * An empty route passes as well, which is why proposalWith checks the length separately.
 */
export const isProposal = (route: readonly RouteNode[]) => route.every(({ open_date }) => open_date === undefined);

export function startRoute(state: State, document: StoredDocument, steps: NodeFacts[][]): void {
  layOutRoute(state, document, steps);
  // Must come before moveOn, which approves the document at once when no step holds it up, for
  // instance with copies only. The other way round, submitted would overwrite that approval.
  setStatusInWork(document, 'submitted');
  moveOn(document);
}

/**
 * A user takes precedence over a position, and a zero counts as not given. For a position it is
 * enough that one of its holders is employed. Any type other than C becomes P.
 */
export function readApprover(entry: Fields, addedBy: number): NodeFacts {
  const user_id = numberOf(entry['user_id']) || undefined;
  const position_id = user_id ? undefined : numberOf(entry['position_id']);
  const candidates = position_id ? holdersOf(position_id).map((holder) => holder.user_id) : [user_id];
  if (!candidates.some(isEmployed)) {
    throw badRequest('One of the chosen approvers does not work here.', '所选审批人不在职。');
  }
  const type = entry['type'] === 'C' ? 'C' : 'P';
  return { type, user_id, position_id, reason: textOf(entry['reason']) || undefined, created_by: addedBy };
}

export function requirePositionsAllowed({ settings }: State, picked: readonly NodeFacts[]): void {
  const usersOnly = settings.companyInterface['workflow_disable_add_position_flag'] === 'Y';
  // Only nodes that somebody added carry created_by, so positions in the proposed route itself
  // remain allowed.
  if (usersOnly && picked.some(({ created_by, position_id }) => created_by && position_id)) throw forbidden();
}

/** Reads the groups of approvers and copy recipients that somebody has picked. */
export function readApprovers(groups: unknown, addedBy: number) {
  const steps = listOf(groups).map((group) => recordsOf(group).map((entry) => readApprover(entry, addedBy)));
  // Groups without entries are dropped, as each group becomes a numbered step.
  return steps.filter((step) => step.length > 0);
}
