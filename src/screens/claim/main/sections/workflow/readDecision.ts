/** What the opinion screen is told about a decision. */
import type { WorkflowStatus } from '@contract/workflow';
import { asText, isYes } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import type { ApprovalNoteInfo } from '@/services/navigation/params/approval';
import { getHeaderDocumentColumns, getUserId } from '../../facts/document';
import { getClaimValRuleResults } from '../../facts/ruleResults';
import type { ClaimView } from '../../screen/types';

type ByStatus<Value> = Partial<Record<WorkflowStatus, Value>>;

const TITLES: ByStatus<TextKey> = {
  approved: 'button.approve',
  rejected: 'button.reject',
  commented: 'button.submitComments',
  modifying: 'button.rejectModify',
  forwarded: 'button.transfer',
  answered: 'button.answerQuestion',
  confirmed: 'button.confirmCopy',
};

/** The header columns through which a company words and requires the comment. */
const NOTE_COLUMNS: ByStatus<string> = { approved: 'note_approve', rejected: 'note_reject' };

function readNoteField(view: ClaimView, status: WorkflowStatus, pathId: number): ApprovalNoteInfo {
  if (status === 'commented') {
    const earlier = view.claim.workflow?.find(({ path_id }) => path_id === pathId)?.note;
    return { required_flag: 'Y', input_text: earlier || undefined };
  }
  const column = getHeaderDocumentColumns(view).hash[NOTE_COLUMNS[status] ?? ''];
  if (!column) return {};
  const companyRequires =
    status === 'rejected' && isYes(view.store.baseDataReducer.user_data.company?.reject_note_flag);
  return {
    title: column.end_user_column_name,
    input_text: asText(column.default_value) || undefined,
    placeholder: column.hint || undefined,
    required_flag: companyRequires || isYes(column.required_flag) ? 'Y' : undefined,
  };
}

/** What becomes of the queries that the approver has raised and nobody has answered. */
function readPendingQueries({ claim }: ClaimView, status: WorkflowStatus, pathId: number) {
  if (!claim.workflow?.some((node) => node.parent_id === pathId && node.status === 'answering')) return {};
  if (status === 'approved') return { check_box_info: t('Approval.ClosePendingQueryAfterApproving') };
  if (status === 'commented') return { check_box_info: t('Approval.ClosePendingQueryAfterCommenting') };
  return status === 'rejected' ? { description: t('Approval.PendingQueryWillBeRemoved') } : {};
}

export function generateApprovalProps(view: ClaimView, status: WorkflowStatus, pathId: number): ApprovalNoteInfo {
  const { approveUserId, delete_rich_text_flag } = view.state;
  const titleKey = TITLES[status];
  const actionTitle = titleKey ? t(titleKey) : '';
  const note = readNoteField(view, status, pathId);
  const userId = getUserId(view);
  return {
    ...note,
    ...readPendingQueries(view, status, pathId),
    title: note.title || actionTitle,
    actionTitle,
    approval_status: status,
    pathId,
    deleteRichTextFlag: delete_rich_text_flag,
    userId,
    clientId: approveUserId && approveUserId !== userId ? approveUserId : null,
    val_rule_result: getClaimValRuleResults(view),
  };
}
