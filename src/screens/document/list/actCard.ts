/** Deleting, withdrawing and closing from a list. Every failure is shown here. */
import type { DocumentListItem } from '@contract/api/documents';
import type { HeaderType } from '@contract/config';
import type { RuleResult } from '@contract/rules';
import { t } from '@/i18n';
import type { Question } from '@/services/alerts';
import { deleteClaimFromServer, uploadClaimToServer, withdrawClaimFromServer } from '@/services/api/documents';
import { closeDocument } from '@/services/document/closing';
import { send, type Sender } from '@/services/sending';
import type { CardActionKind } from './readCard';

/**
 * Tells the caller what is left to do: nothing, a reload of the list, or showing the rule results
 * that held up a close.
 */
export type ActionOutcome =
  | { kind: 'unchanged' }
  /** Also after a failure, so that the card shows the document as the server has it. */
  | { kind: 'outdated' }
  | { kind: 'closeResults'; results: RuleResult[] };

/**
 * The question that goes along with the request. Withdrawing is the one action not marked as
 * destructive.
 */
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
    // A type that names its own way of closing has that name as the title and sets no confirmText;
    // the general question brings both.
    case 'close':
      return type?.close_name
        ? { title: type.close_name, destructive: true }
        : { title: t('HUD.ConfirmToClose'), confirmText: t('button.close'), destructive: true };
  }
}

/**
 * A revision is withdrawn by another route than a document. Without a revision status the id is
 * enough; with one, a small record with the new status is uploaded under the same document id.
 */
function withdraw(row: DocumentListItem) {
  const { revision_id, revision_status, document_id, header_id, company_id, creation_date } = row;
  if (!revision_status) return withdrawClaimFromServer(document_id);
  const revision = { revision_id, revision_status: 'withdrawed', document_id, header_id, company_id, creation_date };
  return uploadClaimToServer(JSON.stringify(revision), document_id);
}

/**
 * Deleting and withdrawing are single requests for send, while closing has a service of its own.
 * They all resolve to the done, stop and failure that runCardAction takes apart, so a new action
 * must do so too.
 */
function sendAction(from: Sender, action: CardActionKind, row: DocumentListItem, ask: Question) {
  switch (action) {
    case 'delete':
      return send(from, { ask, busy: t('HUD.Deleting'), request: () => deleteClaimFromServer(row.document_id) });
    case 'withdraw':
      return send(from, { ask, busy: t('HUD.Withdrawing'), request: () => withdraw(row) });
    case 'close':
      return closeDocument(from, row.document_id, ask);
  }
}

export async function runCardAction(
  from: Sender,
  action: CardActionKind,
  row: DocumentListItem,
  type: HeaderType | undefined,
): Promise<ActionOutcome> {
  const { done, stop, failure } = await sendAction(from, action, row, questionFor(action, type));
  // Looked at first, so a close held up by the rules leads to its results and not to a reload.
  // With stop, done and failure all unset, the list may stay as it is.
  if (stop) return { kind: 'closeResults', results: stop };
  return { kind: done || failure ? 'outdated' : 'unchanged' };
}
