/** Who may add attachments to a header or line that they cannot otherwise edit. */
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowNodeType, WorkflowPath, WorkflowStatus } from '@contract/workflow';
import { sameId } from '@/common/json';

const ATTACHING_NODES: (WorkflowNodeType | undefined)[] = ['P', 'Q', 'O', 'C'];
const WAITING: (WorkflowStatus | null | undefined)[] = ['approving', 'answering', 'commenting', 'copied'];

/** What an approver enters goes up with the decision, and after that nothing would take it along. */
export const isWaiting = (node: WorkflowPath | undefined): boolean => WAITING.includes(node?.status);

export function nodeMayAttach(node: WorkflowPath | undefined, copiesMayAttach: boolean): boolean {
  return isWaiting(node) && nodeKeepsStored(node) && (node?.type !== 'C' || copiesMayAttach);
}

/** At such a node, what the server has stored can be neither removed nor recategorised. */
export function nodeKeepsStored(node: WorkflowPath | undefined): boolean {
  return ATTACHING_NODES.includes(node?.type);
}

export function owesAnswer({ status, workflow }: ClaimHeader, userId: number | undefined): boolean {
  if (status === 'rejected') return false;
  return (workflow ?? []).some((node) => node.status === 'answering' && sameId(node.user_id, userId));
}
