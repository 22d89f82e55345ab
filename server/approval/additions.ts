/** The colleagues that an approver brings in: to answer a question, or to approve as well. */
import { isEmployed } from '../company/people';
import type { Asker, Task } from '../documents/access';
import { findTask, ownTask } from '../documents/access';
import { typeOf } from '../documents/document';
import type { Fields } from '../http/input';
import { idsOf, numberOf, textOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import { dropOpenQuestions, signNode, waitingTask } from './decisions';
import type { NodeFacts } from './route';
import {
  addNode,
  isWaiting,
  makeRoom,
  moveOn,
  passLineOn,
  reach,
  readApprovers,
  requirePositionsAllowed,
} from './route';
import type { SensitiveFinding } from './sensitiveWords';
import { screenWords } from './sensitiveWords';

/**
 * The numbers are those that the client sends as sequence_target.
 */
const TARGET = { before: -1, beside: 0, after: 1, instead: 2 };

/**
 * The waiting task for an approver who may decide. Nodes of type C and Q wait in the route too,
 * but cannot bring in others.
 */
function decidingTask(asker: Asker, pathId: unknown): Task {
  const task = waitingTask(asker, pathId);
  if (task.node.type === 'C' || task.node.type === 'Q') throw forbidden();
  return task;
}

/**
 * A returned finding means that nothing has changed yet: the caller can send the question again
 * with a confirmation token. Undefined means that the question is out.
 */
export function ask(asker: Asker, request: Fields): SensitiveFinding | undefined {
  const { document, node } = decidingTask(asker, request['path_id']);
  const question = textOf(request['question']).trim();
  const colleagues = distinct(idsOf(request['approver_list']));
  // The length is tested as well, since every() is true for an empty list.
  if (colleagues.length === 0 || !colleagues.every(isEmployed)) {
    throw badRequest('Please pick colleagues who work here.', '请选择在职的同事。');
  }
  const sensitive = screenWords(asker, question, request['confirmation_token']);
  if (sensitive) return sensitive;

  // Colleagues who still have this very question from this node are skipped. If 5 has it and the
  // request names 5 and 7, only 7 gets a new node; one who has already answered can be asked
  // again.
  const asked = document.route.filter(
    (other) => other.parent_id === node.path_id && other.question === question && isWaiting(other),
  );
  for (const user_id of colleagues.filter((id) => !asked.some((other) => other.user_id === id))) {
    const facts = { user_id, question, parent_id: node.path_id, created_by: asker.userId };
    // The question shares the asker's sequence number and is reached at once, without waiting for
    // the route to move on.
    reach(addNode(asker.state, document, node.sequence_num, { type: 'Q', ...facts }));
  }
  return undefined;
}

/** Single-line routes: the added people act side by side, in a step of their own unless they join the node's. */
function addAsStep(state: State, { document, node }: Task, target: number, added: NodeFacts[]): void {
  // With the node at 2, "after" makes room at 3 and puts the added people there, while "before"
  // makes room at 2 and gives them that number. The other targets use 2 as it stands.
  const sequence = node.sequence_num + (target === TARGET.after ? 1 : 0);
  if (target === TARGET.before || target === TARGET.after) makeRoom(document, sequence);
  for (const facts of added) addNode(state, document, sequence, facts);
}

/** Parallel lines: they act one after the other, in the node's own line or in a new one beside it. */
function addAsChain(state: State, { document, node }: Task, target: number, added: NodeFacts[]): void {
  // The nodes are created first and linked at the end, because a link needs the path_id of the one
  // before it.
  const chain = added.map((facts) => addNode(state, document, node.sequence_num, facts));
  const last = chain.at(-1)?.path_id;
  let start: number | undefined;
  // If N follows A, adding X and Y before N gives A, X, Y, N: X takes over N's predecessor and N
  // now follows Y.
  if (target === TARGET.before) {
    start = node.pre_path_id;
    node.pre_path_id = last;
  } else if (target !== TARGET.beside) {
    // Adding X and Y after N gives N, X, Y, and what followed N now follows Y. The chain is linked
    // after passLineOn, so X's own link to N is not handed on with the rest.
    start = node.path_id;
    passLineOn(document, node, last);
  }
  // The first link gets start, which is undefined for "beside": that line has no predecessor.
  chain.forEach((link, index) => (link.pre_path_id = chain[index - 1]?.path_id ?? start));
}

/**
 * All checks come before the first change to the route, so a refusal or a returned finding leaves
 * the document as it was.
 */
export function addApprovers(asker: Asker, request: Fields): SensitiveFinding | undefined {
  const task = decidingTask(asker, request['path_id']);
  const { document, node } = task;
  const approvers = readApprovers(request['sequence_array'], asker.userId).flat();
  const target = numberOf(request['sequence_target']) ?? TARGET.after;
  // Taking the node's place needs at least one person of type P. For the other targets any
  // non-empty list will do.
  if (!approvers.some(({ type }) => type === 'P') && (target === TARGET.instead || approvers.length === 0)) {
    throw badRequest('Please pick an approver.', '请选择审批人。');
  }
  // Forwarding depends on the type of the document, adding approvers on a setting of the company.
  const allowed =
    target === TARGET.instead
      ? typeOf(document).forward_approver_flag
      : asker.state.settings.companyInterface['approval_add_endorsement_enabled'];
  if (allowed !== 'Y') throw forbidden();
  requirePositionsAllowed(asker.state, approvers);
  if (target === TARGET.instead && approvers.some(({ type, user_id }) => type === 'P' && user_id === document.owner)) {
    throw badRequest('Nobody can approve their own document.', '不能转交给单据的提交人。');
  }
  const sensitive = screenWords(asker, approvers[0]?.reason ?? '', request['confirmation_token']);
  if (sensitive) return sensitive;

  const added = approvers.map((approver) => ({ ...approver, parent_id: node.path_id }));
  (request['workflow_multi_line_flag'] === 'Y' ? addAsChain : addAsStep)(asker.state, task, target, added);
  // The node has to wait again until the people placed before it have acted.
  if (target === TARGET.before) node.status = 'open';
  // Signed only once the replacements are in the route, so they are already there to take over.
  if (target === TARGET.instead) signNode(asker, task, 'forwarded');
  if (request['close_child'] === 'Y') dropOpenQuestions(task);
  // Comes last, since it works on the route as the steps above have left it.
  moveOn(document);
  return undefined;
}

/** Only whoever brought a colleague in can take them out, and only before they have acted. */
export function removeAddition(asker: Asker, pathId: unknown): void {
  const { document, node } = findTask(asker.state, pathId);
  // A node without a parent belongs to the route itself and was not brought in by anybody.
  if (node.parent_id === undefined) throw forbidden();
  const adding = ownTask(asker, node.parent_id).node;
  // An open node has not been reached yet and a waiting one has not been decided; any other status
  // means that the colleague has acted.
  const hasActed = node.status !== 'open' && !isWaiting(node);
  if (hasActed || adding.end_date !== undefined || adding.status === 'withdrawed') throw changedMeanwhile();
  // Whatever followed the removed node now follows its predecessor: taking X out of A, X, N leaves
  // A, N. This needs the node's own link, so it runs before the node is dropped.
  passLineOn(document, node, node.pre_path_id);
  document.route = document.route.filter((other) => other !== node);
  moveOn(document);
}
