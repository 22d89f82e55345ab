/** What the card of one approver says. */
import type { Maybe } from '@contract/base';
import type { WorkflowPath } from '@contract/workflow';
import { joinTexts, withLabel } from '@/common/format';
import type { IconName } from '@/common/icons';
import { asRecords, isYes, sameId } from '@/common/json';
import { Colors, type StatusColors } from '@/common/theme';
import { getFndUser, getFndUserFullName, type UserCache } from '@/common/users';
import { findValueListEntry, type ValueList } from '@/common/valueLists';
import {
  getWorkflowApproverAttachmentUrl,
  getWorkflowDataInfo,
  getWorkflowErrorCode,
  getWorkflowNoteInfo,
  getWorkflowType,
  readAddition,
  type WorkflowBodyBlock,
} from '@/common/workflow/node';
import { getStatusTitle, getWorkflowStatusBackgroudColor, getWorkflowStatusColor } from '@/common/workflow/status';
import { t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { isQuery, type Route } from './routeLines';

/** What every builder of approval cards needs from the store; `useWorkflowContext` gives it. */
export interface WorkflowContext {
  users: UserCache;
  /** Approvers are named by their position only. */
  hideApprover?: boolean;
  /**
   * Searched with the node's workflow_step; a meaning found here wins over the type text read from
   * the node.
   */
  steps?: ValueList;
  errorCodes?: ValueList;
}

export type WorkflowBodyItem = WorkflowBodyBlock;

export interface QueryToggleInfo {
  statusValue: string;
  statusImageSource: IconName;
}

/**
 * Texts and colours are already resolved here, so a component can draw the card without the node
 * or the store.
 */
export interface ApproverCard {
  approverInfo: { title: string; name: string; avatarImageSource?: string };
  workflowType: string;
  statusInfo: { code?: string; value: string; colorTheme: StatusColors };
  dateInfo: string;
  bodyItems: WorkflowBodyItem[];
  /**
   * The toggle's text and icon exist only in the true case, so check hasRelatedFlag before reading
   * them.
   */
  queryInfo: { hasRelatedFlag: false } | ({ hasRelatedFlag: true } & QueryToggleInfo);
  errorCodeMeaning?: string;
  suspend_flag?: unknown;
  /** Only when the approver has changed department since. */
  approval_department_id: number | null;
}

function positionOf(node: WorkflowPath, { hideApprover }: WorkflowContext): string {
  // The function name steps in only when approvers are hidden and the position name is empty. With
  // neither, the result is an empty string.
  return node.position_name || (hideApprover && node.function_name) || '';
}

/** Undefined for a node that goes by its position. */
function personOf(node: WorkflowPath, { users, hideApprover }: WorkflowContext): string | undefined {
  // Hiding wins over everything, even a name stored on the node. Otherwise the node's own name
  // comes before the one in the user cache. An empty string still counts as a person, so callers
  // must compare with undefined and not test for truth.
  return hideApprover || !node.user_id ? undefined : node.user_name || getFndUserFullName(users, node.user_id);
}

export function getWorkflowApprover(node: WorkflowPath, context: WorkflowContext): string {
  const person = personOf(node, context);
  if (person === undefined) return positionOf(node, context);
  // An empty name ends here as an empty string, so a department isn't shown without its person.
  // Otherwise department and name are joined with a slash.
  return person && joinTexts([getFndUser(context.users, node.user_id)?.department_name, person], '/');
}

/**
 * Decides between person and position through personOf, just as getWorkflowApprover does, so the
 * avatar text agrees with the title and a hidden approver's initials aren't shown.
 */
function getWorkflowAbbreviation(node: WorkflowPath, context: WorkflowContext): string {
  const person = personOf(node, context);
  return person === undefined
    ? formatAvatarText('position', positionOf(node, context))
    : formatAvatarText('user', person);
}

export function getWorkflowStatusColorTheme(status: Maybe<string>): StatusColors {
  return { primary: getWorkflowStatusColor(status), background: getWorkflowStatusBackgroudColor(status) };
}

export function getFormerDepartmentId(node: WorkflowPath, users: UserCache): number | null {
  const current = getFndUser(users, node.user_id)?.department_id;
  const former = node.approval_department_id;
  // Null when either id is missing or 0, or when both are the same. A node approved under
  // department 5 by a user now in 7 gives 5.
  return former && current && !sameId(former, current) ? former : null;
}

/**
 * The text names what a press will do, so an expanded list offers to collapse. Toggle reads the
 * expanded state back from the icon name, so a renamed icon has to be changed there too.
 */
export function getQueryToggleInfo(isExpanded: boolean): QueryToggleInfo {
  return isExpanded
    ? { statusValue: t('Approval.QueryCollapse'), statusImageSource: 'WorkflowCollapse' }
    : { statusValue: t('Approval.QueryExpand'), statusImageSource: 'WorkflowExpand' };
}

function noteItems(node: WorkflowPath, { users, hideApprover }: WorkflowContext): WorkflowBodyItem[] {
  // A hidden approver is told like a position: by those who hold it.
  const note = getWorkflowNoteInfo({
    ...node,
    user_id: hideApprover ? null : node.user_id,
    agent_info: asRecords(node.agent_info).filter((agent) => agent.full_name),
  });
  const agent = getFndUserFullName(users, node.agent_id);
  // The agent is named only when the note is null or undefined. An empty note is kept, and then
  // yields an item only if there is rich text.
  const description = note ?? (agent ? withLabel(t('workflow.Agent'), agent) : undefined);
  const richTextFlag = isYes(node.rich_text_flag);
  // Rich text without a description still needs an item, because the item carries the flag.
  if (!description && !richTextFlag) return [];
  return [{ title: '', titleHintColor: Colors.WorkflowAgentBackground, richTextFlag, description }];
}

function additionItems(node: WorkflowPath, route: readonly WorkflowPath[], users: UserCache): WorkflowBodyItem[] {
  // The parent is looked up by path id in the route handed in. Without a match there, the addition
  // is shown.
  const addition = readAddition(node, users);
  // The nodes that a send-back opens again are created by the one who sent it back; nobody added them.
  if (!addition || route.find((other) => sameId(other.path_id, node.parent_id))?.status === 'returned') return [];

  const item = { title: '', titleHintColor: Colors.WorkflowApproverBackground, richTextFlag: false };
  const { reason: description, creator } = addition;
  // One addition gives one or two items: the reason first, then the creator, set apart by
  // markFlag, if there is one.
  return [{ ...item, description }, ...(creator ? [{ ...item, markFlag: true, description: creator }] : [])];
}

/** `route` is left out for an approver who isn't part of one yet. */
export function getWorkflowBaseContentProps(
  node: WorkflowPath,
  context: WorkflowContext,
  route?: Route,
  isExpanded = false,
): ApproverCard {
  const nodes = asRecords(route);
  // A node without a status counts as open for the code, the title and the colours alike.
  const code = node.status ?? 'open';
  // True as soon as one query in the route has this node as its parent, whether or not the queries
  // are unfolded; isExpanded merely picks the toggle's text and icon.
  const hasQueries = nodes.some((other) => isQuery(other) && sameId(other.parent_id, node.path_id));
  // The operators differ on purpose-relevant input: ?? keeps an empty step name, while || turns an
  // empty error text into undefined, so that field holds a text or nothing.
  return {
    approverInfo: {
      title: getWorkflowApprover(node, context),
      name: getWorkflowAbbreviation(node, context),
      avatarImageSource: getWorkflowApproverAttachmentUrl(node, context.users, context.hideApprover),
    },
    // A step whose name the company left empty stays nameless.
    workflowType:
      findValueListEntry(context.steps, node.workflow_step)?.value_meaning ?? getWorkflowType(node, []) ?? '',
    statusInfo: { code, value: getStatusTitle(code), colorTheme: getWorkflowStatusColorTheme(code) },
    dateInfo: getWorkflowDataInfo(node) ?? '',
    bodyItems: [...noteItems(node, context), ...additionItems(node, nodes, context.users)],
    queryInfo: hasQueries ? { hasRelatedFlag: true, ...getQueryToggleInfo(isExpanded) } : { hasRelatedFlag: false },
    errorCodeMeaning: getWorkflowErrorCode(node, context.errorCodes) || undefined,
    suspend_flag: node.suspend_flag,
    approval_department_id: getFormerDepartmentId(node, context.users),
  };
}
