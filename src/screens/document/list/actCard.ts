/** Deleting, withdrawing and closing from a list. Every failure is shown here. */
import type { DocumentListItem } from '@contract/api/documents';
import type { HeaderType } from '@contract/config';
import type { RuleResult } from '@contract/rules';
import { asRecords } from '@/common/json';
import { t } from '@/i18n';
import { confirm, type Question } from '@/services/alerts';
import {
  closeClaimFromServer,
  deleteClaimFromServer,
  uploadClaimToServer,
  withdrawClaimFromServer,
} from '@/services/api/documents';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { CardActionKind } from './readCard';

export type ActionOutcome =
  | { kind: 'unchanged' }
  /** Also after a failure, so that the card shows the document as the server has it. */
  | { kind: 'outdated' }
  | { kind: 'closeResults'; results: RuleResult[] };

function questionFor(action: CardActionKind, type: HeaderType | undefined): Question {
  switch (action) {
    case 'delete':
      return {
        title: t('HUD.ConfirmToDelete'),
        message: t('claim.ConfirmToDelete'),
        confirmText: t('button.delete'),
        destructive: true,
      };
    case 'withdraw':
      return { title: t('HUD.ConfirmToWithdraw'), confirmText: t('button.withdraw') };
    case 'close':
      return type?.close_name
        ? { title: type.close_name, destructive: true }
        : { title: t('HUD.ConfirmToClose'), confirmText: t('button.close'), destructive: true };
  }
}

async function withdrawRevision(row: DocumentListItem): Promise<ActionOutcome> {
  const { revision_id, document_id, header_id, company_id, creation_date } = row;
  const revision = { revision_id, revision_status: 'withdrawed', document_id, header_id, company_id, creation_date };
  try {
    ensureAccepted(await withBusy(uploadClaimToServer(JSON.stringify(revision), document_id), t('HUD.Withdrawing')));
    return { kind: 'outdated' };
  } catch (failure) {
    _NetworkError_(failure);
    return { kind: 'unchanged' };
  }
}

async function send(action: CardActionKind, { document_id }: DocumentListItem): Promise<ActionOutcome> {
  if (action === 'delete') {
    ensureAccepted(await withBusy(deleteClaimFromServer(document_id), t('HUD.Deleting')));
  } else if (action === 'withdraw') {
    ensureAccepted(await withBusy(withdrawClaimFromServer(document_id), t('HUD.Withdrawing')));
  } else {
    const answer = await withBusy(closeClaimFromServer(document_id), t('HUD.Closing'));
    const results = asRecords(answer.data?.data?.val_rule_result);
    if (results.length > 0) return { kind: 'closeResults', results };
    ensureAccepted(answer);
  }
  return { kind: 'outdated' };
}

export async function runCardAction(
  action: CardActionKind,
  row: DocumentListItem,
  type: HeaderType | undefined,
): Promise<ActionOutcome> {
  if (!(await confirm(questionFor(action, type)))) return { kind: 'unchanged' };
  if (action === 'withdraw' && row.revision_status) return withdrawRevision(row);
  try {
    return await send(action, row);
  } catch (failure) {
    _NetworkError_(failure);
    return { kind: 'outdated' };
  }
}
