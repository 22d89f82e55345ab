/*
 * Drives saving, submitting, submitting anyway and resuming on a test screen, with the flow, the
 * uploads and the edit queue left real and the server calls, alerts and location mocked. Each test
 * sets what the server or the engine answers, presses a button through the exported functions, and
 * then reads the bodies that went up and the state that the screen was left in. The store is
 * shared by all tests, so the user is set anew before each one. Tests about locks run on fake
 * timers, because the flow waits between two checks.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { confirm } from '@/services/alerts';
import * as api from '@/services/api/documents';
import { modifyClaim } from '@/services/engine';
import { _NetworkError_, showFailure } from '@/services/failures/networkError';
import { locate } from '@/services/host/location';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { RequestFailure } from '@/services/http/RequestFailure';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { editClaim } from '../bridge/edit';
import { catchUp } from '../results';
import { testScreen } from '../screen/testScreen';
import { resumeSubmission, save, submit, submitAnyway } from './actSubmit';

vi.mock('@/services/alerts');
vi.mock('@/services/api/documents');
// Each call rejects, so no test rests on this upload succeeding.
vi.mock('@/services/api/diagnostics', () => ({ uploadModificationLogToServer: () => Promise.reject(new Error()) }));
vi.mock('@/services/document/lookups');
vi.mock('@/services/failures/networkError');
vi.mock('@/services/host/location');
// The rest of the module stays real. Only modifyClaim can be made to fail by a test, while
// checkClaim finds nothing and so lets submissions through.
vi.mock('@/services/engine', async (original) => ({
  ...(await original()),
  modifyClaim: vi.fn(),
  checkClaim: async () => [],
}));

/**
 * With a lost request nobody knows whether the server took it; a refused one was answered, here
 * with 403.
 */
const lost = new RequestFailure('network', '');
const refused = new RequestFailure('answered', '', { status: 403, headers: {}, data: '', url: '', request: {} });
const USER = 7;
const WARNINGS = [{ exception_level: 50, exception_message: 'Dear' }];
const upload = vi.mocked(api.uploadClaimToServer);
const answer = <Data>(data: Data) => ({ status: 200, headers: {}, data });
/**
 * The bodies in the order of the calls. Modifications go through another function and don't appear
 * here. Fields that were undefined are missing altogether after the round trip through JSON.
 */
const sent = () => upload.mock.calls.map(([body]): ClaimHeader => JSON.parse(body));
const lastDisplay = () => vi.mocked(ReactActionHandler.handleHUD).mock.lastCall?.[0];

/**
 * Puts each value on the claim under its path as a plain key: path 'description' with 'Mine' gives
 * { description: 'Mine' }. A nested path isn't walked. Without edits the claim comes back as a
 * copy.
 */
const runEngine: typeof modifyClaim = async (claim, edits) => {
  const changes = Object.fromEntries((edits ?? []).map(({ path, value }) => [path, value]));
  return { claim: { ...claim, ...changes }, config: {}, misc: {}, log: [], info: [], engine: Object.create(null) };
};

beforeEach(() => {
  vi.mocked(confirm).mockResolvedValue(true);
  // The reset comes first, since it would also remove the implementation. It drops one-time
  // answers that an earlier test has left unused.
  vi.mocked(modifyClaim).mockReset().mockImplementation(runEngine);
  vi.mocked(api.getClaimById).mockResolvedValue({ document_id: 1, header_id: 2, status: 'incomplete' });
  store.dispatch(updateUserDataAction({ user_id: USER }));
});

it('saves once for two taps, and keeps the ids even when the engine cannot take the answer', async () => {
  const screen = testScreen({ claim: { status: 'withdrawed' } }, { sourceDocument: 4 });
  upload.mockResolvedValue(answer({ document_id: 1, header_id: 2 }));
  // The first run is the tax recalculation before the upload, the second takes in the answer. Only
  // the second fails, so the claim is stored as it is, ids included.
  vi.mocked(modifyClaim).mockImplementationOnce(runEngine).mockRejectedValueOnce(new Error());
  // The first call sets its flow before it waits for anything, so the second finds a save under
  // way and starts no work.
  await Promise.all([save(screen), save(screen)]);
  expect(screen.state).toMatchObject({ documentId: 1, headerId: 2 });
  await save(screen);
  // Two uploads for three presses: the first without an id, the second with the id from the answer
  // that the engine couldn't take.
  expect(upload.mock.calls.map(([, id]) => id)).toEqual([undefined, 1]);
  expect(sent()[0]?.status).toBe('incomplete');
  expect(sent()[0]?.transaction_id).toMatch(/--DE-.+--uid-7-save--\d+--source-4$/);
});

