import type { Id } from '@contract/base';
import { closeClaimFromServer } from '../api/documents';
import { ensureAccepted, ensureNotBlocked } from '../failures';

/** Rejects when the document stays open: a rule may have come to block since its warnings were shown. */
export async function closeDespiteWarnings(documentId: Id): Promise<void> {
  const answer = await closeClaimFromServer(documentId, true);
  ensureNotBlocked(answer.data?.data?.val_rule_result);
  ensureAccepted(answer);
}
