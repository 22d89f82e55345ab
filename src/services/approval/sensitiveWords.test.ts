/*
 * Plays whole conversations between server, alert and user against `sendWithSensitiveCheck`.
 * `play` queues the server's replies and the user's presses, and the mocked alert answers by
 * itself, so each test only awaits the outcome. The tests then look at that outcome, at the tokens
 * sent and at the alert's text and buttons.
 */
import { Alert } from 'react-native';
import { describe, expect, it, vi } from 'vitest';
import type { SensitiveWordCheck } from '@contract/api/approval';
import { translations } from '@/i18n';
import { sendWithSensitiveCheck, type SensitiveDecision } from './sensitiveWords';

// Buttons are found by their English labels, so the language has to be fixed.
translations.setLanguage('en_US');
const alert = vi.spyOn(Alert, 'alert');

/**
 * The empty word among the defaults shows that the message leaves blanks out while the finding
 * keeps them.
 */
const found = (decision: SensitiveDecision, token?: string, words = ['gift', '', 'cash']): SensitiveWordCheck => ({
  approval_sensitive_result: { decision, matched_words: words },
  confirmation_token: token,
});

/** Plays the server's replies and the user's presses in turn; a press that names no button is a tap outside. */
function play(replies: (SensitiveWordCheck | Error)[], presses: string[] = []) {
  // The press happens inside `Alert.alert`, before it returns, so the outcome can be settled while
  // the alert is still being opened.
  alert.mockImplementation((_title, _message, buttons, options) => {
    const press = presses.shift();
    // Once the presses have run out, no label matches and `onDismiss` is called instead.
    (buttons?.find(({ text }) => text === press)?.onPress ?? options?.onDismiss)?.();
  });
  const send = vi.fn(async (_token?: string) => {
    const reply = replies.shift();
    // An `Error` in the queue stands for a failed request and makes `send` reject.
    if (reply instanceof Error) throw reply;
    return reply;
  });
  return { send, outcome: sendWithSensitiveCheck(send, (reply) => reply) };
}

describe('sending past the sensitive-word check', () => {
  // A warning with neither words nor token holds nothing back, so it passes like an approval.
  it.each([{}, found('APPROVED'), found('WARNING', undefined, [])])('passes without asking: %j', async (reply) => {
    expect(await play([reply]).outcome).toEqual({ passed: true, reply });
    expect(alert).not.toHaveBeenCalled();
  });

  // Neither reply names a word: a block suffices by itself, and a warning does with its token.
  it.each([found('BLOCKED', undefined, []), found('WARNING', 'token', [])])('is held back by %j', async (reply) => {
    expect(await play([reply], ['Cancel']).outcome).toMatchObject({ passed: false });
    expect(alert.mock.lastCall?.[1]).toBe('Comment contains sensitive words');
  });

  it('sends again with the token of each warning', async () => {
    const replies = [found('WARNING', 'one'), found('WARNING', 'two'), {}];
    const { send, outcome } = play(replies, ['Submit Anyway', 'Submit Anyway']);
    expect(await outcome).toEqual({ passed: true, reply: {} });
    // The first request carries no token, and each later one has that of the warning just before
    // it. The second warning is asked about like the first.
    expect(send.mock.calls.flat()).toEqual([undefined, 'one', 'two']);
    const [, message, buttons] = alert.mock.calls[0] ?? [];
    expect(message).toBe('Comment contains sensitive words: 【gift】,【cash】');
    expect(buttons?.map(({ style }) => style)).toEqual(['cancel', 'default']);
  });

  it('offers no way past a block, and hands over the words without the token', async () => {
    // `toEqual` would fail if the token were in the finding.
    expect(await play([found('BLOCKED', 'token')], ['Cancel']).outcome).toEqual({
      passed: false,
      finding: { matchedWords: ['gift', '', 'cash'], decision: 'BLOCKED' },
    });
    // Cancel is the only button, even though the reply brought a token.
    expect(alert.mock.calls[0]?.[2]).toHaveLength(1);
  });

  it('ends when the alert is dismissed, and fails when the second request does', async () => {
    // The missing `finding` is what tells a dismissal from a cancel.
    expect(await play([found('WARNING', 'token')]).outcome).toEqual({ passed: false });
    // The second request runs inside the promise of the first, so its failure has to reach the
    // caller through both.
    const { outcome } = play([found('WARNING', 'token'), new Error('offline')], ['Submit Anyway']);
    await expect(outcome).rejects.toThrow('offline');
  });
});