it.each([undefined, 1])('sends all of claim %j once more after a lost save, with what was typed since', async (id) => {
  const claim = { document_id: id, creation_key: 'key', claim_line: [{ '_DE:id': 'a', comments: 'Taxi' }] };
  const screen = testScreen({ claim });
  upload.mockRejectedValueOnce(lost).mockResolvedValue(answer({ document_id: 1 }));
  await save(screen);
  await editClaim(screen, [{ path: 'description', value: 'Mine' }]);
  await save(screen);
  // A lost save brings no id, so an unsaved claim goes up without one both times and must carry
  // the same creation_key again.
  expect(upload.mock.calls.map(([, documentId]) => documentId)).toEqual([id, id]);
  expect(sent()[1]).toMatchObject({ creation_key: 'key', description: 'Mine', claim_line: [{ comments: 'Taxi' }] });
  expect(confirm).not.toHaveBeenCalled();
  expect(api.getClaimById).not.toHaveBeenCalled();
});

it('saves what was entered at the next press, when the server has asked for a reload first', async () => {
  const screen = testScreen({ claim: { document_id: 1, last_update_date: 1, description: 'Old' } });
  await editClaim(screen, [{ path: 'description', value: 'Mine' }]);
  upload.mockRejectedValueOnce(refused).mockResolvedValue(answer({ document_id: 1 }));
  await save(screen);
  vi.mocked(api.getClaimById).mockResolvedValue({ document_id: 1, last_update_date: 2, description: 'Theirs' });
  await catchUp(screen);
  await save(screen);
  // The date comes from the claim just read and the description from the user: the edit that was
  // never saved is laid over 'Theirs'.
  expect(sent()[1]).toMatchObject({ last_update_date: 2, description: 'Mine' });
});

it('leaves the content alone that an answer lacks', async () => {
  const screen = testScreen({ claim: { description: 'Mine', claim_line: [{ comments: 'Taxi' }] } });
  upload.mockResolvedValueOnce(answer({ document_id: 1, header_id: 2 }));
  await save(screen);
  // This answer has no description and an empty claim_line. Neither may wipe what the screen
  // holds.
  upload.mockResolvedValueOnce(answer({ lock_status: 'locked', lock_message: 'Checking', claim_line: [] }));
  vi.mocked(api.fetchClaimLockStatus).mockResolvedValue(answer({ resCode: 200000, data: null }));
  await submit(screen, 'claim');
  const content = { document_id: 1, description: 'Mine', claim_line: [{ comments: 'Taxi' }] };
  expect(sent()[1]).toMatchObject(content);
  expect(screen.claim).toMatchObject({ ...content, lock_status: 'locked' });
  // The lock check has answered with no data, which clears the lock shown and ends the polling.
  // The claim itself still says 'locked', as nothing has read it again.
  expect(screen.state.lockStatus).toBeNull();
});

it('sends no consent that the server has echoed', async () => {
  const echoed = { ignore_warning: 'Y', skip_check: 'Y', async_val_rule_flag: 'Y' } as const;
  const screen = testScreen({ claim: echoed });
  upload.mockRejectedValue(new Error());
  await save(screen);
  await submit(screen, 'claim');
  // Looks for the names and not for 'Y', so a consent with any other value would fail the test
  // too. Both bodies are searched, the saved and the submitted one.
  expect(sent().flatMap((body) => Object.keys(echoed).filter((name) => name in body))).toEqual([]);
});

it('keeps an edit that comes while the save is under way', async () => {
  const screen = testScreen({ claim: { description: 'Taxi' } });
  const attachments = [{ attachment_url: 'invoice.pdf', attachment_type_id: 1 }];
  let recognised: Promise<unknown> | undefined;
  upload.mockImplementationOnce(async () => {
    // Not awaited here: the edit waits for its turn until the upload is over, so awaiting it
    // inside the upload would never end.
    recognised = editClaim(screen, [{ path: 'attachments', value: attachments }]);
    // Gives the edit time to run before the answer, which it would do if it didn't have to queue.
    await new Promise((resolve) => setTimeout(resolve));
    return answer({ document_id: 1, header_id: 2 });
  });
  await save(screen);
  await recognised;
  expect(screen.claim).toMatchObject({ document_id: 1, attachments });
});

