/** Who may add attachments to a header or line that they cannot otherwise edit. */
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowNodeType, WorkflowPath } from '@contract/workflow';
import { sameId } from '@/common/json';

const ATTACHING_NODES: (WorkflowNodeType | undefined)[] = ['P', 'Q', 'O'];

export function nodeMayAttach(node: WorkflowPath | undefined, copiesMayAttach: boolean): boolean {
  return node?.type === 'C' ? copiesMayAttach : ATTACHING_NODES.includes(node?.type);
}

/** At such a node, what the server has stored can be neither removed nor recategorised. */
export function nodeKeepsStored(node: WorkflowPath | undefined): boolean {
  return nodeMayAttach(node, true);
}

export function owesAnswer({ status, workflow }: ClaimHeader, userId: number | undefined): boolean {
  if (status === 'rejected') return false;
  return (workflow ?? []).some((node) => node.status === 'answering' && sameId(node.user_id, userId));
}
