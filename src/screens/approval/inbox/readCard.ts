/** What a row's card says, and what can be done with the row without opening it. */
import type { ApprovalHistoryItem, ApprovalListItem } from '@contract/api/approval';
import type { HeaderType } from '@contract/config';
import type { WorkflowStatus } from '@contract/workflow';
import { getCrdDescriptionInfo } from '@/common/claim/documentCard';
import { getApprovalStatusTheme, getClaimStatusTheme } from '@/common/claim/status';
import { formatDatetimeLocal } from '@/common/dates';
import { joinTexts } from '@/common/format';
import type { IconName } from '@/common/icons';
import { isYes } from '@/common/json';
import { SystemTheme } from '@/common/theme';
import { WARNING_LEVEL, type ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t, type TextKey } from '@/i18n';
import type { InboxRow } from './inboxRows';

/** The company's switches that bear on deciding from the list. */
export interface InboxRules {
  /** A document with warnings may be approved unopened. */
  allowsWarnings: boolean;
  /** Comments are written in the document, as rich text. */
  richText: boolean;
}

export interface QuickAction {
  name: TextKey;
  icon: IconName;
  testSuffix: string;
  /** Without one, the action opens the document. */
  decision?: WorkflowStatus;
  disabled?: boolean;
}

/**
 * The entries are shared between cards, so readQuickActions spreads one into a new object before
 * it sets `decision` or `disabled`. Changing an entry in place would change it for other rows too.
 */
const ACTIONS = {
  edit: { name: 'button.edit', icon: 'BottomActionDefault', testSuffix: '_edit' },
  reject: { name: 'button.reject', icon: 'BottomActionReject', testSuffix: '_reject', decision: 'rejected' },
  approve: { name: 'button.approve', icon: 'BottomActionApprove', testSuffix: '_approve', decision: 'approved' },
  comment: { name: 'button.submitComments', icon: 'BottomActionComment', testSuffix: '_comments' },
  answer: { name: 'button.answerQuestion', icon: 'BottomActionAnswer', testSuffix: '_answer' },
  confirm: {
    name: 'button.confirmCopy',
    icon: 'BottomActionConfirmCopied',
    testSuffix: '_copy',
    decision: 'confirmed',
  },
} satisfies Record<string, QuickAction>;

/**
 * A missing or empty child status counts as no query, and anything but 'answered' as an open one.
 */
const hasOpenQuery = ({ child_status }: ApprovalListItem) => Boolean(child_status) && child_status !== 'answered';

/**
 * Holds when the company doesn't allow warnings and the item's level equals WARNING_LEVEL; with
 * `allowsWarnings` set, the level doesn't matter.
 */
const needsReading = (item: ApprovalListItem, rules: InboxRules) =>
  !rules.allowsWarnings && item.exception_level === WARNING_LEVEL;

export function readQuickActions(item: ApprovalListItem, rules: InboxRules): QuickAction[] {
  switch (item.path_status) {
    case 'approving':
      // An open query takes both decisions away. The edit action that remains has no decision, so
      // it leads into the document.
      if (hasOpenQuery(item)) return [ACTIONS.edit];
      // A warning holds back approval alone; the document can still be rejected unopened.
      return [ACTIONS.reject, { ...ACTIONS.approve, disabled: needsReading(item, rules) }];
    case 'commenting':
      // With rich text the action stays without a decision and opens the document; otherwise
      // 'commented' is added, and the comment can be given from the list.
      return [rules.richText ? ACTIONS.comment : { ...ACTIONS.comment, decision: 'commented' }];
    case 'answering':
      return [ACTIONS.answer];
    case 'copied':
      return [ACTIONS.confirm];
    // A node in another status, or without one, gets no quick actions.
    default:
      return [];
  }
}

export function isBatchable(item: ApprovalListItem, rules: InboxRules): boolean {
  // The switch against batch approval doesn't hold for copied nodes: with it set, a 'copied' item
  // can still be batched and an 'approving' one can't. Copied nodes have to pass the two checks
  // below all the same.
  const forbidden = isYes(item.disable_batch_approve) && item.path_status !== 'copied';
  return !forbidden && !hasOpenQuery(item) && !needsReading(item, rules);
}

/**
 * An empty or missing value gives undefined instead of a label with nothing after it.
 */
const labelled = (label: TextKey, value: string | null | undefined) => (value ? `${t(label)}: ${value}` : undefined);

function waitingFacts(item: ApprovalListItem): ClaimHeaderContainerProps {
  // `||` passes over an empty full name as well as a missing one and falls back to the user name.
  const creator = labelled('Approval.Creator', item.created_by_vo?.full_name || item.created_by_vo?.user_name);
  const principal = labelled('Approval.Principal', item._real_approve_user_full_name);
  const statusColor = getApprovalStatusTheme(item.path_status, item.child_status);
  // The status appears only if the server sent a text for it. If neither creator nor principal is
  // known, the joined text is empty and is turned into undefined.
  return {
    documentNum: item.code,
    statusInfo: item.child_status_meaning ? { statusValue: item.child_status_meaning, statusColor } : undefined,
    exceptionLevel: item.exception_level,
    creator: joinTexts([creator, principal], ', ') || undefined,
  };
}

function decidedFacts({ status, approve_date, ...item }: ApprovalHistoryItem): ClaimHeaderContainerProps {
  // A time that isn't a number becomes undefined, and `labelled` then leaves out the whole date
  // entry.
  const decidedAt = typeof approve_date === 'number' ? formatDatetimeLocal(approve_date) : undefined;
  // A cancelled document gets our own text in place of the server's. A status without a theme
  // falls back to the pending colour.
  return {
    documentNum: item.document_num,
    statusInfo: {
      statusValue: status === 'cancelled' ? t('claim.status.cancelled') : item.status_meaning,
      statusColor: getClaimStatusTheme(status) ?? SystemTheme.status_identifier.pending,
    },
    creator: labelled('Approval.Creator', item.creator),
    extraDate: labelled('Approval.ApproveDate', decidedAt),
  };
}

export function readCard(row: InboxRow, type: HeaderType | undefined): ClaimHeaderContainerProps {
  // `item` is enough for the fields that both kinds of row share. The last spread reads `row.item`
  // again, because checking `row.mode` narrows `row` but not a variable taken from it earlier.
  const { item } = row;
  const { description, formula_description } = item;
  return {
    title: item.exp_header_type,
    iconUrl: item.icon,
    iconColorTheme: { tintColor: item.tint_color, backgroundColor: item.background_color },
    formulaDescription: {
      amountObj: {
        value: item.show_crd_amount,
        showDate: item.date,
        amountPrefix: item.show_crd_amount_prefix,
        amountSuffix: item.show_crd_amount_suffix,
      },
      description: getCrdDescriptionInfo(
        { description, formula_description },
        type?.crd_description,
        item._description,
      ),
    },
    ...(row.mode === 'current' ? waitingFacts(row.item) : decidedFacts(row.item)),
  };
}
