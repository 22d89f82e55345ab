/** The statuses of an approval node: their order, texts, colours and pictures. */
import type { Maybe } from '@contract/base';
import type { WorkflowNodeType, WorkflowStatus } from '@contract/workflow';
import { findText } from '@/i18n';
import type { ValueOf } from '../enums';
import type { IconName } from '../icons';
import { SystemTheme, type StatusColors } from '../theme';

/** @public */
export const WorkflowStatusEnum = {
  Open: 'open',
  Rejected: 'rejected',
  Reverted: 'reverted',
  Returned: 'returned',
  Approving: 'approving',
  Commenting: 'commenting',
  Modifying: 'modifying',
  Approved: 'approved',
  Forwarded: 'forwarded',
  Checked: 'checked',
  Commented: 'commented',
  Copied: 'copied',
  Confirmed: 'confirmed',
  Answering: 'answering',
  Answered: 'answered',
  Modified: 'modified',
  Withdrawed: 'withdrawed',
} as const satisfies Record<string, WorkflowStatus>;

/** The node types that act on the document, as opposed to copies and queries. */
export const BlockedTypes: readonly WorkflowNodeType[] = ['P', 'O', 'A'];

/** How a send-back picks its target. */
export const WorkflowFallbackType = { Direct: '1', InOrder: '2', ByUser: '3' } as const;
export type WorkflowFallbackType = ValueOf<typeof WorkflowFallbackType>;

/**
 * The image lookup below compares with `failed` by identity, so the table has to use these very
 * objects and not copies of them.
 */
const { pending, processing, completed, failed, warning } = SystemTheme.status_identifier;

type StatusTraits = [order: number, colors: StatusColors];

/**
 * 999 lies above every order in the table, so an unknown status sorts behind all nodes of its
 * step. `withdrawed` shares this entry on purpose and ends up there too.
 */
const UNKNOWN_STATUS: StatusTraits = [999, pending];

/**
 * Equal numbers rank statuses as equals, such as `approved` and `checked` at 3. The `satisfies`
 * clause stops the build when a `WorkflowStatus` has no entry here. A Map finds only these keys,
 * whereas a plain object would also answer to inherited names such as `constructor`.
 */
const STATUS_TRAITS = new Map(
  Object.entries<StatusTraits>({
    open: [0, pending],
    rejected: [1, failed],
    reverted: [1, failed],
    returned: [1, failed],
    approving: [2, processing],
    commenting: [2, processing],
    modifying: [2, warning],
    approved: [3, completed],
    forwarded: [3, completed],
    checked: [3, completed],
    commented: [4, completed],
    copied: [5, processing],
    confirmed: [6, completed],
    answering: [7, processing],
    answered: [7, completed],
    modified: [7, completed],
    withdrawed: UNKNOWN_STATUS,
  } satisfies Record<WorkflowStatus, StatusTraits>),
);

/**
 * A missing status counts as unknown here (999), not as open (0). Callers that want it treated as
 * open must pass 'open' themselves, as the timeline's sort does.
 */
function traitsOf(status: Maybe<string>) {
  const [order, colors] = STATUS_TRAITS.get(status ?? '') ?? UNKNOWN_STATUS;
  return { order, colors };
}

/** The place of a status among the nodes of one step. */
export function getWorkflowStatusOrder(status: Maybe<string>): number {
  return traitsOf(status).order;
}

export function getWorkflowStatusColor(status: Maybe<string>): string {
  return traitsOf(status).colors.primary;
}

export function getWorkflowStatusBackgroudColor(status: Maybe<string>): string {
  return traitsOf(status).colors.background;
}

/** A node without a status is open. */
export function getStatusTitle(status: Maybe<string>): string {
  const code = status || WorkflowStatusEnum.Open;
  // A code without a translation is shown as it stands, so 'escalated' reads "escalated".
  return findText(`workflow.${code}`) || code;
}

export function getWorkflowStatusImage(status: Maybe<string>): IconName | undefined {
  // This test has to come first: `rejected`, `reverted` and `returned` all end in "ed" and would
  // otherwise get the tick.
  if (traitsOf(status).colors === failed) return 'WorkflowRejected';
  // `copied` ends in "ed" as well, so it is caught before the last line. The "ing" ending also
  // covers statuses that the table lacks.
  if (status === 'copied' || status?.endsWith('ing')) return 'WorkflowPending';
  // What is left goes by its ending: `approved` passes, while `open` and a missing status get no
  // picture.
  return status?.endsWith('ed') && status !== 'withdrawed' ? 'WorkflowPassed' : undefined;
}
