/*
 * Runs the closing of a document against a mocked server answer, once for each kind of rule
 * result.
 */
import { expect, it, vi } from 'vitest';
import { Alert } from 'react-native';
import { closeClaimFromServer } from '../api/documents';
import { testNavigator } from '../navigation/testNavigator';
import { closeDocument } from './closing';

vi.mock('../api/documents');

it.each([
  ['nothing', undefined, false],
  ['results that have passed', [0, 0], false],
  ['a warning', [0, 1], true],
  ['a blocker', [99], true],
])('closes a document unless rules object: %s', async (_case, levels, isStopped) => {
  // Presses the last button of the question, which confirms it. Otherwise the request would never
  // be sent.
  vi.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.at(-1)?.onPress?.());
  const val_rule_result = levels?.map((exception_level) => ({ exception_level }));
  const answer = { status: 200, headers: {}, data: { resCode: 200000, data: { val_rule_result } } };
  vi.mocked(closeClaimFromServer).mockResolvedValue(answer);
  const { done, stop } = await closeDocument(testNavigator(), 7, { title: 'Close?' });
  // A stop hands back the full list, including the result with level 0 that has passed.
  expect([done, stop]).toEqual(isStopped ? [false, val_rule_result] : [true, undefined]);
});
