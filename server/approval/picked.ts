/** The approvers whom an owner picks at submission, worked into the route that was proposed. */
import type { StoredDocument } from '../documents/document';
import { typeOf } from '../documents/document';
import type { Fields } from '../http/input';
import { listOf, numberOf, recordsOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import type { NodeFacts } from './route';
import { isProposal, readApprover, readApprovers } from './route';

/**
 * The sequence_target that puts approvers into the lines of the step itself. Any other value gives
 * them steps of their own after it.
 */
const INTO_LINES = 0;

const brokenLine = () => badRequest('The added approvers do not form a line.', '添加的审批人未能连成审批线。');

/** An entry with a `path_id` is one of the step's own nodes, which gets a predecessor. Any other is new. */
function extendLines(state: State, owner: number, step: NodeFacts[], entries: Fields[]): void {
  // New entries have no path_id that the client could know, so they refer to each other by code.
  // The map is filled entry by entry, and a code therefore only works for an entry further down
  // the list.
  const idsByCode = new Map<unknown, number | undefined>();
  const known = (id: unknown) => {
    const node = step.find(({ path_id }) => path_id === numberOf(id));
    if (!node) throw brokenLine();
    return node;
  };
  // Walks back along the predecessors of a node. If 12 already follows 11, asking 11 to follow 12
  // is refused, because the walk from 12 arrives at 11. A circle would leave both waiting for each
  // other, and walks along the line would never end.
  const leadsTo = (from: NodeFacts, node: NodeFacts): boolean =>
    from === node || (from.pre_path_id !== undefined && leadsTo(known(from.pre_path_id), node));

  for (const entry of entries) {
    const { path_id, pre_path_id, external_path_code: code, pre_external_path_code: codeBefore } = entry;
    // The id is drawn now so that later entries can point to it; addNode keeps an id that comes
    // with the facts.
    const node = path_id ? known(path_id) : { ...readApprover(entry, owner), path_id: state.newId('path') };
    if (codeBefore || pre_path_id) {
      const before = known(codeBefore ? idsByCode.get(codeBefore) : pre_path_id);
      if (leadsTo(before, node)) throw brokenLine();
      node.pre_path_id = before.path_id;
    }
    if (!path_id) step.push(node);
    idsByCode.set(code, node.path_id);
  }
}

/** The steps to start with. The document itself is left as it is, since its rules may still stop it. */
export function proposalWith(state: State, document: StoredDocument, picked: readonly Fields[]): NodeFacts[][] {
  const { route, owner } = document;
  if (typeOf(document).submit_approver_flag !== 'Y') throw forbidden();
  // Zero stands for the place before the first step. A path_id that is not in the route gives
  // undefined.
  const stepOf = ({ path_id }: Fields) =>
    path_id ? route.find((node) => node.path_id === numberOf(path_id))?.sequence_num : 0;
  const namesItsStep = (insertion: Fields) => stepOf(insertion) === numberOf(insertion['sequence_num']);
  if (route.length === 0 || !isProposal(route) || !picked.every(namesItsStep)) throw changedMeanwhile();

  // With steps 1 and 2 and a new group after step 1, the result is step 1, the group, step 2,
  // which layOutRoute numbers 1 to 3.
  return distinct([0, ...route.map((node) => node.sequence_num)]).flatMap((sequence) => {
    // Copies, because extendLines sets pre_path_id on them.
    const step: NodeFacts[] = route.filter((node) => node.sequence_num === sequence).map((node) => ({ ...node }));
    const after: NodeFacts[][] = [];
    for (const { sequence_target, sequence_array } of picked.filter((insertion) => stepOf(insertion) === sequence)) {
      if (sequence_target === INTO_LINES) extendLines(state, owner, step, listOf(sequence_array).flatMap(recordsOf));
      else after.push(...readApprovers(sequence_array, owner));
    }
    // Place 0 has no nodes of its own, so it adds a step only if something was picked for it.
    return step.length > 0 ? [step, ...after] : after;
  });
}
