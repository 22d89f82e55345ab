/** The rows of the route: extra approvers, the timeline, the way to earlier routes, and open queries. */
import type { ApproverEntry } from '@contract/workflow';
import { isYes } from '@/common/json';
import { getFndUserFullName } from '@/common/users';
import { getExtraApproverGroups } from '@/common/workflow/additions';
import {
  generateQueryGroup,
  generateWorkflowContentArray,
  getApprovalQueryAnswerArray,
  getCalimQueryAnswerArray,
  type ApproverRow,
  type QueryGroup,
  type QueryRow,
} from '@/common/workflow/timeline';
import {
  generateMultiLineWorkflowContentArray,
  type WorkflowTimelineItem,
} from '@/components/UIComponent/workflow/multiLineTimeline';
import { getApproverNode, getCompanySettings, getUserId } from '../../facts/document';
import type { CellProps, ClaimScreen, ClaimView } from '../../screen/types';
import { isMultiLineRoute, mayManageRoute } from './readRoute';

/**
 * The kind picks the cell that draws the row, and room.ts checks its table of cells against this
 * union. A new kind therefore needs an entry there too.
 */
export type WorkflowRow = { key: string } & (
  | { kind: 'claim_approver'; entry: ApproverEntry; index: number; isLast: boolean }
  | { kind: 'workflow'; node: ApproverRow }
  | { kind: 'workflow_query'; query: QueryRow['data'] & { questioner_user_name: string } }
  | { kind: 'workflow_card'; item: WorkflowTimelineItem }
  | { kind: 'workflow_no_data' }
  | { kind: 'workflow_history' }
  | { kind: 'workflow_manager' }
  | { kind: 'workflow_add_query'; group: QueryGroup }
  | { kind: 'workflow_answer_query'; group: QueryGroup }
);

/**
 * Narrows the union to one kind, so a cell sees just the fields that its own rows carry.
 */
export type WorkflowCellProps<Kind extends WorkflowRow['kind']> = CellProps<WorkflowRow & { kind: Kind }>;

function extraApproverRows({ claim }: ClaimView): WorkflowRow[] {
  // The index runs on across the groups, as removeClaimApprover expects. Groups [[a], [b, c]] give
  // 0, 1 and 2, with isLast on c alone; an empty group leaves no row.
  return getExtraApproverGroups(claim)
    .flat()
    .map((entry, index, all) => ({
      kind: 'claim_approver',
      key: `claim_approver_${index}`,
      entry,
      index,
      isLast: index === all.length - 1,
    }));
}

function multiLineRows(view: ClaimView): WorkflowRow[] {
  const { fnd_user_list, workflow_step, workflow_error_code } = view.store.baseDataReducer;
  // The unfolded ids are turned into numbers first, because a Set does not match "10" with 10.
  const items = generateMultiLineWorkflowContentArray(view.claim.workflow, {
    expanded: new Set(view.state.showWorkflowDetail.map(Number)),
    hideOpenDate: true,
    users: fnd_user_list,
    hideApprover: isYes(getCompanySettings(view).hide_approver_in_claim_workflows),
    steps: workflow_step,
    errorCodes: workflow_error_code,
  });
  return items.map((item) => ({ kind: 'workflow_card', key: item.key, item }));
}

function singleLineRows({ claim, state, store }: ClaimView): WorkflowRow[] {
  // Returning an empty array drops the row, since flatMap flattens it away.
  return generateWorkflowContentArray(claim.workflow, true).flatMap((row): WorkflowRow | [] => {
    // Approver nodes are shown in any case. What follows deals with queries, which appear only
    // while their parent is unfolded through switchWorkflowStatus.
    if (row.type === 'P') return { kind: 'workflow', key: `workflow_${row.data.path_id}`, node: row };
    const { parent_id, question, created_by } = row.data;
    if (!parent_id || !state.showWorkflowDetail.includes(parent_id)) return [];
    const questioner_user_name = getFndUserFullName(store.baseDataReducer.fnd_user_list, created_by);
    // The key is made of parent and question, not of the query's own path id.
    return {
      kind: 'workflow_query',
      key: `workflow_${parent_id}_${question}`,
      query: { ...row.data, questioner_user_name },
    };
  });
}

/** The queries that the approver has raised, and the one that was put to them. */
function approverQueryRows(view: ClaimView): WorkflowRow[] {
  const { workflow } = view.claim;
  const users = view.store.baseDataReducer.fnd_user_list;
  const node = getApproverNode(view);
  const mayAsk = isYes(getCompanySettings(view).approval_add_query_enabled);
  // The company switch governs the queries the approver has raised. With the switch off, or
  // nothing found, the list is empty.
  const raised = (mayAsk && getApprovalQueryAnswerArray(workflow, view.state.pathId, users)) || [];
  // Does not depend on that switch: someone who has been asked must be able to answer. Only the
  // user's own node goes in, so there is no row for questions put to others.
  const asked = node?.status === 'answering' ? generateQueryGroup([node], workflow, users) : [];
  return [
    ...raised.map((group) => ({
      kind: 'workflow_add_query' as const,
      key: `workflow_add_approver_${group.question}`,
      group,
    })),
    ...asked.map((group) => ({ kind: 'workflow_answer_query' as const, key: 'workflow_answer_query', group })),
  ];
}

function queryRows(view: ClaimView): WorkflowRow[] {
  const { claim, state, store } = view;
  // An approver is served by their own node. Without ApproveFlag or a path id, the questions are
  // looked up by user id instead.
  if (state.ApproveFlag && state.pathId) return approverQueryRows(view);
  // After a rejection the owner is no longer shown questions to answer. The approver's branch
  // above is not affected.
  if (claim.status === 'rejected') return [];
  const asked = getCalimQueryAnswerArray(claim.workflow, getUserId(view), store.baseDataReducer.fnd_user_list) ?? [];
  return asked.map((group) => ({ kind: 'workflow_answer_query', key: `workflow_claim_query${group.question}`, group }));
}

function buildRows(view: ClaimView): WorkflowRow[] {
  const timeline = isMultiLineRoute(view) ? multiLineRows(view) : singleLineRows(view);
  // These rows carry no data and occur at most once each, so the kind can serve as the key.
  const only = (kind: 'workflow_no_data' | 'workflow_history' | 'workflow_manager') => [{ kind, key: kind }];
  // The order here is the order on screen, and scrollToAnswer searches the finished list for its
  // position. The no-data row stands in for the timeline alone: a draft with one extra approver
  // and an earlier route gives claim_approver, workflow_no_data and workflow_history.
  return [
    ...extraApproverRows(view),
    ...(timeline.length > 0 ? timeline : only('workflow_no_data')),
    ...(view.claim.workflow_history?.length ? only('workflow_history') : []),
    ...(mayManageRoute(view) ? only('workflow_manager') : []),
    ...queryRows(view),
  ];
}

export function readWorkflowRows(screen: ClaimScreen): WorkflowRow[] {
  const { sequence_array, workflow, workflow_history, status } = screen.claim;
  const { pathId, showWorkflowDetail } = screen.state;
  // Folding a node replaces the showWorkflowDetail array instead of changing it, so the new array
  // differs from the remembered one. The whole baseDataReducer is an input as well, because user
  // names, step data and company settings come from it.
  const inputs = [sequence_array, workflow, workflow_history, status, pathId, showWorkflowDetail];
  return screen.remember('workflow rows', [...inputs, screen.store.baseDataReducer], () => buildRows(screen));
}
