/*
 * Carries out what a user can do with a line's rule results: drop its check results from the
 * store, or open the audit screen for it.
 */
import { getLineId } from '@/common/claim/lineBadges';
import { store } from '@/store';
import { updateDocumentRuleResultAction } from '@/store/actions';
import { isLineChangable } from '../facts/rights';
import type { LineScreen, LineView } from '../screen/types';

export function dismissCheckResults(view: LineView): void {
  // Results belong to a line by its "_DE:id". The action takes the whole list, so the results of
  // other lines have to be passed on with it.
  const others = view.store.claimHeaderReducer.document_rule_result.filter(
    ({ identifier }) => identifier !== view.line['_DE:id'],
  );
  store.dispatch(updateDocumentRuleResultAction(others));
}

export function openAuditResults(screen: LineScreen): void {
  // Route parameters may be missing, and the next screen gets definite values in their place. The
  // rule ids are copied, so both routes do not share one array.
  const { ApproveFlag = false, ApproveHistoryFlag = false, ruleRoleEnabled = false, validRuleIds = [] } = screen.params;
  screen.navigator.push('ClaimAiApproval', {
    ViewOnlyFlag: !isLineChangable(screen),
    ApproveFlag,
    ApproveHistoryFlag,
    SubmitWarningFlag: false,
    SubmitExceptionFlag: false,
    ModalFlag: true,
    Root: screen.name,
    header_id: screen.claim.header_id,
    status: screen.claim.status,
    LineFlag: true,
    r_LinePath: screen.path,
    lineId: getLineId(screen.line, screen.path),
    ruleRoleEnabled,
    validRuleIds: [...validRuleIds],
  });
}
