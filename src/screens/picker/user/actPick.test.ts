/*
 * Checks how a pick ends, with the server calls, the dialogs and the stored defaults replaced by
 * mocks. A table takes both kinds of forwarding and the adding of answerers through three rounds:
 * the user declines, the server refuses, the server accepts. The last test follows what is stored
 * as the recent users.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { _HandleError_, confirm } from '@/services/alerts';
import { refusal } from '@/services/failures';
import { _SetUserDefault_ } from '@/services/host/userDefaults';
import { testNavigator } from '@/services/navigation/testNavigator';
import { confirmUsers, pickUser, type OpenPicker } from './actPick';

/**
 * Vitest moves vi.mock above the imports, so the spy its factories use has to be hoisted too. All
 * three endpoints share it, which lets one table check any of them.
 */
const send = vi.hoisted(() => vi.fn());
vi.mock('@/services/api/expenses', () => ({ givingExpense: send }));
vi.mock('@/services/api/transactions', () => ({ forwardTransactionFlow: send }));
vi.mock('@/services/api/workflow', () => ({ submitAddQuery: send }));
vi.mock('@/services/document/lookups', () => ({ fetchDisplayTexts: vi.fn() }));
vi.mock('@/services/alerts', () => ({ confirm: vi.fn(), _HandleError_: vi.fn() }));
vi.mock('@/services/host/userDefaults', () => ({ readUserDefault: async () => '3,0,7', _SetUserDefault_: vi.fn() }));

const handBack = vi.fn();
/**
 * Both ways back end in the same spy. handBackChange passes no params of its own here, so an empty
 * object stands in for them.
 */
const open = (params: OpenPicker['params']) => ({
  navigator: testNavigator({ handBack, handBackChange: (target) => handBack(target, {}) }),
  params,
});
const bob = { user_id: 7, full_name: 'Bob' };
const answerers = open({
  Root: 'ClaimMain',
  edit_type: 'answerer_add_in_existed_question',
  application_column_name: 'answerer_add_in_existed_question',
  pathId: 5,
});

beforeEach(() => void vi.mocked(confirm).mockResolvedValue(true));

it.each([
  ['TallyCraftDesk', () => pickUser(open({ edit_type: 'receipt_giving' }), [], bob)],
  ['TransactionFlowManager', () => pickUser(open({ edit_type: 'transaction_flow_giving' }), [], bob)],
  ['ClaimMain', () => confirmUsers(answerers, [7], [bob])],
])('returns to %s only when the user agreed and the server accepted', async (target, act) => {
  // Holds for the first round only. The next two fall back on the consent set in beforeEach.
  vi.mocked(confirm).mockResolvedValueOnce(false);
  await act();
  expect(send).not.toHaveBeenCalled();

  send.mockRejectedValueOnce(refusal('No'));
  await act();
  expect(_HandleError_).toHaveBeenCalledOnce();
  expect(handBack).not.toHaveBeenCalled();

  send.mockResolvedValueOnce({ status: 200, data: { resCode: 200000 } });
  await act();
  expect(handBack).toHaveBeenCalledExactlyOnceWith(target, expect.anything());
});

// The first call presses the held id 7, which gives it up and stores nothing. The second picks it:
// 7 goes before the stored 3,0,7, then the 0 and the second 7 drop out, leaving "7,3".
it('puts a new pick first among the recent users, and none that was given up', async () => {
  const picker = open({ EditType: 'document_modify', Root: 'ClaimMain' });
  await pickUser(picker, [7], bob);
  await pickUser(picker, [], bob);
  // pickUser doesn't wait for the storing, so the test has to.
  await vi.waitFor(() =>
    expect(_SetUserDefault_).toHaveBeenCalledExactlyOnceWith([{ key: 'user_history_ids', value: '7,3' }]),
  );
});
