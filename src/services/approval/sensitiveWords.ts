/** The server holds comments, questions and answers against the company's sensitive words before it acts on them. */
import { Alert, type AlertButton } from 'react-native';
import type { Maybe } from '@contract/base';
import type { SensitiveWordCheck } from '@contract/api/approval';
import type { ValueOf } from '@/common/enums';
import { asList, isNonEmptyText } from '@/common/json';
import { t, translations } from '@/i18n';

export const SensitiveDecision = { WARNING: 'WARNING', APPROVED: 'APPROVED', BLOCKED: 'BLOCKED' } as const;
export type SensitiveDecision = ValueOf<typeof SensitiveDecision>;

/** What a screen keeps and shows under its input. It never holds the token. */
export interface SensitiveFinding {
  matchedWords: string[];
  decision: SensitiveDecision;
}

interface SensitiveResult extends SensitiveFinding {
  confirmationToken?: string;
}

interface SensitiveCallbacks {
  onCancel?: (matchedWords: string[], decision: SensitiveDecision) => void;
  onConfirm?: (confirmationToken?: string) => void;
  /** The alert was closed by a tap outside it. */
  onDismiss?: () => void;
}

/** When nothing was done, `finding` is there if the user cancelled, and missing if the alert was only dismissed. */
export type CheckedSend<Reply> = { passed: true; reply: Reply } | { passed: false; finding?: SensitiveFinding };

export function getFormattedSensitiveWords(words: Maybe<readonly string[]>): string[] | undefined {
  return words?.length ? words.filter(isNonEmptyText).map((word) => `【${word}】`) : undefined;
}

export function getApprovalSensitiveResult(reply: Maybe<SensitiveWordCheck>): SensitiveResult | undefined {
  const decision = reply?.approval_sensitive_result?.decision;
  const matchedWords = asList(reply?.approval_sensitive_result?.matched_words);
  const confirmationToken = reply?.confirmation_token;
  // A block, or a warning with a token to get past it, has held the request back even if it names no word.
  const isHeldBack =
    decision === SensitiveDecision.BLOCKED ||
    (decision === SensitiveDecision.WARNING && (matchedWords.length > 0 || isNonEmptyText(confirmationToken)));
  return isHeldBack ? { matchedWords, decision, confirmationToken } : undefined;
}

export function describeSensitiveWords(matchedWords: readonly string[]): string {
  const words = getFormattedSensitiveWords(matchedWords)?.join(',');
  if (!words) return t('ApprovalSensitive.matched');
  return translations.formatString(t('ApprovalSensitive.matchedWithWords'), words);
}

/** Shows the reply's finding in an alert. False when there is none. */
export function handleApprovalSensitiveResult(
  reply: Maybe<SensitiveWordCheck>,
  { onCancel, onConfirm, onDismiss }: SensitiveCallbacks = {},
): boolean {
  const result = getApprovalSensitiveResult(reply);
  if (!result) return false;
  const { matchedWords, decision, confirmationToken } = result;

  const buttons: AlertButton[] = [
    { text: t('button.cancel'), style: 'cancel', onPress: () => onCancel?.(matchedWords, decision) },
  ];
  if (decision === SensitiveDecision.WARNING) {
    buttons.push({
      text: t('button.ignoreAndSubmit'),
      style: 'default',
      onPress: () => onConfirm?.(confirmationToken),
    });
  }
  const message = describeSensitiveWords(matchedWords);
  Alert.alert(t('ApprovalSensitive.title'), message, buttons, { cancelable: true, onDismiss });
  return true;
}

/**
 * Sends, shows what the server found, and on "Submit Anyway" sends again with the one-time token. Every reply is
 * checked, so `passed` never stands for a request that the server held back. It rejects when `send` does.
 *
 * `send` shows its own busy display, so that none stands behind the alert. `checkOf` picks the check out of a reply;
 * a caller to whom something else in the reply comes first (blocking rules, say) picks nothing then.
 */
export function sendWithSensitiveCheck<Reply>(
  send: (confirmationToken?: string) => Promise<Reply>,
  checkOf: (reply: Reply) => Maybe<SensitiveWordCheck>,
): Promise<CheckedSend<Reply>> {
  async function attempt(token?: string): Promise<CheckedSend<Reply>> {
    const reply = await send(token);
    return new Promise((resolve) => {
      const asked = handleApprovalSensitiveResult(checkOf(reply), {
        onConfirm: (confirmationToken) => resolve(attempt(confirmationToken)),
        onCancel: (matchedWords, decision) => resolve({ passed: false, finding: { matchedWords, decision } }),
        onDismiss: () => resolve({ passed: false }),
      });
      if (!asked) resolve({ passed: true, reply });
    });
  }
  return attempt();
}