// The failures strike at three points: before the upload, during it, and when its answer is read.
// An empty object is still a body and must hold a claim; an answer without any data wouldn't be an
// error.
it.each([
  ['a failed recalculation', () => vi.mocked(modifyClaim).mockRejectedValue(new Error())],
  ['a failed upload', () => upload.mockRejectedValue(new Error())],
  ['an answer that holds no claim', () => upload.mockResolvedValue(answer({}))],
])('shows %s, ends the busy display and keeps the claim', async (_name, arrange) => {
  const screen = testScreen({ claim: { description: 'Taxi' } });
  arrange();
  await save(screen);
  expect(showFailure).toHaveBeenCalledOnce();
  expect(lastDisplay()).toBe('hide');
  expect(screen.claim.description).toBe('Taxi');
  expect(screen.navigator.goBack).not.toHaveBeenCalled();
});

it('does not save without the value whose edit has just failed', async () => {
  const screen = testScreen({ claim: {} });
  vi.mocked(modifyClaim).mockRejectedValueOnce(new Error());
  const edit = editClaim(screen, [{ path: 'description', value: 'Taxi' }]);
  // The save is pressed while the edit is still pending. allSettled lets either promise reject
  // without failing the test.
  await Promise.allSettled([edit, save(screen)]);
  expect(upload).not.toHaveBeenCalled();
});

it('lets no later submission skip the warnings after a failed "Submit Anyway"', async () => {
  const screen = testScreen({ claim: {} });
  upload.mockResolvedValue(answer({ status: 'incomplete', document_id: 1, val_rule_result: WARNINGS }));
  await submit(screen, 'claim');
  expect(screen.state.SubmitWarningConfirmFlag).toBe(true);
  upload.mockRejectedValueOnce(new Error());
  await submitAnyway(screen);
  expect(screen.claim.status).toBe('incomplete');
  await submit(screen, 'claim');
  // The consent travels with the flow of one submission and isn't written to the claim, so only
  // the second of the three bodies has it.
  expect(sent().map((body) => body.ignore_warning)).toEqual([undefined, 'Y', undefined]);
});

it('sends nothing when a required location is refused', async () => {
  store.dispatch(updateUserDataAction({ company: { company_flag: { clock_in_company: 'Y' } } }));
  const screen = testScreen({ claim: {} });
  vi.mocked(locate).mockResolvedValueOnce({ isRefused: true });
  await submit(screen, 'claim');
  vi.mocked(locate).mockResolvedValueOnce({ position: { longitude: 121, latitude: 31 } });
  upload.mockResolvedValue(answer({ status: 'submitted' }));
  await submit(screen, 'claim');
  // The one body belongs to the second press. A list must match in length, so this also proves
  // that the refused press sent nothing.
  expect(sent()).toMatchObject([{ longitude: 121, latitude: 31 }]);
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
});

it('stays with the warnings of a modification, whose deleted lines go along once', async () => {
  const claim: ClaimHeader = {
    status: 'submitted',
    workflow: [{ path_id: 3, sequence_num: 1, user_id: USER, status: 'modifying' }],
    custom_line: [{ id: 1 }],
    custom_line_delete: [2],
  };
  const screen = testScreen({ claim });
  const modify = vi.mocked(api.uploadClaimModificationToServer);
  // The answer still says 'modifying', so the modification counts as kept and its warnings are
  // shown. It also repeats custom_line_delete, which must not add the deleted line twice.
  modify.mockResolvedValue(answer({ ...claim, path_status: 'modifying', val_rule_result: WARNINGS }));
  await submit(screen, 'modification');
  expect(screen.state).toMatchObject({ SubmitWarningConfirmFlag: true, valRuleEvent: 'expmodifying' });
  await submitAnyway(screen);
  expect(JSON.parse(modify.mock.lastCall?.[0] ?? '')).toMatchObject({
    path_id: 3,
    path_status: 'modified',
    skip_check: 'Y',
    custom_line: [{ id: 1 }, { id: 2, delete_flag: 'Y' }],
  });
});

