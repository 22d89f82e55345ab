/** The bottom bar of an approver, at the node and in the history. */
import type { WorkflowPath } from '@contract/workflow';
import { claimInApproval } from '@/common/claim/status';
import { asText, isYes } from '@/common/json';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { SystemTheme } from '@/common/theme';
import { ink } from '@/components/UIComponent/foundation/tokens';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t, type TextKey } from '@/i18n';
import {
  decide,
  decideOverRichText,
  forward,
  saveApproverEdits,
  sendBack,
  withdrawDecision,
} from '../approver/actDecide';
import { showApproveBudget, showApproveSmartBi, showComplianceReport, showHistorySummary } from '../approver/actViews';
import {
  getApproverColumnDetail,
  getApproverNode,
  getCompanySettings,
  getExpHeaderType,
  getHeaderType,
} from '../facts/document';
import type { ApprovalBottomActionEnum } from '../screen/enums';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { scrollToAnswer } from '../sections/workflow/actAnswer';
import { barButton, extraAction, filled, outlined, present, type ButtonLook } from './barItems';

/**
 * One action that an approver may get beside reject and approve. The document decides through
 * isOffered, and decisionButtons decides whether it becomes a button or an entry of the "more"
 * sheet.
 */
interface SideAction {
  isOffered(view: ClaimView): boolean;
  label: TextKey;
  /** Where it stands when it is the only one. */
  place: 'before' | 'after';
  /**
   * Used when the action stands alone as a button. In the sheet just the label and the act count.
   */
  look: ButtonLook;
  testID: string;
  act(screen: ClaimScreen): unknown;
}

const { pending, warning } = SystemTheme.status_identifier;

/**
 * A share of 0.2 caps the button at a fifth of the window, so 80 on a window 400 wide, which
 * leaves the room to the two decisions.
 */
const aside: ButtonLook = { ...outlined, share: 0.2 };

/** The settings of a document type's `allow_fallback` that let an approver send it back. */
const FALLBACK_BY_APPROVER = ['2', '4', '6'];

/**
 * The order of the keys is the order of the entries in the "more" sheet. As a Record over the
 * enum, the table has to cover each of its members.
 */
const SIDE_ACTIONS: Record<ApprovalBottomActionEnum, SideAction> = {
  BackModification: {
    // The company has to switch this on, while the document type can just switch it off: a missing
    // allow_modify counts as allowed. Payments do not get it at all.
    isOffered: (view) =>
      view.claim.internal_type !== 'payment' &&
      isYes(getCompanySettings(view).approval_back_modification_enabled) &&
      getHeaderType(view)?.allow_modify !== 'N',
    label: 'button.rejectModify',
    place: 'before',
    look: { color: ink.warning, face: { backgroundColor: warning.background, borderColor: warning.primary } },
    testID: 'APPROVAL_modify',
    act: (screen) => decide(screen, 'modifying'),
  },
  Fallback: {
    // A type that is missing or has no allow_fallback yields an empty text, which is not in the
    // list, so nothing is offered.
    isOffered: (view) => FALLBACK_BY_APPROVER.includes(getHeaderType(view)?.allow_fallback ?? ''),
    label: 'button.fallback',
    place: 'before',
    look: {
      share: 0.2,
      color: ink.normal,
      face: { backgroundColor: pending.background, borderColor: pending.primary },
    },
    testID: 'APPROVAL_modify',
    act: sendBack,
  },
  Forward: {
    isOffered: (view) => isYes(getHeaderType(view)?.forward_approver_flag),
    label: 'button.transfer',
    place: 'after',
    look: aside,
    testID: 'APPROVAL_transfer',
    act: forward,
  },
  Save: {
    // There is something to save only if this approver has columns of their own to fill in.
    isOffered: (view) => Boolean(getApproverColumnDetail(view)),
    label: 'button.save',
    place: 'after',
    look: aside,
    testID: 'APPROVAL_save',
    act: saveApproverEdits,
  },
};

/**
 * Builds the bar of a node that awaits a decision. No side action leaves two buttons, one adds a
 * third at its place, and two or more are gathered behind a single "more" button, so the bar never
 * exceeds three.
 */
function decisionButtons(screen: ClaimScreen): ActionButtonItem[] {
  const decisions = [
    barButton(t('button.reject'), { ...filled, positive: false }, 'APPROVAL_reject', () => decide(screen, 'rejected')),
    barButton(t('button.approve'), filled, 'APPROVAL_approve', () => decide(screen, 'approved')),
  ];
  const offered = Object.values(SIDE_ACTIONS).filter((action) => action.isOffered(screen));
  const [first] = offered;
  if (!first) return decisions;
  if (offered.length > 1) {
    // The sheet holds all the offered actions, the first included. With fallback and forward both
    // allowed the bar reads Reject, Approve, More, and neither action has a button of its own.
    const options = offered.map(({ label, act }) => ({ name: t(label), onPress: () => act(screen) }));
    return [
      ...decisions,
      barButton(t('button.more'), aside, 'APPROVAL_more', () => chooseAmong(screen.modal, options)),
    ];
  }
  // Fallback alone gives Fallback, Reject, Approve, and forwarding alone gives Reject, Approve,
  // Transfer.
  const side = barButton(t(first.label), first.look, first.testID, () => first.act(screen));
  return first.place === 'before' ? [side, ...decisions] : [...decisions, side];
}

