/*
 * Checks that a failed submission leaves the user on the editor and that a second press sends the
 * same approvers again. The API is mocked, so the two presses meet one rejection and then one
 * success, and the request bodies are compared at the end.
 */
import { expect, it, vi } from 'vitest';
import type { SubmitApproverSequence } from '@contract/workflow';
import { submitApproverClaimToServer } from '@/services/api/documents';
import { writeMain } from '@/services/document/writers';
import { RequestFailure } from '@/services/http/RequestFailure';
import { testNavigator } from '@/services/navigation/testNavigator';
import { submitWithApprovers } from './actSubmit';

vi.mock('@/services/alerts');
vi.mock('@/services/api/documents');

it('stays with the picked approvers after a failure, and sends them again at the next press', async () => {
  const navigator = testNavigator();
  const insertions: SubmitApproverSequence[] = [
    { sequence_num: 1, sequence_target: 1, sequence_array: [[{ user_id: 7 }]] },
  ];
  const press = () => submitWithApprovers(navigator, { Root: 'ClaimMain' }, insertions);
  // The request reads the claim from the main slot, not from its arguments, so the slot has to be
  // filled first.
  writeMain({ claim: { document_id: 1, status: 'incomplete' } });
  const submit = vi.mocked(submitApproverClaimToServer);
  submit.mockRejectedValueOnce(new RequestFailure('timeout', ''));
  await press();
  expect(navigator.handBackChange).not.toHaveBeenCalled();

  submit.mockResolvedValueOnce({ status: 200, headers: {}, data: { status: 'submitted' } });
  await press();
  expect(navigator.handBackChange).toHaveBeenCalledOnce();
  // The body is sent as a string, hence the parsing. Two equal lists show that the failure used
  // nothing up.
  expect(submit.mock.calls.map(([body]) => JSON.parse(String(body)).submit_approver_list)).toEqual([
    insertions,
    insertions,
  ]);
});
