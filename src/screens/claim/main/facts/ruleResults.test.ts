/*
 * Checks how the standing results of the server's rules are chosen and numbered. The first test
 * varies which lines the open and the saved claim hold, the second the order that an approver's
 * profile asks for.
 */
import { expect, test } from 'vitest';
import type { RuleResult } from '@contract/rules';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { readSummary } from '../rules/readSummary';
import { testScreen } from '../screen/testScreen';
import { getClaimValRuleResults } from './ruleResults';

const about = (source_id: number): RuleResult => ({ source: 'EXPL', source_id, exception_level: 1 });
const claim_line = [10, 30, 20].map((receipt_amount, index) => ({ line_id: index + 1, receipt_amount }));

test('the results about a line go with it, and all others stay', () => {
  const screen = testScreen({ claim: { claim_line: [claim_line[0]!], val_rule_result: [about(2), about(9)] } });
  screen.setState({ savedClaim: { claim_line } });
  expect(getClaimValRuleResults(screen)).toMatchObject([{ source_id: 9, line_number: undefined }]);
  screen.setState({ savedClaim: { claim_line: [...claim_line, { line_id: 9 }] } });
  expect(readSummary(screen)).toEqual({ kind: 'none' });
});

test('a line is numbered as the approver has sorted them', () => {
  const value = JSON.stringify({ mobile_approval_line_sort_by: 'amount_desc' });
  store.dispatch(actions.updateProfileCodeAction([{ profile_code: 'user_interface', value }]));
  const claim = { claim_line, val_rule_result: [1, 2, 3].map(about) };
  const numbers = (params = {}) => getClaimValRuleResults(testScreen({ claim }, params)).map((one) => one.line_number);
  expect([numbers(), numbers({ ApproveFlag: true, pathId: 5 })]).toEqual([
    [1, 2, 3],
    [3, 1, 2],
  ]);
});
