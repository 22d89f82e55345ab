/*
 * Decides which buttons the workflow section offers. While approving, they depend on two company
 * switches and on the status of the approver's own node; otherwise there is at most one, for an
 * owner who may add approvers. The functions in actApprovers do the work when a button is pressed.
 */
import { isYes } from '@/common/json';
import type { ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { getApproverNode, getCompanySettings } from '../../facts/document';
import { mayOwnerAddApprovers } from '../../facts/rights';
import { sectionButton } from '../../list/sectionButton';
import type { ClaimScreen } from '../../screen/types';
import { addApprover, editApproverList, startEditQuery } from './actApprovers';

/** The two stand side by side. */
const SMALLER = { textStyle: { fontSize: 14 } };

function readApproverButtons(screen: ClaimScreen): ActionButtonItem[] {
  // Undefined without an own node, and then neither button passes its check.
  const status = getApproverNode(screen)?.status;
  const { approval_add_endorsement_enabled, approval_add_query_enabled } = getCompanySettings(screen);
  const buttons: ActionButtonItem[] = [];
  if (isYes(approval_add_endorsement_enabled) && status === 'approving') {
    const add = () => addApprover(screen);
    buttons.push(
      sectionButton(t('Approver.EditExtraApprover'), 'WorkflowAddApprover', 'CLAIM_APPROVE_ACTION_add_approver', add),
    );
  }
  // A commenting approver may ask but not add others: with both switches on, "approving" gives two
  // buttons and "commenting" gives one.
  if (isYes(approval_add_query_enabled) && (status === 'approving' || status === 'commenting')) {
    const ask = () => startEditQuery(screen);
    buttons.push(sectionButton(t('Approval.AddQuery'), 'WorkflowAddQuery', 'CLAIM_APPROVE_ACTION_add_query', ask));
  }
  return buttons.map((button) => ({ ...button, ...SMALLER }));
}

export function readWorkflowButtons(screen: ClaimScreen): ActionButtonItem[] {
  // Tested first, so an owner who opens the claim to approve it gets the approver's buttons only.
  if (screen.state.ApproveFlag) return readApproverButtons(screen);
  if (!mayOwnerAddApprovers(screen)) return [];
  const edit = () => editApproverList(screen);
  return [sectionButton(t('Approver.EditExtraApprover'), 'SectionActionEdit', 'CLAIM_ACTION_add_approver', edit)];
}
