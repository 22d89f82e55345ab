/*
 * Checks withdrawing and closing a claim against a mocked server. Each test builds a screen with
 * `testScreen`, runs one action and looks at the request, the question asked or the state left on
 * the screen. Confirmation is answered with yes throughout, so the actions run on to their
 * requests.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import * as api from '@/services/api/documents';
import { showFailure } from '@/services/failures/networkError';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { testScreen } from '../screen/testScreen';
import { closeAnyway, closeClaim, withdrawClaim } from './actOwner';

// Without a factory, Vitest replaces the module's functions with mocks that return undefined until
// a test gives them an answer.
vi.mock('@/services/alerts');
vi.mock('@/services/api/documents');
vi.mock('@/services/failures/networkError');

const WARNINGS = [{ exception_level: 50, exception_message: 'Dear' }];
/**
 * The 200 here is the HTTP status; the service's own `resCode` goes inside `data`.
 */
const answer = <Data>(data: Data) => ({ status: 200, headers: {}, data });

// `void` keeps the mock from being returned. It is itself a function, and Vitest would call a
// returned function as cleanup.
beforeEach(() => void vi.mocked(confirm).mockResolvedValue(true));

it('withdraws once for two taps', async () => {
  const screen = testScreen({ claim: { status: 'submitted' } });
  // The second call starts while the first is still pending, as with a quick double tap.
  await Promise.all([withdrawClaim(screen), withdrawClaim(screen)]);
  expect(api.withdrawClaimFromServer).toHaveBeenCalledOnce();
});

// Both ways through `withdrawClaim` are covered: the first row sends the withdrawal request, the
// second uploads the revision.
it.each<[string, ClaimHeader]>([
  ['claim', { status: 'submitted' }],
  ['revision', { status: 'approved', new_version: { revision_status: 'submitted' } }],
])('says before a %s is withdrawn that an answer not yet sent will be lost', async (_name, claim) => {
  const screen = testScreen({ claim: { ...claim, workflow: [{ path_id: 5, status: 'answering' }] } });
  // The key 5 is the `path_id` of the step being answered, which ties the note to it.
  screen.setState({ answer_note_hash: { 5: 'It was' } });
  await withdrawClaim(screen);
  expect(confirm).toHaveBeenCalledWith(expect.objectContaining({ message: t('MSG.AllUnsavedChangesWillLost') }));
});

it('warns of no unsaved changes after a modification that has arrived, though its answer was lost', async () => {
  const screen = testScreen({ claim: { status: 'submitted', description: 'Mine' } });
  // The saved copy equals the claim on the screen, so there is nothing to lose and the message
  // stays empty.
  screen.setState({ savedClaim: { status: 'submitted', description: 'Mine' } });
  await withdrawClaim(screen);
  expect(confirm).toHaveBeenCalledWith(expect.objectContaining({ message: '' }));
});

it('shows the results that block a close, and leaves the claim open', async () => {
  const screen = testScreen({ claim: { status: 'approved', val_rule_result: WARNINGS } });
  // One result of level 99 beside a warning of level 50 is enough to take the blocking path.
  const val_rule_result = [{ exception_level: 99 }, ...WARNINGS];
  vi.mocked(api.closeClaimFromServer).mockResolvedValue(answer({ resCode: 200000, data: { val_rule_result } }));
  await closeClaim(screen);
  expect(screen.claim).toEqual({ status: 'approved', val_rule_result });
  // The panel is unfolded and no confirmation is offered, since a blocking result can't be
  // ignored.
  expect(screen.state).toMatchObject({ ShowRuleDetailFlag: true, SubmitWarningConfirmFlag: false });
  expect(ReactActionHandler.updateDatabase).not.toHaveBeenCalled();
});

it('tells when a rule blocks a close whose warnings were ignored', async () => {
  const val_rule_result = [{ exception_level: 99, exception_message: 'An advance is open' }, ...WARNINGS];
  vi.mocked(api.closeClaimFromServer).mockResolvedValue(answer({ resCode: 200000, data: { val_rule_result } }));
  await closeAnyway(testScreen({ claim: { status: 'approved' } }));
  // The message comes from the blocking rule, not from the warning that stands beside it in the
  // answer.
  expect(vi.mocked(showFailure).mock.lastCall?.[0]).toMatchObject({ message: 'An advance is open' });
});
