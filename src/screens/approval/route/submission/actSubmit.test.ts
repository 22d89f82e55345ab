import { expect, it, vi } from 'vitest';
import { beginOpening } from '@/common/opening';
import { notice } from '@/services/alerts';
import { getClaimById, submitApproverClaimToServer } from '@/services/api/documents';
import { writeMain } from '@/services/document/writers';
import { RequestFailure } from '@/services/http/RequestFailure';
import { testNavigator } from '@/services/navigation/testNavigator';
import { submitWithApprovers } from './actSubmit';

vi.mock('@/services/alerts');
vi.mock('@/services/api/documents');

it.each([
  [7, 0],
  [8, 1],
])('leaves after a submission whose answer was lost, and says so if it had other approvers: %j', async (user, told) => {
  beginOpening();
  const navigator = testNavigator();
  const submit = (user_id: number) =>
    submitWithApprovers(navigator, { Root: 'ClaimMain' }, [
      { sequence_num: 1, sequence_target: 1, sequence_array: [[{ user_id }]] },
    ]);
  writeMain({ claim: { document_id: 1, status: 'incomplete' } });
  vi.mocked(submitApproverClaimToServer).mockRejectedValueOnce(new RequestFailure('timeout', ''));
  await submit(7);
  expect(navigator.handBackChange).not.toHaveBeenCalled();

  vi.mocked(getClaimById).mockResolvedValue({ document_id: 1, status: 'submitted' });
  await submit(user);
  expect(submitApproverClaimToServer).toHaveBeenCalledOnce();
  expect(navigator.handBackChange).toHaveBeenCalledOnce();
  expect(notice).toHaveBeenCalledTimes(told);
});
