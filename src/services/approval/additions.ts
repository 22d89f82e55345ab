/** What an approver does with the people at their own node, in the claim and in the route manager alike. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { ignoreFailure } from '@/common/promises';
import { getWorkflowRelatedUserIds } from '@/common/workflow/node';
import type { QueryGroup } from '@/common/workflow/timeline';
import { t } from '@/i18n';
import { deleteWorkflow } from '../api/workflow';
import { _NetworkError_ } from '../failures';
import { withBusy } from '../host/hud';
import { send, type Sender } from '../sending';

const MORE_ANSWERERS = 'answerer_add_in_existed_question';

/** For the user picker, which sends the question to those who are picked. */
export function moreAnswerersParams(claim: ClaimHeader, { question, answerers }: QueryGroup, userId: Maybe<number>) {
  return {
    type: 'users',
    edit_type: MORE_ANSWERERS,
    application_column_name: MORE_ANSWERERS,
    selected: [],
    question,
    title: t('Approval.PickAnswerer'),
    MultiFlag: true,
    ExcludeUsers: [userId, ...answerers.map(({ user_id }) => user_id)].filter(Boolean),
    PreferedUserIds: getWorkflowRelatedUserIds(claim.workflow, claim.submit_user),
  } as const;
}

interface Addition {
  pathId: number;
  what: 'step' | 'answerer';
  clientId: Maybe<number>;
}

/** Whatever the server says, the route is then shown as it stands there. */
export async function removeAddition(from: Sender, { pathId, what, clientId }: Addition, reload: () => Promise<void>) {
  const { done, failure } = await send(from, {
    ask: { title: t(what === 'step' ? 'Approval.DeleteWorkflowStep' : 'Approval.DeleteAnswerer'), destructive: true },
    busy: t('HUD.Deleting'),
    request: () => deleteWorkflow(pathId, clientId),
  });
  if (done) await withBusy(reload(), t('HUD.Deleting')).catch(_NetworkError_);
  else if (failure) await reload().catch(ignoreFailure);
}
