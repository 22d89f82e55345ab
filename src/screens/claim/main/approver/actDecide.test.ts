/*
 * Runs the approver's decisions on a test screen, with alerts and requests mocked, and judges them
 * by the screen's state, the navigator's calls and the body that would be sent. `atNode` prepares
 * the signed-in user, the workflow node and a claim with a required column left empty; a test
 * passes only what differs in the node. The user and the column details go into the app's shared
 * store, so they are dispatched before the decision runs.
 */
import { expect, it, vi } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { column, columnHash } from '@/common/testSupport';
import { _HandleError_, confirm } from '@/services/alerts';
import { saveApproval } from '@/services/api/approval';
import { getWorkflowFallBackList } from '@/services/api/workflow';
import { inTurn } from '@/services/document/editing';
import { store } from '@/store';
import { updateUserDataAction, updateWorkflowColumnDetailAction } from '@/store/actions';
import { testScreen } from '../screen/testScreen';
import { decide, decideOverRichText, saveApproverEdits, sendBack } from './actDecide';

// Vitest lifts these calls above the imports, so the code under test receives the mocks.
vi.mock('@/services/alerts');
vi.mock('@/services/api/approval');
vi.mock('@/services/api/workflow');
vi.mock('../opening/fetchClaim');

const answer = <Data>(data: Data) => ({ status: 200, headers: {}, data: { resCode: 200000, data } });

/** A claim that lacks a required value, at a node of user 8, for whom user 7 acts. */
function atNode(node: Partial<WorkflowPath> = {}) {
  store.dispatch(updateUserDataAction({ user_id: 7 }));
  const workflow: WorkflowPath[] = [{ path_id: 3, sequence_num: 1, user_id: 8, status: 'approving', ...node }];
  const columns = { list: [], hash: columnHash(column('account', 'text', { required_flag: 'Y' })) };
  return testScreen(
    { claim: { workflow }, config: { columns } },
    { ApproveFlag: true, pathId: 3, Root: 'ApprovalList' },
  );
}

it('checks the columns that the node may edit before approving, but not before rejecting', async () => {
  const screen = atNode();
  // Gives node 3 columns to edit; without them `decide` would skip the checks and open the opinion
  // screen.
  store.dispatch(updateWorkflowColumnDetailAction({ path_id: 3, data: [{ type: 'header' }] }));
  await decide(screen, 'approved');
  expect(screen.state.invalidHeaderColumns).toMatchObject([{ applicationColumnName: 'account' }]);
  await decide(screen, 'rejected');
  // The list holds the rejection alone, which also proves that the approval before it pushed
  // nothing.
  expect(vi.mocked(screen.navigator.push).mock.calls).toMatchObject([['ApprovalNote', { NegativeActionFlag: true }]]);
});

it('does not decide without the correction whose edit has just failed', async () => {
  const screen = atNode();
  // Both start in the same turn, so `decide` finds the failing edit still under way. `allSettled`
  // keeps the edit's rejection from failing the test.
  await Promise.allSettled([inTurn(() => Promise.reject(new Error())), decide(screen, 'modifying')]);
  expect(screen.navigator.push).not.toHaveBeenCalled();
});

it('gives up a formatted comment only with consent', async () => {
  const screen = atNode({ rich_text_flag: 'Y' });
  // The approver refuses the first time and agrees the second.
  vi.mocked(confirm).mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  await decideOverRichText(screen, 'commented');
  expect(screen.state.delete_rich_text_flag).toBe(false);
  await decideOverRichText(screen, 'commented');
  expect(vi.mocked(screen.navigator.push).mock.calls).toMatchObject([
    ['ApprovalNote', { extraInfo: { deleteRichTextFlag: true } }],
  ]);
});

it("saves without deciding, in the name of the node's approver", async () => {
  const screen = atNode();
  vi.mocked(confirm).mockResolvedValueOnce(true);
  vi.mocked(saveApproval).mockResolvedValue(answer(undefined));
  await saveApproverEdits(screen);
  const node: unknown = JSON.parse(String(vi.mocked(saveApproval).mock.lastCall?.[0]));
  // The status is the node's own, so nothing is decided. User 7 acts, and 8, whose node it is,
  // goes along as `client_id`.
  expect(node).toEqual({ status: 'approving', path_id: 3, user_id: 7, client_id: 8 });
  expect(screen.navigator.handBackChange).toHaveBeenCalledWith('ApprovalList');
});

it('opens no route editor when there is nobody to send the claim back to', async () => {
  const screen = atNode();
  vi.mocked(getWorkflowFallBackList).mockResolvedValue([]);
  await sendBack(screen);
  expect(_HandleError_).toHaveBeenCalledOnce();
  expect(screen.navigator.push).not.toHaveBeenCalled();
});
