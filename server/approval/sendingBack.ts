/** An approver sends a document back to somebody who has approved it before. */
import type { Asker, Task } from '../documents/access';
import type { RouteNode } from '../documents/document';
import { typeOf } from '../documents/document';
import type { Fields } from '../http/input';
import { numberOf, textOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import { dropOpenQuestions, signNode, waitingTask } from './decisions';
import { addNode, holdsUp, makeRoom, moveOn, passLineOn, restOfLine } from './route';
import type { SensitiveFinding } from './sensitiveWords';
import { screenWords } from './sensitiveWords';

const ALLOWED_TO_APPROVERS = ['2', '4', '6'];
/**
 * The document type and the request use the same codes. The third one only makes sense in the
 * type, where it leaves the choice to the request; sent as back_type it matches neither way and is
 * refused.
 */
const WAY_UP = { inOrder: '1', direct: '2', approverChooses: '3' };

/** Each approver once, with their latest approval, in the order of the route. */
export function earlierApprovals({ document, node }: Task): RouteNode[] {
  const approvals = document.route
    .filter(({ status, sequence_num }) => status === 'approved' && sequence_num < node.sequence_num)
    .toSorted((a, b) => a.sequence_num - b.sequence_num);
  // The list is sorted by step, so findLast picks the latest approval. Somebody who approved at
  // steps 1 and 4 is listed once, with step 4.
  return approvals.filter((one) => approvals.findLast(({ user_id }) => user_id === one.user_id) === one);
}

/** The steps that are taken again before the document is back with the one who sent it. */
function stepsAgain(task: Task, request: Fields): RouteNode[][] {
  const approvals = earlierApprovals(task);
  const target = approvals.find(({ path_id }) => path_id === numberOf(request['back_path_id']));
  if (!target) throw changedMeanwhile();
  const { fallback_type } = typeOf(task.document);
  const way = fallback_type === WAY_UP.approverChooses ? request['back_type'] : fallback_type;
  if (way === WAY_UP.direct) return [[target]];
  if (way !== WAY_UP.inOrder) throw badRequest('Please choose how the document comes back.', '请选择退回方式。');
  // With approvals at steps 1, 2 and 3 and the first as target, the way in order gives three
  // steps, the direct way only the first. Others who approved beside the target are not asked
  // again.
  const between = approvals.filter(({ sequence_num }) => sequence_num > target.sequence_num);
  const numbers = distinct(between.map((node) => node.sequence_num));
  return [[target], ...numbers.map((number) => between.filter((node) => node.sequence_num === number))];
}

export function sendBack(asker: Asker, request: Fields): SensitiveFinding | undefined {
  const task = waitingTask(asker, request['current_path_id']);
  const { document, node } = task;
  const { allow_fallback, require_reason } = typeOf(document);
  if (node.status !== 'approving' || !ALLOWED_TO_APPROVERS.includes(allow_fallback ?? '')) throw forbidden();
  const steps = stepsAgain(task, request);
  const reason = textOf(request['reason']).trim();
  if (!reason && require_reason === 'Y') throw badRequest('Please give a reason.', '请填写退回原因。');
  const sensitive = screenWords(asker, reason, request['confirmation_token']);
  if (sensitive) return sensitive;

  // Noted before the loop, while those beside the sender still share the sender's step.
  const undecided = document.route.filter(
    (other) => other !== node && other.sequence_num === node.sequence_num && holdsUp(other),
  );
  let sequence = node.sequence_num;
  let again = node;
  // Sent from step 4 back through three steps, the copies get 5, 6 and 7 and the sender's copy 8,
  // while the former step 5 ends up at 9. The sender comes last, so again and sequence describe
  // that copy after the loop.
  for (const step of [...steps, [node]]) {
    makeRoom(document, ++sequence);
    for (const { type, user_id, position_id, workflow_step, val_role_column } of step) {
      again = addNode(asker.state, document, sequence, { type, user_id, position_id, workflow_step, val_role_column });
    }
  }
  // Those beside the sender wait with them until the document is back.
  for (const other of [...undecided, ...restOfLine(document, node)]) {
    Object.assign(other, { sequence_num: sequence, status: 'open' });
  }
  // Only now may the followers change their predecessor, since restOfLine above finds them through
  // the old node.
  passLineOn(document, node, again.path_id);
  dropOpenQuestions(task);
  node.note = reason || undefined;
  // Signing comes after copying, so a position stays a position in the copy, and before moveOn,
  // because an unsigned node would still hold up its own step and keep the target from being
  // reached.
  signNode(asker, task, 'returned');
  moveOn(document);
  return undefined;
}
