/*
 * Tests the inbox's actions by the requests, alerts, native calls and navigation they lead to,
 * with the approval and budget APIs mocked. The cases cover a batch that meets a refusal, the
 * remembered document types, the source a report opens with, and a deputy's batch. The last one
 * chains two steps: the workflows that startBatch hands to the comment screen are read back from
 * the navigator's mock and given to sendBatch.
 */
import { Alert } from 'react-native';
import { expect, it, onTestFinished, vi } from 'vitest';
import type { DecisionResult } from '@contract/api/approval';
import { asList, asRecord } from '@/common/json';
import { translations } from '@/i18n';
import { submitBatchApproval } from '@/services/api/approval';
import { fetchBudgetReport } from '@/services/api/budgets';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { testNavigator } from '@/services/navigation/testNavigator';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { startBatch } from './actRow';
import { rememberHeaderTypes } from './filterColumns';
import { openReport } from './reports';
import { sendBatch } from './sendBatch';

vi.mock('@/services/api/approval');
vi.mock('@/services/api/budgets');

// The expected alerts and progress texts are English, so the language is set before the cases run.
translations.setLanguage('en_US');

const answer = <Body>(data: Body) => ({ status: 200, headers: {}, data });

const blocking = { exception_level: 99, exception_message: 'Frozen', rule_event: 'expapproved' };
const sensitive: DecisionResult = { approval_sensitive_result: { decision: 'BLOCKED', matched_words: ['bribe'] } };

it.each([
  ['Frozen', { resCode: 200000, data: { val_rule_result: [blocking] } }],
  ['Comment contains sensitive words: 【bribe】', { resCode: 200000, data: sensitive }],
])('ends a batch at a refusal, which it does not count: %s', async (reason, refusal) => {
  // Each differs from `blocking` in one field, so neither a low level nor another event may stop
  // the batch by itself.
  const harmless = [
    { ...blocking, exception_level: 1 },
    { ...blocking, rule_event: 'expsubmitted' },
  ];
  // Presses the first button of each alert at once, so that code waiting for the user to close it
  // can go on.
  const alert = vi.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.[0]?.onPress?.());
  vi.mocked(submitBatchApproval)
    .mockResolvedValueOnce(answer({ resCode: 200000, data: { val_rule_result: harmless } }))
    .mockResolvedValueOnce(answer(refusal));
  await sendBatch(
    testNavigator(),
    [1, 2, 3].map((path_id) => ({ path_id, status: 'approved' })),
  );

  // Document 1 passes, document 2 is refused and document 3 is not sent: two calls, and a first
  // alert that counts one document.
  expect(submitBatchApproval).toHaveBeenCalledTimes(2);
  const titles = () => alert.mock.calls.map(([title]) => title);
  await vi.waitFor(() => expect(titles()).toEqual([expect.stringMatching(/^1 documents/), reason]));
  // A call without a text, such as the one that hides the indicator, is represented by its kind.
  const shown = vi.mocked(ReactActionHandler.handleHUD).mock.calls.map(([kind, text]) => text || kind);
  expect(shown.slice(0, 3)).toEqual(['Processing...', 'Processing... (1/3)', 'hide']);
});

it('remembers five document types, the latest first', () => {
  // The second 9 is a duplicate, '4' becomes a number, 0 and 'x' drop out, and 6 comes sixth and
  // is cut off. The unrelated field `other` has to survive.
  rememberHeaderTypes([3, 9], { other: 1, header_type_id: [9, '4', 0, 'x', 8, 2, 6] });
  expect(ReactActionHandler.setUserDefault).toHaveBeenCalledWith([
    { key: 'approval_filter_history', value: '{"other":1,"header_type_id":[3,9,4,8,2]}' },
  ]);
});

// The first address already has a query and is extended with `&`; the second gets a scheme and a
// `?`; 'budget' is no address, so its HTML is fetched. The `&` inside a document number is
// encoded, or it would split the query.
it.each([
  ['https://bi.example.com/r?tab=1', { uri: 'https://bi.example.com/r?tab=1&documentNums=A%261%2C%20B2' }],
  ['bi.example.com', { uri: 'https://bi.example.com?documentNums=A%261%2C%20B2' }],
  ['budget', { html: '<p>A&1, B2</p>' }],
])('opens the report %s', async (resource_id, source) => {
  vi.mocked(fetchBudgetReport).mockImplementation(async (numbers) => answer(`<p>${String(numbers)}</p>`));
  const push = vi.fn();
  const node = { path_id: 1, user_id: 1, header_id: 1, header_type_id: 1 };
  // The item without a number must leave no gap in the joined 'A&1, B2'.
  const items = ['A&1', undefined, 'B2'].map((document_num) => ({ ...node, document_num }));
  await openReport(testNavigator({ push }), { resource_id, name: 'Spend' }, items);
  expect(push).toHaveBeenCalledWith('WebView', { source, title: 'Spend', ModalFlag: true });
});

it('names the approver for whom a deputy decides in a batch', async () => {
  store.dispatch(updateUserDataAction({ user_id: 7 }));
  // The store is shared by the cases of this file, so the user is reset even if an expectation
  // fails.
  onTestFinished(() => void store.dispatch(updateUserDataAction({})));
  const navigator = testNavigator();
  const rows = [
    { path_id: 1, user_id: 7 },
    { path_id: 2, user_id: 8 },
  ].map((row) => ({ ...row, header_id: 3, header_type_id: 4 }));
  // Confirming needs no document types, so no configuration request has to be mocked.
  await startBatch(navigator, rows, 'confirmed');
  const { workflows } = asRecord(asRecord(vi.mocked(navigator.push).mock.lastCall?.[1])['extraInfo']);
  vi.mocked(submitBatchApproval).mockResolvedValue(answer({ resCode: 200000 }));
  await sendBatch(navigator, asList(workflows));
  // The mock is shared with the first test, so just the last two calls are compared. `toEqual`
  // treats an undefined `client_id` as absent, which is why the user's own node is listed without
  // one.
  expect(
    vi
      .mocked(submitBatchApproval)
      .mock.calls.slice(-2)
      .map(([sent]) => sent),
  ).toEqual([
    { path_id: 1, status: 'confirmed', user_id: 7 },
    { path_id: 2, status: 'confirmed', user_id: 7, client_id: 8 },
  ]);
});
