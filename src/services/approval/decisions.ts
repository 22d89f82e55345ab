/** What is the same wherever an approver acts on a node: on the comment screen, in a batch and in the open claim. */
import type { ClaimHeader } from '@contract/claim';
import { generateApprovalBody, type ApprovalDecisionFields } from '@/common/claim/upload';
import { asText, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { store } from '@/store';
import { getPreferences, savePreferences } from '../preferences';

/** "Y" in a company whose routes run in parallel lines. */
export function multiLineFlag(): string | undefined {
  const { company } = store.getState().baseDataReducer.user_data;
  return asText(company?.company_flag?.workflow_multi_line_flag) || undefined;
}

/** The two texts of a request that acts on a node. */
export function decisionBody(decision: ApprovalDecisionFields, claim: ClaimHeader) {
  return generateApprovalBody({ ...decision, workflow_multi_line_flag: multiLineFlag() }, claim);
}

/** Keeps whether the next document opens by itself. The decision is taken by now, so a failure holds nobody up. */
export function rememberSuccessive(successive: boolean): void {
  if (successive === isYes(getPreferences()['successive_approval_active_flag'])) return;
  savePreferences({ successive_approval_active_flag: successive ? 'Y' : 'N' }).catch(ignoreFailure);
}
