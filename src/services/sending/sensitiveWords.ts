/** The server holds comments, questions and answers against the company's sensitive words before it acts on them. */
import type { Maybe } from '@contract/base';
import type { SensitiveWordCheck } from '@contract/api/approval';
import type { ValueOf } from '@/common/enums';
import { asList, isNonEmptyText } from '@/common/json';
import { t, translations } from '@/i18n';
import { choose } from '../alerts';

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

export function getFormattedSensitiveWords(words: Maybe<readonly string[]>): string[] | undefined {
  return words?.length ? words.filter(isNonEmptyText).map((word) => `【${word}】`) : undefined;
}

export function getApprovalSensitiveResult(reply: Maybe<SensitiveWordCheck>): SensitiveResult | undefined {
  const decision = reply?.approval_sensitive_result?.decision;
  const matchedWords = asList(reply?.approval_sensitive_result?.matched_words);
  const isFinding = decision === SensitiveDecision.BLOCKED || decision === SensitiveDecision.WARNING;
  return isFinding && matchedWords.length > 0
    ? { matchedWords, decision, confirmationToken: reply?.confirmation_token }
    : undefined;
}

export function describeSensitiveWords(matchedWords: readonly string[]): string {
  const words = getFormattedSensitiveWords(matchedWords)?.join(',');
  if (!words) return t('ApprovalSensitive.matched');
  return translations.formatString(t('ApprovalSensitive.matchedWithWords'), words);
}

/** What the user makes of a finding: go on with the one-time token, or stop. A dismissed alert leaves no finding. */
export type Verdict = { goOn: true; token?: string } | { goOn: false; finding?: SensitiveFinding };

/** Resolves with nothing when the reply holds no finding. */
export async function askAboutSensitiveWords(reply: Maybe<SensitiveWordCheck>): Promise<Verdict | undefined> {
  const result = getApprovalSensitiveResult(reply);
  if (!result) return undefined;
  const { confirmationToken: token, ...finding } = result;
  const cancel = { text: t('button.cancel'), style: 'cancel', answer: { goOn: false, finding } } as const;
  const goOn = { text: t('button.ignoreAndSubmit'), answer: { goOn: true, token } } as const;
  const verdict = await choose<Verdict>(
    { title: t('ApprovalSensitive.title'), message: describeSensitiveWords(finding.matchedWords) },
    finding.decision === SensitiveDecision.WARNING ? [cancel, goOn] : [cancel],
  );
  return verdict ?? { goOn: false };
}
