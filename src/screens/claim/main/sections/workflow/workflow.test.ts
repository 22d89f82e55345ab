/*
 * Checks the approval route from the data side, without drawing a cell. A shared store and one
 * small route serve the tests, which read the rows, remove extra approvers, prepare decisions and
 * send an answer. Alerts, the approval request, preferences and the successive opening are mocked,
 * so the tests see what would be sent and where the user would go next. The answering tests share
 * a helper that plays the whole sequence from typing to submitting.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowPath, WorkflowStatus } from '@contract/workflow';
import { column, columnHash } from '@/common/testSupport';
import { translations } from '@/i18n';
import { confirm } from '@/services/alerts';
import { submitApprovalWithEdit } from '@/services/api/approval';
import { _HandleError_, refusal } from '@/services/failures';
import { getPreferences, savePreferences } from '@/services/preferences';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { initSuccessiveApproval } from '../../opening/successive';
import type { ClaimRouteParams } from '../../screen/state';
import { testScreen } from '../../screen/testScreen';
import { changeAnswer, submitWorkflowAnswer, switchSuccessiveFlag } from './actAnswer';
import { removeClaimApprover } from './actApprovers';
import { generateApprovalProps } from './readDecision';
import { readWorkflowRows } from './readRows';

vi.mock('@/services/alerts');
vi.mock('@/services/api/approval');
vi.mock('@/services/preferences');
vi.mock('../../opening/successive');
// The decision tests compare English texts, so the language has to be fixed.
translations.setLanguage('en_US');

const [ME, COLLEAGUE] = [1, 2];
store.dispatch(actions.updateUserDataAction({ user_id: ME, company: { reject_note_flag: 'Y' } }));
/**
 * Without this switch the approver who asked would get no add_query row. The profile code holds
 * its settings as JSON text.
 */
const settings = JSON.stringify({ approval_add_query_enabled: 'Y' });
store.dispatch(actions.updateProfileCodeAction([{ profile_code: 'company_interface', value: settings }]));

/**
 * Both queries share parent and question and differ in the person asked, so the approver sees them
 * as one group and one row.
 */
const query = { type: 'Q', status: 'answering', parent_id: 10, question: 'Why?', sequence_num: 1 } as const;
const workflow: WorkflowPath[] = [
  { path_id: 10, type: 'P', status: 'approving', sequence_num: 1, note: 'So far so good' },
  { ...query, path_id: 11, user_id: ME },
  { ...query, path_id: 12, user_id: COLLEAGUE },
];

// The kinds are written without their "workflow_" prefix. Nothing is unfolded in these cases, so
// no workflow_query row turns up although the route holds two queries. In the draft, the second
// group is empty and adds no approver row.
it.each<[string, ClaimHeader, ClaimRouteParams, kinds: string]>([
  ['a draft', { sequence_array: [[{}], []], workflow_history: [{}] }, {}, 'claim_approver no_data history'],
  ['an owner who is asked', { workflow }, {}, 'workflow answer_query'],
  ['the same after a rejection', { workflow, status: 'rejected' }, {}, 'workflow'],
  ['the approver who asked', { workflow }, { ApproveFlag: true, pathId: 10 }, 'workflow add_query'],
  ['an approver who is asked', { workflow }, { ApproveFlag: true, pathId: 12 }, 'workflow answer_query'],
])('lists the route for %s', (_, claim, params, kinds) => {
  const rows = readWorkflowRows(testScreen({ claim }, params));
  expect(rows.map(({ kind }) => kind.replace('workflow_', '')).join(' ')).toBe(kinds);
});

