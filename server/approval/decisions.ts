/** What approvers do with the nodes that wait for them. */
import type { WorkflowStatus } from '@contract/workflow';
import type { Asker, Task } from '../documents/access';
import { ownTask } from '../documents/access';
import { keepAddedAttachments } from '../documents/attachments';
import type { Finding } from '../documents/document';
import { isInApproval, statusInWork, typeOf } from '../documents/document';
import type { Fields } from '../http/input';
import { textOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { runRules, stops } from './findings';
import {
  addNode,
  finish,
  isWaiting,
  makeRoom,
  moveOn,
  passLineOn,
  reach,
  restOfLine,
  setStatusInWork,
  stopRoute,
} from './route';
import type { SensitiveFinding } from './sensitiveWords';
import { screenWords } from './sensitiveWords';

/**
 * Maps the status in which a node waits to the decisions that it accepts. A status without an
 * entry, such as open, approved or modifying, accepts none, and waitingTask relies on that to
 * refuse nodes that do not wait for a decision.
 */
const DECISIONS: Partial<Record<WorkflowStatus, WorkflowStatus[]>> = {
  approving: ['approved', 'rejected', 'modifying'],
  commenting: ['commented'],
  copied: ['confirmed'],
  answering: ['answered'],
};

/**
 * Nodes of type A and C are left out, so attachments sent along with their decisions are not taken
 * over.
 */
const ATTACHING_NODES = ['P', 'Q', 'O'];

/** Why a decision was not taken. */
export type Objection = { findings: Finding[] } | SensitiveFinding;

/**
 * Finds the asker's own task and insists that its node still waits for a decision. A node decided
 * a moment ago, say in another window, ends in changedMeanwhile instead of being signed twice.
 */
export function waitingTask(asker: Asker, pathId: unknown): Task {
  const task = ownTask(asker, pathId);
  if (!DECISIONS[task.node.status]) throw changedMeanwhile();
  return task;
}

/** The header columns that the holder of this node may change. */
export const editableColumns = ({ document, node }: Task): string[] =>
  (node.type === 'A' && typeOf(document).finance_columns) || [];

/** Takes from the approver's copy of the document what the approver may change, and no more. */
export function keepEdits({ state }: Asker, task: Task, edited: Fields): void {
  if (ATTACHING_NODES.includes(task.node.type ?? '')) keepAddedAttachments(state, task.document, edited);
  for (const name of editableColumns(task)) task.document.content[name] = edited[name];
}

/**
 * Questions hang on the node that asked them through parent_id. Only those still unanswered go;
 * answered ones stay in the route.
 */
export function dropOpenQuestions({ document, node }: Task): void {
  document.route = document.route.filter((other) => other.parent_id !== node.path_id || other.status !== 'answering');
}

/** The owner gets a step of their own, after which the same approver is asked again. */
function askForChanges({ state }: Asker, { document, node }: Task): void {
  // Say the approver is at step 2 and others follow at step 3. The first makeRoom moves those to 4
  // and the approver's copy takes 3. The second moves the copy to 4 and the others to 5, and the
  // owner gets 3. Colleagues beside the approver at step 2 who are not in the same line stay where
  // they are.
  const { type, user_id, position_id, workflow_step, sequence_num } = node;
  makeRoom(document, sequence_num + 1);
  const again = addNode(state, document, sequence_num + 1, { type, user_id, position_id, workflow_step });
  // The followers are looked up before passLineOn, because restOfLine finds them through the old
  // node's path_id. They get the copy's number now so that the second makeRoom moves them together
  // with it.
  for (const follower of restOfLine(document, node)) follower.sequence_num = again.sequence_num;
  passLineOn(document, node, again.path_id);
  makeRoom(document, sequence_num + 1);
  reach(addNode(state, document, sequence_num + 1, { type: 'P', user_id: document.owner }), 'modifying');
}

/**
 * Closes a node in the name of whoever acts. A node addressed to a position has no user yet and is
 * claimed first; only then does the comparison tell whether somebody acts for another user, who is
 * then kept as agent_id.
 */
export function signNode({ userId }: Asker, { node }: Task, status: WorkflowStatus): void {
  node.user_id ??= userId;
  node.agent_id = node.user_id === userId ? undefined : userId;
  finish(node, status);
}

function carryOut(asker: Asker, task: Task, status: WorkflowStatus, closeQuestions: boolean): void {
  const { document, node } = task;
  // Runs before signing, so the copy of a node that is addressed to a position still has no
  // user_id and goes to the position again, not to the one who signs here.
  if (status === 'modifying') askForChanges(asker, task);
  signNode(asker, task, status === 'modifying' ? 'returned' : status);
  if (closeQuestions) dropOpenQuestions(task);
  if (status === 'rejected') {
    stopRoute(document);
    setStatusInWork(document, 'rejected');
  } else if (node.type !== 'C' && node.type !== 'Q') {
    // Copies and questions must not get here. A copy can still be confirmed after the last
    // approval, when moveOn would find nothing left to do and set the document to approved once
    // more.
    moveOn(document);
  }
}

/** Takes the decision, or says what stands against it and changes nothing but the findings. */
export function decide(asker: Asker, decision: Fields, edited?: Fields): Objection | undefined {
  const task = waitingTask(asker, decision['path_id']);
  // Compares the requested status with the allowed ones and takes the allowed one, so an unknown
  // value never gets past this line.
  const status = DECISIONS[task.node.status]?.find((allowed) => allowed === decision['status']);
  if (!status) throw badRequest('This decision does not fit the step.', '该操作不适用于当前节点。');
  if (status === 'modifying' && task.document.revision) {
    throw badRequest('A revision can only be approved or rejected.', '变更只能同意或驳回。');
  }
  const note = textOf(decision['note']).trim();
  if (status === 'answered' && !note) throw badRequest('Please write an answer.', '请填写回复。');

  if (status === 'approved') {
    // Only an approval runs the rules; commented, confirmed and the others skip them. With
    // ignore_warning set to Y, warnings let the approval through and blocking findings still stop
    // it.
    const findings = runRules(asker.state, task.document, 'expapproved');
    if (stops(findings, edited?.['ignore_warning'] === 'Y')) return { findings };
  }
  const sensitive = screenWords(asker, note, decision['confirmation_token']);
  if (sensitive) return sensitive;

  // With a rejection or a request for changes, whatever the approver edited is dropped.
  if (edited && status !== 'rejected' && status !== 'modifying') keepEdits(asker, task, edited);
  task.node.note = note || undefined;
  carryOut(asker, task, status, decision['close_child'] === 'Y');
  return undefined;
}

/** An approval can be taken back for as long as nobody later on the route has acted. */
export function takeBack(asker: Asker, pathId: unknown): void {
  const { document, node } = ownTask(asker, pathId);
  if (typeOf(document).allow_workflow_withdraw !== 'Y') throw forbidden();
  const laterSteps = document.route.filter((other) => other.sequence_num > node.sequence_num);
  // Followers in a line share the step number of the node they follow, so comparing sequence_num
  // alone would miss them.
  const later = [...restOfLine(document, node), ...laterSteps];
  // The owner's step for changes has no end_date while it waits. It has to be named here because a
  // colleague beside this node who asked for changes is not among the later ones.
  const untouched = later.every((other) => other.end_date === undefined && other.status !== 'modifying');
  const stands = document.route.includes(node) && ['approved', 'commented'].includes(node.status);
  if (!stands || !untouched || !isInApproval(statusInWork(document))) throw changedMeanwhile();

  document.route = document.route.filter((other) => !later.includes(other) || other.type !== 'Q');
  // Later nodes that were already reached go back to open. With this node at step 2 and the next
  // approver waiting at step 3, both are open now, and moveOn reaches only step 2 again.
  for (const reopened of [node, ...later.filter(isWaiting)]) {
    Object.assign(reopened, {
      status: 'open',
      open_date: undefined,
      end_date: undefined,
      note: undefined,
      agent_id: undefined,
    });
  }
  moveOn(document);
}
