/** Shows what the server's rules have found: in the panels of this screen, or on the audit screen. */
import type { RuleResult } from '@contract/rules';
import { RuleResultLevel } from '@/common/enums';
import { findLine } from '@/common/rules/lineNumbers';
import { showFailureOf } from '@/services/failures';
import { isAiAuditOn } from '@/services/document/ruleResults';
import { isClaimChangable } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { showLineDetailByPath } from '../sections/lines/actOpen';

/**
 * The action that the rules interrupted. It is kept in the state as `valRuleEvent` and handed to
 * the audit screen.
 */
type RuleEvent = 'expsubmitted' | 'expmodifying' | 'expclosed';

/** `stoppedBy` is given when results of that level have interrupted `rule_event`. */
export function openAudit(screen: ClaimScreen, stoppedBy?: RuleResultLevel, rule_event?: RuleEvent): void {
  const { ApproveFlag, ApproveHistoryFlag, ruleRoleEnabled, validRuleIds } = screen.state;
  const { header_id, document_id, status } = screen.claim;
  // Written at every opening, even as undefined, so that opening the audit from the summary row
  // clears the stop of an earlier action.
  screen.setState({ auditStoppedBy: stoppedBy });
  // An approver never gets the view-only form, whatever the claim's state. Both Submit flags are
  // false when no stop is given.
  screen.navigator.push('ClaimAiApproval', {
    ViewOnlyFlag: !ApproveFlag && !isClaimChangable(screen),
    ApproveFlag,
    ApproveHistoryFlag,
    SubmitWarningFlag: stoppedBy === RuleResultLevel.Warning,
    SubmitExceptionFlag: stoppedBy === RuleResultLevel.Exception,
    ModalFlag: true,
    rule_event,
    Root: screen.name,
    header_id,
    document_id,
    status,
    ruleRoleEnabled,
    validRuleIds,
  });
}

export function showExceptions(screen: ClaimScreen, valRuleEvent: RuleEvent): void {
  const RuleSegmentedStatus = RuleResultLevel.Exception;
  // Without the audit, the panel is unfolded right here at the exception level. There is nothing
  // to confirm, so the event is not stored.
  if (!isAiAuditOn(screen)) return screen.setState({ RuleSegmentedStatus, ShowRuleDetailFlag: true });
  screen.setState({ RuleSegmentedStatus, valRuleEvent });
  openAudit(screen, RuleResultLevel.Exception, valRuleEvent);
}

export function showWarnings(screen: ClaimScreen, valRuleEvent: RuleEvent): void {
  // Warnings can be overridden, so the event is stored in both branches; here the flag asks for
  // the confirmation on this screen.
  if (!isAiAuditOn(screen)) return screen.setState({ valRuleEvent, SubmitWarningConfirmFlag: true });
  screen.setState({ valRuleEvent });
  openAudit(screen, RuleResultLevel.Warning, valRuleEvent);
}

/**
 * Undoes both fields that `showWarnings` sets, so no event outlives its confirmation.
 */
export function dismissWarnings(screen: ClaimScreen): void {
  screen.setState({ SubmitWarningConfirmFlag: false, valRuleEvent: null });
}

/** The audit screen had nothing to show, yet the action was stopped: the panels say why. Answers whether they do. */
export function showUnexplainedStop(screen: ClaimScreen): boolean {
  const { auditStoppedBy } = screen.state;
  // An exception unfolds the panel, and another level asks for confirmation. If the audit was
  // opened without a stop, nothing changes and the answer is false, which lets the caller go on to
  // its reload.
  if (auditStoppedBy === RuleResultLevel.Exception) screen.setState({ ShowRuleDetailFlag: true });
  else if (auditStoppedBy) screen.setState({ SubmitWarningConfirmFlag: true });
  return Boolean(auditStoppedBy);
}

export function showLineRuleResult(screen: ClaimScreen, result: RuleResult): void {
  const found = findLine(result, screen.claim);
  // A result that can't be traced to a line leaves the panel open.
  if (!found) return;
  // The panel is folded before the line opens, so it does not cover the claim on the way back.
  screen.setState({ ShowRuleDetailFlag: false });
  showFailureOf(showLineDetailByPath(screen, found.path, found.index, found.path === 'claim_line'));
}