it('removes the approver of the row, also from a group of several', async () => {
  // The edit fails on purpose: the claim keeps both groups, so the second removal starts from the
  // same three approvers as the first.
  const modifyClaim = vi.fn().mockRejectedValue(new Error());
  const sequence_array = [[{ user_id: 1 }, { user_id: 2 }], [{ user_id: 3 }]];
  const engine = { modifyClaim, checkClaim: vi.fn(), getClaimData: vi.fn() };
  const screen = testScreen({ claim: { sequence_array }, engine });
  await removeClaimApprover(screen, 1);
  // Position 2 is the only entry of the second group, which must vanish as a whole instead of
  // staying behind empty.
  await removeClaimApprover(screen, 2);
  expect(modifyClaim.mock.calls.map(([[edit]]) => edit.value)).toEqual([
    [[{ user_id: 1 }], [{ user_id: 3 }]],
    [[{ user_id: 1 }, { user_id: 2 }]],
  ]);
});

// Nodes 11 and 12 still wait under node 10, hence the check box for an approval. The rejection
// shows the column's title beside the name of the action, and the comment starts from the note on
// node 10.
it.each<[WorkflowStatus, object]>([
  ['approved', { title: 'Approve', check_box_info: 'Close pending query after approving' }],
  ['rejected', { title: 'NOTE_REJECT', actionTitle: 'Reject', required_flag: 'Y' }],
  ['commented', { required_flag: 'Y', input_text: 'So far so good' }],
])('prepares the comment for the decision %s', (status, expected) => {
  const columns = { list: ['note_reject'], hash: columnHash(column('note_reject')) };
  // The colleague differs from the logged-in user, so the id must come back as clientId.
  const screen = testScreen({ claim: { workflow }, config: { columns } }, { approveUserId: COLLEAGUE });
  expect(generateApprovalProps(screen, status, 10)).toMatchObject({ ...expected, userId: ME, clientId: COLLEAGUE });
});

/**
 * Plays a full answer by ME at node 12, which belongs to COLLEAGUE. A failure makes the request
 * reject, and mayDecide is the verdict of the single room on the screen.
 */
async function answerForColleague(failure?: Error, mayDecide = true) {
  vi.mocked(confirm).mockResolvedValue(true);
  vi.mocked(getPreferences).mockReturnValue({});
  vi.mocked(savePreferences).mockResolvedValue({});
  vi.mocked(submitApprovalWithEdit, { partial: true }).mockImplementation(async () =>
    failure ? Promise.reject(failure) : { status: 200 },
  );
  const screen = testScreen({ claim: { workflow } }, { ApproveFlag: true, pathId: 12 }, [
    { mayDecide: () => mayDecide },
  ]);
  changeAnswer(screen, 'Because.', 12);
  // The stored preferences hold no flag, so it starts as off and one switch turns it on.
  switchSuccessiveFlag(screen);
  await submitWorkflowAnswer(screen, 12);
  return screen;
}

it('sends an answer in the name of the one who was asked, keeps the new preference and moves on', async () => {
  await answerForColleague();
  // The first argument of the request is the decision as JSON text, so it is parsed before
  // comparing.
  const decision = JSON.parse(String(vi.mocked(submitApprovalWithEdit).mock.lastCall?.[0]));
  expect(decision).toMatchObject({ status: 'answered', note: 'Because.', user_id: ME, client_id: COLLEAGUE });
  expect(savePreferences).toHaveBeenCalledExactlyOnceWith({ successive_approval_active_flag: 'Y' });
  expect(initSuccessiveApproval).toHaveBeenCalled();
});

it('stays, with the answer, when a check or the server stops it', async () => {
  await answerForColleague(undefined, false);
  // The test before this one did send, so the check relies on mock calls being reset between
  // tests.
  expect(submitApprovalWithEdit).not.toHaveBeenCalled();

  // Now the room agrees and the server refuses: the error is handled once, the next document is
  // not opened, and the typed answer is still there for another try.
  const screen = await answerForColleague(refusal('Decided meanwhile'));
  expect(_HandleError_).toHaveBeenCalledOnce();
  expect(initSuccessiveApproval).not.toHaveBeenCalled();
  expect(screen.state.answer_note_hash[12]).toBe('Because.');
});