it('polls a lock that a reload has found every four seconds, and no more once the screen is gone', async () => {
  vi.useFakeTimers();
  // Registered before anything can fail, so that the real timers come back in any case.
  onTestFinished(() => void vi.useRealTimers());
  const screen = testScreen({ claim: { document_id: 1 } });
  vi.mocked(api.getClaimById).mockResolvedValue({ document_id: 1, lock_status: 'locked', lock_message: 'Checking' });
  vi.mocked(api.fetchClaimLockStatus).mockResolvedValue(answer({ resCode: 200000, data: { lock_status: 'locked' } }));
  void catchUp(screen);
  await vi.advanceTimersByTimeAsync(8000);
  screen.isOpen = false;
  await vi.advanceTimersByTimeAsync(8000);
  // The checks fall at 0, 4000 and 8000 ms. The wait that ends at 12000 ms finds the screen gone
  // and starts no fourth.
  expect(api.fetchClaimLockStatus).toHaveBeenCalledTimes(3);
});

it('asks about the warnings of an asynchronous check when the claim is opened, and not after each reload', async () => {
  const screen = testScreen({ claim: { lock_status: 'async_submit', val_rule_result: WARNINGS } });
  // As a reload, it returns before the flow starts; the same claim goes on to its warnings when
  // resumed without that flag.
  await resumeSubmission(screen, true);
  expect(screen.state.SubmitWarningConfirmFlag).toBe(false);
  await resumeSubmission(screen);
  expect(screen.state.SubmitWarningConfirmFlag).toBe(true);
});

it('goes on checking a lock after a lost answer, and tells only when the claim cannot be read either', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const locked = { document_id: 1, lock_status: 'locked', lock_message: 'Checking' };
  const screen = testScreen({ claim: locked });
  const check = vi.mocked(api.fetchClaimLockStatus).mockReset().mockRejectedValue(lost);
  // The first lost check falls back on the claim, which is still locked, so the polling goes on.
  // At the second the claim can't be read either, and that failure ends the flow.
  vi.mocked(api.getClaimById).mockResolvedValueOnce(locked).mockRejectedValueOnce(lost);
  const resumed = resumeSubmission(screen);
  await vi.advanceTimersByTimeAsync(3999);
  // One millisecond before the second check: one check made, nothing told.
  expect([check.mock.calls.length, vi.mocked(_NetworkError_).mock.calls.length]).toEqual([1, 0]);
  await vi.advanceTimersByTimeAsync(1);
  await resumed;
  expect([check.mock.calls.length, vi.mocked(_NetworkError_).mock.calls.length]).toEqual([2, 1]);
  // The failed step never gets to change the lock shown, so it stays until catchUp reads the
  // claim.
  expect(screen.state).toMatchObject({ lockStatus: 'locked', lockMessage: 'Checking', isOutdated: true });
  vi.mocked(api.getClaimById).mockResolvedValue({ document_id: 1, status: 'submitted' });
  await catchUp(screen);
  expect(screen.state).toMatchObject({ lockStatus: null, isOutdated: false });
});

it('opens and closes nothing over another screen when a lock ends, but once the claim is in front again', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const screen = testScreen({ claim: { document_id: 1, lock_status: 'locked' } });
  vi.mocked(api.fetchClaimLockStatus).mockResolvedValue(answer({ resCode: 200000, data: { lock_status: '' } }));
  vi.mocked(api.getClaimById).mockResolvedValue({ document_id: 1, status: 'submitted' });
  // While another screen is in front, each check is passed on as still locked, whatever the server
  // says, so the flow keeps polling.
  const isFocused = vi.spyOn(screen.navigator, 'isFocused').mockReturnValue(false);
  const resumed = resumeSubmission(screen);
  await vi.advanceTimersByTimeAsync(8000);
  expect(screen.navigator.goBack).not.toHaveBeenCalled();
  isFocused.mockReturnValue(true);
  // The next check, at 12000 ms, finds the claim in front. The reload then reads 'submitted', and
  // the screen is left.
  await vi.advanceTimersByTimeAsync(4000);
  await resumed;
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
});
