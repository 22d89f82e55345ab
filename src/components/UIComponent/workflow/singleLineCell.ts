/*
 * Turns one row of a single-line route into the flat properties its cell is drawn from. Wording,
 * avatar, type and error text come from the shared workflow helpers, which get the node and, where
 * they need them, the users, steps and error codes of the context. Numbering, opening date and the
 * query flag are taken over from the row, where the timeline has already settled them. Nothing is
 * kept between calls.
 */
import type { WorkflowPath } from '@contract/workflow';
import { isYes } from '@/common/json';
import {
  getWorkflowAbbreviation,
  getWorkflowApproverAttachmentUrl,
  getWorkflowBodyContent,
  getWorkflowDataInfo,
  getWorkflowDescription,
  getWorkflowErrorCode,
  getWorkflowType,
  type WorkflowBodyBlock,
} from '@/common/workflow/node';
import { getStatusTitle } from '@/common/workflow/status';
import type { ApproverRow } from '@/common/workflow/timeline';
import { formatAvatarText } from '@/services/engine';
import type { WorkflowContext } from './approverCard';

/** What the cell of one node says in a single-line route. */
export interface SingleLineCell {
  workflowItem: WorkflowPath;
  /** The avatar's text. */
  approver?: string;
  approverAttachmentUrl?: string;
  type?: string;
  statusTitle: string;
  /**
   * A node without a status gets 'open' here, while `statusTitle` is made from the status as it
   * stands.
   */
  statusCode?: string;
  dateInfo?: string;
  descriptionInfo?: string;
  richTextFlag?: boolean;
  bodyContentArray?: WorkflowBodyBlock[];
  errorCodeMeaning?: string;
  sequenceNum?: number;
  /**
   * Copied from the row, because whether a number shows depends on the neighbouring rows, which a
   * single node does not reveal.
   */
  showSequenceNum?: boolean;
  showOpenDate?: boolean;
  openDateValue?: string;
  /** The node has queries. */
  hasDetailFlag: boolean;
  /**
   * The same handler also goes into the body blocks under `note`. Without it the blocks get no
   * handlers at all.
   */
  onPressRichText?: () => void;
}

/** The properties of `WorkflowBaseInfoCell` for a row of `generateWorkflowContentArray`. */
export function getWorkflowInfoCellProps(
  row: ApproverRow,
  { users, hideApprover = false, steps, errorCodes }: WorkflowContext,
  onPressRichText?: () => void,
): SingleLineCell {
  const node = row.data;
  return {
    workflowItem: node,
    approver: getWorkflowAbbreviation(node, hideApprover, formatAvatarText),
    approverAttachmentUrl: getWorkflowApproverAttachmentUrl(node, users, hideApprover),
    type: getWorkflowType(node, steps),
    statusTitle: getStatusTitle(node.status),
    statusCode: node.status ?? 'open',
    dateInfo: getWorkflowDataInfo(node),
    descriptionInfo: getWorkflowDescription(node, hideApprover),
    richTextFlag: isYes(node.rich_text_flag),
    bodyContentArray: getWorkflowBodyContent(node, users, onPressRichText && { note: onPressRichText }),
    errorCodeMeaning: getWorkflowErrorCode(node, errorCodes),
    sequenceNum: row.sequence_num,
    showSequenceNum: row.show_sequence_num,
    showOpenDate: row.show_open_date,
    openDateValue: row.open_date_value,
    hasDetailFlag: row.has_child,
    onPressRichText,
  };
}
