/*
 * Runs the decision sender against a mocked approval API and checks both the outcome it reports
 * and the requests it makes. Each case queues server replies through sender(), sends one or more
 * opinions and compares the result. An automatic press on the alert's last button lets the cases
 * with sensitive words run through without a user.
 */
import { Alert } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { RuleResult } from '@contract/rules';
import { deleteWorkflowRichText, getApproveById, submitApprovalWithEdit } from '@/services/api/approval';
import type { ApprovalNoteInfo } from '@/services/navigation/params/approval';
import { testNavigator } from '@/services/navigation/testNavigator';
import { writeMain } from '@/services/document/writers';
import { createDecisionSender } from './sendDecision';

// Vitest hoists this call above the imports, so the sender module receives the mocked functions
// too.
vi.mock('@/services/api/approval');

/**
 * The reply is spread beside resCode, so the data that raising() and doubtful bring ends up as the
 * body's own data, where the sender looks for rule results.
 */
const answer = (data: object) => ({ status: 200, headers: {}, data: { resCode: 200000, ...data } });
const result = (exception_level: number, more?: RuleResult): RuleResult => ({
  exception_level,
  rule_event: 'expapproved',
  source: 'EXP',
  ...more,
});
const raising = (...val_rule_result: RuleResult[]) => ({ data: { val_rule_result } });
const doubtful = {
  data: { approval_sensitive_result: { decision: 'WARNING', matched_words: ['gift'] }, confirmation_token: 'once' },
};
const opinion = { note: ' Fine ', closeChild: false, ignoreWarning: false };

/**
 * Replies are used up one per request, in the order given. info is spread last so that a case can
 * override a default, as pathId: null does.
 */
function sender(replies: object[], info?: ApprovalNoteInfo, QuickApproveFlag = true) {
  for (const reply of replies) vi.mocked(submitApprovalWithEdit).mockResolvedValueOnce(answer(reply));
  const extraInfo = { approval_status: 'approved', pathId: 7, userId: 1, clientId: null, ...info } as const;
  return createDecisionSender(testNavigator(), { extraInfo, QuickApproveFlag }, () => {});
}

beforeEach(() => {
  vi.mocked(getApproveById).mockResolvedValue({ header_id: 3 });
  vi.mocked(deleteWorkflowRichText).mockResolvedValue(answer({}));
  vi.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.at(-1)?.onPress?.());
});

describe('sending a decision', () => {
  // toMatchObject compares just the listed fields, which is why the two stop rows can leave out
  // kind.
  it.each([
    ['results of other events', [raising(result(99, { rule_event: 'expsubmitted' }))], { kind: 'accepted' }],
    ['passed results', [raising(result(0), result(0, { val_type: 'manual' }))], { kind: 'accepted' }],
    ['a warning', [raising(result(1))], { stop: { level: 'warning', document: { header_id: 3 } } }],
    ['a warning and an exception', [raising(result(1), result(99))], { stop: { level: 'exception' } }],
    ['an exception after "Submit Anyway"', [doubtful, raising(result(99))], { kind: 'stopped' }],
  ])('reads %s', async (_name, replies, outcome) => {
    expect(await sender(replies)(opinion)).toMatchObject(outcome);
  });

  it('deletes the rich text once, however often the decision is sent', async () => {
    // The first send uses one reply and stops at the warning. The second uses two: the doubtful
    // one, then the empty one that accepts, sent with the token "once". That makes three requests
    // and one deletion.
    const send = sender([raising(result(1)), doubtful, {}], { deleteRichTextFlag: true });
    await send(opinion);
    expect(await send({ ...opinion, ignoreWarning: true })).toEqual({ kind: 'accepted' });

    expect(deleteWorkflowRichText).toHaveBeenCalledTimes(1);
    expect(submitApprovalWithEdit).toHaveBeenLastCalledWith(
      '{"status":"approved","path_id":7,"user_id":1,"note":"Fine","close_child":"N"}',
      '{"header_id":3,"ignore_warning":"Y"}',
      'once',
    );
  });

  it('sends the open document along as it stands', async () => {
    writeMain({ claim: { header_id: 3 }, config: {}, misc: {} });
    expect(await sender([{}], {}, false)(opinion)).toEqual({ kind: 'accepted' });
    expect(getApproveById).not.toHaveBeenCalled();
    expect(vi.mocked(submitApprovalWithEdit).mock.lastCall?.[1]).toBe('{"header_id":3}');
  });

  // A null pathId yields a sender that makes no request at all; a failed deletion ends the request
  // before the submit.
  it('decides nothing without a node, or while the rich text stands', async () => {
    expect(await sender([], { pathId: null })(opinion)).toEqual({ kind: 'unsent' });
    vi.mocked(deleteWorkflowRichText).mockRejectedValueOnce(new Error('Offline'));
    expect(await sender([], { deleteRichTextFlag: true })(opinion)).toEqual({ kind: 'unsent' });
    expect(submitApprovalWithEdit).not.toHaveBeenCalled();
  });
});
