import type { Id } from '@contract/base';
import { t } from '@/i18n';
import { closeClaimFromServer } from '../api/documents';
import { ensureNotBlocked } from '../failures';
import { send, type Sender } from '../sending';

/** Answers whether the document is closed: a rule may have come to block since its warnings were shown. */
export async function closeDespiteWarnings(from: Sender, documentId: Id): Promise<boolean> {
  const request = async () =>
    ensureNotBlocked((await closeClaimFromServer(documentId, true)).data?.data?.val_rule_result);
  return (await send(from, { busy: t('HUD.Closing'), request })).done;
}
