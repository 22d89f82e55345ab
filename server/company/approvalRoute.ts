import type { WorkflowNodeType } from '@contract/workflow';
import { TYPE } from './documentTypes';
import { POSITION } from './organisation';
import { findPerson, holdersOf, USER } from './people';
import { AMOUNTS_ROLE, LARGE_TOTAL } from './rules';

/** Somebody, or whoever holds a position, and what is asked of them. */
export interface Approver {
  type: WorkflowNodeType;
  user_id?: number;
  position_id?: number;
  workflow_step?: string;
  reason?: string;
  /** The role that limits which rules this step answers for. */
  val_role_column?: string;
}

/** The steps of a document's route, in order. The approvers of one step act side by side. */
export function routeFor(typeId: number, ownerId: number, amount: number): Approver[][] {
  const managerId = findPerson(ownerId)?.manager_id;
  const manager: Approver = { type: 'P', workflow_step: 'manager', user_id: managerId };
  if (typeId === TYPE.contractPayment) manager.val_role_column = AMOUNTS_ROLE;
  if (typeId === TYPE.leaveRequest || typeId === TYPE.travelRequest) return [[manager]];

  const generalManager: Approver = { type: 'P', workflow_step: 'general_manager', user_id: USER.frank };
  const needsGeneralManager = amount >= LARGE_TOTAL && ![ownerId, managerId].includes(USER.frank);

  // Nobody reviews their own document.
  const ownerReviews = holdersOf(POSITION.financeReviewer).some(({ user_id }) => user_id === ownerId);
  const position_id = ownerReviews ? POSITION.accountant : POSITION.financeReviewer;
  const finance: Approver = { type: 'A', workflow_step: 'finance', position_id };

  const opinion: Approver = { type: 'O', workflow_step: 'opinion', user_id: USER.david };
  const copy: Approver = { type: 'C', workflow_step: 'copy', user_id: USER.grace };
  const needsOpinion = typeId === TYPE.purchaseRequest || typeId === TYPE.entertainmentClaim;
  return [
    needsOpinion && ownerId !== USER.david ? [manager, opinion] : [manager],
    ...(needsGeneralManager ? [[generalManager]] : []),
    [finance],
    ...(typeId === TYPE.travelClaim ? [[copy]] : []),
  ];
}
