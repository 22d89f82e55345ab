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
function handleApprovalSensitiveResult(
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

/** What the user makes of a finding: go on with the one-time token, or stop. A dismissed alert leaves no finding. */
export type Verdict = { goOn: true; token?: string } | { goOn: false; finding?: SensitiveFinding };

/** Resolves with nothing when the reply holds no finding. */
export function askAboutSensitiveWords(reply: Maybe<SensitiveWordCheck>): Promise<Verdict | undefined> {
  return new Promise((resolve) => {
    const asked = handleApprovalSensitiveResult(reply, {
      onConfirm: (token) => resolve({ goOn: true, token }),
      onCancel: (matchedWords, decision) => resolve({ goOn: false, finding: { matchedWords, decision } }),
      onDismiss: () => resolve({ goOn: false }),
    });
    if (!asked) resolve(undefined);
  });
}
