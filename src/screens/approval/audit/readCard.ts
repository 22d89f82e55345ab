/** What the card of an audit result says, and what it offers. */
import type { AuditFeedback, AuditResult } from '@contract/api/approval';
import type { SignedInUser } from '@contract/people';
import { sameId } from '@/common/json';
import { isRuleException, RuleMark } from '@/common/rules/levels';
import { t } from '@/i18n';
import { markOf } from './readFilter';
import { getMergedLatestRecord, getOwnNote, recordsOf, type LatestNoteInfo } from './readRecords';
import { isInterruption, type AuditParams } from './readResults';
import type { AuditRow } from './readSections';

export interface AuditCard {
  /** Markdown, like `content`. */
  title: string;
  tone: 'failed' | 'warning' | 'completed';
  subTitle?: string;
  content?: string;
  mark: number;
  lastNote?: LatestNoteInfo;
}

export type AuditAction =
  | 'pass'
  | 'reject'
  | 'unmark'
  | 'batchPass'
  | 'batchReject'
  | 'expand'
  | 'collapse'
  | 'history'
  | 'addNote'
  | 'editNote'
  | 'feedback'
  | 'cancelFeedback';

export interface AuditViewer {
  params: AuditParams;
  user: SignedInUser;
  /** The company lets approvers mark and note all results ("Y"), or those of the AI ("I"). */
  permission?: unknown;
  feedback: readonly AuditFeedback[];
  expanded: ReadonlySet<string>;
}

/**
 * Manual is tested first, so a blocking manual result still shows as a warning. An automatic or AI
 * result is completed at level 0, and one with an unknown or missing level falls to warning.
 */
function toneOf(result: AuditResult): AuditCard['tone'] {
  if (result.val_type === 'manual') return 'warning';
  if (isRuleException(result)) return 'failed';
  return result.exception_level === 0 ? 'completed' : 'warning';
}

/**
 * Counting goes through markOf, so null and missing marks land under unmarked. For the marks 0,
 * 99, -1 and null the counts are one passed, one rejected and two unmarked.
 */
function markSummary(members: readonly AuditResult[]): string {
  const count = (mark: number) => members.filter((member) => markOf(member) === mark).length;
  return t('AiApproval.hint.markSummary', {
    totalLength: members.length,
    noMarkLength: count(RuleMark.Unmarked),
    markPassLength: count(RuleMark.Passed),
    markRejectLength: count(RuleMark.NotPassed),
  });
}

/**
 * For these kinds the message is already the card's title, so messageLine leaves it out of the
 * content. Other results are titled by rule name and keep the message for the content.
 */
const isToldByMessage = ({ val_type }: AuditResult) => val_type === 'auto' || val_type === 'manual';

function messageLine(result: AuditResult): string | undefined {
  const { val_type, exception_message: message } = result;
  if (isToldByMessage(result) || !message) return undefined;
  return val_type === 'ai' ? `${t('claim.AiApproval.valTypeSource.ai')}: ${message}` : message;
}

/**
 * On a summary row, title, tone, mark and note come from the row's own result, and the members
 * serve only for the counts.
 */
export function readCard({ kind, result, members }: AuditRow): AuditCard {
  return {
    title: (isToldByMessage(result) ? result.exception_message : result.rule_name) ?? '',
    tone: toneOf(result),
    subTitle: kind === 'single' || kind === 'member' ? (result.group_name ?? undefined) : undefined,
    content: kind === 'summary' ? markSummary(members) : messageLine(result),
    mark: markOf(result),
    lastNote: getMergedLatestRecord(result),
  };
}

/**
 * Shared by readActions and the cancel handler, so the button offered and the entry cancelled rest
 * on the same match.
 */
export function feedbackOn(result: AuditResult, feedback: readonly AuditFeedback[]): AuditFeedback | undefined {
  return feedback.find(({ result_id }) => sameId(result_id, result.result_id));
}

/**
 * Any value other than "Y" and "I", a missing one included, permits nothing.
 */
function isPermitted(result: AuditResult, { permission }: AuditViewer): boolean {
  return permission === 'Y' || (permission === 'I' && result.val_type === 'ai');
}

/**
 * Three conditions must hold together: the result takes a mark, the viewer is deciding now, and
 * the permission covers it. An automatic result at level 0 is not markable, but an AI result at
 * that level is.
 */
function mayMark(result: AuditResult, viewer: AuditViewer): boolean {
  const { params } = viewer;
  const { val_type, exception_level: level } = result;
  const isMarkable = level === 1 || (val_type === 'ai' && level === 0) || val_type === 'manual';
  // History, a read-only view and an interrupted decision each rule out marking, even for an
  // approver.
  const isJudging =
    Boolean(params.ApproveFlag) && !params.ApproveHistoryFlag && !params.ViewOnlyFlag && !isInterruption(params);
  return isMarkable && isJudging && isPermitted(result, viewer);
}

/**
 * The permission binds approvers alone, so a submitter may write a note without it. Unlike
 * marking, notes stay possible during an interruption.
 */
function mayNote(result: AuditResult, viewer: AuditViewer): boolean {
  const { ApproveHistoryFlag, ViewOnlyFlag, ApproveFlag } = viewer.params;
  return !ApproveHistoryFlag && !ViewOnlyFlag && (!ApproveFlag || isPermitted(result, viewer));
}

/** A blocking result leaves nothing to decide, so it offers nothing. */
export function readActions({ kind, result, sectionKey }: AuditRow, viewer: AuditViewer): AuditAction[] {
  if (isRuleException(result)) return [];
  const actions: AuditAction[] = [];
  // Returns early, since history, notes and feedback belong to the single results. Permission is
  // judged by the row's own result, not member by member.
  if (kind === 'summary') {
    if (mayMark(result, viewer)) actions.push('batchPass', 'batchReject');
    return [...actions, viewer.expanded.has(sectionKey) ? 'collapse' : 'expand'];
  }
  if (mayMark(result, viewer)) {
    // A marked result offers no second verdict: its mark has to be removed before pass and reject
    // return.
    if (markOf(result) === RuleMark.Unmarked) actions.push('pass', 'reject');
    else actions.push('unmark');
  }
  if (recordsOf(result).length > 0) actions.push('history');
  if (mayNote(result, viewer)) actions.push(getOwnNote(result, viewer.user) ? 'editNote' : 'addNote');
  // Feedback depends on neither permission nor an open decision, so it is offered in the history
  // view too.
  if (result.val_type === 'ai') actions.push(feedbackOn(result, viewer.feedback) ? 'cancelFeedback' : 'feedback');
  return actions;
}
