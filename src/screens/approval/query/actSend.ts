import type { Maybe } from '@contract/base';
import { sameId } from '@/common/json';
import { clientOf } from '@/common/workflow/additions';
import { t } from '@/i18n';
import { submitAddQuery } from '@/services/api/workflow';
import { send, type Sender, type Sent } from '@/services/sending';
import type { ScreenParams } from '@/services/navigation';

export interface Query {
  answerers: readonly number[];
  /** Null until the input is touched. */
  question: string | null;
}

/** Asks for consent and raises the query. `finding` holds the words for which the user has called it off. */
export async function sendQuery(
  from: Sender,
  { path_id, workflow }: ScreenParams<'WorkflowAddQuery'>,
  { answerers, question }: Query,
  userId: Maybe<number>,
): Promise<Sent<unknown>> {
  const node = workflow?.find((known) => sameId(known.path_id, path_id));
  if (!path_id || !node) throw new Error(t('MSG.ServerError'));

  // Whoever acts for the node's owner asks in the owner's name.
  const clientId = clientOf(node, userId);
  return send(from, {
    ask: { title: t('HUD.ConfirmToSubmitQuery') },
    busy: t('HUD.Submitting'),
    request: (token) => submitAddQuery(path_id, answerers, question, clientId, token),
    sensitive: (body) => body,
  });
}
