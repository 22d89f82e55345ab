import { ignoreFailure } from '@/common/promises';
import { pageOf } from '@/services/api/answers';
import { fetchPagingApproveList } from '@/services/api/approval';
import { withBusy } from '@/services/host/hud';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { initDocumentClaim } from './load';

const FIRST_WAITING = { page_size: 1, page_num: 1, type: 'approving' };

/** Moves an approver on to the next document that waits, or back to where they came from when there is none. */
export async function initSuccessiveApproval(screen: ClaimScreen): Promise<void> {
  if (!screen.state.ApproveFlag) return;
  const ask = () => fetchPagingApproveList(screen.params.approvalQueryParams || FIRST_WAITING);
  const page = await withBusy(ask).then(pageOf).catch(ignoreFailure);
  const next = page?.rows[0];
  if (!next) return goBack(screen);
  screen.setState({
    // What belonged to the last node must not count for the next.
    validRuleIds: [],
    ruleRoleEnabled: false,
    bi_approve: [],
    delete_rich_text_flag: false,
    sensitive_matched_words: [],
    sensitive_decision: '',
    ShowRuleDetailFlag: false,
    invalidHeaderColumns: [],
    pathId: next.path_id ?? 0,
    headerId: next.header_id ?? 0,
    headerTypeId: next.header_type_id ?? 0,
    approveUserId: next.user_id ?? 0,
  });
  await initDocumentClaim(screen);
}