/**
 * The statuses of a node at which nobody has acted yet. They serve both ways below: the approver's
 * own node must not have one, and every node of the next step must.
 */
const UNDECIDED = ['approving', 'commenting', 'copied', 'open'];

/** A decision can be taken back until somebody at the next step has acted. */
function mayWithdrawDecision(view: ClaimView, node: WorkflowPath): boolean {
  const { status } = view.claim;
  const workflow = view.claim.workflow ?? [];
  // Steps are matched by number, and several nodes may share one. For a node at 1 the nodes at 2
  // count: if one of them is approved, the withdrawal is gone. Without a next step the list is
  // empty and passes, so the last approver may withdraw as long as the claim is in approval.
  const nextStep = workflow.filter(({ sequence_num }) => sequence_num === (node.sequence_num ?? 0) + 1);
  return (
    !['rejected', ...UNDECIDED].includes(node.status ?? '') &&
    isYes(getHeaderType(view)?.allow_workflow_withdraw) &&
    claimInApproval(status) &&
    nextStep.every((next) => UNDECIDED.includes(next.status ?? ''))
  );
}

/**
 * Picks the buttons by the approver's node, not by the status of the claim. Without a node there
 * are none.
 */
export function readApproverButtons(screen: ClaimScreen): ActionButtonItem[] {
  const node = getApproverNode(screen);
  if (!node) return [];
  // Has to come before the switch: in the history the node is looked at afterwards, so taking the
  // decision back is all that can be offered.
  if (screen.state.ApproveHistoryFlag) {
    const withdraw = barButton(t('button.withdraw'), outlined, undefined, () => withdrawDecision(screen));
    return mayWithdrawDecision(screen, node) ? [withdraw] : [];
  }
  // The remaining statuses leave a single thing to do, which gets one filled button.
  const only = (label: TextKey, testID: string, act: () => unknown) => [barButton(t(label), filled, testID, act)];
  switch (node.status) {
    case 'approving':
      return decisionButtons(screen);
    case 'commenting':
      return only('button.submitComments', 'APPROVAL_comments', () => decideOverRichText(screen, 'commented'));
    case 'copied':
      return only('button.confirmCopy', 'APPROVAL_copy', () => decideOverRichText(screen, 'confirmed'));
    case 'answering':
      // Nothing is sent here. The button brings the user to the place where the answer is written.
      return only('button.answerQuestion', 'APPROVAL_answer_query', () => scrollToAnswer(screen));
    default:
      return [];
  }
}

/**
 * Up to four views stand side by side. From five on, two stay and the rest go behind one entry, so
 * five views become three entries, with three in the sheet.
 */
const MOST_VIEWS_UNFOLDED = 4;
const VIEWS_BESIDE_FOLD = 2;

/**
 * Collects what an approver can look up while deciding. The order matters, since the first two
 * views keep their place when the rest is folded away.
 */
export function readApproverExtras(screen: ClaimScreen): ExtraActionItem[] {
  const { claim, state } = screen;
  // A missing report_name is turned into a text first, so that one comparison below covers both
  // the missing and the empty name.
  const reportName = asText(getExpHeaderType(screen)?.report_name);
  const views = present([
    claim.budget_type === 'P' && extraAction(t('NAVI:Budget'), 'ApproveViewBudget', () => showApproveBudget(screen)),
    state.ApproveFlag &&
      claim.internal_type?.includes('claim') &&
      extraAction(t('NAVI:History'), 'ApproveViewHistory', () => showHistorySummary(screen)),
    reportName !== '' && extraAction(reportName, 'ApproveViewReport', () => showComplianceReport(screen)),
    ...state.bi_approve.map(({ id, name }) =>
      extraAction(name ?? '', 'ApproveViewReport', () => showApproveSmartBi(screen, id, name ?? '')),
    ),
  ]);
  if (views.length <= MOST_VIEWS_UNFOLDED) return views;
  // The sheet calls its label name where the bar calls it title. The onPress is taken over as it
  // is, so a folded view still shows its failures.
  const folded = views.slice(VIEWS_BESIDE_FOLD).map(({ title, onPress }) => ({ name: title, onPress }));
  const others = extraAction(t('button.others'), 'ApproveViewMore', () => chooseAmong(screen.modal, folded));
  return [...views.slice(0, VIEWS_BESIDE_FOLD), others];
}
