/** The people who are added to a route, and who acts for whom in adding them. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ApproverEntry, WorkflowPath } from '@contract/workflow';
import { asList, asRecords, sameId } from '../json';

/** Those whom the owner has put on the document. The groups follow one another. */
export function getExtraApproverGroups(claim: Maybe<ClaimHeader>): ApproverEntry[][] {
  return asList(claim?.sequence_array).map((group) => asRecords<ApproverEntry>(group));
}

/** The user of a node, when somebody else acts on it in their name. */
export function clientOf(node: WorkflowPath | undefined, actingUser: Maybe<number>): number | null {
  return node?.user_id && !sameId(node.user_id, actingUser) ? node.user_id : null;
}

/** An approver may take out those whom they have added, until these have acted. */
export function isRemovableAddition(
  node: Pick<WorkflowPath, 'parent_id' | 'status'>,
  ownPathId: Maybe<number>,
): boolean {
  const isWaiting = ['approving', 'copied', 'open'].includes(node.status ?? 'open');
  return isWaiting && Boolean(node.parent_id) && node.parent_id === ownPathId;
}
