/*
 * Moves an approver's screen from path 1 to path 2, with the approval list and the loading of the
 * claim mocked.
 */
import { expect, it, vi } from 'vitest';
import { fetchPagingApproveList } from '@/services/api/approval';
import { testScreen } from '../screen/testScreen';
import { initSuccessiveApproval } from './successive';

vi.mock('@/services/api/approval');
// With loading out of the way, the state compared below is what the move itself has written.
vi.mock('./load', () => ({ initDocumentClaim: vi.fn() }));

it('carries nothing of the last document over to the next', async () => {
  const screen = testScreen({}, { ApproveFlag: true, pathId: 1 });
  // Taken before the leftovers are set, so a field that the move forgets to reset makes the
  // comparison fail.
  const fresh = screen.state;
  screen.setState({
    delete_rich_text_flag: true,
    ruleRoleEnabled: true,
    validRuleIds: [7],
    bi_approve: [{ id: 1 }],
    sensitive_matched_words: ['gift'],
    sensitive_decision: 'WARNING',
    invalidHeaderColumns: [{ applicationColumnName: 'cost_center_id', errorMsg: '' }],
  });
  const page_info = [{ path_id: 2, header_id: 3, header_type_id: 4, user_id: 5 }];
  vi.mocked(fetchPagingApproveList, { partial: true }).mockResolvedValue({
    data: { resCode: 200000, data: { page_info, total_count: 1 } },
  });

  await initSuccessiveApproval(screen);
  expect(screen.state).toEqual({ ...fresh, pathId: 2, headerId: 3, headerTypeId: 4, approveUserId: 5 });
  // The lease has to answer for the new path, although the screen was opened with path 1.
  const isShowing = (pathId: number) => screen.lease.owner?.isShowing({ ApproveFlag: true, pathId });
  expect([isShowing(1), isShowing(2)]).toEqual([false, true]);
});
