/** What is shown of one approval node: who, when, as what, and with which notes. */
import type { Maybe } from '@contract/base';
import type { PositionUser, WorkflowPath } from '@contract/workflow';
import { findText, t } from '@/i18n';
import { formatShortDatetimeLocal } from '../dates';
import type { ValueOf } from '../enums';
import { joinTexts, withLabel } from '../format';
import { asRecords, isYes } from '../json';
import { unique } from '../lists';
import { Colors } from '../theme';
import { formatNameAndNumber, getFndUser, getFndUserFullName, type UserCache } from '../users';
import { findValueListEntry, type ValueList } from '../valueLists';

/** The texts of a node that can be opened in full. */
const WorkflowContentType = { Reason: 'reason', Note: 'note' } as const;
export type WorkflowContentType = ValueOf<typeof WorkflowContentType>;

export type WorkflowContentHandlers = Partial<Record<WorkflowContentType, () => void>>;

export interface WorkflowBodyBlock {
  title?: string;
  titleHintColor?: string;
  description?: string;
  richTextFlag?: boolean;
  onPressRichText?: () => void;
  markFlag?: boolean;
}

/** The engine facade's `formatAvatarText`. */
type FormatAvatarText = (kind: 'user' | 'position', name: string) => string;

/** The initials on a node's avatar. */
export function getWorkflowAbbreviation(
  node: WorkflowPath,
  isPosition: boolean,
  formatAvatarText: FormatAvatarText,
): string {
  if (isPosition) return formatAvatarText('position', node.position_name || node.function_name || '');
  if (node.user_id && node.user_name) return formatAvatarText('user', node.user_name);
  return formatAvatarText('position', node.position_name ?? '');
}

export function getWorkflowApproverAttachmentUrl(
  node: WorkflowPath,
  users: UserCache,
  hide = false,
): string | undefined {
  return (!hide && getFndUser(users, node.user_id)?.attachment_url) || undefined;
}

/** When the node ended or, while it has not, when it opened. */
export function getWorkflowDataInfo(node: WorkflowPath): string | undefined {
  return formatShortDatetimeLocal(node.end_date || node.open_date) || undefined;
}

/** `steps` is the value list "Workflow Step". */
export function getWorkflowType(node: WorkflowPath, steps: ValueList): string | undefined {
  const meaning = findValueListEntry(steps, node.workflow_step)?.value_meaning;
  return meaning || (node.type ? findText(`workflow.Type${node.type}`) : undefined);
}

/** `errorCodes` is the value list "Workflow Error Code". */
export function getWorkflowErrorCode(node: WorkflowPath, errorCodes: ValueList): string | undefined {
  return findValueListEntry(errorCodes, node.error_code)?.value_meaning;
}

/** Those who hold the node's position and have not left the company. */
function getActivePositionUsers(node: WorkflowPath): PositionUser[] {
  const now = Date.now();
  return asRecords(node.position_user).filter((user) => !user.resignation_date || user.resignation_date >= now);
}

export function positionUserNames(node: WorkflowPath): string {
  return joinTexts(
    getActivePositionUsers(node).map((user) => user.full_name),
    ', ',
  );
}

/** Who may act on the node while nobody in particular has, and the approver's comment; one to a line. */
export function getWorkflowNoteInfo(node: WorkflowPath): string | undefined {
  const holders = node.user_id ? '' : positionUserNames(node);
  const agents = node.agent_id ? '' : joinTexts(asRecords(node.agent_info).map(formatNameAndNumber), ', ');
  const lines = [
    holders && withLabel(t('workflow.positionUser'), holders),
    agents && withLabel(t('workflow.Agent'), agents),
    node.note,
  ];
  return joinTexts(lines, '\n') || undefined;
}

function noteBlocks(node: WorkflowPath, users: UserCache, handlers?: WorkflowContentHandlers): WorkflowBodyBlock[] {
  const agentName = getFndUserFullName(users, node.agent_id);
  const description = getWorkflowNoteInfo(node);
  const block: WorkflowBodyBlock = {
    ...(agentName && {
      title: withLabel(t('workflow.Agent'), agentName),
      titleHintColor: Colors.WorkflowAgentBackground,
    }),
    ...(description && { description }),
    ...(isYes(node.rich_text_flag) && handlers && { richTextFlag: true, onPressRichText: handlers.note }),
  };
  return Object.keys(block).length > 0 ? [block] : [];
}

/** Why an approver was added, and by whom; nothing for one who has come by the rules. */
export function readAddition(node: WorkflowPath, users: UserCache): { reason?: string; creator?: string } | undefined {
  if (typeof node.created_by !== 'number' || node.created_by === node.user_id) return undefined;
  const createdByName = getFndUserFullName(users, node.created_by);
  return {
    ...(node.reason && { reason: withLabel(t('Approver.AddReason'), node.reason) }),
    ...(createdByName && { creator: t('Approver.withSuffix', { createdByName }) }),
  };
}

function additionBlocks(node: WorkflowPath, users: UserCache): WorkflowBodyBlock[] {
  const addition = readAddition(node, users);
  if (!addition) return [];
  const { reason, creator } = addition;
  return [
    { richTextFlag: false, ...(reason && { description: reason }) },
    { richTextFlag: false, ...(creator && { description: creator, markFlag: true }) },
  ];
}

export function getWorkflowBodyContent(
  node: WorkflowPath,
  users: UserCache,
  handlers?: WorkflowContentHandlers,
): WorkflowBodyBlock[] {
  return [...noteBlocks(node, users, handlers), ...additionBlocks(node, users)];
}

export function getWorkflowDescription(node: WorkflowPath, isPosition = false): string | undefined {
  return joinTexts([node.note, (isPosition || !node.user_id) && positionUserNames(node)], ' - ') || undefined;
}

/** Everybody whose name or picture the route shows, each once. */
export function getWorkflowRelatedUserIds(
  route: Maybe<readonly WorkflowPath[]>,
  applicantId?: Maybe<number>,
): number[] {
  const nodes = route ?? [];
  const ids = [
    applicantId,
    ...nodes.flatMap((node) => [node.created_by, node.user_id]),
    ...nodes.flatMap((node) => asRecords(node.agent_info)).map((agent) => agent.user_id),
    ...nodes.flatMap(getActivePositionUsers).map((user) => user.user_id),
  ];
  return unique(ids.flatMap((id) => (id ? [id] : [])));
}
