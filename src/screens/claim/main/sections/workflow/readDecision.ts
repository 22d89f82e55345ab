/** What the opinion screen is told about a decision. */
import type { WorkflowStatus } from '@contract/workflow';
import { readNoteField, type NoteField } from '@/common/workflow/noteField';
import { t, type TextKey } from '@/i18n';
import type { ApprovalNoteInfo } from '@/services/navigation/params/approval';
import { getHeaderDocumentColumns, getUserId } from '../../facts/document';
import { getClaimValRuleResults } from '../../facts/ruleResults';
import type { ClaimView } from '../../screen/types';

/**
 * A status that is missing here gets an empty title in generateApprovalProps.
 */
const TITLES: Partial<Record<WorkflowStatus, TextKey>> = {
  approved: 'button.approve',
  rejected: 'button.reject',
  commented: 'button.submitComments',
  modifying: 'button.rejectModify',
  forwarded: 'button.transfer',
  answered: 'button.answerQuestion',
  confirmed: 'button.confirmCopy',
};

function readNote(view: ClaimView, status: WorkflowStatus, pathId: number): NoteField {
  // A comment is always required and starts from the note already on the node, so an earlier text
  // can be continued. An empty note becomes undefined.
  if (status === 'commented') {
    const earlier = view.claim.workflow?.find(({ path_id }) => path_id === pathId)?.note;
    return { required_flag: 'Y', input_text: earlier || undefined };
  }
  const { hash } = getHeaderDocumentColumns(view);
  return readNoteField(status, (name) => hash[name], view.store.baseDataReducer.user_data.company);
}

/** What becomes of the queries that the approver has raised and nobody has answered. */
function readPendingQueries({ claim }: ClaimView, status: WorkflowStatus, pathId: number) {
  // Only queries directly under this node that still wait for an answer matter; once all are
  // answered, the screen is told nothing about them.
  if (!claim.workflow?.some((node) => node.parent_id === pathId && node.status === 'answering')) return {};
  if (status === 'approved') return { check_box_info: t('Approval.ClosePendingQueryAfterApproving') };
  if (status === 'commented') return { check_box_info: t('Approval.ClosePendingQueryAfterCommenting') };
  // Rejecting gives a plain description, while approving and commenting offer a check box. Other
  // statuses add nothing.
  return status === 'rejected' ? { description: t('Approval.PendingQueryWillBeRemoved') } : {};
}

export function generateApprovalProps(view: ClaimView, status: WorkflowStatus, pathId: number): ApprovalNoteInfo {
  const { approveUserId, delete_rich_text_flag } = view.state;
  const titleKey = TITLES[status];
  const actionTitle = titleKey ? t(titleKey) : '';
  const userId = getUserId(view);
  // The order of the spreads matters: a title from readNote replaces the general one, while
  // actionTitle keeps the name of the action. For a rejection the title can thus be the label of
  // the note column and actionTitle "Reject". clientId is null unless approveUserId names someone
  // other than the user.
  return {
    title: actionTitle,
    ...readNote(view, status, pathId),
    ...readPendingQueries(view, status, pathId),
    actionTitle,
    approval_status: status,
    pathId,
    deleteRichTextFlag: delete_rich_text_flag,
    userId,
    clientId: approveUserId && approveUserId !== userId ? approveUserId : null,
    val_rule_result: getClaimValRuleResults(view),
  };
}
