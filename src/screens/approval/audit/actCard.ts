/** What the actions on an audit result's card do. */
import type { AuditResult } from '@contract/api/approval';
import { RuleMark } from '@/common/rules/levels';
import { t, type TextKey } from '@/i18n';
import { updateIntelligentAuditingList, valRuleCancelFeedback, valRuleFeedback } from '@/services/api/audit';
import type { Navigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { feedbackOn, type AuditAction, type AuditViewer } from './readCard';
import { getOwnNote, recordsOf } from './readRecords';
import type { AuditRow } from './readSections';

/**
 * One object serves twice: readActions reads it as an AuditViewer to choose the buttons, and the
 * handlers below use it to navigate, reload and toggle.
 */
export interface AuditScreen extends AuditViewer {
  navigator: Navigator;
  reload(): unknown;
  toggleRule(ruleKey: string): void;
  askForFeedback(result: AuditResult): void;
}

type Act = (screen: AuditScreen, row: AuditRow) => unknown;

/** Answers whether the server took it all. */
async function change(screen: AuditScreen, ...requests: (() => Promise<unknown>)[]): Promise<boolean> {
  // Successes are counted apart from done, because a batch can fail in part. With three members
  // and one rejection, taken is 2, so the screen reloads to show the two saved marks although the
  // request as a whole threw.
  let taken = 0;
  const { done } = await send(screen.navigator, {
    busy: t('HUD.Loading'),
    async request() {
      // allSettled waits for the slow requests too, so taken is final before the reload is
      // decided. Promise.all would reject at the first failure while others were still running.
      const ends = await Promise.allSettled(requests.map((request) => request().then(() => (taken += 1))));
      // Several failures reach send as one: the first in the order of the requests, not in time.
      for (const end of ends) if (end.status === 'rejected') throw end.reason;
    },
  });
  if (taken > 0) screen.reload();
  return done;
}

/**
 * The result's source_id travels as document_line_id, and the new mark as exception_category, the
 * field markOf reads.
 */
function saveMark({ rule_id, document_id, source_id, result_id }: AuditResult, exception_category: number) {
  const mark = { rule_id, document_id, exception_category, document_line_id: source_id, result_id };
  return updateIntelligentAuditingList(mark);
}

/**
 * Fixes the mark and leaves the row open, so one factory serves single and batch buttons. A
 * summary row marks its members, one request each, and not its own result. With no members nothing
 * is sent and nothing reloads.
 */
function marking(mark: number): Act {
  return (screen, { kind, result, members }) => {
    const marked = kind === 'summary' ? members : [result];
    return change(screen, ...marked.map((one) => () => saveMark(one, mark)));
  };
}

/**
 * Passes the same sectionKey that readActions looks up in expanded to choose between expand and
 * collapse.
 */
const toggleRule: Act = (screen, { sectionKey }) => screen.toggleRule(sectionKey);

const showHistory: Act = ({ navigator, params }, { result }) =>
  navigator.push('ApprovalOperationRecord', { records: recordsOf(result), ModalFlag: params.ModalFlag });

/**
 * The editor is prefilled from the user's own latest note. When someone else wrote last, own is
 * undefined, and so are the text and the attachments handed over.
 */
const writeNote: Act = ({ navigator, user }, { result }) => {
  const own = getOwnNote(result, user);
  navigator.push('ApprovalAiNote', {
    rule_id: result.rule_id,
    result_id: result.result_id,
    extraInfo: { title: t('claim.AiApproval.addNote'), input_text: own?.noteContent, attachments: own?.attachmentList },
    ModalFlag: true,
    Root: 'ClaimAiApproval',
  });
};

const askForFeedback: Act = (screen, { result }) => screen.askForFeedback(result);

/**
 * Cancelling needs the id of the feedback, not of the result, so the entry is looked up at the
 * press. Without a match nothing is sent.
 */
const cancelFeedback: Act = (screen, { result }) => {
  const given = feedbackOn(result, screen.feedback);
  return given && change(screen, () => valRuleCancelFeedback(given.id));
};

/**
 * A missing or zero header_id gives false without a request, the same answer as a failed one.
 */
export async function sendFeedback(screen: AuditScreen, { result_id }: AuditResult, content: string): Promise<boolean> {
  const { header_id } = screen.params;
  return header_id ? change(screen, () => valRuleFeedback({ header_id, result_id, content })) : false;
}

/**
 * The Record type demands an entry for each AuditAction, so a new action without a title and
 * handler does not compile.
 */
export const cardActions: Record<AuditAction, { title: TextKey; testID: string; act: Act }> = {
  pass: { title: 'claim.AiApproval.pass', testID: 'AI_APPROVAL_MARK_PASS', act: marking(RuleMark.Passed) },
  reject: { title: 'claim.AiApproval.reject', testID: 'AI_APPROVAL_MARK_REJECT', act: marking(RuleMark.NotPassed) },
  unmark: { title: 'claim.AiApproval.cancelMark', testID: 'AI_APPROVAL_CANCEL_MARK', act: marking(RuleMark.Unmarked) },
  batchPass: { title: 'claim.AiApproval.batchPassed', testID: 'AI_APPROVAL_BATCH_PASS', act: marking(RuleMark.Passed) },
  batchReject: {
    title: 'claim.AiApproval.batchRejected',
    testID: 'AI_APPROVAL_BATCH_REJECT',
    act: marking(RuleMark.NotPassed),
  },
  expand: { title: 'claim.AiApproval.expand', testID: 'AI_APPROVAL_EXPAND', act: toggleRule },
  collapse: { title: 'claim.AiApproval.collapse', testID: 'AI_APPROVAL_COLLAPSE', act: toggleRule },
  history: { title: 'claim.AiApproval.historicalRecords', testID: 'AI_APPROVAL_SHOW_HISTORY', act: showHistory },
  addNote: { title: 'claim.AiApproval.note', testID: 'AI_APPROVAL_EDIT_NOTE', act: writeNote },
  editNote: { title: 'claim.AiApproval.updateNote', testID: 'AI_APPROVAL_EDIT_NOTE', act: writeNote },
  feedback: { title: 'AiApproval.feedback.title', testID: 'AI_APPROVAL_FEEDBACK', act: askForFeedback },
  cancelFeedback: { title: 'AiApproval.feedback.cancel', testID: 'AI_APPROVAL_CANCEL_FEEDBACK', act: cancelFeedback },
};
