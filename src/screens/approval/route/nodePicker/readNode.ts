/** What the node picker says of a node, and whether it can be reminded. */
import type { PositionRecord } from '@contract/api/lookups';
import type { DisplayTexts } from '@contract/columns';
import type { WorkflowPath } from '@contract/workflow';
import { codedIds, getDisplayKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { getFndUser, type UserCache } from '@/common/users';
import { positionUserNames } from '@/common/workflow/node';

/**
 * Node times are in milliseconds, so the hours are converted before comparing.
 */
const HOUR_MS = 3_600_000;

/** Nobody in particular stands behind these. */
const IMPERSONAL_POSITIONS: readonly unknown[] = ['virtual_position', 'shared_position'];

const isPositionNode = (node: WorkflowPath) => node.function === 'P';

/**
 * Tries the user first, as "department/name", then for position nodes the holders, then the
 * position's own text. Other nodes without a known user name get an empty title.
 */
export function getApproverTitle(node: WorkflowPath, users: UserCache, texts: DisplayTexts): string {
  const user = node.user_id ? getFndUser(users, node.user_id) : undefined;
  if (user?.full_name) return joinTexts([user.department_name, user.full_name], '/');
  if (!isPositionNode(node)) return '';
  // An empty list of holders must fall through to the position's text, hence `||`.
  return positionUserNames(node) || texts[getDisplayKey('position', node.position_id)] || '';
}

export function codedValuesOfNodes(nodes: readonly WorkflowPath[]) {
  return [
    ...codedIds(
      'position',
      nodes.filter(isPositionNode).map((node) => node.position_id),
    ),
    ...codedIds(
      'department',
      nodes.map((node) => node.approval_department_id),
    ),
  ];
}

/** `hours` must have passed since the node opened, and since its last reminder. */
export function canRemind(
  node: WorkflowPath,
  hours: number,
  positions: Record<number, PositionRecord | undefined>,
  now = Date.now(),
): boolean {
  // The later of the two times counts: opened 99 hours ago but reminded 23 hours ago is not due at
  // 24. Exactly 24 hours is not enough either. Missing times count as 0, which is long past.
  const isDue = now - Math.max(node.open_date ?? 0, node.last_reminder_time ?? 0) > hours * HOUR_MS;
  const position = isPositionNode(node) ? positions[node.position_id ?? 0] : undefined;
  // A position that is not in the table has no type and does not block the reminder.
  return isDue && !node.error_code && !IMPERSONAL_POSITIONS.includes(position?.internal_type);
}
