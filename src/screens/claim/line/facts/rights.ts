/** What the user may do with the line. Rooms ask here, and never test the mode flags themselves. */
import type { LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { WorkflowNodeType } from '@contract/workflow';
import { claimChangable, getModifyingFlag, isClaimInRevisionProgress } from '@/common/claim/status';
import { isColumnChangable, listColumns } from '@/common/columns/definition';
import { isYes, sameId } from '@/common/json';
import { getCompanySettings, getUserId } from '../../main/facts/document';
import type { LineView } from '../screen/types';
import { getAssignedLineType, isColumnListed } from './line';
import { isLinkAvailable } from './links';
import { getApproverColumnDetail, getApproverNode, isViewOnly } from './mode';

const PATHS_WITH_NODE_RIGHTS: LinePath[] = ['claim_line', 'custom_line', 'budget_line'];
const ATTACHING_NODES: (WorkflowNodeType | undefined)[] = ['P', 'Q', 'O'];

const isPayment = ({ claim }: LineView) => claim.internal_type === 'payment';

export function isLineTypeChangable(view: LineView): boolean {
  return !isViewOnly(view) && view.path !== 'time_line' && !isPayment(view) && claimChangable(view.claim.status);
}

/** The document is with its owner, and the line has something to edit. */
export function isLineChangable(view: LineView): boolean {
  if (isViewOnly(view) || !claimChangable(view.claim.status)) return false;
  if (view.path === 'claim_line' && (!view.line.type_id || isPayment(view))) return false;
  return (
    listColumns(view.columns).some((column) => isColumnListed(column) && !isYes(column.read_only)) ||
    isLinkAvailable(view)
  );
}

/** The document is in approval, and the user may modify it there. */
export function isLineModifiable(view: LineView): boolean {
  const { claim } = view;
  if (isViewOnly(view) || isClaimInRevisionProgress(claim) || isPayment(view)) return false;
  if (getApproverColumnDetail(view) && PATHS_WITH_NODE_RIGHTS.includes(view.path)) return true;
  return getModifyingFlag(claim.status, claim.workflow, getUserId(view) ?? 0, claim.path_status);
}

/** Changeable or modifiable. */
export function isLineEditable(view: LineView): boolean {
  return isLineChangable(view) || isLineModifiable(view);
}

export function hasInvalidLineType(view: LineView): boolean {
  if (view.path !== 'claim_line' || !isLineEditable(view)) return false;
  return !view.line.type_id || !isYes(getAssignedLineType(view, view.line.type_id)?.enabled);
}

function isAnsweringQuery(view: LineView): boolean {
  const { claim, params } = view;
  if (params.ApproveHistoryFlag || claim.status === 'rejected') return false;
  return (claim.workflow ?? []).some(
    ({ status, user_id }) => status === 'answering' && sameId(user_id, getUserId(view)),
  );
}

/** An approver, or somebody who was asked, may add attachments even where nothing else can be edited. */
export function mayAttachInApproval(view: LineView): boolean {
  if (isViewOnly(view)) return false;
  const type = getApproverNode(view)?.type;
  const copyMayAttach = type === 'C' && isYes(getCompanySettings(view).cc_allows_attachments);
  return ATTACHING_NODES.includes(type) || copyMayAttach || isAnsweringQuery(view);
}

export function isLineColumnEditable(view: LineView, column: ColumnDefinition): boolean {
  if (!isColumnChangable(column)) return false;
  if (column.column_type === 'attachments' && mayAttachInApproval(view)) return true;
  return !isClaimInRevisionProgress(view.claim) && isLineEditable(view);
}

/** When true, only the attachments added since the last save can be removed or given a category. */
export function areSavedAttachmentsProtected(view: LineView): boolean {
  const type = getApproverNode(view)?.type;
  if (ATTACHING_NODES.includes(type) || type === 'C') return true;
  if (getApproverColumnDetail(view)) return false;
  if (isAnsweringQuery(view)) return true;
  return isLineModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}
