import type { Maybe } from '@contract/base';
import { sameId } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { submitAddQuery } from '@/services/api/workflow';
import { sendWithSensitiveCheck, type SensitiveFinding } from '@/services/approval/sensitiveWords';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { ScreenParams } from '@/services/navigation';

export interface Query {
  answerers: readonly number[];
  /** Null until the input is touched. */
  question: string | null;
}

/** Asks for consent and raises the query. `finding` holds the words for which the user has called it off. */
export async function sendQuery(
  { path_id, workflow }: ScreenParams<'WorkflowAddQuery'>,
  { answerers, question }: Query,
  userId: Maybe<number>,
): Promise<{ sent: boolean; finding?: SensitiveFinding }> {
  const agreed = await confirm({ title: t('HUD.ConfirmToSubmitQuery') });
  const node = workflow?.find((known) => sameId(known.path_id, path_id));
  if (!agreed || !path_id || !node || answerers.length === 0) return { sent: false };

  // Whoever acts for the node's owner asks in the owner's name.
  const clientId = sameId(node.user_id, userId) ? null : node.user_id;
  const send = (token?: string) =>
    withBusy(submitAddQuery(path_id, answerers, question, clientId, token), t('HUD.Submitting'));
  try {
    const checked = await sendWithSensitiveCheck(send, (answer) => answer.data);
    if (!checked.passed) return { sent: false, finding: checked.finding };
    ensureAccepted(checked.reply);
    return { sent: true };
  } catch (failure) {
    _NetworkError_(failure);
    return { sent: false };
  }
}
