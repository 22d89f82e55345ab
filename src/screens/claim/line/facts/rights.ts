/** What the user may do with the line. Rooms ask here, and never test the mode flags themselves. */
import type { LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { claimChangable, getModifyingFlag, isClaimInRevisionProgress } from '@/common/claim/status';
import { isColumnChangable, isColumnShown, listColumns } from '@/common/columns/definition';
import { isYes } from '@/common/json';
import { nodeKeepsStored, owesAnswer } from '../../main/facts/attachmentRights';
import { getApproverColumnDetail, getApproverNode, getCompanySettings, getUserId } from '../../main/facts/document';
import { mayApproverAttach } from '../../main/facts/rights';
import type { LineView } from '../screen/types';
import { getAssignedLineType, isColumnListed } from './line';
import { isLinkAvailable } from './links';
import { isViewOnly } from './mode';

const PATHS_WITH_NODE_RIGHTS: LinePath[] = ['claim_line', 'custom_line', 'budget_line'];

/** Their pages and viewers open on a read-only column too, and may answer all the same. */
const OPEN_WHEN_READ_ONLY = ['address', 'route', 'attachments'];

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
  return !view.params.ApproveHistoryFlag && owesAnswer(view.claim, getUserId(view));
}

/** An approver, or somebody who was asked, may add attachments even where nothing else can be edited. */
export function mayAttachInApproval(view: LineView): boolean {
  if (isViewOnly(view)) return false;
  return mayApproverAttach(view) || isAnsweringQuery(view);
}

function takesAttachments({ columns }: LineView): boolean {
  return listColumns(columns).some(
    (column) => column.column_type === 'attachments' && isColumnShown(column) && !isYes(column.read_only),
  );
}

/** Whether anything can be entered, if only an approver's attachments. */
export function takesEntries(view: LineView): boolean {
  return isLineEditable(view) || (takesAttachments(view) && mayAttachInApproval(view));
}

export function isLineColumnEditable(view: LineView, column: ColumnDefinition): boolean {
  if (!isColumnChangable(column)) return false;
  if (column.column_type === 'attachments' && mayAttachInApproval(view)) return true;
  return !isClaimInRevisionProgress(view.claim) && isLineEditable(view);
}

/** Whether an answer of a picker, a page or the host may be written. */
export function takesValueFor(view: LineView, name: string): boolean {
  const column = view.columns.hash[name];
  if (column && OPEN_WHEN_READ_ONLY.includes(column.column_type)) return isLineColumnEditable(view, column);
  return isLineEditable(view);
}

/** When true, only the attachments added since the last save can be removed or given a category. */
export function areSavedAttachmentsProtected(view: LineView): boolean {
  if (nodeKeepsStored(getApproverNode(view))) return true;
  if (getApproverColumnDetail(view)) return false;
  if (isAnsweringQuery(view)) return true;
  return isLineModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}
