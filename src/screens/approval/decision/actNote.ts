/** Where the comment screen leads. */
import type { ApprovalDecision } from '@contract/api/approval';
import { isYes } from '@/common/json';
import { multiLineFlag, rememberSuccessive } from '@/services/approval/decisions';
import { readSlot } from '@/services/document/slots';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { APPROVAL_EVENT, type RuleStop } from './sendDecision';

type Params = ScreenParams<'ApprovalNote'>;

const INBOX = 'ApprovalList';

/**
 * Sends nothing itself: it writes one note onto each decision of the batch and hands the lot to
 * Root, or to the inbox when there is no Root.
 */
export function handBackBatch(
  navigator: Navigator,
  { extraInfo = {}, Root }: Params & { BatchActionFlag: true },
  note: string,
  closeChild: boolean,
) {
  // The status of the whole batch wins over a decision's own. Spreading false adds no key, so
  // without the tick or the multi-line flag a decision keeps whatever it already carried there.
  const workflows = (extraInfo.workflows ?? []).map((decision): ApprovalDecision => ({
    ...decision,
    note,
    status: extraInfo.approval_status ?? decision.status,
    ...(closeChild && { close_child: 'Y' }),
    ...(isYes(multiLineFlag()) && { workflow_multi_line_flag: 'Y' }),
  }));
  navigator.handBack(Root ?? INBOX, { BatchFlag: true, BatchParams: { workflows } });
}

export function handBackReason(
  navigator: Navigator,
  { extraInfo = {}, Root }: Params & { AddApproverFlag: true },
  reason: string,
) {
  const { selected, type, application_column_name } = extraInfo;
  navigator.handBack(Root, { reason, selected, type, application_column_name });
}

/** After a decision that the server took: on to the next document, or back to the list. */
export function leaveDecided(navigator: Navigator, { ModalFlag, Root }: Params, successive: boolean) {
  rememberSuccessive(successive);
  // In a modal the successive choice is still remembered, but the way leads back through
  // handBackChange.
  if (successive && !ModalFlag) navigator.handBack(navigator.topClaim(), { SuccessiveActiveFlag: true });
  else navigator.handBackChange(Root ?? INBOX);
}

/**
 * In quick mode the id comes from the params, since the store's open claim is not the document
 * being decided; 0 stands in when there is no id.
 */
export function openAuditResults(navigator: Navigator, params: Params, { level }: RuleStop) {
  const { Path = 'ApprovalNote', validRuleIds, ruleRoleEnabled } = params;
  navigator.push('ClaimAiApproval', {
    ApproveFlag: true,
    SubmitWarningFlag: level === 'warning',
    SubmitExceptionFlag: level === 'exception',
    rule_event: APPROVAL_EVENT,
    ModalFlag: true,
    header_id: (params.QuickApproveFlag ? params.headerId : readSlot('main').claim?.header_id) ?? 0,
    Path,
    validRuleIds,
    ruleRoleEnabled,
  });
}
