/*
 * Checks that a failed save of a shortcut is reported with the comment's own text, by following
 * the rejection from the mocked request to the mocked alert.
 */
import { expect, it, vi } from 'vitest';
import { _HandleError_ } from '@/services/alerts';
import { addApprovalShortcut } from '@/services/api/approval';
import { RequestFailure } from '@/services/http/RequestFailure';
import { saveShortcut } from './shortcuts';

vi.mock('@/services/alerts');
vi.mock('@/services/api/approval');

it('names the comment that could not be kept', async () => {
  vi.mocked(addApprovalShortcut).mockRejectedValue(new RequestFailure('network', ''));
  await saveShortcut('No receipt');
  // Comparing the whole list of calls also rules out a second alert.
  expect(vi.mocked(_HandleError_).mock.calls).toEqual([
    [expect.anything(), expect.stringContaining('No receipt'), undefined, undefined],
  ]);
});
