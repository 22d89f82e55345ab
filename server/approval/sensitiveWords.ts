/*
 * Screens a text against the company's two word lists before it is sent. A blocked word ends the
 * check at once, whatever token came along. A warning word yields a fresh token, kept in the
 * shared confirmations with the person and the text, and the caller gets through by sending the
 * same text again with it.
 */
import { randomUUID } from 'node:crypto';
import { sensitiveWords } from '../company/settings';
import type { Asker } from '../documents/access';
import { textOf } from '../http/input';
import { contains } from '../http/search';

export interface SensitiveFinding {
  approval_sensitive_result: { decision: 'WARNING' | 'BLOCKED'; matched_words: string[] };
  confirmation_token?: string;
}

/**
 * What stands against sending the text, if anything. A warning comes with a token that lets this
 * person send this very text once.
 */
export function screenWords({ state, userId }: Asker, text: string, token?: unknown): SensitiveFinding | undefined {
  const blocked = sensitiveWords.BLOCKED.filter((word) => contains(text, word));
  if (blocked.length > 0) {
    return { approval_sensitive_result: { decision: 'BLOCKED', matched_words: blocked } };
  }
  const matched_words = sensitiveWords.WARNING.filter((word) => contains(text, word));
  if (matched_words.length === 0) return undefined;

  const confirmed = state.confirmations.get(textOf(token));
  // Person and exact text must both match, so an edited text gets a new warning and token.
  if (confirmed?.userId === userId && confirmed.text === text) {
    state.confirmations.delete(textOf(token));
    return undefined;
  }
  const confirmation_token = randomUUID();
  state.confirmations.set(confirmation_token, { userId, text });
  return { approval_sensitive_result: { decision: 'WARNING', matched_words }, confirmation_token };
}
