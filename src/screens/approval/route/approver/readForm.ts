/** What is entered in the approver editor, and what that allows. */
import type { Maybe } from '@contract/base';
import type { WorkflowPath } from '@contract/workflow';
import { isYes, sameId } from '@/common/json';
import { getExtraApproverGroups } from '@/common/workflow/additions';
import { BlockedTypes, WorkflowFallbackType } from '@/common/workflow/status';
import type { ScreenParams } from '@/services/navigation';
import { takenIds, type EntryKind } from '../entries';

export type Params = ScreenParams<'WorkflowApprover'>;

/** Where added approvers stand in relation to the one who adds them. */
export type OrderType = 'before' | 'concurrent' | 'after';
/**
 * Leaving the choice to the user can't itself be the user's choice, so ByUser is taken out.
 */
export type FallbackType = Exclude<WorkflowFallbackType, typeof WorkflowFallbackType.ByUser>;

/**
 * One shape serves all edit types, and fields that a type doesn't use keep their initial value.
 * The lists are readonly: a change puts a new list in place of the old one.
 */
export interface ApproverForm {
  order_type: OrderType | 'transfer';
  /** In a forward, the one user who takes over. */
  approve_list: readonly number[];
  position_list: readonly number[];
  copy_list: readonly number[];
  reason: string;
  close_child: boolean;
  selected_path_id?: number;
  selected_path_display?: string;
  selected_fallback_type?: FallbackType;
}

/**
 * The constant type keeps the field names literal, so form[LIST_OF[kind]] is known to be a list of
 * ids.
 */
export const LIST_OF = { user: 'approve_list', position: 'position_list', copy: 'copy_list' } as const;

export function emptyForm({ EditType }: Params): ApproverForm {
  const order_type = EditType === 'forward' ? 'transfer' : 'concurrent';
  return { order_type, approve_list: [], position_list: [], copy_list: [], reason: '', close_child: false };
}

const hasPeople = (form: ApproverForm) => Object.values(LIST_OF).some((list) => form[list].length > 0);

/** Whether leaving would lose anything. */
export function hasEntries(form: ApproverForm): boolean {
  // A changed order type, fallback type or tick alone does not count as an entry.
  return hasPeople(form) || form.reason !== '' || form.selected_path_id !== undefined;
}

export function getCurrentNode({ workflow, path_id }: Params): WorkflowPath | undefined {
  return workflow?.find((node) => sameId(node.path_id, path_id));
}

function getCurrentStep(params: Params): readonly WorkflowPath[] {
  const number = getCurrentNode(params)?.sequence_num;
  // Empty if the node is not found or has no sequence_num, so nodes without a step number are
  // never grouped. If nodes 10 and 11 have number 1 and node 14 has 2, path_id 10 gives nodes 10
  // and 11.
  return (number && params.workflow?.filter((node) => node.sequence_num === number)) || [];
}

export function getExcludedIds(params: Params, kind: EntryKind, userId: Maybe<number>): number[] {
  // On a claim the additions of all groups count, not those of a single step.
  if (params.EditType === 'claim_approver') return takenIds(kind, getExtraApproverGroups(params.claim).flat(), userId);
  // Somebody beside the user in the step may well take the user's node over.
  const isFree = kind === 'position' || params.EditType === 'forward';
  // With an empty list the user is still excluded from users and copies, while positions then
  // exclude nothing.
  return takenIds(kind, isFree ? [] : getCurrentStep(params), userId);
}

/** Only a route in parallel lines can put somebody before one of several approvers. */
export function getOrderTypes(params: Params, isMultiLine: boolean): OrderType[] {
  // Nodes without a type don't block. Two blocking nodes in a single line remove "before"; with
  // one, all three types remain.
  const blocking = getCurrentStep(params).filter(({ type }) => type && BlockedTypes.includes(type));
  return blocking.length < 2 || isMultiLine ? ['before', 'concurrent', 'after'] : ['concurrent', 'after'];
}

export function withOrderType(params: Params, form: ApproverForm, order_type: OrderType, userId: Maybe<number>) {
  // Drops picked people who are excluded for this node; positions are kept as they are. With
  // approve_list [2, 6] and user 2 already in the step, 6 is left.
  const kept = (kind: EntryKind) =>
    form[LIST_OF[kind]].filter((id) => !getExcludedIds(params, kind, userId).includes(id));
  return { ...form, order_type, approve_list: kept('user'), copy_list: kept('copy') };
}

/** The node no longer waits for the user afterwards. */
export function leavesUser({ EditType }: Params, { order_type }: ApproverForm): boolean {
  // A forward needs no test of its own, since emptyForm starts it with the order type "transfer".
  return EditType === 'fallback' || order_type === 'before' || order_type === 'transfer';
}

export function offersClosingQueries(params: Params, { order_type }: ApproverForm): boolean {
  const isOpenQuery = ({ status, parent_id }: WorkflowPath) =>
    status === 'answering' && sameId(parent_id, params.path_id);
  // With "concurrent" or "after" the node stays with the user, so its open questions are not
  // offered for closing. The question also has to stand in the same step as the node.
  return (order_type === 'before' || order_type === 'transfer') && getCurrentStep(params).some(isOpenQuery);
}

export const choosesFallbackType = ({ fallback_type }: Params) => fallback_type === WorkflowFallbackType.ByUser;

export function isComplete(params: Params, form: ApproverForm): boolean {
  if (params.EditType === 'fallback') {
    const lacksType = choosesFallbackType(params) && !form.selected_fallback_type;
    // sendBack checks the reason again after trimming it, so one that enables the button can still
    // be refused there with a message.
    const lacksReason = isYes(params.require_reason) && form.reason === '';
    return form.selected_path_id !== undefined && !lacksType && !lacksReason;
  }
  // Handing the node on takes a user; positions or copies alone don't enable the button. If the
  // user stays, an entry in any of the three lists will do.
  if (leavesUser(params, form)) return form.approve_list.length > 0;
  return hasPeople(form);
}
